import { type DayKey, isDayKey } from '#/core/days';
import { readNumber, round } from '#/core/read';
import { remember } from '#/core/remember';
import { median, rank, rankCorrelation } from '#/core/stats';
import { capitalise } from '#/core/text';
import {
  DRIVER_PHRASES,
  LINK_DRIVERS,
  LINK_ENDS,
  LINK_OUTCOMES,
  LINK_STARTS,
  type LinkDriver,
  type LinkOutcome,
  WELLBEING_SIGNALS,
  type WellbeingSignal,
} from '#/data/mood/driverWords';
import { figure } from '#/i18n/figure';
import { isEN } from '#/i18n/language';
import type { TextPair } from '#/i18n/pick';
import type { WaterLog } from '#/rules/food/record';
import { measured } from '#/rules/health/day';
import type { HealthDays } from '#/rules/health/record';
import { isSayable, unsaidTo } from '#/rules/health/unsaid';
import type { Limits } from '#/rules/profile/safety';
import { bestMoods } from './day';
import type { MoodEntry } from './record';

// What goes with what in somebody's own days. Three weeks are needed before anything is said.

export type MoodDriver = {
  key: WellbeingSignal;
  /** "up" where more of it goes with a better mood. */
  dir: 'up' | 'down';
  /** 0.3 to 1 */
  strength: number;
  /** The same with its sign. */
  rho: number;
  n: number;
  phrase: string;
};
export type MoodDriversResult = { available: boolean; pairs: number; drivers: MoodDriver[] };

export type WellbeingLink = {
  driver: LinkDriver;
  outcome: LinkOutcome;
  dir: 'up' | 'down';
  strength: number;
  thresholdLabel: string;
  highN: number;
  lowN: number;
  n: number;
  phrase: string;
};
export type WellbeingCorrelationResult = { available: boolean; days: number; links: WellbeingLink[] };

type Asked = {
  healthDaily?: HealthDays | null;
  mood?: readonly MoodEntry[] | null;
  water?: WaterLog | null;
  /** More days than three weeks can be asked for, never fewer. */
  minDays?: number;
  en?: boolean;
  limits?: Partial<Limits>;
};

const LEAST_DAYS = 21;
const LEAST_STRENGTH = 0.3;
const MOST_DRIVERS = 3;
const LEAST_GROUP = 7;
const LEAST_CHANGE = 0.1;
const MOST_LINKS = 4;
/** They can well be the cause of a mood; a pulse or a glass of water hardly is. */
const PLAUSIBLE: readonly string[] = ['sleepMin', 'steps', 'activeKcal'];

const NO_HEALTH: HealthDays = {};
const NO_MOODS: readonly MoodEntry[] = [];
const NO_WATER: WaterLog = {};

const daysNeeded = (asked: unknown) => Math.max(LEAST_DAYS, round(readNumber(asked) ?? 0));

const inputsOf = ({ healthDaily, mood, water, minDays, en = isEN(), limits = {} }: Asked) =>
  [
    healthDaily ?? NO_HEALTH,
    mood ?? NO_MOODS,
    water ?? NO_WATER,
    daysNeeded(minDays),
    en,
    unsaidTo(limits),
  ] as const;

const inLanguage = (en: boolean) => (text: TextPair) => (en ? text.en : text.es);

const findDrivers = remember(
  (
    health: HealthDays,
    moods: readonly MoodEntry[],
    water: WaterLog,
    least: number,
    en: boolean,
    unsaid: string,
  ): MoodDriversResult => {
    const felt = [...bestMoods(moods)];
    if (felt.length < least) return { available: false, pairs: 0, drivers: [] };
    const found = WELLBEING_SIGNALS.filter(isSayable(unsaid)).map((key) => {
      const pairs = felt.flatMap(([day, score]) => {
        const value = measured(key === 'waterMl' ? water[day] : health[day]?.[key]);
        return value > 0 ? [[value, score] as const] : [];
      });
      return { key, pairs, rho: pairs.length < least ? null : rankCorrelation(pairs) };
    });
    const pairs = Math.max(0, ...found.map((signal) => signal.pairs.length));
    const drivers = found.flatMap(({ key, pairs, rho }): MoodDriver[] => {
      const strength = round(Math.abs(rho ?? 0), 2);
      if (rho === null || strength < LEAST_STRENGTH) return [];
      const dir = rho >= 0 ? 'up' : 'down';
      const phrase = inLanguage(en)(DRIVER_PHRASES[key][dir]);
      return [{ key, dir, strength, rho: rho < 0 ? -strength : strength, n: pairs.length, phrase }];
    });
    const weight = ({ key, strength, n }: MoodDriver) =>
      (PLAUSIBLE.includes(key) ? 10 : 0) + strength + n / 1e6;
    return {
      available: drivers.length > 0,
      pairs,
      drivers: rank(drivers, weight, { most: MOST_DRIVERS }),
    };
  },
);

