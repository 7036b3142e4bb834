import { clamp, round } from '#/core/read';
import { mean } from '#/core/stats';
import { FREE_DAY_IDEAS, TASTE_IDEAS } from '#/data/freeday/ideas';
import type { FreeDayTheme } from '#/data/freeday/themes';
import { isEN as inEnglish } from '#/i18n/language';
import { type TextKey, t } from '#/i18n/t';
import { type FreeDayPlan, fromDollars, type PlanStep, type SpendTier, texts } from './plan';
import { isOutdoors, planQueryFor } from './theme';
import { isBadWeather, type WeatherHint } from './weather';

/** A place that exists, as far as a plan needs it. */
export type KnownPlace = { name?: string | null; rating?: number | null; priceLevel?: number | null };

export type FallbackInput = {
  idea?: string;
  places?: readonly KnownPlace[];
  hint?: Partial<WeatherHint> | null;
  tier?: SpendTier | null;
  /** What its costs are given in. */
  currency?: string;
  isEN?: boolean;
};

const OWN_IDEAS = [...FREE_DAY_IDEAS, ...TASTE_IDEAS];

/** Looks a text up in the language that was asked for. */
type Say = (key: TextKey, place?: string) => string;

type Idea = (typeof OWN_IDEAS)[number];

type Day = {
  say: Say;
  /** The app's own idea, where the day is about one and the weather allows it. */
  idea: Idea | null;
  theme: FreeDayTheme;
  hint: Partial<WeatherHint> | null;
  isBad: boolean;
  tier: SpendTier | null;
};

/** What a day out costs in dollars, by the price level of its places, 1 to 4. */
const COSTS = [
  [10, 30],
  [25, 60],
  [60, 150],
  [120, 300],
] as const;
const COST_UNKNOWN = [0, 40] as const;

function costOf(places: readonly KnownPlace[], { tier, idea }: Day): readonly [number, number] {
  if (tier === 'broke') return [0, 0];
  const levels = places.map(({ priceLevel }) => priceLevel ?? 0).filter((level) => level >= 1 && level <= 4);
  const level = mean(levels);
  return level === null ? (idea?.cost ?? COST_UNKNOWN) : COSTS[clamp(round(level), 1, 4) - 1]!;
}

function stepsOf(
  { say, isBad, tier, idea }: Day,
  [first, second, third]: readonly string[],
  isEN: boolean,
): PlanStep[] {
  if (idea && !first) return idea.steps.map(({ time, es, en }) => ({ time, text: isEN ? en : es }));
  const morning = isBad ? say('freeDay.step.morningIn') : say('freeDay.step.morning');
  const lunch = tier === 'broke' ? say('freeDay.step.lunchHome') : say('freeDay.step.lunchOut');
  const steps = [
    { time: '09:00', text: first ? say('freeDay.step.first', first) : morning },
    { time: '13:00', text: second ? say('freeDay.step.second', second) : lunch },
    { time: '16:30', text: isBad ? say('freeDay.step.afternoonIn') : say('freeDay.step.afternoon') },
  ];
  return third ? [...steps, { time: '19:00', text: say('freeDay.step.third', third) }] : steps;
}

const checklistOf = ({ say, isBad, hint }: Day, goesOut: boolean): string[] =>
  [
    say('freeDay.take.water'),
    say('freeDay.take.phone'),
    isBad && say('freeDay.take.umbrella'),
    hint?.kind === 'hot' && say('freeDay.take.sunscreen'),
    hint?.kind === 'cold' && say('freeDay.take.coat'),
    goesOut && say('freeDay.take.hours'),
  ].filter((item) => item !== false);

function summaryOf({ say, isBad, tier }: Day): string {
  if (tier === 'broke') return say('freeDay.summary.free');
  return isBad ? say('freeDay.summary.indoors') : say('freeDay.summary.plain');
}

const inBoth = (key: TextKey) => ({ whyEs: t(key, { lng: 'es' }), whyEn: t(key, { lng: 'en' }), url: null });

function bookOf({ say, theme }: Day): FreeDayPlan['book'] {
  if (theme !== 'nature' && theme !== 'culture') return null;
  return {
    title: say(`freeDay.book.${theme}.title`),
    author: say(`freeDay.book.${theme}.author`),
    ...inBoth(`freeDay.book.${theme}.why`),
  };
}

function listenOf({ say, theme }: Day): FreeDayPlan['listen'] {
  if (theme !== 'food') return null;
  return { kind: 'playlist', title: say('freeDay.listen.cooking'), by: '', ...inBoth('freeDay.listen.why') };
}

/** "Plan con los tuyos: parque, mercado o comida en casa" is called "Plan con los tuyos". */
const nameOf = (idea?: string | null): string => (idea ?? '').split(':')[0]!;

/** A whole plan made on the device, for when no AI answers. In bad weather it stays under a roof. */
export function freeDayPlanFallback(input: FallbackInput = {}): FreeDayPlan {
  const { idea = '', hint = null, tier = null, isEN = inEnglish() } = input;
  const isBad = isBadWeather(hint);
  const { theme } = planQueryFor(idea, hint);
  const own = OWN_IDEAS.find(({ es, en }) => es === idea || en === idea) ?? null;
  const day: Day = {
    idea: own?.isOutdoors && isBad ? null : own,
    say: (key, place) => t(key, { lng: isEN ? 'en' : 'es', place }),
    theme,
    hint,
    isBad,
    tier,
  };
  const places = (input.places ?? []).filter(({ name }) => !(isBad && name && isOutdoors(name)));
  const names = places.map(({ name }) => name);
  const placeNames = texts(names, 3, 80);
  const [least, most] = costOf(places, day);
  return {
    titleEs: day.idea ? nameOf(day.idea.es) : t(`freeDay.title.${theme}`, { lng: 'es' }),
    titleEn: day.idea ? nameOf(day.idea.en) : t(`freeDay.title.${theme}`, { lng: 'en' }),
    summary: summaryOf(day),
    steps: stepsOf(day, placeNames, isEN),
    costMin: fromDollars(least, input.currency),
    costMax: fromDollars(most, input.currency),
    checklist: checklistOf(day, placeNames.length > 0),
    book: bookOf(day),
    listen: listenOf(day),
    placeNames,
  };
}
