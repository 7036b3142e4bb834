import { type DayKey, daysBetween, monthOf, parseDay } from '#/core/days';
import { isEN } from './language';
import { t } from './t';
import { writeDate } from './time';

const written = (day: DayKey, options: Intl.DateTimeFormatOptions) =>
  writeDate(parseDay(day) ?? new Date(), { day: 'numeric', ...options });

/** From here on, "del 1 de febrero al 1 de enero" reads as if it went backwards. */
const NEEDS_YEARS = 183;

/** "Del 6 al 12 de mayo": if both days are in the same month, it is only written once. A single day is "12 de mayo". */
export function rangeWords(from: DayKey, until: DayKey): string {
  const isLong = daysBetween(from, until) >= NEEDS_YEARS;
  const last = written(until, { month: 'long', ...(isLong && { year: 'numeric' }) });
  if (from === until) return last;
  if (isLong)
    return t('date.range', { from: written(from, { month: 'long', year: 'numeric' }), until: last });
  const isOneMonth = monthOf(from) === monthOf(until) && !isEN();
  return t('date.range', { from: written(from, isOneMonth ? {} : { month: 'long' }), until: last });
}
