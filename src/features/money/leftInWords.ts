import { fmtMoney } from '#/i18n/money';
import { t } from '#/i18n/t';
import type { MonthNow } from '#/rules/money/now';

/** "Quedan 980 € este mes". Nothing where no budget says what there was to begin with. */
export function leftInWords(
  { availBase, availableAfterCommitted: left }: MonthNow,
  currency: string,
): string {
  if (availBase <= 0) return '';
  return t(left < 0 ? 'budget.widget.over' : 'budget.widget.left', {
    amount: fmtMoney(Math.abs(left), currency),
  });
}
