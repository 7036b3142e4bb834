import { parseDay } from '#/core/days';
import { t } from '#/i18n/t';
import { writeDate } from '#/i18n/time';
import type { Debt } from '#/rules/money/record';

export const nameOf = ({ name }: Debt): string => name || t('debts.unnamed');

/** "junio de 2027". */
export const longMonth = (day: string): string =>
  writeDate(parseDay(day) ?? new Date(), { month: 'long', year: 'numeric' });

/** "1 año y 3 meses". */
export function timeInWords(months: number): string {
  // 15 months give 1 year and 3 left over, so both are joined; 24 leave 0, so the years stand
  // alone.
  const [years, rest] = [Math.floor(months / 12), months % 12];
  if (!months) return t('debts.now');
  const parts = { years: t('debts.years', { count: years }), months: t('debts.months', { count: rest }) };
  if (!years) return parts.months;
  return rest ? t('debts.yearsMonths', parts) : parts.years;
}
