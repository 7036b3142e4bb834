import { addDays, dayKey, isDayKey, MINUTE, minuteOfDay, nextAt } from '#/core/days';
import { isRecord, readNumber, recordOr } from '#/core/read';
import type { TextPair } from '#/i18n/pick';
import type { NotifPrefs } from './prefs';

/**
 * Decides whether a wellness notice may come: not in the quiet hours, and only a few a day. Others, as for a dose, a
 * bill or an appointment, always come when they are due.
 */
export const BUCKET_BIENESTAR = 'bienestar';
export const GATED_BUCKETS: readonly string[] = [BUCKET_BIENESTAR];

export const BIENESTAR_DAILY_CAP = 3;
export const MOST_A_DAY = 10;

export const NUDGE_SLOTS = {
  CONTEXTUAL: 'contextual',
  PROGRESS: 'progress',
  EXCEPTIONAL: 'exceptional',
} as const;
export type NudgeSlot = (typeof NUDGE_SLOTS)[keyof typeof NUDGE_SLOTS];

export const QUIET_DEFAULTS = {
  quietEnabled: true,
  quietStart: 22,
  quietStartMinute: 0,
  quietEnd: 7,
  quietEndMinute: 0,
} as const;

export const REASONS = {
  OK: 'ok',
  QUIET: 'quiet-hours',
  CAP: 'daily-cap',
  NOT_GATED: 'not-gated',
  INVALID: 'invalid-time',
} as const;
export type Reason = (typeof REASONS)[keyof typeof REASONS];

export const REASON_LABELS: Record<Reason, TextPair> = {
  ok: { es: 'Permitido', en: 'Allowed' },
  'quiet-hours': { es: 'Horas de silencio', en: 'Quiet hours' },
  'daily-cap': { es: 'Tope diario alcanzado', en: 'Daily limit reached' },
  'not-gated': { es: 'Sin filtro (crítico)', en: 'Not gated (critical)' },
  'invalid-time': { es: 'Hora inválida', en: 'Invalid time' },
};

const words = (text: string): ReadonlySet<string> => new Set(text.split(' '));

export const WELLNESS_NUDGE_KINDS = words(
  'wellness-nudge wellness-progress wellnessnudge wellness_nudge bienestar-nudge bienestar-progress',
);

/** These always come when they are due, also when a caller names a bucket that is held back. */
export const CRITICAL_KINDS = words(
  'med meds medication medicine medicamento pet-med petmed pet vaccine deworm payment pago school-payment ' +
    'schoolpayment subscription-reminder bill debt registro budget-log agenda agenda-reminder event birthday ' +
    'plan plan-reminder travel fasting fasting-goal fasting-start fasting-phase fasting-window ' +
    'fasting-milestone fasting-progress fasting-sol vehicledue vehicledoc insurance renew timer-done ' +
    'notif-test coach reflection reflection-ready session water',
);

export const NEVER_GATED_BUCKETS = words(
  'med meds medication medicamento medicine pet-med petmed pago payment school-payment schoolpayment bill ' +
    'debt agenda event evento calendar ayuno fasting alarm alarma critical critico',
);

export const nameOf = (value: unknown): string =>
  typeof value === 'string' ? value.trim().toLowerCase() : '';

export const isCriticalKind = (kind: unknown): boolean => CRITICAL_KINDS.has(nameOf(kind));
export const isNeverGatedBucket = (bucket: unknown): boolean => NEVER_GATED_BUCKETS.has(nameOf(bucket));
export const isGatedBucket = (bucket: unknown): boolean =>
  GATED_BUCKETS.includes(nameOf(bucket)) && !isNeverGatedBucket(bucket);

export const bucketForKind = (kind: unknown): typeof BUCKET_BIENESTAR | null =>
  WELLNESS_NUDGE_KINDS.has(nameOf(kind)) ? BUCKET_BIENESTAR : null;

// ---------- quiet hours ----------

type Prefs = Partial<NotifPrefs> | null | undefined;

/** A whole number up to `most`, else the usual one. */
function whole(value: unknown, most: number, usual: number): number {
  const number = readNumber(value);
  return number !== null && Number.isInteger(number) && number >= 0 && number <= most ? number : usual;
}

export function quietPrefs(prefs: Prefs) {
  const given = recordOr(prefs);
  const startHour = whole(given.quietStart, 23, QUIET_DEFAULTS.quietStart);
  const startMinute = whole(given.quietStartMinute, 59, QUIET_DEFAULTS.quietStartMinute);
  const endHour = whole(given.quietEnd, 23, QUIET_DEFAULTS.quietEnd);
  const endMinute = whole(given.quietEndMinute, 59, QUIET_DEFAULTS.quietEndMinute);
  return {
    enabled: given.quietEnabled !== false,
    startHour,
    startMinute,
    endHour,
    endMinute,
    startMin: startHour * 60 + startMinute,
    endMin: endHour * 60 + endMinute,
  };
}

const isTime = (time: unknown): time is number => typeof time === 'number' && Number.isFinite(time);

export function inQuietHours(time: unknown, prefs?: Prefs): boolean {
  const { enabled, startMin, endMin } = quietPrefs(prefs);
  if (!isTime(time) || !enabled || startMin === endMin) return false;
  const minute = minuteOfDay(new Date(time));
  return startMin < endMin
    ? minute >= startMin && minute < endMin
    : // Over midnight: the evening and the morning.
      minute >= startMin || minute < endMin;
}

