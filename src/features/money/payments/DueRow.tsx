import { StyleSheet, View } from 'react-native';
import { parseDay } from '#/core/days';
import { facts } from '#/core/text';
import { fmtMoney } from '#/i18n/money';
import { months, t } from '#/i18n/t';
import { type Due, isLate } from '#/rules/money/bills/dues';
import { spacing } from '#/theme/tokens';
import { PillButton } from '#/ui/buttons/PillButton';
import { Tappable } from '#/ui/buttons/ScalePressable';
import { useTextGrowth } from '#/ui/text/textGrowth';
import { Strong, Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { dueIn, dueName } from './words';

/**
 * A payment with its day and name, and a button with the amount that marks it as paid. Without `onPay` it only shows
 * the amount.
 */
export function DueRow({
  due,
  currency,
  onPay,
  isNext = false,
  onPress,
  onLongPress,
}: {
  due: Due;
  currency: string;
  onPay?: () => void;
  /** The next payment has the filled button. */
  isNext?: boolean;
  onPress?: () => void;
  onLongPress?: () => void;
}) {
  const colors = useColors();
  const growth = useTextGrowth();
  const tone = isLate(due) ? 'danger' : undefined;
  const date = parseDay(due.day);
  const name = dueName(due);
  const amount = due.amount > 0 ? fmtMoney(due.amount, currency) : t('payments.noAmount');
  const when = facts(dueIn(due), due.kind !== 'bill' && t(`payments.${due.kind}`));
  return (
    <View style={styles.row}>
      <Tappable
        onPress={onPress}
        onLongPress={onLongPress}
        ripple={colors.divider}
        style={[styles.thing, { flexBasis: ROOM * growth }]}
      >
        <View style={styles.day}>
          <Words as="numericLarge" tone={tone}>
            {date ? date.getDate() : '–'}
          </Words>
          <Words as="caption" tone={tone ?? 'secondary'}>
            {date ? (months('short')[date.getMonth()] ?? '') : ''}
          </Words>
        </View>
        <View style={styles.words}>
          <Words as="h4" tone={tone}>
            {name}
          </Words>
          <Words as="bodySmall" tone={tone ?? 'secondary'}>
            {onPay ? <Strong color={tone && colors.dangerInk}>{amount}</Strong> : null}
            {onPay && when ? ' · ' : null}
            {when}
          </Words>
        </View>
      </Tappable>
      {onPay ? (
        <View style={styles.pay}>
          <PillButton
            filled={isNext}
            icon="checkmark"
            title={t('payments.markPaid')}
            label={`${t('payments.markPaid')}: ${name}`}
            onPress={onPay}
          />
        </View>
      ) : (
        <Words as="h4" style={styles.pay}>
          {amount}
        </Words>
      )}
    </View>
  );
}

/** What a day and a name need. If there is less, the button stands below them. */
const ROOM = 176;

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'flex-end',
    columnGap: spacing.sm,
    paddingRight: spacing.cardPad,
  },
  thing: {
    flexGrow: 1,
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    paddingLeft: spacing.cardPad,
    paddingVertical: 10,
    minHeight: 66,
  },
  pay: { paddingVertical: spacing.sm },
  day: { minWidth: 44 },
  words: { flex: 1 },
});
