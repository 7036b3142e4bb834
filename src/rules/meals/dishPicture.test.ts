import { expect, test } from 'vitest';
import { buildMealPrompt, slugFor } from './dishPicture';

test.each([
  ['Crème brûlée', 'v1-creme-brulee'],
  [' ¡ARROZ con pollo! ', 'v1-arroz-con-pollo'],
  ['ñoquis de espinaca', 'v1-noquis-de-espinaca'],
  ['…', ''],
])('%s has one picture, under "%s"', (name, key) => {
  expect(slugFor(name)).toBe(key);
  expect(slugFor('a'.repeat(80))).toHaveLength(63);
});

test('a picture shows at most five things of a dish', () => {
  expect(buildMealPrompt('Paella', 'arroz; pollo, azafrán, judías, tomate, sal')).toMatch(
    /The dish is: Paella\. Key ingredients visible: arroz, pollo, azafrán, judías, tomate\.$/,
  );
  expect(buildMealPrompt('Paella')).toMatch(/Paella\.$/);
});
