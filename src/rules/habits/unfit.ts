import type { DayKey } from '#/core/days';
import { fold } from '#/core/text';
import { isExercise } from '#/data/habits/kinds';
import {
  COUNTS,
  DRINKS,
  EASY,
  FASTS,
  GENTLE,
  HARD,
  RESTRICTS,
  SLIMS,
  speaksOf,
} from '#/data/habits/unfitWords';
import type { Limits } from '#/rules/profile/safety';
import type { Habit } from './record';
import { seedDisplayName } from './seeds';
import { type StreakInfo, streakInfo } from './streak';

/** Whether somebody wants to weigh less with a habit or goal of this name. */
export const weighsLess = (name: string): boolean => speaksOf(SLIMS, name);

const isOnly = (kind: RegExp, name: string): boolean => kind.test(fold(name)) && !HARD.test(fold(name));

/** "Pádel con Juan": he waits for them. */
const isMet = (name: string): boolean => / (con|with) \p{Lu}/u.test(name);
const isOwnExercise = (name: string): boolean => isExercise(name) && !isMet(name);
const isStrain = (name: string): boolean => isOwnExercise(name) && !isOnly(GENTLE, name);

/** Longer than from an early dinner to breakfast. */
const LONG = /\b(1[5-9]|2\d|36|48|72)\b|\bomad\b|una (sola )?comida|one meal/;
const isLongFast = (name: string): boolean => speaksOf(FASTS, name) && LONG.test(fold(name));

/** By limit, the habits and goals that it speaks against. */
const AGAINST: readonly (readonly [limit: keyof Limits, is: (name: string) => boolean])[] = [
  ['mustRest', isOwnExercise],
  ['mustNotMoveMore', isStrain],
  ['mustGoGently', (name) => isStrain(name) && !isOnly(EASY, name)],
  ['isSore', isStrain],
  ['mustNotFast', (name) => speaksOf(FASTS, name)],
  ['mustFastGently', isLongFast],
  ['keepsWeight', weighsLess],
  ['hadEatingDisorder', (name) => speaksOf(COUNTS, name) || speaksOf(RESTRICTS, name)],
  ['mustNotDrinkMuch', (name) => speaksOf(DRINKS, name)],
];

/** What `isUnfit` asks of somebody's limits. */
export type Unfitting = Partial<Limits>;

/**
 * Whether nobody should urge this person to a habit or a goal of their own, nor remind them of it: a run for who has to
 * rest, a fast for who must not fast. It stays on their list all the same, and they can tick it.
 */
export const isUnfit = (name: string, limits: Unfitting): boolean =>
  AGAINST.some(([limit, is]) => limits[limit] && is(name));

const NO_STREAK: StreakInfo = { current: 0, best: 0 };

/** How long a habit has been kept, for whoever speaks of it: a week of fasts is no success for who must not fast. */
export const streakToTell = (habit: Habit, limits: Unfitting, today?: DayKey): StreakInfo =>
  isUnfit(seedDisplayName(habit), limits) ? NO_STREAK : streakInfo(habit, today);

/** The habits that somebody may be urged to. */
export const fittingHabits = (habits: readonly Habit[], limits: Unfitting): Habit[] =>
  habits.filter((habit) => !isUnfit(seedDisplayName(habit), limits));
