import { figure, fixedFigure } from '#/i18n/figure';
import { currencySymbol, fmtMoney } from '#/i18n/money';
import type { CommunityItem } from '#/rules/community/record';

/** The currency in which a group keeps something: that of whoever made it. Older goals don't say. */
export const currencyOf = ({ payload }: Pick<CommunityItem, 'payload'>): string | undefined =>
  typeof payload.currency === 'string' && payload.currency ? payload.currency : undefined;

export const moneyOf = (amount: number, currency: string | undefined): string =>
  currency ? fmtMoney(amount, currency) : figure(amount);

/** An amount whose currency stands beside it: cents only where there are any. */
export const plainMoney = (amount: number): string =>
  Number.isInteger(amount) ? figure(amount, 0) : fixedFigure(amount, 2);

export const symbolOf = (currency: string | undefined): string => (currency ? currencySymbol(currency) : '');
