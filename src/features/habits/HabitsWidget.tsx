import { pick } from '#/i18n/pick';
import { toggleHabit } from '#/state/actions/habits';
import { useAppLater } from '#/state/app';
import { SECTION_ACCENTS } from '#/theme/accents';
import { createCode } from '#/ui/code';
import { ChecklistWidget } from '#/ui/widgets/ChecklistWidget';
import { ExpandedScreen } from '#/ui/widgets/ExpandedScreen';

const COLOR = SECTION_ACCENTS.bienestar.light;

const screen = createCode(() => import('./HabitsScreen').then((m) => m.HabitsScreen));

/** Today's habits. */
export function HabitsWidget() {
  const app = useAppLater();
  return (
    <ChecklistWidget
      iconName="repeat"
      color={COLOR}
      title={pick('Hábitos de hoy', 'Today’s habits')}
      empty={pick('Sin hábitos para hoy', 'No habits due today')}
      renderExpanded={<ExpandedScreen code={screen} />}
      rows={app.todayItems.habits.map(({ id, name, done }) => ({
        id,
        name: name || pick('Hábito', 'Habit'),
        done,
        toggle: () => toggleHabit(app, id),
      }))}
    />
  );
}
