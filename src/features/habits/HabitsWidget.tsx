import { pick } from '#/i18n/pick';
import { toggleHabit } from '#/state/actions/habits';
import { useAppLater } from '#/state/app';
import { SECTION_ACCENTS } from '#/theme/accents';
import { createCode, useCode } from '#/ui/code';
import { ChecklistWidget } from '#/ui/widgets/ChecklistWidget';

const COLOR = SECTION_ACCENTS.bienestar.light;

/** Loaded when the widget is expanded, to keep the start of the app fast. */
const screen = createCode(() => import('./HabitsScreen').then((m) => m.HabitsScreen));

function Unfolded() {
  const HabitsScreen = useCode(screen);
  return HabitsScreen ? <HabitsScreen embedded route={{ params: { accent: COLOR } }} /> : null;
}

/** Today's habits. */
export function HabitsWidget() {
  const app = useAppLater();
  return (
    <ChecklistWidget
      iconName="repeat"
      color={COLOR}
      title={pick('Hábitos de hoy', 'Today’s habits')}
      empty={pick('Sin hábitos para hoy', 'No habits due today')}
      renderExpanded={<Unfolded />}
      rows={app.todayItems.habits.map(({ id, name, done }) => ({
        id,
        name: name || pick('Hábito', 'Habit'),
        done,
        toggle: () => toggleHabit(app, id),
      }))}
    />
  );
}
