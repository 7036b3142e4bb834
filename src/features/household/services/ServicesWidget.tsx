import { SERVICE_CATALOG } from '#/data/household/services';
import { t } from '#/i18n/t';
import { SECTION_ACCENTS } from '#/theme/accents';
import { createCode } from '#/ui/code';
import { Words } from '#/ui/text/Words';
import { ExpandedScreen } from '#/ui/widgets/ExpandedScreen';
import { WidgetShell } from '#/ui/widgets/WidgetShell';

const SCREEN = createCode(() => import('./ServicesScreen').then((m) => m.ServicesScreen));

/** Opens the screen that finds somebody for repairs. */
export const ServicesWidget = () => (
  <WidgetShell
    iconName="construct"
    color={SECTION_ACCENTS.hogar.light}
    title={t('services.title')}
    subtitle={t('services.subtitle')}
    renderExpanded={<ExpandedScreen code={SCREEN} />}
  >
    <Words>{t('services.widget.glance')}</Words>
    <Words as="bodySmall" tone="secondary">
      {t('services.widget.catalog', { count: SERVICE_CATALOG.length })}
    </Words>
  </WidgetShell>
);
