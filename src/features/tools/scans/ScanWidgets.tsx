import { t } from '#/i18n/t';
import { useApp } from '#/state/app';
import { SECTION_ACCENTS } from '#/theme/accents';
import { createCode } from '#/ui/code';
import { Words } from '#/ui/text/Words';
import { ExpandedScreen } from '#/ui/widgets/ExpandedScreen';
import { WidgetShell } from '#/ui/widgets/WidgetShell';

const COLOR = SECTION_ACCENTS.herramientas.light;
const counter = createCode(() => import('./CounterScreen').then((m) => m.CounterScreen));
const species = createCode(() => import('./SpeciesScreen').then((m) => m.SpeciesScreen));

/** The last count. */
export function CounterWidget() {
  const { visionScans } = useApp();
  const last = visionScans.find(({ kind }) => kind === 'count');
  return (
    <WidgetShell
      iconName="apps"
      color={COLOR}
      title={t('tools.counter.title')}
      renderExpanded={<ExpandedScreen code={counter} />}
    >
      <Words tone="secondary">{last?.title || t('tools.counter.glance')}</Words>
    </WidgetShell>
  );
}

/** How many species have been found. */
export function SpeciesWidget() {
  const { visionScans } = useApp();
  const count = visionScans.filter(({ kind }) => kind === 'species').length;
  return (
    <WidgetShell
      iconName="leaf"
      color={COLOR}
      title={t('tools.species.title')}
      renderExpanded={<ExpandedScreen code={species} />}
    >
      <Words tone="secondary">{count ? t('tools.species.glance', { count }) : t('tools.species.none')}</Words>
    </WidgetShell>
  );
}
