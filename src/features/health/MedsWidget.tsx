import { t } from '#/i18n/t';
import { toggleDose } from '#/state/actions/medication';
import { useAppLater } from '#/state/app';
import { SECTION_ACCENTS } from '#/theme/accents';
import { createCode } from '#/ui/code';
import { ChecklistWidget } from '#/ui/widgets/ChecklistWidget';
import { ExpandedScreen } from '#/ui/widgets/ExpandedScreen';

const COLOR = SECTION_ACCENTS.bienestar.light;

const screen = createCode(() => import('./meds/MedsScreen').then((m) => m.MedsScreen));

/** Today's doses in order of time. */
export function MedsWidget() {
  const app = useAppLater();
  return (
    <ChecklistWidget
      iconName="medkit"
      color={COLOR}
      title={t('meds.widget.title')}
      empty={t('meds.widget.empty')}
      renderExpanded={<ExpandedScreen code={screen} accent={COLOR} />}
      // What was due before its medicine was added isn't missing.
      rows={app.todayItems.meds
        .filter(({ done, wasBeforeAdded }) => done || !wasBeforeAdded)
        .map(({ id, medId, name, timeStr, time, day, done }) => ({
          id,
          name: name || t('meds.category.medication'),
          when: timeStr,
          done,
          toggle: () => toggleDose(app, medId, time, day),
        }))}
    />
  );
}
