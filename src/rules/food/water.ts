import type { DayKey } from '#/core/days';
import { clamp, isRecord, readAmount, readNumber, recordOr, round } from '#/core/read';
import { sum } from '#/core/stats';
import { readOnce } from '#/rules/readOnce';
import type { WaterLog } from './record';
import { hydrationTarget } from './targets';

export const GOAL_KEY = '__goal';
export const GLASS_KEY = '__glassMl';
export const DEFAULT_WATER_GOAL = 8;
export const DEFAULT_GLASS_ML = 250;

const readLog = readOnce(
  (log): WaterLog =>
    Object.fromEntries(
      Object.entries(log)
        .map(([key, value]) => [key, readAmount(value)] as const)
        .filter((entry): entry is [string, number] => entry[1] !== null),
    ),
  (log) => Object.values(log).every((value) => typeof value === 'number' && value >= 0),
);

export const readWaterLog = (value: unknown): WaterLog => (isRecord(value) ? readLog(value) : {});

/** The goal of a day, in whole glasses. */
export function waterGoal(water: unknown): number {
  const goal = readAmount(recordOr(water)[GOAL_KEY]);
  return goal ? Math.max(1, round(goal)) : DEFAULT_WATER_GOAL;
}

/** What one glass holds. */
export function glassMl(water: unknown): number {
  const size = readAmount(recordOr(water)[GLASS_KEY]);
  return size ? round(clamp(size, 50, 2000)) : DEFAULT_GLASS_ML;
}

export const mlForGlasses = (glasses: unknown, water: unknown): number =>
  round(readAmount(glasses) ?? 0) * glassMl(water);

export const glassesOn = (water: unknown, day: DayKey): number =>
  round(readAmount(recordOr(water)[day]) ?? 0);

export const setGlasses = (water: WaterLog, day: DayKey, glasses: number): WaterLog => ({
  ...(recordOr(water) as WaterLog),
  [day]: Math.max(0, round(glasses)),
});

/** One glass more, or with a negative number fewer. */
export const addGlasses = (water: WaterLog, day: DayKey, glasses = 1): WaterLog =>
  setGlasses(water, day, glassesOn(water, day) + (readNumber(glasses) ?? 0));

const isDay = (key: string) => /^\d{4}-\d\d-\d\d/.test(key);

/** All glasses of all days. */
export const sumGlasses = (water: unknown): number =>
  sum(
    Object.entries(recordOr(water))
      .filter(([key]) => isDay(key))
      .map(([, glasses]) => readAmount(glasses) ?? 0),
  );

/** The glasses that a body of this weight needs a day; null without a weight. */
export function glassesForWeight(weightKg: unknown, water: unknown): number | null {
  const needed = hydrationTarget(weightKg);
  return needed ? Math.max(1, round(needed / glassMl(water))) : null;
}

/** The days on which the goal was reached, as it stands now. */
export const goalDays = (water: unknown): DayKey[] => {
  const goal = waterGoal(water);
  return Object.entries(recordOr(water))
    .filter(([key, glasses]) => isDay(key) && (readAmount(glasses) ?? 0) >= goal)
    .map(([key]) => key);
};
