import { fixedFigure } from '#/i18n/figure';
import { type Currency, fmtMoney, resolveCurrency } from '#/i18n/money';
import { t } from '#/i18n/t';

/**
 * The format of a currency. If the app doesn't know it, its code follows the amount: "12.50 SEK", "980 GBp" (pence).
 */
export function moneyIn(code: string): Currency {
  const known = resolveCurrency(code);
  return known.code === code ? known : { code, symbol: code, name: code, nameEN: code, suffix: true };
}

/** A price, a value or a gain. "—" if it is unknown. */
export const priceText = (value: number | null | undefined, currency: string): string =>
  value == null ? '—' : fmtMoney(value, moneyIn(currency));

/** A gain or loss. Only gains have a plus sign. */
export const gainText = (value: number, currency: string): string =>
  `${value > 0 ? '+' : ''}${priceText(value, currency)}`;

export const percentText = (value: number, decimals = 2): string =>
  t('market.percent', { value: fixedFigure(Math.abs(value), decimals) });

/** A change in percent: "+1,25 %", "−0,40 %", "0,00 %". */
export const changeText = (pct: number | null | undefined): string =>
  pct == null ? '—' : `${pct < 0 ? '−' : pct > 0 ? '+' : ''}${percentText(pct)}`;

/** Green for a gain, red for a loss. */
export const toneOf = (change: number | null | undefined) =>
  !change ? 'secondary' : change > 0 ? 'success' : 'danger';
