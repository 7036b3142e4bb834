import { type DayKey, daysInMonth, parseDay } from '#/core/days';
import { wordsOf } from '#/core/text';
import { type Holiday, US_HOLIDAYS, US_NAMES } from '#/data/agenda/holidays';
import { deviceRegion } from '#/i18n/countryLines';
import { isEN as inEnglish } from '#/i18n/language';

const CALENDARS: Record<string, readonly Holiday[]> = { US: US_HOLIDAYS };

/** The calendar of a country as the user wrote it, by its code or its whole name; nothing for any other. */
export const resolveHolidayCountry = (country: string | null): 'US' | null =>
  US_NAMES.includes(wordsOf(country).join('')) ? 'US' : null;

function fallsOn(holiday: Holiday, date: Date): boolean {
  if (date.getMonth() + 1 !== holiday.month) return false;
  if ('day' in holiday) return date.getDate() === holiday.day;
  if (date.getDay() !== holiday.weekday) return false;
  const left = daysInMonth(date.getFullYear(), holiday.month) - date.getDate();
  return holiday.nth < 0 ? left < 7 : Math.ceil(date.getDate() / 7) === holiday.nth;
}

export function holidayFor(
  day: DayKey,
  { country, isEN = inEnglish() }: { country?: string; isEN?: boolean } = {},
): { name: string } | null {
  const date = parseDay(day);
  // Where no country was told, the phone's region counts, as for the help lines.
  const calendar = CALENDARS[resolveHolidayCountry(country || deviceRegion()) ?? ''];
  const holiday = date && calendar?.find((one) => fallsOn(one, date));
  return holiday ? { name: (isEN && holiday.en) || holiday.es } : null;
}

export const isHoliday = (day: DayKey, country?: string): boolean => holidayFor(day, { country }) !== null;
