import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { capitalise } from '#/core/text';
import { t } from '#/i18n/t';
import { DAYS } from '#/i18n/time';
import { showTransferToast } from '#/services/transferToast';
import { mealPlanToSavedPlan } from '#/state/actions/meals';
import { updatePlan } from '#/state/actions/savedPlans';
import { useApp } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { AccentOverride } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { PageSheet } from '#/ui/sheets/PageSheet';
import { Panel } from '#/ui/surfaces/Panel';
import { Heading } from '#/ui/text/Heading';
import { MealRow } from './MealRow';
import type { MyPlan } from './useMyPlan';

function Week({ plan }: { plan: MyPlan }) {
  const { diet } = plan;
  const week = useMemo(plan.week, []);
  return week.map(({ day, isToday, meals }, at) =>
    meals.length ? (
      <View key={day} style={styles.day}>
        <Heading right={isToday ? t('miplan.meals.isToday') : undefined}>
          {capitalise(DAYS[at]?.label ?? day)}
        </Heading>
        <AccentOverride>
          <Panel>
            {meals.map((meal) => (
              <MealRow key={meal.mealType} meal={meal} weekday={day} diet={diet} />
            ))}
          </Panel>
        </AccentOverride>
      </View>
    ) : null,
  );
}

/** The dishes of the whole week. Only today's can be ticked and changed, on the page itself. */
export function WeekSheet({
  plan,
  visible,
  onClose,
}: {
  plan: MyPlan;
  visible: boolean;
  onClose: () => void;
}) {
  const app = useApp();
  const save = () => {
    onClose();
    const saved = mealPlanToSavedPlan(app, app.meals, { kcal: app.usualTargets?.kcal });
    updatePlan(app, saved.planId, { title: t('miplan.meals.week') });
    showTransferToast(saved);
  };
  return (
    <PageSheet
      visible={visible}
      onClose={onClose}
      title={t('miplan.meals.week')}
      footer={
        <PrimaryButton
          variant="secondary"
          size="lg"
          fullWidth
          leadingIcon="bookmark-outline"
          title={t('miplan.meals.keepWeek')}
          onPress={save}
        />
      }
    >
      {visible && <Week plan={plan} />}
    </PageSheet>
  );
}

const styles = StyleSheet.create({ day: { gap: spacing.sm } });
