import { useState } from 'react';
import { View } from 'react-native';
import { pick } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { readMiPlanIntake } from '#/rules/plan/record';
import { useApp } from '#/state/app';
import { SECTION_ACCENTS } from '#/theme/accents';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { Words } from '#/ui/text/Words';
import { WidgetShell } from '#/ui/widgets/WidgetShell';
import { MuscleAdjustSheet } from './MuscleAdjustSheet';
import { TrainingPlanSection } from './TrainingPlanSection';

const COLOR = SECTION_ACCENTS.miplan.light;
const NOTHING: readonly string[] = [];

/** The strength training plan, and a button that changes its muscles or equipment. */
export function ExerciseWidget() {
  const { trainingPlan, miplanIntake, setMiplanIntake } = useApp();
  const { ink } = useAccentColours(COLOR);
  const [isAdjusting, setAdjusting] = useState(false);
  const targetMuscles = [...(miplanIntake?.targetMuscles ?? NOTHING)];
  const glance = trainingPlan
    ? pick(
        `${trainingPlan.goal} · ${trainingPlan.daysPerWeek} días/sem`,
        `${trainingPlan.goalEn} · ${trainingPlan.daysPerWeek} days/week`,
      )
    : t('exercise.widget.empty');
  return (
    <WidgetShell
      iconName="barbell"
      color={COLOR}
      title={t('exercise.widget.title')}
      subtitle={t('exercise.widget.subtitle')}
      renderExpanded={
        <View style={{ gap: spacing.md, paddingTop: spacing.md }}>
          <TrainingPlanSection
            plan={trainingPlan}
            selectedGroups={targetMuscles}
            onEditMuscles={() => setAdjusting(true)}
          />
          <MuscleAdjustSheet
            visible={isAdjusting}
            initial={{ targetMuscles, equipment: [...(miplanIntake?.equipment ?? NOTHING)] }}
            onApply={(choice) => setMiplanIntake((intake) => readMiPlanIntake({ ...intake, ...choice }))}
            onClose={() => setAdjusting(false)}
          />
        </View>
      }
    >
      <Words color={trainingPlan ? ink : undefined} tone={trainingPlan ? undefined : 'secondary'}>
        {glance}
      </Words>
    </WidgetShell>
  );
}
