import { addDays, type DayKey, daysInMonth, parseDay, twoDigits } from '#/core/days';
import { rememberText } from '#/core/remember';
import { wordsOf } from '#/core/text';
import { HOLIDAYS, type Holiday, NAMES_OF_COUNTRY } from '#/data/agenda/holidays';
import { deviceRegion } from '#/i18n/countryLines';
import { isEN as inEnglish } from '#/i18n/language';

type Country = keyof typeof HOLIDAYS;
const COUNTRIES = Object.keys(HOLIDAYS) as Country[];

/** The calendar of a country as the user wrote it, by its code or its whole name; nothing for any other. */
export const resolveHolidayCountry = (country: string | null): Country | null => {
  const name = wordsOf(country).join('');
  return COUNTRIES.find((one) => NAMES_OF_COUNTRY[one].includes(name)) ?? null;
};

/** Easter Sunday, by the golden number of a year and the moon of its spring. */
const easterOf = rememberText((written: string): DayKey => {
  const year = Number(written);
  const century = Math.floor(year / 100);
  const golden = year % 19;
  const epact =
    (century - Math.floor(century / 4) - Math.floor((8 * century + 13) / 25) + 19 * golden + 15) % 30;
  const moon = epact - (epact > 28 || (epact === 28 && golden > 10) ? 1 : 0);
  const weekday = (year + Math.floor(year / 4) + moon + 2 - century + Math.floor(century / 4)) % 7;
  const day = moon - weekday + 28;
  return day > 31 ? `${year}-04-${twoDigits(day - 31)}` : `${year}-03-${twoDigits(day)}`;
});

function fallsOn(holiday: Holiday, date: Date, day: DayKey): boolean {
  if ('afterEaster' in holiday) return addDays(easterOf(day.slice(0, 4)), holiday.afterEaster) === day;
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
  const calendar = resolveHolidayCountry(country || deviceRegion());
  const holiday = date && calendar && HOLIDAYS[calendar].find((one) => fallsOn(one, date, day));
  return holiday ? { name: (isEN && holiday.en) || holiday.es } : null;
}

export const isHoliday = (day: DayKey, country?: string): boolean => holidayFor(day, { country }) !== null;

/** Days whose evening most people spend at a table, in whatever country: Christmas, and the last of the year. */
const FEASTS = ['12-24', '12-25', '12-31'];
export const isFeastEve = (day: DayKey): boolean => FEASTS.includes(day.slice(5));
