import { useMemo } from 'react';
import type { ScreenProps } from '#/data/routes';
import { t } from '#/i18n/t';
import { plansByKind } from '#/rules/plan/saved';
import { useApp, useLoaded } from '#/state/app';
import { Screen } from '#/ui/screen/Screen';
import { EmptyState } from '#/ui/surfaces/EmptyState';
import { Panel } from '#/ui/surfaces/Panel';
import { SavedPlanRow } from './SavedPlanRow';

/** The shelf of saved plans: those of one kind, or all of them. What is finished lies below. */
export function PlanHistoryScreen({ route }: ScreenProps<'PlanHistory'>) {
  const { kind, title = t('plans.savedSection') } = route.params ?? {};
  const { savedPlans } = useApp();
  const isRead = useLoaded('savedPlans');
  const plans = useMemo(() => plansByKind(savedPlans, kind), [savedPlans, kind]);
  const [open, done] = [plans.filter((plan) => !plan.done), plans.filter((plan) => plan.done)];
  return (
    <Screen title={title} back>
      {isRead && !plans.length && (
        <EmptyState
          icon="albums-outline"
          title={t('plans.empty')}
          description={t('plans.emptyDescription')}
        />
      )}
      {open.length > 0 && (
        <Panel>
          {open.map((plan) => (
            <SavedPlanRow key={plan.id} plan={plan} />
          ))}
        </Panel>
      )}
      {done.length > 0 && (
        <Panel lying>
          {done.map((plan) => (
            <SavedPlanRow key={plan.id} plan={plan} />
          ))}
        </Panel>
      )}
    </Screen>
  );
}
