import { StyleSheet, View } from 'react-native';
import { addDays, type DayKey, parseDay } from '#/core/days';
import { fmtMoney, shortAmount } from '#/i18n/money';
import { months, t } from '#/i18n/t';
import type { DayOfDues, MonthOfDues } from '#/rules/money/bills/dues';
import { onHill, radius } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { MonthGrid } from '#/ui/charts/MonthGrid';
import { Words } from '#/ui/text/Words';
import { dayAndMonth } from './words';

const ROW_HEIGHT = 47;
const SMALLEST = 36;
const LARGEST_EXTRA = 18;
const LARGEST = SMALLEST + LARGEST_EXTRA;
/** With its edge, a coin of this size fits into the place of its day, also on a narrow phone. */
const CROWDED = 42;
/** The days that lie around one in the calendar. */
const AROUND = [-7, -1, 1, 7];
const EDGE_HEIGHT = 4;
const LATE_COLOUR = '#FFB3A8';

/**
 * The month as a calendar with a coin on each day on which something is due. The more it costs, the larger the coin;
 * once paid, only its outline remains.
 */
export function Coins({
  month,
  today,
  late,
  currency,
  onPress,
}: {
  month: MonthOfDues;
  today: DayKey;
  /** The days with something overdue. */
  late: readonly (DayKey | null)[];
  currency: string;
  onPress: (day: DayKey) => void;
}) {
  const name = months('long')[parseDay(today)!.getMonth()] ?? '';
  return (
    <View aria-label={t('payments.month', { month: name })}>
      <MonthGrid month={today}>
        {(day) => {
          const there = month.days.get(day);
          return (
            <View style={styles.place}>
              {there ? (
                <Coin
                  there={there}
                  share={(there.open || there.paid) / month.dearest}
                  isLate={late.includes(day)}
                  isCrowded={AROUND.some((away) => month.days.has(addDays(day, away)))}
                  label={
                    there.open
                      ? t('payments.day', { date: dayAndMonth(day), open: fmtMoney(there.open, currency) })
                      : t('payments.dayPaid', {
                          date: dayAndMonth(day),
                          paid: fmtMoney(there.paid, currency),
                        })
                  }
                  onPress={there.open ? () => onPress(day) : undefined}
                />
              ) : (
                <Words
                  as={day === today ? 'h4' : 'bodySmall'}
                  tone="secondary"
                  color={day === today ? onHill.now : undefined}
                >
                  {Number(day.slice(8))}
                </Words>
              )}
            </View>
          );
        }}
      </MonthGrid>
    </View>
  );
}

function Coin({
  there: { open, paid },
  share,
  isLate,
  isCrowded,
  label,
  onPress,
}: {
  there: DayOfDues;
  share: number;
  isLate: boolean;
  /** Another coin lies beside it: they don't cover each other. */
  isCrowded: boolean;
  label: string;
  onPress?: () => void;
}) {
  const { hillFoot } = useAccentColours();
  const size = Math.min(SMALLEST + LARGEST_EXTRA * Math.sqrt(share), isCrowded ? CROWDED : LARGEST);
  const round = { width: size, height: size, borderRadius: radius.full };
  if (!open)
    return (
      <View accessible role="img" accessibilityLabel={label} style={[styles.disc, styles.print, round]}>
        <Words as="bodySmall" maxFontSizeMultiplier={1.1} lines={1}>
          {shortAmount(paid)}
        </Words>
      </View>
    );
  return (
    <ScalePressable accessibilityLabel={label} haptic={8} onPress={onPress} style={styles.touch}>
      <View style={[styles.edge, round, isLate && styles.lateEdge]} />
      <View style={[styles.disc, round, { backgroundColor: isLate ? LATE_COLOUR : onHill.text }]}>
        <View style={[styles.rim, { borderColor: hillFoot }]} />
        <Words as="h4" color={hillFoot} maxFontSizeMultiplier={1.1} lines={1}>
          {shortAmount(Math.ceil(open))}
        </Words>
      </View>
    </ScalePressable>
  );
}

const styles = StyleSheet.create({
  place: { height: ROW_HEIGHT, alignItems: 'center', justifyContent: 'center' },
  touch: { alignItems: 'center', justifyContent: 'center' },
  disc: { alignItems: 'center', justifyContent: 'center' },
  rim: {
    position: 'absolute',
    top: 3,
    left: 3,
    right: 3,
    bottom: 3,
    borderWidth: 1,
    borderRadius: radius.full,
    opacity: 0.3,
  },
  edge: { position: 'absolute', top: EDGE_HEIGHT, backgroundColor: '#9DC2AF' },
  lateEdge: { backgroundColor: '#C97F74' },
  print: {
    backgroundColor: 'rgba(0,0,0,0.26)',
    borderBottomWidth: 1.5,
    borderBottomColor: 'rgba(255,255,255,0.2)',
  },
});
