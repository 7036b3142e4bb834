/*
 * Checks how training requests are worded and how answers and failures come back, using a scripted
 * proxy and stored plan answers.
 */
import 'fake-indexeddb/auto';
import { afterEach, expect, test } from 'vitest';
import { changeLang } from '#/i18n/language';
import { readMiPlanIntake } from '#/rules/plan/record';
import { questions, scriptProxy } from '../proxy.fixture';
import { storedPlanAnswers } from '../storedPerson';
import { aiTrainerPlan, fmtEquip } from './training';

// The language is shared by the whole module, so a test that switches to English must not leave it
// so for the next.
afterEach(() => changeLang('es'));

// A key without a known name, such as "kettlebell", is kept as written, and so is free text.
test('the equipment is named in words, not by its keys', () => {
  expect(fmtEquip(['dumbbells', 'fullGym', 'kettlebell'], true)).toBe('Dumbbells, Full gym, kettlebell');
  expect([fmtEquip(null), fmtEquip([], true), fmtEquip('Bandas, silla')]).toEqual([
    'solo peso corporal',
    'bodyweight only',
    'Bandas, silla',
  ]);
});

// The 4 days asked for win over the 2 in the profile. Two unusable answers use up the second call
// and give null, while the 429 rejects the third.
test('what is asked now replaces what the profile says', async () => {
  changeLang('en');
  const profile = { trainingDaysPerWeek: 2, equipment: ['bands'], injuries: ['knee', 'wrist'] };
  const plan = { days: [{ day: 'Mon' }] };
  const sent = scriptProxy(plan, 'no', 'no', { status: 429, body: { error: 'Later' } });
  expect(await aiTrainerPlan({ daysPerWeek: 4, profile })).toEqual(plan);
  const question = questions(sent)[0]!;
  expect(question).toContain('exactly 4 training days');
  expect(question).toMatch(/nothing else\): Bands\..*injuries: knee, wrist\./s);
  expect(await aiTrainerPlan()).toBeNull();
  await expect(aiTrainerPlan()).rejects.toThrow('Later');
});

// Here the health facts come from storage, not from the call, and the entry "none" beside a real
// injury is not named.
test('the prompts of plans name a pregnancy and an injury from the profile', async () => {
  await storedPlanAnswers.set(readMiPlanIntake({ pregnant: true, injuries: ['none', 'knee'] }));
  const sent = scriptProxy({ days: [] });
  await aiTrainerPlan({ daysPerWeek: 3 });
  expect(questions(sent)[0]).toContain('Salud: embarazo, lesiones: rodilla.');
});
