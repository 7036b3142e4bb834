import { clamp, isRecord, listOr, oneOf, readAmount, readNumber, round, textOr } from '#/core/read';
import { mean } from '#/core/stats';
import { isEN as inEnglish } from '#/i18n/language';
import { type TextKey, t } from '#/i18n/t';
import { isOutdoors, planQueryFor } from './theme';
import { isBadWeather, type WeatherHint } from './weather';

export type PlanStep = { time: string; text: string };
type Why = { whyEs: string; whyEn: string; url: string | null };
export type BookPick = { title: string; author: string } & Why;
export type ListenPick = { kind: 'podcast' | 'playlist'; title: string; by: string } & Why;

/** A planned free day. Its two titles and the reasons of its picks are in both languages, the rest in one. */
export type FreeDayPlan = {
  titleEs: string;
  titleEn: string;
  summary: string;
  steps: PlanStep[];
  /** In the user's currency; never more than `costMax`. */
  costMin: number;
  costMax: number;
  checklist: string[];
  book: BookPick | null;
  listen: ListenPick | null;
  placeNames: string[];
};

/** How freely money can be spent today. */
export type SpendTier = 'broke' | 'tight' | 'comfortable';
const TIERS = ['broke', 'tight', 'comfortable'] as const;

const TIGHT_PER_DAY = 20;

/** From what can be spent today; null where that is not known. */
export function spendTierFor(
  pocketToday: { hasData?: boolean; perDay?: number | null; pocket?: number | null } | null | undefined,
): SpendTier | null {
  const { hasData, perDay, pocket } = pocketToday ?? {};
  if (hasData !== true || !Number.isFinite(perDay) || !Number.isFinite(pocket)) return null;
  if (perDay! <= 0 || pocket! <= 0) return 'broke';
  return perDay! < TIGHT_PER_DAY ? 'tight' : 'comfortable';
}

// ---------- what an AI answers ----------

const texts = (value: unknown, most: number, length: number): string[] =>
  listOr(value)
    .map((item) => (typeof item === 'string' ? textOr(item, '', length) : ''))
    .filter(Boolean)
    .slice(0, most);

const cost = (value: unknown): number => round(readAmount(value) ?? 0, 2);

const link = (value: unknown): string | null =>
  typeof value === 'string' && value.trim().startsWith('https://') ? value.trim().slice(0, 500) : null;

/** Two texts that stand in for each other. */
function bothSides(es: unknown, en: unknown, length: number): [string, string] {
  const [one, other] = [textOr(es, '', length), textOr(en, '', length)];
  return [one || other, other || one];
}

function whyOf(pick: Record<string, unknown>): Why {
  const [whyEs, whyEn] = bothSides(pick.whyEs, pick.whyEn, 240);
  return { whyEs, whyEn, url: link(pick.url) };
}

function readBook(value: unknown): BookPick | null {
  if (!isRecord(value)) return null;
  const [title, author] = [textOr(value.title, '', 120), textOr(value.author, '', 80)];
  return title && author ? { title, author, ...whyOf(value) } : null;
}

function readListen(value: unknown): ListenPick | null {
  if (!isRecord(value)) return null;
  const kind = oneOf(value.kind, ['podcast', 'playlist'] as const, null);
  const title = textOr(value.title, '', 120);
  return kind && title ? { kind, title, by: textOr(value.by, '', 80), ...whyOf(value) } : null;
}

const MOST_STEPS = 8;

/** A plan out of an AI's answer; null where it has no title or nothing to do. */
export function normalizeFreeDayPlan(value: unknown): FreeDayPlan | null {
  if (!isRecord(value)) return null;
  const [titleEs, titleEn] = bothSides(value.titleEs, value.titleEn, 120);
  const steps = listOr(value.steps)
    .filter(isRecord)
    .map((step) => ({ time: textOr(step.time, '', 24), text: textOr(step.text, '', 240) }))
    .filter((step) => step.text)
    .slice(0, MOST_STEPS);
  if (!titleEs || !steps.length) return null;
  const costs = [cost(value.costMin), cost(value.costMax)];
  return {
    titleEs,
    titleEn,
    summary: textOr(value.summary, '', 400),
    steps,
    costMin: Math.min(...costs),
    costMax: Math.max(...costs),
    checklist: texts(value.checklist, 6, 120),
    book: readBook(value.book),
    listen: readListen(value.listen),
    placeNames: texts(value.placeNames, 10, 80),
  };
}

