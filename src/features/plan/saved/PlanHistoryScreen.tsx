import { useMemo } from 'react';
import type { ScreenProps } from '#/data/routes';
import { t } from '#/i18n/t';
import type { SavedPlan } from '#/rules/plan/record';
import { plansByKind } from '#/rules/plan/saved';
import { navigate } from '#/services/navigation';
import { useApp, useLoaded } from '#/state/app';
import { SECTION_ACCENTS } from '#/theme/accents';
import { DoneList } from '#/ui/lists/DoneList';
import { SavedPlanRow } from '#/ui/lists/SavedPlanRow';
import { lookOf } from '#/ui/lists/savedPlanLook';
import { Screen } from '#/ui/screen/Screen';
import { EmptyState } from '#/ui/surfaces/EmptyState';
import { Panel } from '#/ui/surfaces/Panel';
import { useColors } from '#/ui/theme';

/** The saved plans of one kind, or all of them. The finished ones stand below. */
export function PlanHistoryScreen({ route }: ScreenProps<'PlanHistory'>) {
  const { kind, title = t('plans.savedSection') } = route.params ?? {};
  const { savedPlans } = useApp();
  const isRead = useLoaded('savedPlans');
  const plans = useMemo(() => plansByKind(savedPlans, kind), [savedPlans, kind]);
  const [open, done] = [plans.filter((plan) => !plan.done), plans.filter((plan) => plan.done)];
  const { isDark } = useColors();
  const lookOfPlan = (plan: SavedPlan) => {
    const { icon, section } = lookOf(plan);
    return { icon, color: SECTION_ACCENTS[section][isDark ? 'dark' : 'light'] };
  };
  return (
    <Screen title={title} subtitle={done.length ? t('plans.sum', { count: done.length }) : ''} back>
      {isRead && !plans.length && (
        <EmptyState
          icon="albums-outline"
          title={t('plans.empty')}
          description={t('plans.emptyDescription')}
          action={{ label: t('guides.title'), onPress: () => navigate('AIWizard') }}
        />
      )}
      {open.length > 0 && (
        <Panel>
          {open.map((plan) => (
            <SavedPlanRow key={plan.id} plan={plan} />
          ))}
        </Panel>
      )}
      <DoneList items={done} lookOf={lookOfPlan} row={(plan) => <SavedPlanRow plan={plan} />} />
    </Screen>
  );
}