/** The moment itself, or the end of the quiet hours it lies in. */
export function shiftOutOfQuiet(time: number, prefs?: Prefs): number {
  if (!inQuietHours(time, prefs)) return time;
  const { endHour, endMinute, endMin } = quietPrefs(prefs);
  const wait = (endMin - minuteOfDay(new Date(time)) + 1440) % 1440;
  const end = Math.floor(time / MINUTE) * MINUTE + wait * MINUTE;
  // In the night in which an hour comes twice, the end may still be ahead though its first one has passed.
  return minuteOfDay(new Date(end)) === endMin ? end : nextAt(endHour, endMinute, new Date(time)).getTime();
}

// ---------- how many a day ----------

type Ledger = Record<string, number>;

export const dayKeyOf = (time: unknown): string | null => (isTime(time) ? dayKey(time) : null);

const part = (name: unknown) => nameOf(name).replaceAll(':', '_');

/** "<day>:<bucket>:<slot>": one notice a day for each slot, or for each minute where there is none. */
export function ledgerKey(bucket: unknown, time: unknown, slot?: unknown): string | null {
  if (!isTime(time)) return null;
  const minute = minuteOfDay(new Date(time));
  const clock = String(Math.floor(minute / 60) * 100 + (minute % 60)).padStart(4, '0');
  return `${dayKey(time)}:${part(bucket) || 'unknown'}:${part(slot) || clock}`;
}

export const dailyCapFor = (bucket: unknown, prefs?: Prefs): number | null =>
  nameOf(bucket) === BUCKET_BIENESTAR
    ? whole(prefs?.bienestarDailyCap, MOST_A_DAY, BIENESTAR_DAILY_CAP)
    : null;

export function dailyCountFor(ledger: unknown, bucket: unknown, time: unknown): number {
  const day = dayKeyOf(time);
  const begin = `${day}:${part(bucket) || 'unknown'}:`;
  return day ? Object.keys(recordOr(ledger)).filter((key) => key.startsWith(begin)).length : 0;
}

export function remainingFor(ledger: unknown, bucket: unknown, time: unknown, prefs?: Prefs): number | null {
  const cap = dailyCapFor(bucket, prefs);
  return cap === null ? null : Math.max(0, cap - dailyCountFor(ledger, bucket, time));
}

const DAYS_KEPT = 7;

/** The ledger with one notice more; what lies more than a week before it is forgotten. */
export function noteSent(given: unknown, bucket: unknown, time: unknown, slot?: unknown): Ledger {
  const ledger = recordOr(given) as Ledger;
  const key = ledgerKey(bucket, time, isRecord(slot) ? slot.slot : slot);
  if (!key || !isTime(time) || Object.hasOwn(ledger, key)) return ledger;
  const oldest = addDays(dayKey(time), -DAYS_KEPT);
  const kept = Object.entries(ledger).filter(([known]) => {
    const day = known.slice(0, 10);
    return isDayKey(day) && day >= oldest;
  });
  return { ...Object.fromEntries(kept), [key]: time };
}

// ---------- may it come? ----------

export type NotifDecision = {
  allow: boolean;
  action: 'send' | 'shift' | 'skip';
  /** When it may come. */
  atMs: number | null;
  reason: Reason;
  /** How many the day still has room for after this one; null where nobody counts. */
  remaining: number | null;
  bucket: typeof BUCKET_BIENESTAR | null;
  slot: string | null;
  dayKey: string | null;
  key: string | null;
};

const REFUSED: NotifDecision = {
  allow: false,
  action: 'skip',
  atMs: null,
  reason: REASONS.CAP,
  remaining: 0,
  bucket: null,
  slot: null,
  dayKey: null,
  key: null,
};

export function notifDecision(input: {
  bucket?: unknown;
  kind?: unknown;
  slot?: unknown;
  proposedMs?: unknown;
  ledger?: unknown;
  prefs?: Prefs;
  nowMs?: unknown;
}): NotifDecision {
  const { kind, prefs } = input;
  const ledger = recordOr(input.ledger);
  const wanted = [input.proposedMs, input.nowMs].find(isTime) ?? null;
  const isGated = bucketForKind(kind) !== null || (!isCriticalKind(kind) && isGatedBucket(input.bucket));
  if (!isGated) {
    return {
      ...REFUSED,
      allow: true,
      action: 'send',
      atMs: wanted,
      reason: REASONS.NOT_GATED,
      remaining: null,
    };
  }

  const bucket = BUCKET_BIENESTAR;
  const slot = nameOf(input.slot) || null;
  if (wanted === null) return { ...REFUSED, reason: REASONS.INVALID, bucket, slot };

  const atMs = shiftOutOfQuiet(wanted, prefs);
  const key = ledgerKey(bucket, atMs, slot)!;
  const left = remainingFor(ledger, bucket, atMs, prefs)!;
  // A notice that is already counted on that day isn't counted again.
  const isNoted = Object.hasOwn(ledger, key);
  if (!isNoted && left === 0) return { ...REFUSED, bucket, slot, dayKey: dayKeyOf(atMs) };
  const isMoved = atMs !== wanted;
  return {
    allow: true,
    action: isMoved ? 'shift' : 'send',
    atMs,
    reason: isMoved ? REASONS.QUIET : REASONS.OK,
    remaining: isNoted ? left : left - 1,
    bucket,
    slot,
    dayKey: dayKeyOf(atMs),
    key,
  };
}
