import { Rect } from 'react-native-svg';
import { addDays, type DayKey, parseDay, weekdayIndex } from '#/core/days';
import { fmtMoney, shortAmount } from '#/i18n/money';
import { t } from '#/i18n/t';
import { writeDate } from '#/i18n/time';
import { type Pencil as Due, RULER_DAYS } from '#/rules/household/schoolWords';
import { useAccentColours } from '#/ui/accent';
import { Words } from '#/ui/text/Words';
import { Scene } from '../Scene';
import { Pencil, useWood } from './Pencil';

const RULER = 290;
const HIGH = 40;
const xOf = (day: number) => 37 + 9 * day;
const tallOf = (amount: number) => Math.min(150, 76 + 0.66 * amount);

/** With fewer days between them, two amounts would overlap. */
const APART = 5;

/** Whether the amount is shown: among pencils close together only above the tallest. */
const standsOut = (one: Due, pencils: readonly Due[]): boolean =>
  pencils.every(
    ({ at, amount }) =>
      at === one.at ||
      Math.abs(at - one.at) >= APART ||
      amount < one.amount ||
      (amount === one.amount && at > one.at),
  );

/** An amount as it fits above its pencil: "86 €", "384k" for one in Colombian pesos. */
function priceMark(amount: number, currency?: string): string {
  const price = fmtMoney(amount, currency);
  return price.length > 8 ? shortAmount(amount) : price;
}

/** "18", or "1 jun" in the first week of a month. */
export const dayMark = (day: DayKey): string => {
  const date = parseDay(day)!;
  return date.getDate() < 8 ? writeDate(date, { day: 'numeric', month: 'short' }) : String(date.getDate());
};

export const RULER_WORDS = { dark: '#5A380D', today: '#2F3480' };

/** The next six weeks as a ruler, with a pencil for each payment. */
export function Ruler({
  pencils,
  today,
  currency,
}: {
  pencils: readonly Due[];
  today: DayKey;
  currency?: string;
}) {
  const { hill } = useAccentColours();
  const { wood, edge, line } = useWood();
  const monday = 7 - weekdayIndex(today);
  const weeks = Array.from({ length: 6 }, (_, at) => monday + 7 * at).filter(
    (day) => day > 2 && day < RULER_DAYS - 1,
  );
  const spoken = pencils.map(
    ({ at, amount }) => `${dayMark(addDays(today, at))}: ${fmtMoney(amount, currency)}`,
  );
  return (
    <Scene
      to={RULER + HIGH - 4}
      state={JSON.stringify(pencils)}
      label={pencils.length ? t('schoolPayments.ruler', { payments: spoken.join(', ') }) : undefined}
      over={(place) => [
        ...pencils
          .filter((pencil) => standsOut(pencil, pencils))
          .map(({ at, amount }) => (
            <Words
              key={`amount ${at}`}
              as="h4"
              center
              lines={1}
              maxFontSizeMultiplier={1.1}
              style={place(Math.max(xOf(at), 42), RULER - tallOf(amount) - 23, 80)}
            >
              {priceMark(amount, currency)}
            </Words>
          )),
        ...[0, ...weeks].map((day) => (
          <Words
            key={`day ${day}`}
            as="caption"
            center
            lines={1}
            maxFontSizeMultiplier={1.1}
            color={day ? RULER_WORDS.dark : RULER_WORDS.today}
            style={place(xOf(day), RULER + 15, 60)}
          >
            {day ? dayMark(addDays(today, day)) : t('common.today').toLowerCase()}
          </Words>
        )),
      ]}
    >
      {pencils.map(({ at, amount, ...look }) => (
        <Pencil key={at} x={xOf(at)} foot={RULER} tall={tallOf(amount)} {...look} />
      ))}
      <Rect x={-1000} y={RULER} width={3000} height={HIGH} fill={wood} />
      <Rect x={-1000} y={RULER + HIGH - 3} width={3000} height={3} fill={edge} />
      <Rect x={-1000} y={RULER + HIGH} width={3000} height={40} fill={hill} />
      {Array.from({ length: RULER_DAYS + 4 }, (_, at) => at - 4).map((day) => {
        const isMonday = (day - monday) % 7 === 0;
        return (
          <Rect
            key={day}
            x={xOf(day) - 0.7}
            y={RULER}
            width={1.4}
            height={isMonday ? 14 : 8}
            fill={line}
            opacity={isMonday ? 1 : 0.65}
          />
        );
      })}
      <Rect x={xOf(0) - 1.5} y={RULER} width={3} height={14} fill={hill} />
    </Scene>
  );
}
