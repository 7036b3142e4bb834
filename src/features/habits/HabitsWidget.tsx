import { t } from '#/i18n/t';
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
      title={t('habits.widget.title')}
      empty={t('habits.widget.empty')}
      renderExpanded={<ExpandedScreen code={screen} />}
      rows={app.todayItems.habits.map(({ id, name, done }) => ({
        id,
        name: name || t('habits.unnamed'),
        done,
        toggle: () => toggleHabit(app, id),
      }))}
    />
  );
}
