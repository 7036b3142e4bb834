import { type DayKey, monthOf, parseDay } from '#/core/days';
import { isEN } from './language';
import { t } from './t';
import { writeDate } from './time';

const written = (day: DayKey, options: Intl.DateTimeFormatOptions) =>
  writeDate(parseDay(day) ?? new Date(), { day: 'numeric', ...options }).replace(',', '');

/** "Del 6 al 12 de mayo": if both days are in the same month, it is only written once. A single day is "12 de mayo". */
export function rangeWords(from: DayKey, until: DayKey): string {
  const last = written(until, { month: 'long' });
  if (from === until) return last;
  const isOneMonth = monthOf(from) === monthOf(until) && !isEN();
  return t('date.range', { from: written(from, isOneMonth ? {} : { month: 'long' }), until: last });
}
