import { t } from '#/i18n/t';
import { spoilingSoon, usable } from '#/rules/meals/pantry';
import { useApp } from '#/state/app';
import { SECTION_ACCENTS } from '#/theme/accents';
import { createCode } from '#/ui/code';
import { Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';
import { ExpandedScreen } from '#/ui/widgets/ExpandedScreen';
import { WidgetShell } from '#/ui/widgets/WidgetShell';

const screen = createCode(() => import('./RecipesScreen').then((m) => m.RecipesScreen));

const COLOR = SECTION_ACCENTS.miplan.light;

/** How many products of the pantry can be used for cooking. Expanded, it shows the recipes. */
export function RecipesWidget() {
  const { pantry } = useApp();
  const today = useToday();
  const soon = spoilingSoon(usable(pantry, today), today).length;
  const count = usable(pantry, today).length;
  return (
    <WidgetShell
      iconName="restaurant-outline"
      color={COLOR}
      title={t('recipes.title')}
      renderExpanded={<ExpandedScreen code={screen} accent={COLOR} />}
    >
      <Words as="bodySmall" tone="secondary">
        {soon
          ? t('recipes.widget.expiring', { count: soon })
          : count
            ? t('recipes.widget.pantry', { count })
            : t('recipes.widget.empty')}
      </Words>
    </WidgetShell>
  );
}
