import { StyleSheet, View } from 'react-native';
import { readDate } from '#/core/days';
import { isRecord, textList } from '#/core/read';
import { fmtMoney } from '#/i18n/money';
import { t } from '#/i18n/t';
import { writeDate } from '#/i18n/time';
import { readMoney } from '#/rules/money/amount';
import type { Movement } from '#/rules/money/budget/movements';
import type { Budget, IncomeEntry } from '#/rules/money/record';
import { endIncome } from '#/state/actions/ledger';
import { deleteMovement } from '#/state/actions/wealth';
import { useAppNow } from '#/state/app';
import { withUndo } from '#/state/undo';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { type Fact, Facts } from '#/ui/surfaces/Fold';
import { BigNumber } from '#/ui/text/BigNumber';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useKept } from '#/ui/useKept';
import { movementGroup, movementIcon, movementName } from '../movement';

const SIGNS = { income: '+', expense: '−', transfer: '' };

/** How a movement was entered. Incomes store it in another field than expenses. */
const channelOf = ({ kind, entry }: Movement): unknown => (kind === 'income' ? entry.origin : entry.source);

function factsOf(movement: Movement, { categories, currency }: Budget): Fact[] {
  const { kind, entry } = movement;
  const detail = isRecord(entry.detail) ? entry.detail : {};
  const write = (amount: unknown) => {
    const value = readMoney(amount);
    return fmtMoney(value, currency);
  };
  const date = readDate(entry.date);
  const isRecurring = kind === 'income' ? entry.recurring : entry.isRecurring === true;
  return [
    { label: t('ledger.detail.type'), value: t(`ledger.detail.${kind}`) },
    kind !== 'income' && { label: t('ledger.detail.category'), value: movementGroup(movement, categories) },
    date && {
      label: t('ledger.detail.date'),
      value: writeDate(date, { day: 'numeric', month: 'long', year: 'numeric' }),
    },
    kind === 'expense' &&
      entry.fromGoal !== undefined && { label: t('ledger.detail.fromGoal'), value: write(entry.fromGoal) },
    readMoney(detail.debit) > 0 && { label: t('ledger.detail.debit'), value: write(detail.debit) },
    readMoney(detail.credit) > 0 && { label: t('ledger.detail.credit'), value: write(detail.credit) },
    detail.balance != null && { label: t('ledger.detail.balance'), value: write(detail.balance) },
    isRecurring && { label: t('ledger.detail.recurring'), value: t('common.yes') },
  ].filter((fact) => fact !== false && fact !== null);
}

/** All details of one movement, and the button that deletes it. */
export function MovementSheet({
  of,
  budget,
  onClose,
}: {
  of: Movement | null;
  budget: Budget;
  onClose: () => void;
}) {
  const app = useAppNow();
  const movement = useKept(of);
  const { ink } = useAccentColours();
  if (!movement) return null;
  const { kind, entry } = movement;
  const name = movementName(movement, budget.categories);
  const channel = channelOf(movement);
  const isImported = channel === 'statement' || channel === 'email';
  const raw = isRecord(entry.detail) ? textList(entry.detail.raw) : [];
  const remove = () => {
    onClose();
    withUndo(app, t('ledger.detail.removed', { name }), () => deleteMovement(app, movement, name));
  };
  const end = (income: IncomeEntry) => {
    onClose();
    withUndo(app, t('ledger.detail.ended', { name }), () => endIncome(app, income));
  };
  return (
    <BottomSheet
      visible={of !== null}
      onClose={onClose}
      accessibilityLabel={name}
      snapPoints={[640]}
      head={
        <View style={styles.head}>
          <Icon name={movementIcon(movement)} size={22} color={ink} />
          <Words as="h2" role="heading" lines={2} style={styles.name}>
            {name}
          </Words>
        </View>
      }
      footer={
        <View style={styles.buttons}>
          {kind === 'income' && entry.recurring ? (
            <PrimaryButton
              variant="outline"
              fullWidth
              leadingIcon="stop-circle-outline"
              title={t('ledger.detail.end')}
              onPress={() => end(entry)}
            />
          ) : null}
          <PrimaryButton
            variant="danger"
            fullWidth
            leadingIcon="trash-outline"
            title={t('ledger.detail.remove')}
            onPress={remove}
          />
        </View>
      }
    >
      <View style={styles.content}>
        <BigNumber size="numericHuge" color={kind === 'income' ? ink : undefined}>
          {`${SIGNS[kind]}${fmtMoney(entry.amount, budget.currency)}`}
        </BigNumber>
        <View style={styles.facts}>
          <Facts items={factsOf(movement, budget)} />
        </View>
        <View>
          <Words as="bodySmall" tone="secondary">
            {t(`ledger.detail.${isImported ? (channel as 'statement' | 'email') : 'description'}`)}
          </Words>
          <Words selectable>{raw.length ? raw.join('  ·  ') : entry.note || name}</Words>
        </View>
        {isImported ? null : (
          <Words as="bodySmall" tone="tertiary">
            {t('ledger.detail.hint')}
          </Words>
        )}
      </View>
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, marginBottom: spacing.sm },
  name: { flex: 1 },
  content: { gap: spacing.lg, paddingBottom: spacing.md },
  facts: { marginHorizontal: -spacing.cardPad },
  buttons: { gap: spacing.sm, marginTop: spacing.sm },
});
