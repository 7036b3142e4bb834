import { clockText, minuteOfDay } from '#/core/days';
import { clamp, listOr, round } from '#/core/read';
import { sum } from '#/core/stats';
import { facts } from '#/core/text';
import { isEN as inEnglish } from '#/i18n/language';
import { type TextKey, t } from '#/i18n/t';
import { fmtDuration } from '#/i18n/time';
import type { EventLike } from './calendar';
import { liveEventsOn, type Span, spanOf } from './day';
import { gapsBetween } from './load';

export type GapSuggestion = { key: string; icon: string; text: string };

export type FreeGap = {
  startMin: number;
  endMin: number;
  minutes: number;
  label: string;
  suggestion: GapSuggestion;
};

type Clock = (hours: number, minutes: number) => string;

export type GapOptions = {
  en?: boolean;
  fmtHM?: Clock | null;
  nowMs?: number;
  dayStartHour?: number;
  dayEndHour?: number;
};

const SHORTEST_GAP = 30;
/** A moment without a length still interrupts. */
const MILESTONE_MIN = 10;

const lng = (en: boolean) => ({ lng: en ? 'en' : 'es' }) as const;

const wholeMinutes = (minutes: unknown): number => Math.max(0, round(Number(minutes) || 0));

const IDEAS: { key: string; icon: string; text: TextKey; least: number }[] = [
  { key: 'deepWork', icon: 'bulb-outline', text: 'agenda.gap.deepWork', least: 90 },
  { key: 'task', icon: 'checkmark-circle-outline', text: 'agenda.gap.task', least: 45 },
  { key: 'habit', icon: 'leaf-outline', text: 'agenda.gap.habit', least: 30 },
  { key: 'rest', icon: 'cafe-outline', text: 'agenda.gap.rest', least: 0 },
];
const LUNCH = { key: 'lunch', icon: 'restaurant-outline', text: 'agenda.gap.lunch', least: 40 } as const;

/** From half past eleven to half past two it is time to eat. */
const isLunchTime = (minute: unknown) => typeof minute === 'number' && minute >= 690 && minute <= 870;

/** What a stretch of free time is good for. */
export function suggestForGap(
  minutes: unknown,
  { startMin, en = inEnglish() }: { startMin?: number; en?: boolean } = {},
): GapSuggestion {
  const length = wholeMinutes(minutes);
  const atLunch = isLunchTime(startMin) && length >= LUNCH.least;
  const { key, icon, text } = atLunch ? LUNCH : IDEAS.find((idea) => length >= idea.least)!;
  return { key, icon, text: t(text, lng(en)) };
}

export const totalFreeMinutes = (gaps: unknown): number =>
  sum(
    listOr<Partial<FreeGap> | null>(gaps)
      .map((gap) => gap?.minutes)
      .filter((minutes): minutes is number => Number.isFinite(minutes)),
  );

function busySpan(event: EventLike, [start, end]: Span): Span[] {
  const span = spanOf(event);
  if (!span) return [];
  const [from, to] = [
    Math.max(start, span[0]),
    Math.min(end, span[1] > span[0] ? span[1] : span[0] + MILESTONE_MIN),
  ];
  return to > from ? [[from, to]] : [];
}

const hourOr = (hour: unknown, fallback: number, most: number): number =>
  clamp(Number.isFinite(hour) ? round(hour as number) : fallback, 0, most) * 60;

/** The free time that is left of today between its events, each stretch with its length and an idea for it. */
export function freeGaps(
  events: readonly EventLike[] | null | undefined,
  options: GapOptions = {},
): FreeGap[] {
  const { en = inEnglish(), fmtHM, nowMs, dayStartHour, dayEndHour } = options;
  const now = new Date(Number.isFinite(nowMs) ? nowMs! : Date.now());
  const minute = minuteOfDay(now);
  const window: Span = [hourOr(dayStartHour, 8, 23), hourOr(dayEndHour, 22, 24)];
  const from = Math.max(window[0], Math.ceil(minute / 5) * 5);
  const busy = liveEventsOn(events, now).flatMap((event) => busySpan(event, window));

  const clock = (at: number) =>
    (typeof fmtHM === 'function' && fmtHM(Math.floor(at / 60) % 24, at % 60)) || clockText(at);
  const label = (start: number, end: number) =>
    facts(
      `${clock(start)}–${clock(end)}`,
      !busy.length && t('agenda.gap.freeDay', lng(en)),
      fmtDuration(end - start),
    );
  return gapsBetween([[0, from], ...busy], [window[0], window[1]], SHORTEST_GAP).map(
    ([startMin, endMin]) => ({
      startMin,
      endMin,
      minutes: endMin - startMin,
      label: label(startMin, endMin),
      suggestion: suggestForGap(endMin - startMin, { startMin, en }),
    }),
  );
}
