import 'fake-indexeddb/auto';
import { expect, test } from 'vitest';
import { addDays, dayKey } from '#/core/days';
import { type ToastRequest, toastSlot } from '#/services/toast';
import { logFoodEntries, removeFoodEntry } from './actions/food';
import { toggleHabit } from './actions/habits';
import { newApp } from './newApp.fixture';
import { withUndo } from './undo';

test('undo puts a removed entry back in its place, and keeps what was added meanwhile', () => {
  const { state } = newApp();
  const notes: ToastRequest[] = [];
  toastSlot.host((note) => void notes.push(note));
  const yesterday = addDays(dayKey(), -1);
  const [, bread] = logFoodEntries(state, [{ name: 'Café' }, { name: 'Pan' }, { name: 'Uvas' }], {
    day: yesterday,
  });
  const names = () => state.foodLog[yesterday]!.map(({ name }) => name);
  withUndo(state, 'Pan, fuera', () => removeFoodEntry(state, bread!.id));
  expect([notes.at(-1)?.message, names()]).toEqual(['Pan, fuera', ['Café', 'Uvas']]);
  logFoodEntries(state, [{ name: 'Queso' }], { day: yesterday });
  notes.at(-1)!.action!.onPress();
  expect(names()).toEqual(['Café', 'Pan', 'Uvas', 'Queso']);

  state.setHabits([{ id: 'h', name: 'Leer', dates: [] } as never]);
  withUndo(state, 'Leer', () => toggleHabit(state, 'h'));
  expect([state.habits[0]!.dates, state.activityLog[0]?.kind]).toEqual([[dayKey()], 'habits.complete']);
  notes.at(-1)!.action!.onPress();
  expect(state.habits[0]!.dates).toEqual([]);
  expect(state.activityLog.map(({ kind }) => kind)).toEqual(['food.log', 'food.log']);
});
