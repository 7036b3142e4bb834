/*
 * Builds the tile for cooking sessions from the stored `mealPrep` list. Only the length of that
 * list is read here, and the full screen is handed to the shell as code to load, not imported
 * directly.
 */
import { t } from '#/i18n/t';
import { useApp } from '#/state/app';
import { SECTION_ACCENTS } from '#/theme/accents';
import { createCode } from '#/ui/code';
import { Words } from '#/ui/text/Words';
import { ExpandedScreen } from '#/ui/widgets/ExpandedScreen';
import { WidgetShell } from '#/ui/widgets/WidgetShell';

/**
 * Created once at module level, so all renders share the same object.
 */
const screen = createCode(() => import('./MealPrepScreen').then((m) => m.MealPrepScreen));

const COLOR = SECTION_ACCENTS.miplan.light;

/** How many cooking sessions are stored. Expanded, it shows the full screen. */
export function MealPrepWidget() {
  const { mealPrep } = useApp();
  return (
    <WidgetShell
      iconName="fast-food"
      color={COLOR}
      title={t('mealPrep.title')}
      subtitle={t('mealPrep.widget.subtitle')}
      renderExpanded={<ExpandedScreen code={screen} accent={COLOR} />}
    >
      <Words as="bodySmall" tone="secondary" lines={2}>
        {mealPrep.length
          ? t('mealPrep.widget.saved', { count: mealPrep.length })
          : t('mealPrep.widget.empty')}
      </Words>
    </WidgetShell>
  );
}
