import { fmtWhole } from '#/i18n/money';
import { t } from '#/i18n/t';
import type { MonthNow } from '#/rules/money/thisMonth/now';

/** "Quedan 980 € este mes", or "" if there is no budget. */
export function leftInWords(
  { availBase, availableAfterCommitted: left, overspending }: MonthNow,
  currency: string,
): string {
  if (availBase <= 0) return '';
  const key = left >= 0 ? 'left' : overspending ? 'over' : 'short';
  return t(`budget.widget.${key}`, {
    amount: fmtWhole(Math.abs(left), currency),
  });
}
