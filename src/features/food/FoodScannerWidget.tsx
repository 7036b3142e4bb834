import { t } from '#/i18n/t';
import { SECTION_ACCENTS } from '#/theme/accents';
import { Words } from '#/ui/text/Words';
import { WidgetShell } from '#/ui/widgets/WidgetShell';
import { FoodScannerScreen } from './FoodScannerScreen';

const COLOR = SECTION_ACCENTS.miplan.light;

/** The scanner, one tap from the home. */
export function FoodScannerWidget() {
  return (
    <WidgetShell
      iconName="scan"
      color={COLOR}
      title={t('food.scanner.card.title')}
      renderExpanded={<FoodScannerScreen embedded route={{}} />}
    >
      <Words tone="secondary" lines={2}>
        {t('food.scanner.card.desc')}
      </Words>
    </WidgetShell>
  );
}
