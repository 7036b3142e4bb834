import { type DayKey, dayKey, dayOf } from '#/core/days';
import { randomDigits } from '#/core/ids';
import { withPatch } from '#/core/lists';
import { clamp, isRecord, listOr, numberOr, oneOf, textOr } from '#/core/read';
import type { Lang } from '#/i18n/language';

const COACH_ENTRY_KINDS = [
  'reflection',
  'story',
  'action',
  'nudge',
  'chat-user',
  'chat-coach',
  'note',
] as const;

/** What the coach said or heard. */
export type CoachJournalEntry = {
  id: string;
  ts: number;
  kind: (typeof COACH_ENTRY_KINDS)[number];
  text: string;
  /** Where its sound lies, when it was spoken. */
  audioUri?: string;
  /** A reflection made without anything personal may be shared with everybody. */
  shareable?: true;
};

/** How a session ended. */
export type CoachSessionRecord = {
  date: DayKey;
  score: number | null;
  mood: string | null;
  reached: string;
  chatted: boolean;
};

export type DailyCoachState = {
  /** The daily call to the coach: whether it comes, as loud as an alarm clock or not, and when. */
  enabled: boolean;
  alarm: boolean;
  hour: number;
  minute: number;
  notifId: string | null;
  /** `isHard`: written for a day on which somebody feels bad, or has a funeral or a treatment. */
  today: { date: DayKey; message: string; v: number; lang: Lang; isHard?: boolean } | null;
  history: { date: DayKey; message: string }[];
  /** Newest first, as all lists here. */
  journal: CoachJournalEntry[];
  lastNudgeAt: number | null;
  sessions?: CoachSessionRecord[];
};

export const DAILY_COACH_DEFAULTS: Readonly<DailyCoachState> = {
  enabled: false,
  alarm: false,
  hour: 7,
  minute: 30,
  notifId: null,
  today: null,
  history: [],
  journal: [],
  lastNudgeAt: null,
};

export const COACH_JOURNAL_CAP = 500;
export const DAILY_MSG_V = 2;
const MOST_DAYS = 30;

/** The model was asked for a sentence and said instead that it knows nothing of the user. */
export const isRefusal = (message: string): boolean =>
  /no tengo acceso|sin acceso a tus datos|don['’]?t have access|no access to your|\bno\b.*datos personales/i.test(
    message,
  );

/**
 * The message of a day, if it is there in the language in force. What was written in the morning to make somebody look
 * forward to the day isn't said any more once it has become a hard one.
 */
export const messageOf = (
  { today }: DailyCoachState,
  day: DayKey,
  lang: Lang,
  isHard: boolean,
): string | null =>
  today?.date === day &&
  today.v === DAILY_MSG_V &&
  today.lang === lang &&
  (!isHard || today.isHard) &&
  !isRefusal(today.message)
    ? today.message
    : null;

/** Whatever was given as an entry, as the journal keeps it. */
export function coachEntry(given: Partial<CoachJournalEntry>, now: Date = new Date()): CoachJournalEntry {
  const ts = numberOr(given.ts, now.getTime());
  return {
    id: textOr(given.id) || `${ts}-${randomDigits(6)}`,
    ts,
    kind: oneOf(given.kind, COACH_ENTRY_KINDS, 'chat-coach'),
    text: textOr(given.text),
    ...(given.audioUri ? { audioUri: textOr(given.audioUri) } : {}),
    ...(given.shareable === true ? { shareable: true } : {}),
  };
}

const newest = <T>(list: readonly T[], most: number): T[] => list.slice(0, most);

/** One entry a day: the new one takes the place of that day's. */
export const withDay = <T extends { date: DayKey }>(list: readonly T[], entry: T): T[] =>
  newest([entry, ...list.filter(({ date }) => date !== entry.date)], MOST_DAYS);

/** A new entry comes first. One that is there already, and has its sound now, keeps its place. */
export const withCoachEntry = (state: DailyCoachState, entry: CoachJournalEntry): DailyCoachState => ({
  ...state,
  journal: state.journal.some(({ id }) => id === entry.id)
    ? withPatch(state.journal, entry.id, entry)
    : newest([entry, ...state.journal], COACH_JOURNAL_CAP),
});

export function readDailyCoach(value: unknown): DailyCoachState | undefined {
  if (!isRecord(value)) return undefined;
  const stored = value as Partial<DailyCoachState>;
  const { today } = stored;
  return {
    ...DAILY_COACH_DEFAULTS,
    ...stored,
    enabled: stored.enabled === true,
    alarm: stored.alarm === true,
    hour: clamp(Math.floor(numberOr(stored.hour, 7)), 0, 23),
    minute: clamp(Math.floor(numberOr(stored.minute, 30)), 0, 59),
    today: isRecord(today) && typeof today.message === 'string' ? today : null,
    history: listOr<{ date: DayKey; message: string }>(stored.history).filter(isRecord),
    journal: listOr<Partial<CoachJournalEntry>>(stored.journal)
      .filter(isRecord)
      .map((entry) => coachEntry(entry, new Date(0))),
  };
}

// ---------- how often the coach reflects ----------

export const REFLECTIONS_PER_DAY = 3;
export const REFLECTION_COOLDOWN_MS = 2 * 3_600_000;

export type ReflectionGate = {
  allowed: boolean;
  /** Today's reflections. */
  count: number;
  max: number;
  reason: 'dailyMax' | 'cooldown' | null;
  /** When the pause ends: at midnight at the latest, when the count begins anew. */
  nextAt: number | null;
  /** Today's last one, or that of the last two hours if midnight has just passed. */
  latest: CoachJournalEntry | null;
};

export const reflectionsOn = (journal: readonly CoachJournalEntry[], day: DayKey): CoachJournalEntry[] =>
  journal.filter(({ kind, ts }) => kind === 'reflection' && dayOf(ts) === day);

/** Three a day, with two hours between them. */
export function reflectionGate(
  journal: readonly CoachJournalEntry[],
  now: Date = new Date(),
): ReflectionGate {
  const today = reflectionsOn(journal, dayKey(now));
  const newest = today[0] ?? null;
  const isRecent = ({ kind, ts }: CoachJournalEntry) =>
    kind === 'reflection' && now.getTime() - ts < REFLECTION_COOLDOWN_MS;
  const isFull = today.length >= REFLECTIONS_PER_DAY;
  const rests = !isFull && newest !== null && isRecent(newest);
  const midnight = new Date(now.getFullYear(), now.getMonth(), now.getDate() + 1).getTime();
  return {
    allowed: !isFull && !rests,
    count: today.length,
    max: REFLECTIONS_PER_DAY,
    reason: isFull ? 'dailyMax' : rests ? 'cooldown' : null,
    nextAt: rests ? Math.min(newest.ts + REFLECTION_COOLDOWN_MS, midnight) : null,
    latest: newest ?? journal.find(isRecent) ?? null,
  };
}
