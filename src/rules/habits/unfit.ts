import { fold } from '#/core/text';
import { habitKeyFor, isExercise } from '#/data/habits/kinds';
import type { Limits } from '#/rules/profile/safety';
import type { Habit } from './record';
import { seedDisplayName } from './seeds';

/** "Ayuno de 16 horas", but not what is taken or measured "en ayunas". */
const FASTS =
  /\b(ayun(o|os|ar|e)|fasting(?! (blood|glucose|sugar|test|insulin))|fast (for |of |until |till )?\d+|\d+ ?(h|hours?|-hour) fast|no cenar|sin cenar|(saltar|skip)\w* (el |la |the )?(desayuno|comida|cena|breakfast|lunch|dinner|meals?))\b/;
const WEIGHS_LESS =
  /\b(adelgaz\w*|deficit calorico|calorie deficit|((perder|bajar|quitar|lose|losing|drop)\b.*\b(peso|kilos?|kgs?|grasa|weight|pounds|lbs?|fat)\b))/;
const COUNTS = /\b(calorias?|calories|kcal|pesarme|bascula|weigh (myself|in)|scales?)\b/;

/** Whether somebody wants to weigh less with a habit or goal of this name. */
export const weighsLess = (name: string): boolean => WEIGHS_LESS.test(fold(name));

/** What does good even where nobody should be urged to move more. */
const GENTLE =
  /\b(pase[aoe]\w*|camin\w*|andar|estir\w*|movilidad|yoga|pilates|walk\w*|stretch\w*|mobility)\b/;

const isStrain = (name: string): boolean => isExercise(name) && !GENTLE.test(fold(name));

/** By limit, the habits and goals that it speaks against. */
const AGAINST: readonly (readonly [limit: keyof Limits, is: (name: string) => boolean])[] = [
  ['mustRest', isExercise],
  ['mustNotMoveMore', isStrain],
  ['isSore', isStrain],
  ['mustNotFast', (name) => FASTS.test(fold(name))],
  ['keepsWeight', weighsLess],
  ['hadEatingDisorder', (name) => COUNTS.test(fold(name))],
  ['mustNotDrinkMuch', (name) => habitKeyFor({ name }) === 'water'],
];

/** What `isUnfit` asks of somebody's limits. */
export type Unfitting = Partial<Limits>;

/**
 * Whether nobody should urge this person to a habit or a goal of their own, nor remind them of it: a run for who has to
 * rest, a fast for who must not fast. It stays on their list all the same, and they can tick it.
 */
export const isUnfit = (name: string, limits: Unfitting): boolean =>
  AGAINST.some(([limit, is]) => limits[limit] && is(name));

/** The habits that somebody may be urged to. */
export const fittingHabits = (habits: readonly Habit[], limits: Unfitting): Habit[] =>
  habits.filter((habit) => !isUnfit(seedDisplayName(habit), limits));
