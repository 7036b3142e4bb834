import { useMemo, useState } from 'react';
import { instead } from '#/core/failure';
import { uid } from '#/core/ids';
import { MODULES } from '#/data/modules';
import type { StackRoute } from '#/data/routes';
import { SectionIntake } from '#/features/sections/SectionIntake';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { buildFoodIntakeSpec } from '#/rules/food/intake';
import { normalizePrep } from '#/rules/meals/prep';
import { aiWeekMealPrep } from '#/services/ai/prompts/weekKitchen';
import { routeVisible } from '#/services/modules';
import { navigate } from '#/services/navigation';
import { showToast } from '#/services/toast';
import { useApp } from '#/state/app';
import { AccentOverride, useAccent } from '#/ui/accent';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import type { MyPlan } from './useMyPlan';

const PLACES = ['Pantry', 'Recipes'] as const satisfies readonly StackRoute[];

/** One cooking session for the whole week, written by the AI and opened where it is kept. */
function useWeekPrep() {
  const app = useApp();
  const [isBusy, setBusy] = useState(false);
  async function prepare(): Promise<void> {
    setBusy(true);
    const answer = await aiWeekMealPrep(app.meals).catch(instead(null));
    setBusy(false);
    const id = uid();
    const plan = answer && normalizePrep(answer, { id });
    if (!plan?.steps.length) {
      showToast({
        tone: 'error',
        title: t('miplan.tools.prepFailedTitle'),
        message: t('miplan.tools.prepFailed'),
      });
      return;
    }
    app.setMealPrep((kept) => [{ ...plan, createdAt: new Date().toISOString() }, ...kept]);
    navigate('MealPrepDetail', { prepId: id });
  }
  return { isBusy, prepare };
}

/** What the plan needs of the kitchen, and the way to everything else about food. */
export function KitchenCard({ plan }: { plan: MyPlan }) {
  const { accent } = useAccent();
  const { savedPlans } = useApp();
  const [isTuning, setTuning] = useState(false);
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
          {hasMeals && routeVisible('MealPrepDetail') && (
            <Thing
              icon="fast-food-outline"
              color={accent}
              title={t(isBusy ? 'miplan.tools.preparing' : 'miplan.tools.prep')}
              note={t('miplan.tools.prepText')}
              onPress={isBusy ? undefined : () => void prepare()}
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
          fields: { dietStyle: 'dietStyle' },
        }}
      />
    </>
  );
}
