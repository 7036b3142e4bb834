import { t } from '#/i18n/t';
import { SECTION_ACCENTS } from '#/theme/accents';
import { createCode } from '#/ui/code';
import { Words } from '#/ui/text/Words';
import { ExpandedScreen } from '#/ui/widgets/ExpandedScreen';
import { WidgetShell } from '#/ui/widgets/WidgetShell';

const screen = createCode(() => import('./ConverterScreen').then((m) => m.ConverterScreen));

export function ConverterWidget() {
  return (
    <WidgetShell
      iconName="swap-horizontal"
      color={SECTION_ACCENTS.herramientas.light}
      title={t('converter.title')}
      renderExpanded={<ExpandedScreen code={screen} />}
    >
      <Words tone="secondary">{t('converter.subtitle')}</Words>
    </WidgetShell>
  );
}
