import { pick } from '#/i18n/pick';
import { toggleHabit } from '#/state/actions/habits';
import { useApp } from '#/state/app';
import { SECTION_ACCENTS } from '#/theme/accents';
import { ChecklistWidget } from '#/ui/widgets/ChecklistWidget';

/** The habits that are due today. */
export function HabitsWidget() {
  const app = useApp();
  return (
    <ChecklistWidget
      iconName="repeat"
      color={SECTION_ACCENTS.bienestar.light}
      title={pick('Hábitos de hoy', 'Today’s habits')}
      empty={pick('Sin hábitos para hoy', 'No habits due today')}
      rows={app.todayItems.habits.map(({ id, name, done }) => ({
        id,
        name: name || pick('Hábito', 'Habit'),
        done,
        toggle: () => toggleHabit(app, id),
      }))}
    />
  );
}
