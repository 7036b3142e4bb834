import { figure, fixedFigure } from '#/i18n/figure';
import { currencySymbol, fmtMoney } from '#/i18n/money';
import type { CommunityItem } from '#/rules/community/record';

/** The currency of an item: that of its creator. Undefined for older goals, which don't store it. */
export const currencyOf = ({ payload }: Pick<CommunityItem, 'payload'>): string | undefined =>
  typeof payload.currency === 'string' && payload.currency ? payload.currency : undefined;

export const moneyOf = (amount: number, currency: string | undefined): string =>
  currency ? fmtMoney(amount, currency) : figure(amount);

/** An amount without its currency, which is shown beside it. It only has cents if they aren't zero. */
export const plainMoney = (amount: number): string =>
  Number.isInteger(amount) ? figure(amount, 0) : fixedFigure(amount, 2);

export const symbolOf = (currency: string | undefined): string => (currency ? currencySymbol(currency) : '');
