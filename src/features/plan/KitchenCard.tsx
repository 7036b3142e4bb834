import { useMemo, useState } from 'react';
import { MODULES } from '#/data/modules';
import type { StackRoute } from '#/data/routes';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { buildFoodIntakeSpec } from '#/rules/food/intake';
import { orToast } from '#/services/ai/ask';
import { routeVisible } from '#/services/modules';
import { navigate } from '#/services/navigation';
import { showToast } from '#/services/toast';
import { makeWeekPrep } from '#/state/actions/kitchen';
import { isPlanShown } from '#/state/actions/plan';
import { useApp } from '#/state/app';
import { AccentOverride, useAccent } from '#/ui/accent';
import { useOnce } from '#/ui/secondTap';
import { SectionIntake } from '#/ui/sections/SectionIntake';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { useHasAI } from '#/ui/useHasAI';
import type { MyPlan } from './useMyPlan';

const PLACES = ['Pantry', 'Recipes', 'FoodScanner', 'Water'] as const satisfies readonly StackRoute[];

/**
 * Lets the AI plan one cooking session for the whole week. If the user has left the screen meanwhile, there is a
 * message instead of opening it.
 */
function useWeekPrep() {
  const app = useApp();
  const { once, busy } = useOnce();
  async function prepare(): Promise<void> {
    const plan = await orToast(() => makeWeekPrep(app), t('miplan.tools.prepFailed'));
    if (!plan) return;
    const show = () => navigate('MealPrepDetail', { prepId: plan.id });
    if (isPlanShown()) show();
    else
      showToast({
        tone: 'success',
        message: t('miplan.tools.prepReady'),
        action: { label: t('miplan.see'), onPress: show },
      });
  }
  return { isBusy: busy, prepare: () => once(prepare) };
}

/** The shopping list, the cooking session of the week, and links to the other screens about food. */
export function KitchenCard({ plan }: { plan: MyPlan }) {
  const { accent } = useAccent();
  const { savedPlans } = useApp();
  const [isTuning, setTuning] = useState(false);
  const canAsk = useHasAI();
  const spec = useMemo(buildFoodIntakeSpec, []);
  const { isBusy, prepare } = useWeekPrep();
  const { toBuy, groceries, hasMeals } = plan;
  const endTuning = () => setTuning(false);
  return (
    <>
      <Heading>{t('miplan.tools.title')}</Heading>
      <AccentOverride>
        <Panel>
          {groceries > 0 && (
            <Thing
              icon="cart-outline"
              color={accent}
              title={t('miplan.meals.shopping')}
              note={toBuy ? t('miplan.meals.toBuy', { count: toBuy }) : t('miplan.meals.allBought')}
              onPress={() => navigate('Shopping')}
            />
          )}
          {canAsk && hasMeals && routeVisible('MealPrepDetail') && (
            <Thing
              icon="fast-food-outline"
              color={accent}
              title={t(isBusy ? 'miplan.tools.preparing' : 'miplan.tools.prep')}
              note={t('miplan.tools.prepText')}
              onPress={isBusy ? undefined : prepare}
            />
          )}
          {canAsk && hasMeals && (
            <Thing
              icon="sparkles-outline"
              color={accent}
              title={t('miplan.tools.adjust')}
              note={t('miplan.tools.adjustText')}
              onPress={() => navigate('Meals', { openPanel: 'voice' })}
            />
          )}
          {PLACES.filter((route) => routeVisible(route)).map((route) => (
            <Thing
              key={route}
              icon={`${MODULES[route].icon}-outline`}
              color={accent}
              title={pickText(MODULES[route])}
              onPress={() => navigate(route)}
            />
          ))}
          <Thing
            icon="options-outline"
            color={accent}
            title={t('miplan.tools.customize')}
            onPress={() => setTuning(true)}
          />
          {savedPlans.length > 0 && (
            <Thing
              icon="albums-outline"
              color={accent}
              title={t('miplan.shelf')}
              onPress={() => navigate('PlanHistory', {})}
            />
          )}
        </Panel>
      </AccentOverride>
      <SectionIntake
        visible={isTuning}
        onClose={endTuning}
        onSaved={endTuning}
        intake={{
          key: 'food',
          spec,
          title: t('miplan.tools.customize'),
          fields: { dietStyle: 'dietStyle', mealsPerDay: 'mealsPerDay' },
        }}
      />
    </>
  );
}
