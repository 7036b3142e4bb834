import { t } from '#/i18n/t';
import { medsToAskAbout } from '#/rules/health/medicationInDoubt';
import { toggleDose } from '#/state/actions/medication';
import { useAppLater } from '#/state/app';
import { SECTION_ACCENTS } from '#/theme/accents';
import { createCode } from '#/ui/code';
import { useToday } from '#/ui/useToday';
import { ChecklistWidget } from '#/ui/widgets/ChecklistWidget';
import { ExpandedScreen } from '#/ui/widgets/ExpandedScreen';
import type { WidgetProps } from '#/ui/widgets/WidgetShell';

const COLOR = SECTION_ACCENTS.bienestar.light;

const screen = createCode(() => import('./meds/MedsScreen').then((m) => m.MedsScreen));

/** Today's doses in order of time. A medicine that may be stopped only asks, and leads to its page. */
export function MedsWidget({ onOpen }: WidgetProps) {
  const app = useAppLater();
  const inDoubt = medsToAskAbout(app, useToday());
  return (
    <ChecklistWidget
      iconName="medkit"
      color={COLOR}
      title={t('meds.widget.title')}
      empty={t('meds.widget.empty')}
      renderExpanded={<ExpandedScreen code={screen} accent={COLOR} />}
      rows={[
        ...inDoubt.map(({ id, name }) => ({
          id,
          name: t('meds.doubt.ask', { names: name }),
          done: false,
          open: () => onOpen?.('Meds'),
        })),
        ...app.todayItems.meds.map(({ id, medId, name, timeStr, time, day, done }) => ({
          id,
          name: name || t('meds.category.medication'),
          when: timeStr,
          done,
          toggle: () => toggleDose(app, medId, time, day),
        })),
      ]}
    />
  );
}
