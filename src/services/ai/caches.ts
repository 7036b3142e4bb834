import { djb2 } from '#/core/ids';
import { clamp, isRecord, listOr, readNumber, round, textOr } from '#/core/read';
import { type CacheMap, createResultCache, slotKey, withEntry } from './resultCache';

const whole = (value: unknown) => round(readNumber(value) ?? 0);
const text = (value: unknown) => (value == null ? '' : String(value));
const textOnly = (value: unknown) => (typeof value === 'string' ? value : '');
const orNone = (value: unknown) => (typeof value === 'string' && value ? value : 'none');
const days = (value: unknown) => clamp(whole(value) || 1, 1, 14);
const entryOf = (map: unknown, slot: string) => {
  const entry = isRecord(map) ? map[slot] : null;
  return isRecord(entry) ? entry : null;
};

// ---------- the month's budget ----------

const ANALYSIS_VERSION = 'b1';
const MAX_ANALYSES = 6;

/** What the analysis depends on; the order of the categories doesn't matter. */
function budgetText(budget: unknown): string {
  const { categories, income, currency } = isRecord(budget) ? budget : {};
  const parts = listOr(categories)
    .filter(isRecord)
    .map(({ key, label, limit, spent }) => `${key || label || ''}:${whole(limit)}:${whole(spent)}`)
    .sort((a, b) => (a < b ? -1 : a > b ? 1 : 0));
  return `${parts.join(',')}|i:${whole(income)}|c:${text(currency)}`;
}

export const budgetSignature = (budget: unknown): string => djb2(budgetText(budget));

export const budgetAnalysisSlot = (budget: unknown, lang = 'es', version = ANALYSIS_VERSION): string =>
  slotKey(version, lang.toLowerCase().slice(0, 5), budgetText(budget));

export function readAnalysisSlot(map: unknown, slot: string, lang: string): string | null {
  const entry = entryOf(map, slot);
  const sameLanguage = textOr(entry?.lang).toLowerCase() === lang.toLowerCase();
  return (sameLanguage && textOr(textOnly(entry?.text))) || null;
}

/** Keeps the newest analyses, and always the one just written. */
export function writeAnalysisSlot(
  map: unknown,
  slot: string,
  { text: said, lang, nowMs }: { text: unknown; lang: string; nowMs?: number },
  size?: number,
): CacheMap {
  const known = (isRecord(map) ? map : {}) as CacheMap;
  const analysis = textOr(textOnly(said));
  if (!analysis || !slot) return known;
  const entry = { text: analysis, lang: lang.toLowerCase(), ts: readNumber(nowMs) ?? 0 };
  const all = Object.entries({ ...known, [slot]: entry }).filter(
    ([, kept]) => isRecord(kept) && typeof kept.text === 'string',
  );
  const limit = Math.max(1, whole(size) || MAX_ANALYSES);
  if (all.length <= limit) return Object.fromEntries(all);
  const newest = all.sort(([, a], [, b]) => Number(b.ts ?? 0) - Number(a.ts ?? 0)).slice(0, limit);
  return { ...Object.fromEntries(newest), [slot]: entry };
}

export const cachedAnalysis = createResultCache<string>({
  storageKey: 'ai_budget_analysis',
  read: readAnalysisSlot,
  write: (map, slot, analysis, lang, nowMs) => writeAnalysisSlot(map, slot, { text: analysis, lang, nowMs }),
});

// ---------- plans and ideas: the oldest make room ----------

const readPlan = (map: unknown, slot: string, lang: string): Record<string, unknown> | null => {
  const entry = entryOf(map, slot);
  return entry?.lang === lang && isRecord(entry.plan) ? entry.plan : null;
};

const planWriter =
  (size: number) => (map: unknown, slot: string, plan: unknown, lang: string, nowMs?: number) =>
    withEntry(map, slot, { plan: isRecord(plan) ? plan : null, lang, ts: readNumber(nowMs) ?? 0 }, size);

type FreeIdeas = {
  days?: unknown;
  level?: unknown;
  startISO?: unknown;
  weatherKind?: unknown;
  tier?: unknown;
  interestsSig?: unknown;
};

export const freeIdeasSlot = (asked: FreeIdeas, lang = 'es', version = 'f3'): string =>
  slotKey(
    version,
    lang,
    [
      days(asked.days),
      orNone(asked.level),
      text(asked.startISO),
      orNone(asked.weatherKind),
      orNone(asked.tier),
      textOnly(asked.interestsSig),
    ].join('|'),
  );

export function readFreeSlot(map: unknown, slot: string, lang: string): string[] | null {
  const entry = entryOf(map, slot);
  return entry?.lang === lang && Array.isArray(entry.ideas) && entry.ideas.length ? entry.ideas : null;
}

export const writeFreeSlot = (map: unknown, slot: string, ideas: unknown, lang: string, nowMs?: number) =>
  withEntry(map, slot, { ideas: listOr(ideas).slice(0, 6), lang, ts: readNumber(nowMs) ?? 0 }, 8);

export const cachedFreeIdeas = createResultCache<string[]>({
  storageKey: 'ai_freeday_ideas',
  read: readFreeSlot,
  write: writeFreeSlot,
  joinsWhenForced: true,
});

type FreePlan = Omit<FreeIdeas, 'level'> & { idea?: unknown; candidatesSig?: unknown };

export const freePlanSlot = (asked: FreePlan, lang = 'es', version = 'p5'): string =>
  slotKey(
    version,
    lang,
    [
      text(asked.idea),
      text(asked.startISO),
      days(asked.days),
      orNone(asked.tier),
      orNone(asked.weatherKind),
      textOnly(asked.candidatesSig),
      textOnly(asked.interestsSig),
    ].join('|'),
  );

export const readPlanSlot = readPlan;
export const writePlanSlot = planWriter(6);

export const cachedFreePlan = createResultCache<Record<string, unknown>>({
  storageKey: 'ai_freeday_plan',
  read: readPlanSlot,
  write: writePlanSlot,
});

export const planDaySlot = (
  { blocks, energyBand, dateISO }: { blocks?: unknown; energyBand?: unknown; dateISO?: unknown },
  lang = 'es',
  version = 'd1',
): string => {
  const parts = listOr(blocks)
    .filter(isRecord)
    .map(({ id, durationMin }) => `${text(id)}:${whole(durationMin)}`);
  return slotKey(version, lang, [parts.join('|'), orNone(energyBand), textOnly(dateISO)].join('|'));
};

export const cachedPlanDay = createResultCache<Record<string, unknown>>({
  storageKey: 'ai_plan_day',
  read: readPlanSlot,
  write: writePlanSlot,
});

/** What an event costs depends on its currency. */
export const eventPlanSlot = (
  asked: { type: string; guests: number; targetBudget?: number; currency: string },
  lang = 'es',
  version = 'e2',
): string =>
  slotKey(version, lang, [asked.type, asked.guests, asked.targetBudget ?? 0, asked.currency].join('|'));

export const cachedEventPlan = createResultCache<Record<string, unknown>>({
  storageKey: 'ai_event_plan',
  read: readPlanSlot,
  write: planWriter(8),
});
