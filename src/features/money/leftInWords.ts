import { fmtWhole } from '#/i18n/money';
import { t } from '#/i18n/t';
import type { MonthNow } from '#/rules/money/thisMonth/now';

/** "Quedan 980 € este mes", or "" if there is no budget. */
export function leftInWords(
  { availBase, availableAfterCommitted: left }: MonthNow,
  currency: string,
): string {
  if (availBase <= 0) return '';
  return t(left < 0 ? 'budget.widget.over' : 'budget.widget.left', {
    amount: fmtWhole(Math.abs(left), currency),
  });
}
