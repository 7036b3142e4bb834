import { clockText, dayKey } from '#/core/days';
import { clamp } from '#/core/read';
import { rank, sum } from '#/core/stats';
import { facts, fold } from '#/core/text';
import { isEN as inEnglish } from '#/i18n/language';
import { type TextKey, t } from '#/i18n/t';
import { fmtDuration } from '#/i18n/time';
import type { EventLike } from './calendar';
import { liveEventsOn, minutesOfDay } from './day';
import { type Busy, freeTimeOn, workOn } from './freeTime';
import type { FreeSlot } from './load';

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
  fmtHM?: Clock;
  now?: Date;
  dayStartHour?: number;
  dayEndHour?: number;
};

const lng = (en: boolean) => ({ lng: en ? 'en' : 'es' }) as const;

const IDEAS: { key: string; icon: string; text: TextKey; least: number }[] = [
  { key: 'deepWork', icon: 'bulb-outline', text: 'agenda.gap.deepWork', least: 90 },
  { key: 'task', icon: 'checkmark-circle-outline', text: 'agenda.gap.task', least: 45 },
  { key: 'habit', icon: 'leaf-outline', text: 'agenda.gap.habit', least: 30 },
  { key: 'rest', icon: 'cafe-outline', text: 'agenda.gap.rest', least: 0 },
];
const LUNCH = { key: 'lunch', icon: 'restaurant-outline', text: 'agenda.gap.lunch', least: 40 } as const;

/** From half past eleven to half past two it is time to eat. */
const isLunchTime = (minute = 0) => minute >= 690 && minute <= 870;

const MEAL = /\b(comida|comer|almuerzo|almorzar|brunch|lunch)\b/;
const USUAL_LUNCH = 780;

/**
 * The free time that a plan may fill: without the time to eat, where one of the gaps has it. It is as near to one o'clock
 * as the gap allows. Whoever meets somebody for lunch needs no other time for it.
 */
export function besidesLunch(slots: readonly FreeSlot[], events: readonly EventLike[]): FreeSlot[] {
  const meets = events.some(
    ({ title, date }) => MEAL.test(fold(title)) && isLunchTime(minutesOfDay(date) ?? 0),
  );
  const starts = slots
    .filter(({ lengthMin }) => lengthMin >= LUNCH.least)
    .map(({ startMin, endMin }) => clamp(USUAL_LUNCH, startMin, endMin - LUNCH.least));
  const [lunch] = rank(starts.filter(isLunchTime), (start) => -Math.abs(start - USUAL_LUNCH));
  if (meets || lunch === undefined) return [...slots];
  return slots.flatMap((slot) => {
    if (lunch < slot.startMin || lunch >= slot.endMin) return [slot];
    const after = lunch + LUNCH.least;
    return [
      { ...slot, endMin: lunch, lengthMin: lunch - slot.startMin },
      { ...slot, startMin: after, lengthMin: slot.endMin - after },
    ];
  });
}

/** What a stretch of free time is good for. */
export function suggestForGap(
  minutes: number,
  { startMin, en = inEnglish() }: { startMin?: number; en?: boolean } = {},
): GapSuggestion {
  const atLunch = isLunchTime(startMin) && minutes >= LUNCH.least;
  const { key, icon, text } = atLunch ? LUNCH : IDEAS.find((idea) => minutes >= idea.least)!;
  return { key, icon, text: t(text, lng(en)) };
}

export const totalFreeMinutes = (gaps: readonly Pick<FreeGap, 'minutes'>[]): number =>
  sum(gaps.map(({ minutes }) => minutes));

/** The free time that is left of today between its events, each stretch with its length and an idea for it. */
export function freeGaps(busy: Busy, options: GapOptions = {}): FreeGap[] {
  const { en = inEnglish(), fmtHM, now = new Date(), dayStartHour = 8, dayEndHour = 22 } = options;
  const date = dayKey(now);
  const isFree = !liveEventsOn(busy.agenda, date).length && !workOn(busy, date).length;
  const clock = (at: number) => fmtHM?.(Math.floor(at / 60) % 24, at % 60) || clockText(at);
  const hours = { dayStart: dayStartHour * 60, dayEnd: dayEndHour * 60 };
  return freeTimeOn(busy, { date, now, ...hours }).map(({ startMin, endMin, lengthMin }) => ({
    startMin,
    endMin,
    minutes: lengthMin,
    label: facts(
      `${clock(startMin)}–${clock(endMin)}`,
      isFree && t('agenda.gap.freeDay', lng(en)),
      fmtDuration(lengthMin),
    ),
    suggestion: suggestForGap(lengthMin, { startMin, en }),
  }));
}
