import { t } from '#/i18n/t';
import { useAppLater } from '#/state/app';
import { SECTION_ACCENTS } from '#/theme/accents';
import { createCode } from '#/ui/code';
import { Words } from '#/ui/text/Words';
import { ExpandedScreen } from '#/ui/widgets/ExpandedScreen';
import { WidgetShell } from '#/ui/widgets/WidgetShell';

const COLOR = SECTION_ACCENTS.herramientas.light;

const screen = createCode(() => import('./DocumentsScreen').then((m) => m.DocumentsScreen));

const countOf = (count: number): string =>
  count ? t('documents.widgetCount', { count }) : t('documents.widgetEmpty');

/** The number of documents. Expanded, it lists all of them. */
export function DocumentsWidget() {
  const { docSummaries } = useAppLater();
  return (
    <WidgetShell
      iconName="document-text"
      color={COLOR}
      title={t('documents.title')}
      subtitle={t('documents.subtitle')}
      renderExpanded={<ExpandedScreen code={screen} />}
    >
      <Words tone="secondary">{countOf(docSummaries.length)}</Words>
    </WidgetShell>
  );
}
