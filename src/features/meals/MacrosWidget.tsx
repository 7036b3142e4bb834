import { figure } from '#/i18n/figure';
import { t } from '#/i18n/t';
import { useAppLater } from '#/state/app';
import { SECTION_ACCENTS } from '#/theme/accents';
import { createCode } from '#/ui/code';
import { Balance } from '#/ui/food/Balance';
import { useFoodDay } from '#/ui/food/useFoodDay';
import { ExpandedScreen } from '#/ui/widgets/ExpandedScreen';
import { WidgetShell } from '#/ui/widgets/WidgetShell';

const screen = createCode(() => import('./week/MealsScreen').then((m) => m.MealsScreen));

const COLOR = SECTION_ACCENTS.miplan.light;

/** What was eaten today and what is left of the targets. Expanded, it shows the meals of the week. */
export function MacrosWidget() {
  const app = useAppLater();
  const { macros } = useFoodDay(app);
  const { consumed, target } = macros.kcal;
  const [eaten, goal] = [consumed, target].map((kcal) => figure(kcal, 0));
  return (
    <WidgetShell
      iconName="restaurant-outline"
      color={COLOR}
      title={t('food.diary.widget.title')}
      subtitle={
        macros.hasTarget
          ? t('food.diary.widget.energy', { eaten, goal })
          : app.limits.hadEatingDisorder
            ? undefined
            : consumed
              ? t('food.diary.widget.eaten', { eaten })
              : t('food.diary.widget.start')
      }
      renderExpanded={<ExpandedScreen code={screen} accent={COLOR} />}
    >
      <Balance macros={macros} />
    </WidgetShell>
  );
}
