import { lazy, Suspense } from 'react';
import { t } from '#/i18n/t';
import { toggleDose } from '#/state/actions/medication';
import { useAppLater } from '#/state/app';
import { SECTION_ACCENTS } from '#/theme/accents';
import { ChecklistWidget } from '#/ui/widgets/ChecklistWidget';

const COLOR = SECTION_ACCENTS.bienestar.light;

/** Loaded only when the widget is expanded, because the screen needs a form and many drawings. */
const Screen = lazy(() => import('./meds/MedsScreen').then((m) => ({ default: m.MedsScreen })));

/** Today's doses in order of time. */
export function MedsWidget() {
  const app = useAppLater();
  return (
    <ChecklistWidget
      iconName="medkit"
      color={COLOR}
      title={t('meds.widget.title')}
      empty={t('meds.widget.empty')}
      renderExpanded={
        <Suspense fallback={null}>
          <Screen embedded route={{ params: { accent: COLOR } }} />
        </Suspense>
      }
      rows={app.todayItems.meds.map(({ id, medId, name, timeStr, time, day, done }) => ({
        id,
        name: name || t('meds.category.medication'),
        when: timeStr,
        done,
        toggle: () => toggleDose(app, medId, time, day),
      }))}
    />
  );
}
