import { type Currency, fmtMoney } from '#/i18n/money';
import { BigNumber, type NumberSize } from '#/ui/text/BigNumber';

/** The large amount of a money screen. A currency sign behind the number is drawn small, like a unit. */
export function BigMoney({
  amount,
  currency,
  size,
}: {
  amount: number;
  currency: string | Currency;
  size?: NumberSize;
}) {
  const [, number = '', sign = ''] = /^(.*\d)\s*(\D*)$/.exec(fmtMoney(amount, currency)) ?? [];
  return (
    <BigNumber size={size} unit={sign || undefined}>
      {number}
    </BigNumber>
  );
}
