import { t } from '#/i18n/t';
import { SECTION_ACCENTS } from '#/theme/accents';
import { createCode } from '#/ui/code';
import { Words } from '#/ui/text/Words';
import { ExpandedScreen } from '#/ui/widgets/ExpandedScreen';
import { WidgetShell } from '#/ui/widgets/WidgetShell';

const screen = createCode(() => import('./FoodScannerScreen').then((m) => m.FoodScannerScreen));

const COLOR = SECTION_ACCENTS.miplan.light;

/** The scanner, one tap from the home. */
export function FoodScannerWidget() {
  return (
    <WidgetShell
      iconName="scan"
      color={COLOR}
      title={t('food.scanner.card.title')}
      renderExpanded={<ExpandedScreen code={screen} />}
    >
      <Words tone="secondary" lines={2}>
        {t('food.scanner.card.desc')}
      </Words>
    </WidgetShell>
  );
}
