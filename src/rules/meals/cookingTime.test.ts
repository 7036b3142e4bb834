import { expect, test } from 'vitest';
import { minutesOf } from './cookingTime';

test.each([
  ['the times of all steps', ['Sofríe 10 minutos.', 'Hornea 1 hora.'], 70],
  ['the longer end of a range', ['Bake for 20-25 minutes'], 25],
  ['a night in water is not cooking', ['Remoja 12 horas.', 'Cuece 40 min.'], 40],
  ['decimals and fractions', ['Hornea 1,5 horas.', 'Bake for 1 1/2 hours.', 'Espera 1/2 hora.'], 210],
  ['halves in words', ['Hornea una hora y media.', 'Rest half an hour', 'Deja media hora.'], 150],
  [
    'quarters, and numbers in words',
    ['Bake 1½ hours.', 'Cuece dos horas.', 'Reposa tres cuartos de hora'],
    255,
  ],
  ['how clocks write it', ['Asa 1h30', 'Hornea hora y media'], 180],
  ['whole words', ['Ahora cuece 10 min.'], 10],
  ['no time at all', ['Sirve 4 platos hondos'], null],
])('%s', (_, steps, minutes) => {
  expect(minutesOf(steps)).toBe(minutes);
});
