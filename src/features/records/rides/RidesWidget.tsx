import { StyleSheet, View } from 'react-native';
import { currencySymbol } from '#/i18n/money';
import { t } from '#/i18n/t';
import { normalizeRideBilling } from '#/rules/records/record';
import { entryFor, pendingEntries, pendingTotal } from '#/rules/records/rides';
import { useApp } from '#/state/app';
import { SECTION_ACCENTS } from '#/theme/accents';
import { spacing } from '#/theme/tokens';
import { PillButton } from '#/ui/buttons/PillButton';
import { createCode } from '#/ui/code';
import { BigMoney } from '#/ui/text/BigMoney';
import { Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';
import { ExpandedScreen } from '#/ui/widgets/ExpandedScreen';
import { WidgetShell } from '#/ui/widgets/WidgetShell';
import { useMarking } from './useMarking';

const screen = createCode(() => import('./RideBillingScreen').then((m) => m.RideBillingScreen));

/** The amount of the unpaid days, and a button that marks today. */
export function RidesWidget() {
  const app = useApp();
  const mark = useMarking();
  const rides = normalizeRideBilling(app.rideBilling);
  const count = pendingEntries(rides).length;
  const isToday = entryFor(rides, useToday())?.status === 'pending';
  return (
    <WidgetShell
      iconName="receipt-outline"
      color={SECTION_ACCENTS.economia.light}
      title={t('rides.title')}
      subtitle={count ? t('rides.widget.waiting', { count }) : t('rides.widget.quick')}
      renderExpanded={<ExpandedScreen code={screen} />}
    >
      <View style={styles.row}>
        <View style={styles.grow}>
          <Words as="caption" tone="secondary">
            {t(rides.direction === 'pago' ? 'rides.toPay' : 'rides.toCharge')}
          </Words>
          <BigMoney
            size="numericHuge"
            amount={pendingTotal(rides)}
            currency={currencySymbol(rides.currency || app.budget.currency)}
          />
        </View>
        <PillButton
          filled={isToday}
          icon={isToday ? 'checkmark' : 'add'}
          title={t(isToday ? 'rides.today' : 'rides.markToday')}
          label={t(isToday ? 'rides.unmarkToday' : 'rides.markToday')}
          onPress={() => mark()}
        />
      </View>
    </WidgetShell>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  grow: { flex: 1 },
});
