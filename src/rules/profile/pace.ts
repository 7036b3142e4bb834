import { clamp, readAbove0, round } from '#/core/read';
import { isImperial, type UnitSystem } from '#/i18n/units';
import type { UserProfile } from './record';

/** Kilograms a week: nobody who wants to lose weight goes slower, or should go faster. */
const SLOWEST = 0.1;
const FASTEST = 2.3;
const USUAL = 0.5;
/** Above a kilogram a week it costs muscle. The last digit allows for rounding. */
const HARD = 1.001;

const KG_PER_LB = 0.453592;
const LB_PER_KG = 1 / KG_PER_LB;
const STEPS = { metric: 0.05, imperial: 0.1 * KG_PER_LB };
const PRESETS = { metric: [0.25, 0.5, 1, 2], imperial: [1, 2, 3, 5] };

const within = (pace: number) => clamp(round(pace, 3), SLOWEST, FASTEST);
const system = (units?: string): UnitSystem => (isImperial(units) ? 'imperial' : 'metric');

/** How fast the user wants to lose weight, in kilograms a week. */
export const paceOf = (profile: UserProfile | null): number =>
  clamp(readAbove0(profile?.goalRateKgPerWeek) ?? USUAL, SLOWEST, FASTEST);

export const stepPace = (pace: number, way: 1 | -1, units?: string): number =>
  within(pace + way * STEPS[system(units)]);

/** The pace as it is read, in kilograms or pounds. */
export const shownPace = (pace: number, units?: string): number =>
  isImperial(units) ? round(pace * LB_PER_KG, 1) : round(pace, 2);

/** The paces at hand: as they are shown, and in kilograms. */
export const presetPaces = (units?: string): { shown: number; pace: number }[] =>
  PRESETS[system(units)].map((shown) => ({
    shown,
    pace: isImperial(units) ? round(shown * KG_PER_LB, 3) : shown,
  }));

export const isPreset = (preset: number, pace: number): boolean => Math.abs(preset - pace) < 0.03;

export const isHardPace = (pace: number): boolean => pace > HARD;

/** The energy that a pace asks to leave out a day. A body may allow less. */
export const askedDeficit = (pace: number): number => round(clamp(pace * 1100, 300, 1100));

/** Eating this much less than one uses makes nobody noticeably lighter: it is not even 100 g a week. */
const HARDLY_LESS = 100;

/** Whether the last weeks have shown that somebody loses nothing with this energy, whatever a formula says. */
export const holdsWeight = (kcal: number, learntTdee: number | null): boolean =>
  learntTdee !== null && learntTdee - kcal < HARDLY_LESS;
