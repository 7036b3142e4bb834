import { useMemo, useState } from 'react';
import type { ScreenProps } from '#/data/routes';
import { t } from '#/i18n/t';
import { plansByKind } from '#/rules/plan/saved';
import { useApp, useLoaded } from '#/state/app';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { SavedPlanRow } from '#/ui/lists/SavedPlanRow';
import { Screen } from '#/ui/screen/Screen';
import { EmptyState } from '#/ui/surfaces/EmptyState';
import { Panel } from '#/ui/surfaces/Panel';

/** After years there are hundreds of finished plans: at first only the newest are drawn. */
const FIRST_DONE = 12;

/** The saved plans of one kind, or all of them. The finished ones stand below. */
export function PlanHistoryScreen({ route }: ScreenProps<'PlanHistory'>) {
  const { kind, title = t('plans.savedSection') } = route.params ?? {};
  const { savedPlans } = useApp();
  const isRead = useLoaded('savedPlans');
  const plans = useMemo(() => plansByKind(savedPlans, kind), [savedPlans, kind]);
  const [open, done] = [plans.filter((plan) => !plan.done), plans.filter((plan) => plan.done)];
  const [showsAll, setShowsAll] = useState(false);
  const shown = showsAll ? done : done.slice(0, FIRST_DONE);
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
          {shown.map((plan) => (
            <SavedPlanRow key={plan.id} plan={plan} />
          ))}
        </Panel>
      )}
      {shown.length < done.length && (
        <PrimaryButton
          variant="ghost"
          title={t('plans.seeAll', { count: done.length })}
          onPress={() => setShowsAll(true)}
        />
      )}
    </Screen>
  );
}
