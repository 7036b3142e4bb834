import { expect, test } from 'vitest';
import { liaTipFallback } from './tip';

const row = (consumed: number, target: number) => ({
  consumed,
  target,
  remaining: Math.max(0, target - consumed),
  over: consumed > target,
});
const eaten = (kcal: number, protein: number) => ({ kcal: row(kcal, 2000), protein: row(protein, 120) });
const dinner = { name: 'Salmón '.repeat(10), proteinG: 40 };

test.each([
  [
    'deficitExcesivo',
    { kcalTarget: 1100, kcalSafeMin: 1200, maintenanceKcal: 2100 },
    {},
    /1,100 kcal.*\(~2,100 kcal\)/,
  ],
  ['deficitExcesivo', { kcalTarget: 1300, kcalSafeMin: 1200 }, {}, /más rápido de lo seguro.*no menos\.$/],
  ['plateau', { weeksStable: 5, adherenceMeals14: 82.4 }, {}, /estable 5 semanas con 82%/],
  ['abandonoRiesgo', {}, {}, /el 0% de tus comidas/],
  ['diaRedondo', {}, { macros: eaten(2000, 120) }, /completos\.$/],
  ['diaRedondo', {}, { macros: eaten(500, 120) }, /Aún tienes 1,500 kcal/],
  ['onTrack', {}, { macros: eaten(2230, 20) }, /pasaste por 230 kcal/],
  [
    'onTrack',
    {},
    { macros: eaten(1500, 90), nextMeal: dinner },
    /500 kcal y 30 g.*— (Salmón ?){5,6}\S* de tu plan/,
  ],
  ['onTrack', {}, { macros: eaten(1500, 60), nextMeal: dinner }, /dale prioridad a la proteína/],
  ['onTrack', {}, { macros: eaten(1500, 130) }, /cubierta y 500 kcal/],
])('%s with %j says what helps now', (flag, figures, day, said) => {
  expect(liaTipFallback({ flags: { flag, ...figures }, ...day })?.es).toMatch(said);
});

test.each([
  [null, eaten(1, 1)],
  [{ flag: 'diaRedondo' }, null],
  [{ flag: 'onTrack' }, { kcal: row(1, 2) }],
])('%j with %j says nothing', (flags, macros) => expect(liaTipFallback({ flags, macros })).toBeNull());
