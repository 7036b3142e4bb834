import { StyleSheet, View } from 'react-native';
import { round } from '#/core/read';
import { facts } from '#/core/text';
import { figure, percentText } from '#/i18n/figure';
import { t } from '#/i18n/t';
import { goalOfTrip } from '#/rules/travel/cost';
import { daysUntil, nextTrip } from '#/rules/travel/order';
import { useAppLater } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { Dashed } from '#/ui/surfaces/Panel';
import { BigNumber } from '#/ui/text/BigNumber';
import { Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';
import { type WidgetProps, WidgetShell } from '#/ui/widgets/WidgetShell';
import { nameOf, whenOf } from './words';

const COLOR = '#21698C';

/** The next trip, with the days until then and the saved share of its cost. */
export function TravelWidget({ onOpen }: WidgetProps) {
  const { trips, financeGoals } = useAppLater();
  const today = useToday();
  const trip = nextTrip(trips, today);
  const open = () => (trip ? onOpen?.('Trip', { tripId: trip.id }) : onOpen?.('Travel'));
  if (!trip) {
    return (
      <WidgetShell
        iconName="airplane-outline"
        color={COLOR}
        title={t('travel.widget.title')}
        subtitle={t('travel.widget.plan')}
        onExpand={open}
      >
        <Dashed onPress={open} label={t('travel.widget.add')}>
          <Words as="h4" center>
            {t('travel.widget.add')}
          </Words>
        </Dashed>
      </WidgetShell>
    );
  }
  const days = Math.max(0, daysUntil(trip, today) ?? 0);
  const goal = goalOfTrip(financeGoals, trip, trips);
  return (
    <WidgetShell
      iconName="airplane-outline"
      color={COLOR}
      title={t(days > 0 ? 'travel.widget.next' : 'travel.widget.title')}
      subtitle={facts(nameOf(trip), days > 0 && t('travel.inDays', { count: days }))}
      onExpand={open}
    >
      <View style={styles.figures}>
        {days > 0 ? (
          <BigNumber size="numericHuge" unit={t('travel.days', { count: days })}>
            {figure(days)}
          </BigNumber>
        ) : (
          <Words as="h2">{whenOf(trip, today)}</Words>
        )}
        {goal && goal.target > 0 ? (
          <BigNumber size="numericHuge" unit={t('travel.widget.saved')}>
            {percentText(round((100 * goal.saved) / goal.target))}
          </BigNumber>
        ) : null}
      </View>
      <PrimaryButton variant="secondary" size="sm" title={t('travel.widget.see')} onPress={open} />
    </WidgetShell>
  );
}

const styles = StyleSheet.create({
  figures: { flexDirection: 'row', flexWrap: 'wrap', columnGap: spacing.xl },
});
