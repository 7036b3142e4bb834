import { type DayKey, dayKey, dayOf, HOUR } from '#/core/days';
import { randomDigits } from '#/core/ids';
import { isRecord, listOr, numberOr, oneOf, recordOr } from '#/core/read';
import { rememberFor } from '#/core/remember';
import type { TextPair } from '#/i18n/pick';
import { momentText } from '#/rules/moment';
import { readOnce } from '#/rules/readOnce';

/** What the coach has learnt of the user in a talk. */
export type Insight = { id?: string; text?: string; salience?: number; createdISO?: string };

/** A text in both languages, or one that is the same in both. */
export type BiText = string | TextPair;

const ACTIVITY_SOURCES = ['coach', 'process', 'module', 'user'] as const;

/** One thing the user did, in whatever area. */
export type ActivityLogEntry = {
  id: string;
  /** The area that wrote it: "water", "meals", "agenda" … */
  module: string;
  /** What happened, in dotted words: "water.glass.add". */
  kind: string;
  title: BiText;
  subtitle?: BiText;
  detail?: unknown;
  /** The record it is about. */
  ref?: string;
  source: (typeof ACTIVITY_SOURCES)[number];
  createdAt: string;
};

export type TimedAction = { id: string; ms: number };
export type TimedDelight = { key: string; ms: number };

/** What became of the proposals on the home screen, so that it does not repeat itself. Oldest first. */
export type OrchHistory = {
  date: DayKey;
  nba: { doneToday: string[]; dismissed: TimedAction[]; shownRecently: TimedAction[] };
  delight: { shownDelights: TimedDelight[]; celebrated: TimedDelight[] };
};

const TITLE_LENGTH = 160;
const SUBTITLE_LENGTH = 200;

/** What remains of a record that was turned into text by mistake. */
const NO_TEXT = '[object Object]';

const trimmed = (value: unknown): string =>
  value === null || value === undefined || typeof value === 'object' ? '' : String(value).trim();

export function readBiText(value: unknown, most?: number): BiText | null {
  if (!isRecord(value)) {
    const text = trimmed(value).slice(0, most).trim();
    return text && text !== NO_TEXT ? text : null;
  }
  const [es, en] = [value.es, value.en].map((side) => trimmed(side).slice(0, most).trim());
  return es || en ? { es: es || en!, en: en || es! } : null;
}

/** Places where the user's own taps are logged under the place's name. */
const SIGNED_BY_USER = ['home', 'widget', 'manual'];

function readSource(source: string, module: string): ActivityLogEntry['source'] {
  if (!source) return module ? 'module' : 'coach';
  return SIGNED_BY_USER.includes(source) ? 'user' : oneOf(source, ACTIVITY_SOURCES, 'coach');
}

/** An entry from what an area reports; nothing where neither a title nor a kind says what happened. */
export function normalizeActivity(raw: unknown, now: Date = new Date()): ActivityLogEntry | null {
  if (!isRecord(raw)) return null;
  const title = readBiText(raw.title, TITLE_LENGTH);
  const kind = trimmed(raw.kind);
  if (!title && !kind) return null;
  const subtitle = readBiText(raw.subtitle, SUBTITLE_LENGTH);
  const ref = trimmed(raw.ref);
  return {
    id: trimmed(raw.id) || `act_${now.getTime()}_${randomDigits(6)}`,
    module: trimmed(raw.module) || 'system',
    kind: kind || 'action',
    title: title ?? readBiText(kind, TITLE_LENGTH) ?? kind,
    ...(subtitle && { subtitle }),
    ...(raw.detail !== null && raw.detail !== undefined && { detail: raw.detail }),
    ...(ref && { ref }),
    source: readSource(trimmed(raw.source), trimmed(raw.module)),
    createdAt: momentText(raw.createdAt) ?? now.toISOString(),
  };
}

/** An entry as it is stored; one without faults is returned unchanged. */
export const readActivity = readOnce((entry) => normalizeActivity(entry));

/** The day of an entry, remembered: every tick makes a new log, in which all other entries are the same. */
export const dayOfActivity = rememberFor((entry: ActivityLogEntry) => dayOf(entry.createdAt));

/** Each list of the history keeps so many entries. */
export const MOST_REMEMBERED = 40;

const newest = <T>(list: readonly T[]): T[] => list.slice(-MOST_REMEMBERED);

/** The entries whose time has not run out; one dated ahead of the clock stays. */
function recent<K extends 'id' | 'key'>(value: unknown, name: K, since: number) {
  const kept = listOr(value)
    .filter(isRecord)
    .filter((entry) => typeof entry[name] === 'string' && numberOr(entry.ms, Number.NaN) >= since)
    .map((entry) => ({ [name]: entry[name], ms: numberOr(entry.ms, 0) }));
  return newest(kept) as ({ [P in K]: string } & { ms: number })[];
}

/** The history as it holds at `now`: a new day has nothing done yet, and what is old enough is forgotten. */
export function normalizeHistory(history: unknown, now: Date = new Date()): OrchHistory {
  const hoursAgo = (hours: number) => now.getTime() - hours * HOUR;
  const stored = recordOr(history);
  const [nba, delight] = [recordOr(stored.nba), recordOr(stored.delight)];
  const date = dayKey(now);
  const done = stored.date === date ? listOr(nba.doneToday) : [];
  return {
    date,
    nba: {
      doneToday: newest(done.filter((id) => typeof id === 'string')),
      dismissed: recent(nba.dismissed, 'id', hoursAgo(24)),
      shownRecently: recent(nba.shownRecently, 'id', hoursAgo(6)),
    },
    delight: {
      shownDelights: recent(delight.shownDelights, 'key', hoursAgo(48)),
      celebrated: recent(delight.celebrated, 'key', hoursAgo(48)),
    },
  };
}
