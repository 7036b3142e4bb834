import { clockText } from '#/core/days';
import { pick } from '#/i18n/pick';
import { toggleDose } from '#/state/actions/medication';
import { useApp } from '#/state/app';
import { SECTION_ACCENTS } from '#/theme/accents';
import { ChecklistWidget } from '#/ui/widgets/ChecklistWidget';

/** Today's doses, by their hour. */
export function MedsWidget() {
  const app = useApp();
  return (
    <ChecklistWidget
      iconName="medkit"
      color={SECTION_ACCENTS.bienestar.light}
      title={pick('Medicinas de hoy', 'Today’s meds')}
      empty={pick('Sin medicinas', 'No meds scheduled')}
      rows={app.todayItems.meds.map(({ id, medId, name, timeStr, sortKey, done }) => ({
        id,
        name: name || pick('Medicina', 'Med'),
        when: timeStr,
        done,
        toggle: () => toggleDose(app, medId, clockText(sortKey)),
      }))}
    />
  );
}
