import 'fake-indexeddb/auto';
import { expect, test } from 'vitest';
import { addDays, dayKey, lastDays } from '#/core/days';
import { normalizeHabit } from '#/rules/habits/habit';
import { streakInfo } from '#/rules/habits/streak';
import { type ToastRequest, toastSlot } from '#/services/toast';
import { newApp } from '../newApp.fixture';
import { toggleHabit } from './habits';

const today = dayKey();
const yesterday = addDays(today, -1);

/** 212 days without a drink, and a note of last night that tells of one. Yesterday itself may not be ticked. */
function sober({ missed = false } = {}) {
  const { state } = newApp();
  const toasts: ToastRequest[] = [];
  toastSlot.host((toast) => void toasts.push(toast));
  const dates = lastDays(missed ? addDays(yesterday, -1) : yesterday, 212);
  state.setHabits([normalizeHabit({ id: 'h', name: 'Sin alcohol', dates })]);
  state.setJournal([{ dateISO: today, good: [], note: 'Anoche bebí seis cervezas' }]);
  return {
    state,
    toasts,
    tick: () => toggleHabit(state, 'h'),
    run: () => streakInfo(state.habits[0]!).current,
  };
}

test.each([
  ['', false, 213],
  [', also over a missed day', true, 214],
])('a run that a note has ended comes back with one tap and stays%s', (_, missed, whole) => {
  const { toasts, tick, run } = sober({ missed });
  tick();
  expect([run(), toasts.map(({ title }) => title)]).toEqual([1, ['Cuenta desde hoy']]);
  toasts[0]!.action!.onPress();
  expect(run()).toBe(whole);
  tick();
  tick();
  expect([run(), toasts.length]).toEqual([whole, 1]);
});

test('taking the tick back brings the old run back', () => {
  const { tick, run } = sober();
  tick();
  tick();
  expect(run()).toBe(212);
});

test('a tick of which a message tells something else leaves the run', () => {
  const { state, toasts, tick, run } = sober();
  state.undoable(tick);
  expect([run(), toasts]).toEqual([213, []]);
});
