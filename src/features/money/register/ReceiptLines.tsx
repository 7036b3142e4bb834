import { StyleSheet, View } from 'react-native';
import { facts } from '#/core/text';
import { fmtMoney } from '#/i18n/money';
import { t } from '#/i18n/t';
import { formatDate } from '#/i18n/time';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { Fold } from '#/ui/surfaces/Fold';
import { Words } from '#/ui/text/Words';
import type { ReadReceipt } from './useReceipt';

const MOST_LINES = 12;

/** What was read from the photo of a receipt. */
export function ReceiptLines({ receipt, onAgain }: { receipt: ReadReceipt; onAgain: () => void }) {
  const { ink } = useAccentColours();
  return (
    <View style={styles.receipt}>
      <Words as="h4">{facts(receipt.merchant, receipt.date && formatDate(receipt.date))}</Words>
      {receipt.lines.length ? (
        <Fold flat title={t('budget.receipt.lines', { count: receipt.lines.length })}>
          {receipt.lines.slice(0, MOST_LINES).map(({ concept, amount }, at) => (
            <View key={at} style={styles.line}>
              <Words as="bodySmall" style={styles.grow}>
                {concept}
              </Words>
              <Words as="bodySmall">{amount === null ? '' : fmtMoney(amount, receipt.currency)}</Words>
            </View>
          ))}
        </Fold>
      ) : null}
      <Words as="caption" tone="secondary">
        {t('budget.receipt.notKept')}
      </Words>
      <Words as="h4" color={ink} onPress={onAgain}>
        {t('budget.receipt.again')}
      </Words>
    </View>
  );
}

const styles = StyleSheet.create({
  receipt: { gap: spacing.xs },
  line: { flexDirection: 'row', gap: spacing.sm, paddingHorizontal: spacing.cardPad, paddingBottom: 4 },
  grow: { flex: 1 },
});
