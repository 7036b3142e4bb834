import { fmtWhole } from '#/i18n/money';
import { t } from '#/i18n/t';
import { type MonthNow, standingOf } from '#/rules/money/thisMonth/now';

/** "Quedan 980 € este mes", or "" if there is no budget. */
export const leftInWords = (month: MonthNow, currency: string): string =>
  month.availBase > 0
    ? t(`budget.widget.${standingOf(month)}`, {
        amount: fmtWhole(Math.abs(month.availableAfterCommitted), currency),
      })
    : '';
