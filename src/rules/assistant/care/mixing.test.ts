import { expect, test } from 'vitest';
import { ACTIVES, COMPAT } from '#/data/assistant/careActives';
import { conflictsAmong, detectActives, detectedConflictsBlock, mixingCheck } from './mixing';

test.each([
  ['a brand’s way of writing, and the same thing twice', 'Sérum L-ascórbico y vitamina C', ['vitaminC']],
  ['plurals, in the order in which they are named', 'ceramidas, after my RETINOL', ['ceramides', 'retinol']],
  ['a short name only by itself', 'vitamina con zinc, alpha arbutina', []],
  ['nothing', '', []],
])('finds %s', (_, said, ids) => {
  expect(detectActives(said).map(({ id }) => id)).toEqual(ids);
});

test('what must not be mixed comes first, and good pairs are no warning', () => {
  const said = 'niacinamida con retinol, vitamina C y ácido glicólico';
  expect(conflictsAmong(said).map(({ level }) => level)).toEqual([
    'avoid',
    'separate',
    'separate',
    'ok',
    'ok',
  ]);
  expect(detectedConflictsBlock(said)).toContain('retinol + ácidos AHA → NO MEZCLAR: ');
  expect(mixingCheck(said)?.items).toHaveLength(3);
  expect(mixingCheck('niacinamida y retinol')).toBeNull();
  expect(mixingCheck('niacinamida', { isPregnant: true, routine: 'Retinol por la noche' })?.items).toEqual([
    'retinol: nunca en el embarazo. Pregunta a tu médico qué usar en su lugar.',
  ]);
});

test('every rule is about two known actives, and no pair has two', () => {
  const ids = ACTIVES.map(({ id }) => id);
  for (const { a, b } of COMPAT) expect(ids).toEqual(expect.arrayContaining([a, b]));
  const pairs = COMPAT.map(({ a, b }) => [a, b].sort().join('+'));
  expect(new Set(pairs).size).toBe(pairs.length);
});
