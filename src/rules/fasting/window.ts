import { clockText, DAY_MINUTES, HOUR, MINUTE, minuteOfDay, nextAt, readClock, readDate } from '#/core/days';
import { clamp, round } from '#/core/read';
import { DEFAULT_PROTOCOL, type FastingProtocol, PROTOCOLS } from '#/data/fasting/protocols';
import { fmtMinute } from '#/i18n/time';

/** The window opens here when nobody says otherwise. */
const NOON = 720;
const USUAL_WINDOW = 8 * 60;

/** The daily window for eating, in minutes after midnight; it may run over midnight. */
export type EatingWindow = { eatStart: number; eatEnd: number; fastStart: number; fastEnd: number };

export type EatingWindowStatus = {
  phase: 'eating' | 'fasting';
  msRemaining: number;
  minRemaining: number;
  /** Clock text of the next switch, "" without a window. */
  nextHHMM: string;
};

type Moment = Date | number | string | null;

/** Brings a minute of yesterday or tomorrow into the day: -15 is 23:45. */
const inDay = (minutes: number) => {
  const minute = round(Number.isFinite(minutes) ? minutes : 0);
  return ((minute % DAY_MINUTES) + DAY_MINUTES) % DAY_MINUTES;
};

export const parseHHMM = readClock;

export const formatHHMM24 = (minutes: number): string => clockText(inDay(minutes));

export const formatHHMM = (minutes: number): string => fmtMinute(inDay(minutes));

export const protocolById = (id?: string | null): FastingProtocol =>
  PROTOCOLS.find((protocol) => protocol.id === id) ??
  PROTOCOLS.find((protocol) => protocol.id === DEFAULT_PROTOCOL)!;

export const eatHoursOf = (id?: string | null): number | null => protocolById(id).eatHours;

/** The window of a protocol from the hour it opens; of "custom" between the two hours that the user set. */
export function windowFor(
  protocolId?: string | null,
  start?: string | null,
  end?: string | null,
): EatingWindow | null {
  const [opens, closes] = [parseHHMM(start), parseHHMM(end)];
  const eatHours = eatHoursOf(protocolId);
  if (eatHours === null && opens === null && closes === null) return null;
  const eatStart = inDay(opens ?? (eatHours === null && closes !== null ? closes - USUAL_WINDOW : NOON));
  const eatEnd = inDay(
    eatHours === null ? (closes ?? eatStart + USUAL_WINDOW) : eatStart + clamp(eatHours, 0, 24) * 60,
  );
  return { eatStart, eatEnd, fastStart: eatEnd, fastEnd: eatStart };
}

const isWindow = (window: EatingWindow | null | undefined): window is EatingWindow =>
  Number.isFinite(window?.eatStart) && Number.isFinite(window?.eatEnd);

/** Minutes forward from one minute of the day to another; the same minute is a whole day away. */
const minutesUntil = (from: number, to: number) => inDay(to - inDay(from)) || DAY_MINUTES;

/** A window that closes when it opens is open all day. */
const inRange = (minute: number, { eatStart, eatEnd }: EatingWindow) =>
  inDay(minute - eatStart) < minutesUntil(eatStart, eatEnd);

/** Whether one may eat at a moment, and how long that lasts. */
export function currentPhase(
  window: EatingWindow | null | undefined,
  now: Date = new Date(),
): EatingWindowStatus {
  if (!isWindow(window)) return { phase: 'fasting', msRemaining: 0, minRemaining: 0, nextHHMM: '' };
  const minute = inDay(minuteOfDay(now) + now.getSeconds() / 60);
  const phase = inRange(minute, window) ? 'eating' : 'fasting';
  const next = inDay(phase === 'eating' ? window.eatEnd : window.eatStart);
  // Hours that pass, not hours on the clock: two nights a year they differ.
  const msRemaining = nextAt(Math.floor(next / 60), next % 60, now).getTime() - now.getTime();
  return { phase, msRemaining, minRemaining: round(msRemaining / MINUTE), nextHHMM: formatHHMM(next) };
}

/** How much of the current part of the day has passed, 0 to 1. */
export function progressOf(phase: string, window?: EatingWindow | null, now: Date = new Date()): number {
  if (!isWindow(window)) return 0;
  const minute = minuteOfDay(now);
  const eating = minutesUntil(window.eatStart, window.eatEnd);
  const [since, length] =
    phase === 'eating' ? [window.eatStart, eating] : [window.fastStart, DAY_MINUTES - eating];
  return length ? clamp(inDay(minute - since) / length, 0, 1) : 0;
}

/** Hours between two moments with one decimal; up to now without an end. */
export function hoursFasted(start: Moment | undefined, end?: Moment): number {
  const from = readDate(start);
  return from ? round(Math.max(0, (readDate(end) ?? new Date()).getTime() - from.getTime()) / HOUR, 1) : 0;
}

/** "1h 30m", "45m", "2h" */
export function formatRemaining(ms: number): string {
  const minutes = Math.max(0, round(ms / MINUTE));
  const [hours, rest] = [Math.floor(minutes / 60), minutes % 60];
  if (!hours) return `${rest}m`;
  return rest ? `${hours}h ${rest}m` : `${hours}h`;
}
