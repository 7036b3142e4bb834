import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { dayKey, daysBetween, parseDay } from '#/core/days';
import { capitalise, facts } from '#/core/text';
import { fmtMoney } from '#/i18n/money';
import { t } from '#/i18n/t';
import { longDate } from '#/i18n/time';
import type { FreeDayPlan } from '#/rules/freeday/plan';
import { affordabilityCheck } from '#/rules/money/thisMonth/affordability';
import { showToast } from '#/services/toast';
import { doneOf, reserveForFreeDay, scheduleFreeDay } from '#/state/actions/freeday';
import { useApp } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { useRemindersOff } from '#/ui/mayRemind';
import { useFrame } from '#/ui/screen/frame';
import { useOnce } from '#/ui/secondTap';
import { Strong, Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { AMBER } from '../looks';
import { costLabel } from './printed';
import type { FreeDayAsked } from './useFreeDayPlan';

/** "Hoy", "Mañana" or the date, and how many days there are. */
export function dateLabelFor({ startISO, days }: Pick<FreeDayAsked, 'startISO' | 'days'>): string {
  const ahead = daysBetween(dayKey(), startISO);
  const near = [t('agenda.day.today'), t('agenda.day.tomorrow')][ahead];
  const day = near ?? capitalise(longDate(parseDay(startISO)!));
  return facts(day, days > 1 && t('freeDay.daysCount', { count: days }));
}

/** The cost of the plan, a button to save money for it, and a button that adds it to the agenda. */
export function Foot({ asked, plan, place }: { asked: FreeDayAsked; plan: FreeDayPlan; place: string }) {
  const app = useApp();
  const { bottom } = useSafeAreaInsets();
  const { gutter } = useFrame();
  const { background, success, successInk } = useColors();
  const { ink } = useAccentColours();
  const { once } = useOnce();
  const nobodyReminds = useRemindersOff();
  const { idea, startISO: day, currency } = asked;
  const { isScheduled, isReserved } = doneOf(app, idea, day);
  const { verdict, hasData } = affordabilityCheck({
    amount: plan.costMax,
    pocket: asked.pocket,
    goals: app.financeGoals,
  });

  const schedule = () => {
    scheduleFreeDay(app, { plan, idea, day }, place);
    showToast({
      tone: 'success',
      title: t('freeDay.schedule.done'),
      message: nobodyReminds ? t('agenda.nobodyReminds') : dateLabelFor(asked),
    });
  };
  const reserve = () => reserveForFreeDay(app, { plan, idea, day });

  return (
    <View
      style={[
        styles.foot,
        {
          backgroundColor: background,
          paddingBottom: Math.max(bottom, spacing.md) + 4,
          paddingHorizontal: gutter + spacing.cardPad,
        },
      ]}
    >
      <View style={styles.cost}>
        <Words tone="secondary" style={styles.grow}>
          {plan.costMax > 0 ? `${t('freeDay.cost.will')} ` : ''}
          <Strong>{costLabel(plan, currency)}</Strong>
        </Words>
        {plan.costMax > 0 ? (
          <ScalePressable
            haptic={10}
            dim={0.6}
            hitSlop={12}
            disabled={isReserved}
            onPress={() => once(reserve)}
          >
            <Words as="h4" color={isReserved ? successInk : ink}>
              {isReserved
                ? t('freeDay.cost.reserved')
                : t('freeDay.cost.reserve', { amount: fmtMoney(plan.costMax, currency) })}
            </Words>
          </ScalePressable>
        ) : null}
      </View>
      {hasData && plan.costMax > 0 && verdict !== 'yes' ? (
        <Words as="bodySmall" tone={verdict === 'no' ? 'danger' : 'warning'}>
          {t(`freeDay.cost.${verdict}`)}
        </Words>
      ) : null}
      <PrimaryButton
        size="lg"
        fullWidth
        tint={isScheduled ? success : AMBER}
        variant={isScheduled ? 'secondary' : 'primary'}
        disabled={isScheduled}
        leadingIcon={isScheduled ? 'checkmark-circle' : 'calendar-outline'}
        title={t(isScheduled ? 'freeDay.schedule.scheduled' : 'freeDay.schedule.cta')}
        onPress={() => once(schedule)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  foot: { gap: spacing.sm, paddingTop: spacing.md },
  cost: { flexDirection: 'row', alignItems: 'baseline', gap: spacing.md },
  grow: { flex: 1 },
});
