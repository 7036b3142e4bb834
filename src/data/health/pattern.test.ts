import { expect, test } from 'vitest';
import { anyWord } from '#/core/text';
import { mayFind } from './pattern';

const LOSSES = anyWord(
  'se nos (ha ido|fue)',
  '(had|have) to put (?:him|her) (down|to sleep)',
  'muri(o|eron)',
);

test.each([
  ['ayer murio', true],
  // When it happened may stand between the words
  ['se anoche nos fue', true],
  ['had to put her down', true],
  ['menos mal que fue bien', false],
  ['had a coffee with ana', false],
])('"%s" is read closely: %s', (text, isRead) => {
  expect(mayFind(LOSSES, text)).toBe(isRead);
});

test('a pattern that needs no word is always looked for', () => {
  expect(mayFind(/\d+|muerto/, 'un cafe')).toBe(true);
});
