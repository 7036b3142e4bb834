import { t } from '#/i18n/t';
import type { PlanPart } from '#/rules/plan/compose';
import { hasAI } from '#/services/ai/hasAI';
import { navigate } from '#/services/navigation';
import { showOptionSheet } from '#/services/optionSheet';
import { remakePlan } from '#/state/actions/plan';
import type { AppState } from '#/state/running';

export const toQuestions = () => navigate('MiPlanIntake');

/**
 * Asks before the current week, or only this part of it, is replaced by a new one. If the questions for the plan weren't
 * answered yet, it opens them.
 */
export function askToRemake(app: AppState, only?: PlanPart): void {
  if (!app.miplanIntake?.completedAt) return void toQuestions();
  showOptionSheet({
    icon: 'refresh',
    title: t(only === 'meals' ? 'miplan.hero.redoMealsTitle' : 'miplan.hero.redoTitle'),
    message: t(
      only === 'meals'
        ? 'miplan.hero.redoMealsText'
        : hasAI()
          ? 'miplan.hero.redoText'
          : 'miplan.hero.redoAlone',
    ),
    options: [
      {
        label: t('miplan.hero.redoSame'),
        icon: 'refresh',
        tone: 'primary',
        onPress: () => void remakePlan(app, only),
      },
      { label: t('miplan.hero.redoAnswers'), icon: 'create-outline', onPress: toQuestions },
    ],
  });
}
