import { expect, test } from 'vitest';
import { piecesOf, pointsOf } from './points';

test.each([
  [
    'sentences and lists',
    '# Tu mes\n\n1. Gastas 3.5 veces más. Baja ocio!\n- Ahorra',
    ['Tu mes', 'Gastas 3.5 veces más.', 'Baja ocio!', 'Ahorra'],
  ],
  ['nothing said', '##\n1.\n- \n**', []],
])('prose is cut into its points: %s', (_, text, points) => {
  expect(pointsOf(text)).toEqual(points);
});

test('figures and what is stressed are strong, single marks vanish', () => {
  const strong = (text: string) =>
    piecesOf(text)
      .filter((piece) => piece.strong)
      .map((piece) => piece.text.trim());
  expect(strong('Un 20% son $1,250.50, **más que en abril** y *casi* __el doble__ de 3')).toEqual([
    '20%',
    '$1,250.50,',
    'más que en abril',
    'el doble',
    '3',
  ]);
  expect(piecesOf('*casi*')).toEqual([{ text: 'casi', strong: false }]);
});
