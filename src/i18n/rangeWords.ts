import { type DayKey, monthOf, parseDay } from '#/core/days';
import { isEN } from './language';
import { t } from './t';
import { writeDate } from './time';

const written = (day: DayKey, options: Intl.DateTimeFormatOptions) =>
  writeDate(parseDay(day) ?? new Date(), { day: 'numeric', ...options }).replace(',', '');

/** "Del 6 al 12 de mayo": the month is said once where it is the same. */
export const rangeWords = (from: DayKey, until: DayKey): string =>
  t('date.range', {
    from: written(from, monthOf(from) === monthOf(until) && !isEN() ? {} : { month: 'long' }),
    until: written(until, { month: 'long' }),
  });
