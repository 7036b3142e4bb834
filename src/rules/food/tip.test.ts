/*
 * Checks which sentence the fallback tip chooses for a plan flag and the day's intake, matching
 * fragments of the Spanish text. Flags about the plan as a whole answer by themselves, while a
 * perfect day that went over its energy falls through to the ordinary advice.
 */
import { expect, test } from 'vitest';
import { buildDayMacros } from '#/rules/meals/dayMacros';
import type { PlanFlag, PlanFlags } from '#/rules/plan/flags';
import { liaTipFallback, type TipInputs } from './tip';

/**
 * Targets stay at 2000 kcal and 120 g, so what remains can be read off each row.
 */
const eaten = (kcal: number, proteinG: number) =>
  buildDayMacros({ targets: { kcal: 2000, proteinG: 120 }, foodTotals: { kcal, proteinG } });
/**
 * At 70 characters the name exceeds the 40 allowed, which shows the cut. Its 40 g close a gap of
 * 30 g but not one of 60 g.
 */
const dinner = { name: 'Salmón '.repeat(10), proteinG: 40 };

// After 1600 kcal and no protein, the missing 120 g would need 480 kcal with 400 left, so protein
// goes unmentioned.
test.each([
  [
    'deficitExcesivo',
    { kcalTarget: 1100, kcalSafeMin: 1200, maintenanceKcal: 2100 },
    {},
    /1100 kcal.*\(~2100 kcal\)/,
  ],
  ['deficitExcesivo', { kcalTarget: 1300, kcalSafeMin: 1200 }, {}, /más rápido de lo seguro.*no menos\.$/],
  // Who weighs too little has a plan above what they spend.
  ['deficitExcesivo', { kcalTarget: 1900, kcalSafeMin: 1900, maintenanceKcal: 1650 }, {}, /no menos\.$/],
  ['plateau', { weeksStable: 5, adherenceMeals14: 82.4 }, {}, /estable 5 semanas con 82%/],
  ['abandonoRiesgo', { adherenceMeals7: 0 }, {}, /el 0% de tus comidas/],
  ['diaRedondo', {}, { macros: eaten(2000, 120), isTrainingDay: true }, /comidas y entreno.*completos\.$/],
  ['diaRedondo', {}, { macros: eaten(2230, 120) }, /pasaste por 230 kcal/],
  ['diaRedondo', {}, { macros: eaten(500, 120) }, /Aún tienes 1500 kcal/],
  ['onTrack', {}, { macros: eaten(2230, 20) }, /pasaste por 230 kcal/],
  [
    'onTrack',
    {},
    { macros: eaten(1500, 90), nextMeal: dinner },
    /500 kcal y 30 g.*— (Salmón ?){5,6}\S* de tu plan/,
  ],
  ['onTrack', {}, { macros: eaten(1500, 60), hasKidneyDisease: true }, /^Te quedan 500 kcal para hoy\.$/],
  ['onTrack', {}, { macros: eaten(1500, 60), nextMeal: dinner }, /dale prioridad a la proteína/],
  ['onTrack', {}, { macros: eaten(1500, 60), hasDined: true }, /^Te quedan 500 kcal para hoy\.$/],
  ['onTrack', {}, { macros: eaten(1900, 100) }, /^Te quedan 100 kcal para hoy\.$/],
  ['onTrack', {}, { macros: eaten(1600, 0) }, /^Te quedan 400 kcal para hoy\.$/],
  ['onTrack', {}, { macros: eaten(1500, 130) }, /cubierta y 500 kcal/],
] as [PlanFlag, Partial<PlanFlags>, Partial<TipInputs>, RegExp][])(
  '%s with %j says what helps now',
  (flag, figures, day, said) => {
    // The flag is spread last and the nulls first, so a row's figures override only the latter.
    const flags = { maintenanceKcal: null, kcalTarget: null, ...figures, flag } as PlanFlags;
    expect(liaTipFallback({ flags, macros: null, ...day })?.es).toMatch(said);
  },
);

test('without a plan, without targets, or with nothing noted for the day, nothing is said', () => {
  expect(liaTipFallback({ flags: null, macros: eaten(1, 1) })).toBeNull();
  // Zero energy noted counts as unknown, not as a day of fasting.
  for (const macros of [null, eaten(0, 0)])
    expect(liaTipFallback({ flags: { flag: 'onTrack' } as PlanFlags, macros })).toBeNull();
});