// ---------- without an AI ----------

export type FallbackInput = {
  idea?: unknown;
  places?: unknown;
  hint?: unknown;
  tier?: unknown;
  isEN?: boolean;
};

/** What a day out costs by the price level of its places, 1 to 4. */
const COSTS = [
  [10, 30],
  [25, 60],
  [60, 150],
  [120, 300],
] as const;
const COST_UNKNOWN = [0, 40] as const;

function costOf(
  places: readonly Record<string, unknown>[],
  tier: SpendTier | null,
): readonly [number, number] {
  if (tier === 'broke') return [0, 0];
  const levels = places
    .map((place) => readNumber(place.priceLevel))
    .filter((level) => level !== null && level >= 1 && level <= 4) as number[];
  const level = mean(levels);
  return level === null ? COST_UNKNOWN : COSTS[clamp(round(level), 1, 4) - 1]!;
}

/** A whole plan made on the device, for when no AI answers. */
export function freeDayPlanFallback(input: FallbackInput = {}): FreeDayPlan {
  const { isEN = inEnglish() } = input;
  const say = (key: TextKey, place?: string) => t(key, { lng: isEN ? 'en' : 'es', place });
  const hint = isRecord(input.hint) ? (input.hint as Partial<WeatherHint> as WeatherHint) : null;
  const tier = oneOf(input.tier, TIERS, null);
  const isBad = isBadWeather(hint);
  const { theme } = planQueryFor(input.idea, hint);
  const places = listOr(input.places)
    .filter(isRecord)
    .filter((place) => !(isBad && isOutdoors(place.name)));
  const placeNames = texts(
    places.map((place) => place.name),
    3,
    80,
  );
  const [first, second, third] = placeNames;
  const [costMin, costMax] = costOf(places, tier);

  const morning = isBad ? say('freeDay.step.morningIn') : say('freeDay.step.morning');
  const lunch = tier === 'broke' ? say('freeDay.step.lunchHome') : say('freeDay.step.lunchOut');
  const steps = [
    { time: '09:00', text: first ? say('freeDay.step.first', first) : morning },
    { time: '13:00', text: second ? say('freeDay.step.second', second) : lunch },
    { time: '16:30', text: isBad ? say('freeDay.step.afternoonIn') : say('freeDay.step.afternoon') },
    { time: '19:00', text: third ? say('freeDay.step.third', third) : '' },
  ];
  const checklist = [
    say('freeDay.take.water'),
    say('freeDay.take.phone'),
    isBad && say('freeDay.take.umbrella'),
    hint?.kind === 'hot' && say('freeDay.take.sunscreen'),
    hint?.kind === 'cold' && say('freeDay.take.coat'),
    placeNames.length > 0 && say('freeDay.take.hours'),
  ];
  const inBoth = (key: TextKey) => ({
    whyEs: t(key, { lng: 'es' }),
    whyEn: t(key, { lng: 'en' }),
    url: null,
  });
  const bookOf = (theme: 'nature' | 'culture'): BookPick => ({
    title: say(`freeDay.book.${theme}.title`),
    author: say(`freeDay.book.${theme}.author`),
    ...inBoth(`freeDay.book.${theme}.why`),
  });
  return {
    titleEs: t(`freeDay.title.${theme}`, { lng: 'es' }),
    titleEn: t(`freeDay.title.${theme}`, { lng: 'en' }),
    summary: say(
      tier === 'broke' ? 'freeDay.summary.free' : isBad ? 'freeDay.summary.indoors' : 'freeDay.summary.plain',
    ),
    steps: steps.filter((step) => step.text),
    costMin,
    costMax,
    checklist: checklist.filter((item) => item !== false),
    book: theme === 'nature' || theme === 'culture' ? bookOf(theme) : null,
    listen:
      theme === 'food'
        ? { kind: 'playlist', title: say('freeDay.listen.cooking'), by: '', ...inBoth('freeDay.listen.why') }
        : null,
    placeNames,
  };
}
