import { type DayKey, parseDay } from '#/core/days';
import { capitalise, facts } from '#/core/text';
import { rangeWords } from '#/i18n/rangeWords';
import { t } from '#/i18n/t';
import { longDate, writeDate } from '#/i18n/time';
import { daysUntil, isPast, isUnderway } from '#/rules/travel/order';
import type { Trip } from '#/rules/travel/record';
import { useColors } from '#/ui/theme';

/** The colour of trips, which differs from that of their section. */
export const useTravelAccent = (): string => useColors().modules.shopping.from;

export const nameOf = ({ dest }: Trip): string => dest || t('travel.untitled');

/** "Del 25 al 30 de junio"; empty without a date. */
export function datesOf({ startISO, endISO }: Trip): string {
  if (startISO && endISO > startISO) return rangeWords(startISO, endISO);
  const day = parseDay(startISO || endISO);
  return day ? capitalise(longDate(day)) : '';
}

export const datesAndPeople = (trip: Trip): string =>
  facts(datesOf(trip), trip.travelers && t('travel.travelers', { count: trip.travelers }));

/** When a trip takes place, in a few words. */
export function whenOf(trip: Trip, today: DayKey): string {
  const days = daysUntil(trip, today);
  if (days === null) return t('travel.noDate');
  if (isUnderway(trip, today)) return t(days === 0 ? 'travel.today' : 'travel.underway');
  if (isPast(trip, today)) return writeDate(parseDay(trip.startISO)!, { month: 'long', year: 'numeric' });
  return t('travel.inDays', { count: days });
}
