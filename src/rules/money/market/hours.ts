import { MINUTE } from '#/core/days';
import { attempt } from '#/core/read';

const OPENS = 9 * 60 + 30;
const CLOSES = 16 * 60;

/** How long prices count as fresh while they move. */
const FRESH_MS = 15 * MINUTE;

let newYork: Intl.DateTimeFormat | undefined;

/** Whether a time is within the trading hours of New York. Holidays aren't considered. */
export const usMarketOpenAt = (time: number): boolean =>
  attempt(
    () => {
      newYork ??= new Intl.DateTimeFormat('en-US', {
        timeZone: 'America/New_York',
        weekday: 'short',
        hour: '2-digit',
        minute: '2-digit',
        hour12: false,
      });
      const parts = Object.fromEntries(newYork.formatToParts(time).map(({ type, value }) => [type, value]));
      // Some devices write midnight as 24.
      const minute = (Number(parts.hour) % 24) * 60 + Number(parts.minute);
      return parts.weekday !== 'Sat' && parts.weekday !== 'Sun' && minute >= OPENS && minute < CLOSES;
    },
    () => false,
  );

/** When a price was asked for, and how many minutes old it was by then. */
export type Asked = { at: number; delayMin: number; currency: string };

export const priceTime = ({ at, delayMin }: Asked): number => at - delayMin * MINUTE;

/** Whether prices may change. Only the hours of New York are known: in other currencies they may on every weekday. */
const isTradedAt = (time: number, currency: string): boolean =>
  currency === 'USD' ? usMarketOpenAt(time) : new Date(time).getDay() % 6 !== 0;

export const isClosingPrice = (asked: Asked): boolean => !isTradedAt(priceTime(asked), asked.currency);

/** Whether a price may be another one by now. After a whole day of trading it always may. */
export function isOutdated(asked: Asked | undefined, now: Date): boolean {
  const time = now.getTime();
  if (!asked || asked.at > time) return true;
  const age = time - asked.at;
  const hasMoved = isTradedAt(time, asked.currency) || !isClosingPrice(asked);
  return age >= FRESH_MS && (hasMoved || age >= (CLOSES - OPENS) * MINUTE);
}
