import { type DayKey, dayKey, minuteOfDay, readClock } from '#/core/days';
import { djb2 } from '#/core/ids';
import { isRecord, listOr, oneOf, readAmount, round, textOr } from '#/core/read';
import { PER_DOLLAR } from '#/data/freeday/prices';
import { resolveCurrency } from '#/i18n/money';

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

export const SPEND_TIERS = ['broke', 'tight', 'comfortable'] as const;
/** How freely money can be spent today. */
export type SpendTier = (typeof SPEND_TIERS)[number];

/** About as much in the user's currency as these dollars. */
export const fromDollars = (dollars: number, currency?: string): number =>
  dollars * (PER_DOLLAR[resolveCurrency(currency).code] ?? 1);

const TIGHT_PER_DAY = 20;

/** From what can be spent today; null where that is not known. */
export function spendTierFor(
  pocketToday: { hasData?: boolean; perDay?: number | null; pocket?: number | null } | null | undefined,
  currency?: string,
): SpendTier | null {
  const { hasData, perDay, pocket } = pocketToday ?? {};
  if (hasData !== true || !Number.isFinite(perDay) || !Number.isFinite(pocket)) return null;
  if (perDay! <= 0 || pocket! <= 0) return 'broke';
  return perDay! < fromDollars(TIGHT_PER_DAY, currency) ? 'tight' : 'comfortable';
}

/** The texts of a list, each cut to a length. */
export const texts = (value: unknown, most: number, length: number): string[] =>
  listOr(value)
    .map((item) => (typeof item === 'string' ? textOr(item, '', length) : ''))
    .filter(Boolean)
    .slice(0, most);

const cost = (value: unknown): number => round(readAmount(value) ?? 0, 2);

const link = (value: unknown): string | null =>
  typeof value === 'string' && value.trim().startsWith('https://') ? value.trim().slice(0, 500) : null;

/** A text in both languages; where one is missing, the other stands for it. */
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

/** So late one may still begin with a step. */
const LATE_MINUTES = 60;

/** The plan as it is worth showing now: on the day itself, without the steps whose hour has passed. */
export function stillAhead(plan: FreeDayPlan, day: DayKey, now: Date = new Date()): FreeDayPlan {
  if (day !== dayKey(now)) return plan;
  const isOver = ({ time }: PlanStep) => (readClock(time) ?? 1440) < minuteOfDay(now) - LATE_MINUTES;
  const next = plan.steps.findIndex((step) => !isOver(step));
  return next ? { ...plan, steps: plan.steps.slice(next) } : plan;
}

const FREE_DAY = 'freeday:';

/**
 * What comes of a plan (an event, money that is set aside) carries this as its source: by it the plan knows, also when
 * it is opened again, that this has been done.
 */
export const sourceOfPlan = (idea: string, day: DayKey): string => `${FREE_DAY}${day}:${djb2(idea)}`;

/** Whether an event or a savings goal came of a free day's plan. */
export const isOfFreeDay = ({ source }: { source?: string | null }): boolean =>
  source?.startsWith(FREE_DAY) ?? false;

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