/** Which of the body's signals rise and fall with somebody's mood, the strongest first. */
export const wellbeingDrivers = (asked: Asked): MoodDriversResult => findDrivers(...inputsOf(asked));

/** "7.5h", "8k pasos" */
function thresholdLabelFor(driver: LinkDriver, value: number, en: boolean): string {
  switch (driver) {
    case 'sleepMin':
      return `${figure(round((value / 60) * 2) / 2, undefined, en ? 'en' : 'es')}h`;
    case 'steps':
      return `${round(value / 1000)}k ${en ? 'steps' : 'pasos'}`;
    case 'activeKcal':
      return `${round(value)} kcal`;
    case 'restHR':
      return `${round(value)} ${en ? 'bpm' : 'ppm'}`;
    case 'waterCups':
      return `${round(value)} ${en ? 'glasses' : 'vasos'}`;
  }
}

const findLinks = remember(
  (
    health: HealthDays,
    moods: readonly MoodEntry[],
    water: WaterLog,
    least: number,
    en: boolean,
    unsaid: string,
  ): WellbeingCorrelationResult => {
    const felt = bestMoods(moods);
    const drunk = Object.keys(water).filter((day) => isDayKey(day) && measured(water[day]) > 0);
    const days = [...new Set<DayKey>([...Object.keys(health), ...felt.keys(), ...drunk])];
    if (days.length < least) return { available: false, days: days.length, links: [] };
    const amountOf = (what: LinkDriver | LinkOutcome, day: DayKey): number =>
      what === 'mood'
        ? (felt.get(day) ?? 0)
        : measured(what === 'waterCups' ? water[day] : health[day]?.[what]);

    const links: WellbeingLink[] = [];
    const say = inLanguage(en);
    for (const driver of LINK_DRIVERS.filter(isSayable(unsaid))) {
      const known = days
        .map((day) => ({ day, value: amountOf(driver, day) }))
        .filter(({ value }) => value > 0);
      if (known.length < least) continue;
      const threshold = median(known.map(({ value }) => value))!;
      const thresholdLabel = thresholdLabelFor(driver, threshold, en);
      for (const outcome of LINK_OUTCOMES.filter(isSayable(unsaid))) {
        // After "more steps, better sleep" nobody needs to read "better sleep, more steps" as well.
        const isSaid = links.some((link) => link.driver === outcome && link.outcome === driver);
        if (outcome === driver || isSaid) continue;
        const group = (isHigh: boolean) =>
          known.flatMap(({ day, value }) => {
            const came = amountOf(outcome, day);
            return value > threshold === isHigh && came > 0 ? [came] : [];
          });
        const [high, low] = [group(true), group(false)];
        if (high.length < LEAST_GROUP || low.length < LEAST_GROUP) continue;
        const usual = median(low)!;
        const change = (median(high)! - usual) / usual;
        if (Math.abs(change) < LEAST_CHANGE) continue;
        const dir = change > 0 ? 'up' : 'down';
        links.push({
          driver,
          outcome,
          dir,
          strength: round(Math.min(1, Math.abs(change)), 2),
          thresholdLabel,
          highN: high.length,
          lowN: low.length,
          n: high.length + low.length,
          phrase: `${capitalise(say(LINK_STARTS[driver]).replace('{t}', thresholdLabel))}, ${say(LINK_ENDS[outcome][dir])}`,
        });
      }
    }
    const weight = ({ driver, outcome, strength, n }: WellbeingLink) =>
      (outcome === 'mood' ? (PLAUSIBLE.includes(driver) ? 20 : 10) : 0) + strength + n / 1e6;
    return {
      available: links.length > 0,
      days: days.length,
      links: rank(links, weight, { most: MOST_LINKS }),
    };
  },
);

/** What is different on the days on which somebody slept, walked or drank more than they mostly do. */
export const wellbeingCorrelations = (asked: Asked): WellbeingCorrelationResult =>
  findLinks(...inputsOf(asked));
