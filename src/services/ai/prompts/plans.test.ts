/*
 * Runs the plan and habit prompts against a scripted proxy, with an in-memory IndexedDB installed
 * by the first import. scriptProxy takes the replies in the order they are to be used and returns
 * the list of requests sent, so a test can check both what came back and what was asked.
 */
import 'fake-indexeddb/auto';
import { expect, test } from 'vitest';
import { scriptProxy } from '../proxy.fixture';
import {
  aiBreakdownGoal,
  aiDesignHabit,
  aiHabitPatterns,
  aiSuggestHabits,
  aiSuggestHabitsForGoals,
} from './habits';
import { aiPlanBriefing, aiPlanCoach } from './plans';

test('the texts of the day’s card are cut to fit, and its button opens only known places', async () => {
  const cta = { label: 'a'.repeat(50), action: 'shop' };
  // The first reply breaks the limits on purpose: 'red' is no known tone and falls back to
  // neutral, 'shop' is no known action and becomes 'none', and the overlong texts are cut to 280
  // and 40 characters.
  scriptProxy({ tono: 'red', mensaje: 'b'.repeat(300), cta }, { titulo: 'Bien', cta: { action: 'meals' } });
  expect(await aiPlanCoach({ flag: 'plateau' })).toEqual({
    tono: 'neutral',
    titulo: '',
    mensaje: 'b'.repeat(280),
    cta: { label: 'a'.repeat(40), action: 'none' },
    porque: '',
  });
  // An empty signals object is still a record, so the AI is asked. The reply's button has an
  // action but no label, which makes cta null.
  expect(await aiPlanCoach({})).toMatchObject({ titulo: 'Bien', cta: null });
});

test('without a plan or a week the AI is not asked', async () => {
  const sent = scriptProxy();
  expect(await aiPlanCoach(null)).toBeNull();
  // A fasting protocol alone is not a plan: the briefing needs a list of meals or a workout.
  expect(await aiPlanBriefing({ fasting: '16:8' })).toBe('');
  expect(await aiHabitPatterns([])).toBe('');
  expect(await aiDesignHabit('  ')).toBeNull();
  expect(await aiSuggestHabitsForGoals([' ', null])).toEqual([]);
  expect(sent).toHaveLength(0);
});

test('habits are designed and suggested; an answer cut off keeps what is whole', async () => {
  // The second reply stops inside a string, yet both names are recovered from it. The last two are
  // plain refusals, from which aiSuggestHabits is expected to give an empty list.
  const sent = scriptProxy(
    { ifThen: ' Si llueve, en casa ' },
    '{"habits":[{"name":"Leer 10 min"},{"name":"Dormir',
    'No puedo.',
    'De verdad que no.',
  );
  expect(await aiDesignHabit('Correr', 'diario')).toEqual({
    anchor: '',
    tinyVersion: '',
    ifThen: 'Si llueve, en casa',
    identity: '',
  });
  expect(await aiSuggestHabitsForGoals(['Maratón', ' ', 'Ahorrar'])).toMatchObject([
    { name: 'Leer 10 min' },
    { name: 'Dormir' },
  ]);
  expect(sent[1]?.body.prompt).toContain('Maratón · Ahorrar');
  expect(await aiSuggestHabits('Más energía')).toEqual([]);
});

test('a goal is broken down from today; a failure is told', async () => {
  const weeks = [{ week: 1, focus: 'Base', actions: ['Andar'] }];
  // The error text in the 429 body is what the rejected promise must carry.
  const sent = scriptProxy({ weeks }, { status: 429, body: { error: 'Espera' } });
  expect(await aiBreakdownGoal('Maratón')).toEqual({ weeks });
  expect(sent[0]?.body.prompt).toMatch(/<\/datos>\nHoy es \d{4}-\d\d-\d\d\./);
  await expect(aiBreakdownGoal('Maratón', { deadline: '2027-01-01' })).rejects.toThrow('Espera');
  expect(sent[1]?.body.prompt).toContain('Fecha límite: 2027-01-01.');
});
