import { t } from '#/i18n/t';
import { runningLow, spoilingSoon, usable } from '#/rules/meals/pantry';
import { useApp } from '#/state/app';
import { SECTION_ACCENTS } from '#/theme/accents';
import { Readings } from '#/ui/charts/Readings';
import { createCode } from '#/ui/code';
import { Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';
import { ExpandedScreen } from '#/ui/widgets/ExpandedScreen';
import { WidgetShell } from '#/ui/widgets/WidgetShell';

const screen = createCode(() => import('./PantryScreen').then((m) => m.PantryScreen));

const COLOR = SECTION_ACCENTS.miplan.light;

/** How many products are at home, how many run low, and how many expire soon. */
export function PantryWidget() {
  const { pantry } = useApp();
  const today = useToday();
  return (
    <WidgetShell
      iconName="file-tray-stacked"
      color={COLOR}
      title={t('pantry.title')}
      renderExpanded={<ExpandedScreen code={screen} accent={COLOR} />}
    >
      {pantry.length ? (
        <Readings
          plain
          items={[
            { label: t('pantry.hero.stat.all'), value: String(pantry.length) },
            { label: t('pantry.hero.stat.low'), value: String(runningLow(pantry, today).length) },
            {
              label: t('pantry.hero.stat.expiring'),
              value: String(spoilingSoon(usable(pantry, today), today).length),
            },
          ]}
        />
      ) : (
        <Words as="bodySmall" tone="secondary" lines={2}>
          {t('pantry.empty.description')}
        </Words>
      )}
    </WidgetShell>
  );
}
