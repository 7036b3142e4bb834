import { t } from '#/i18n/t';
import { SECTION_ACCENTS } from '#/theme/accents';
import { createCode } from '#/ui/code';
import { Words } from '#/ui/text/Words';
import { ExpandedScreen } from '#/ui/widgets/ExpandedScreen';
import { WidgetShell } from '#/ui/widgets/WidgetShell';

const screen = createCode(() => import('./CalculatorsScreen').then((m) => m.CalculatorsScreen));
const NAMES = ['scientific', 'bmi', 'tip', 'loan', 'rule', 'percent'] as const;

export function CalculatorsWidget() {
  return (
    <WidgetShell
      iconName="calculator"
      color={SECTION_ACCENTS.herramientas.light}
      title={t('calc.title')}
      subtitle={t('calc.subtitle')}
      renderExpanded={<ExpandedScreen code={screen} />}
    >
      <Words tone="secondary" lines={2}>
        {NAMES.map((key) => t(`calc.tab.${key}`)).join(' · ')}
      </Words>
    </WidgetShell>
  );
}
