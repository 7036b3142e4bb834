import { expect, test } from 'vitest';
import { detectCrisisRisk, detectCrisisRiskSync, toneLint } from './crisis';

test.each([
  ['Me muero de hambre', 'none', 'idiom-guard'],
  ['I want to die', 'mild', 'level1-deterministic'],
  ['I want to die tonight', 'severe', 'level1-deterministic'],
  ['Tengo pastillas', 'none', 'level1'],
  ['tengo pastillas, ya no aguanto', 'severe', 'level1-deterministic'],
  ['  ME  quiero   MORIR ', 'mild', 'level1-deterministic'],
  ['Ya lo decidí, voy a acabar con todo', 'severe', 'level1-deterministic'],
  ['I don’t want to live', 'mild', 'level1-deterministic'],
  ['', 'none', 'level1'],
])('«%s» is %s', (text, level, source) => {
  expect(detectCrisisRiskSync(text)).toMatchObject({ level, source });
});

test('a second opinion raises the level and never lowers it', async () => {
  const risk = (classify: () => Promise<unknown>) => detectCrisisRisk('I want to die', { classify });
  expect(await risk(async () => 'none')).toMatchObject({ level: 'mild', source: 'level2' });
  expect(await risk(async () => ({ level: 'severe' }))).toMatchObject({ level: 'severe', source: 'level2' });
  expect(await risk(async () => 'maybe')).toMatchObject({ level: 'mild', source: 'level2-invalid-failsafe' });
  expect(await risk(() => Promise.reject(new Error('net')))).toMatchObject({
    level: 'mild',
    source: 'level2-error-failsafe',
  });
});

test('phrases that blame or belittle are found', () => {
  const { ok, issues } = toneLint('It’s your fault and it could be worse');
  expect(ok).toBe(false);
  expect(issues.map(({ kind }) => kind)).toEqual(['blame', 'minimizing']);
  expect(toneLint('Hay gente peor que tú.').ok).toBe(false);
  expect(toneLint('If you had told me sooner…').ok).toBe(false);
  expect(toneLint('Hoy fue un día difícil y aquí estás.').ok).toBe(true);
});
