// @vitest-environment jsdom
import 'fake-indexeddb/auto';
import { cleanup, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { dayKey, weekdayKey } from '#/core/days';
import { normalizeMemory } from '#/rules/assistant/record';
import { readMoodEntry } from '#/rules/mood/record';
import { readExercisePlan } from '#/rules/training/day';
import { AppProvider } from '#/state/app';
import { createRunningApp } from '#/state/running';
import { slots } from '#/state/slots';
import { Proposals } from './Proposals';

const run = vi.fn(async (_: string, _params: object) => ({ ok: true }));

beforeEach(() => {
  // In the evening nothing speaks of training any more.
  vi.useFakeTimers({ now: new Date(2026, 4, 12, 10), toFake: ['Date'] });
  slots.executor = async () => ({
    can: (toolId) => toolId === 'exercise.adjustDay',
    summarize: () => 'Entreno suave',
    exactly: (_, params) => params,
    caution: () => '',
    choices: (_: string, params: Record<string, unknown>) => [params],
    names: () => [],
    run,
    read: run,
    offered: () => [],
  });
});
afterEach(() => {
  cleanup();
  vi.useRealTimers();
  run.mockClear();
  slots.executor = null;
});

/** Shows the suggestions after a low mood and a short night, with a workout planned. */
async function hardDay() {
  const app = createRunningApp();
  const { state } = app;
  await app.store.load();
  state.setBrainMemory(() => normalizeMemory(null));
  const today = dayKey();
  state.setMood(() => [readMoodEntry({ date: today, score: 1 })!]);
  state.setSleep(() => [{ id: 's', dateISO: today, hours: 4 }] as never);
  state.setExercise(() => readExercisePlan({ [weekdayKey(new Date())]: { type: 'gym', duration: 60 } }));
  render(
    <AppProvider app={app}>
      <Proposals visit={new Date()} />
    </AppProvider>,
  );
  await screen.findByText('Hoy viene cuesta arriba');
  return state;
}

const press = (name: RegExp | string) => fireEvent.click(screen.getAllByRole('button', { name })[0]!);

test('an action runs only after confirmation, which is remembered even if the action fails', async () => {
  run.mockResolvedValueOnce({ ok: false });
  const state = await hardDay();
  press('Aligerar mi día');
  expect(run).not.toHaveBeenCalled();
  press(/^Confirmar|^Hacer/);
  await screen.findByText('No se pudo hacer');
  expect(run).toHaveBeenCalledTimes(1);
  expect(state.brainMemory.acceptedActions.map(({ toolId, accepted }) => [toolId, accepted])).toEqual([
    ['exercise.adjustDay', true],
    ['hard-day-care', true],
  ]);
});

test('a dismissed suggestion stays away', async () => {
  const state = await hardDay();
  press(/^Cerrar/);
  expect(screen.queryByText('Hoy viene cuesta arriba')).toBeNull();
  expect(state.brainMemory.dismissedRules).toEqual(['hard-day-care']);
});
