import { t } from '#/i18n/t';
import { SECTION_ACCENTS } from '#/theme/accents';
import { createCode } from '#/ui/code';
import { Words } from '#/ui/text/Words';
import { ExpandedScreen } from '#/ui/widgets/ExpandedScreen';
import { WidgetShell } from '#/ui/widgets/WidgetShell';

const screen = createCode(() => import('./ToolsScreen').then((m) => m.ToolsScreen));

export function ToolsWidget() {
  return (
    <WidgetShell
      iconName="construct"
      color={SECTION_ACCENTS.herramientas.light}
      title={t('tools.title')}
      subtitle={t('tools.subtitle')}
      renderExpanded={<ExpandedScreen code={screen} />}
    >
      <Words tone="secondary" lines={2}>
        {[
          t('tools.makeDoc.title'),
          t('tools.things.scanDocument.title'),
          t('tools.things.listToTasks.title'),
        ].join(' · ')}
      </Words>
    </WidgetShell>
  );
}
