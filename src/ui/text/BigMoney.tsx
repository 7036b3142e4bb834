import { type Currency, fmtMoney, fmtWhole } from '#/i18n/money';
import { BigNumber, type NumberSize } from '#/ui/text/BigNumber';

/** The large amount of a money screen. A currency sign behind the number is drawn small, like a unit. */
export function BigMoney({
  amount,
  currency,
  whole = false,
  size,
  room,
}: {
  amount: number;
  currency: string | Currency;
  /** Without cents, like most sums in the app. */
  whole?: boolean;
  size?: NumberSize;
  room?: number;
}) {
  const [, number = '', sign = ''] =
    /^(.*\d)\s*(\D*)$/.exec((whole ? fmtWhole : fmtMoney)(amount, currency)) ?? [];
  return (
    <BigNumber size={size} unit={sign || undefined} room={room}>
      {number}
    </BigNumber>
  );
}
