import { t } from '#/i18n/t';
import { toggleHabit } from '#/state/actions/habits';
import { useAppLater } from '#/state/app';
import { SECTION_ACCENTS } from '#/theme/accents';
import { createCode, useCode } from '#/ui/code';
import { ChecklistWidget } from '#/ui/widgets/ChecklistWidget';

const COLOR = SECTION_ACCENTS.bienestar.light;

/** The widget stands on the first screen; what unfolds in it is loaded on that tap. */
const screen = createCode(() => import('./HabitsScreen').then((m) => m.HabitsScreen));

function Unfolded() {
  const HabitsScreen = useCode(screen);
  return HabitsScreen ? <HabitsScreen embedded route={{ params: { accent: COLOR } }} /> : null;
}

/** The habits that are due today. */
export function HabitsWidget() {
  const app = useAppLater();
  return (
    <ChecklistWidget
      iconName="repeat"
      color={COLOR}
      title={t('habits.widget.title')}
      empty={t('habits.widget.empty')}
      renderExpanded={<Unfolded />}
      rows={app.todayItems.habits.map(({ id, name, done }) => ({
        id,
        name: name || t('habits.unnamed'),
        done,
        toggle: () => toggleHabit(app, id),
      }))}
    />
  );
}
