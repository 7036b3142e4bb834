import { MODULES } from '#/data/modules';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { focusOn } from '#/rules/work/focus';
import { openTasks, workFocusSummary } from '#/rules/work/tasks';
import { assignmentTitle, dueCaption } from '#/rules/work/words';
import { routeVisible } from '#/services/modules';
import { open } from '#/services/navigation';
import { useAppLater } from '#/state/app';
import { SECTION_ACCENTS } from '#/theme/accents';
import { GroupLauncherCard } from '#/ui/older/GroupLauncherCard';
import { useToday } from '#/ui/useToday';

const PLACES = ['Work', 'University', 'Focus', 'Notes', 'Documents'] as const;

/** Work and study on the home, each with today's tasks. */
export function StudyBlock() {
  const { projects, assignments, focus } = useAppLater();
  const today = useToday();
  const [task] = workFocusSummary(projects, today).focus;
  const next = assignments
    .filter(({ done, dueISO }) => !done && dueISO >= today)
    .sort((a, b) => a.dueISO.localeCompare(b.dueISO))[0];
  const { sessions, minutes } = focusOn(focus, today);
  const lines: Partial<Record<(typeof PLACES)[number], string>> = {
    Work: task && (task.title || t('work.hero.tasksLabel', { count: openTasks(projects) })),
    University: next && `${assignmentTitle(next)}, ${dueCaption(next.dueISO, today)}`,
    Focus: sessions ? t('focus.widget.today', { count: sessions, minutes }) : undefined,
  };
  const places = PLACES.filter(routeVisible);
  if (!places.length) return null;
  return (
    <GroupLauncherCard
      icon="library-outline"
      accent={SECTION_ACCENTS.herramientas.light}
      title={t('study.blockTitle')}
      subtitle={places.map((route) => lines[route]).find(Boolean)}
      items={places.map((route) => ({
        key: route,
        route,
        icon: MODULES[route].icon,
        sub: lines[route],
        label: pickText(MODULES[route]),
      }))}
      onOpen={open}
    />
  );
}
