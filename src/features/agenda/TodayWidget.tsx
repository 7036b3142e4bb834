import { t } from '#/i18n/t';
import { fmtDuration, fmtMinute } from '#/i18n/time';
import { takenOn } from '#/rules/agenda/freeTime';
import { freeGaps, totalFreeMinutes } from '#/rules/agenda/gaps';
import { isOnHome } from '#/rules/home/sections';
import { tripOn } from '#/rules/travel/away';
import { tripNameOn } from '#/rules/travel/route';
import { routeVisible } from '#/services/modules';
import { tickWithUndo } from '#/state/actions/agenda';
import { toggleEntry } from '#/state/actions/today';
import { useAppLater } from '#/state/app';
import { SECTION_ACCENTS } from '#/theme/accents';
import { createCode } from '#/ui/code';
import { useNow } from '#/ui/useNow';
import { useToday } from '#/ui/useToday';
import { ChecklistWidget } from '#/ui/widgets/ChecklistWidget';
import { ExpandedScreen } from '#/ui/widgets/ExpandedScreen';
import type { WidgetProps } from '#/ui/widgets/WidgetShell';

const screen = createCode(() => import('./AgendaScreen').then((m) => m.AgendaScreen));

/**
 * Today's events and the steps of today's plans. Where the home lists the events, it says how much time they leave, or
 * which trip it is.
 */
export function TodayWidget({ onOpen }: WidgetProps) {
  const app = useAppLater();
  const today = useToday();
  const now = useNow();
  const { agenda, planSteps } = app.todayItems;
  const isListed = agenda.length > 0 && isOnHome(app, 'agenda');
  const trip = tripOn(app.trips, today);
  // A day with an exam or classes isn't empty, though it has no event.
  const hasTimeToTell = isListed || trip !== null || takenOn(app, today).length > 0;
  const free = hasTimeToTell ? totalFreeMinutes(freeGaps(app, { now })) : 0;
  const timeLeft = trip
    ? tripNameOn(trip, today)
    : free
      ? t('agenda.gaps.total', { total: fmtDuration(free) })
      : t('agenda.plan.placeNoneTitle');
  const opening = (route: string) => () => onOpen?.(route);
  return (
    <ChecklistWidget
      iconName="calendar"
      color={SECTION_ACCENTS.inicio.light}
      title={t(isListed && planSteps.length ? 'home.progress.planSteps' : 'agenda.widget.title')}
      empty={hasTimeToTell ? timeLeft : t('agenda.widget.empty')}
      renderExpanded={<ExpandedScreen code={screen} />}
      rows={[...(isListed ? [] : agenda), ...planSteps]
        .filter(({ name }) => name)
        .map((item) => ({
          id: item.id,
          name: item.name,
          when: 'minutes' in item && item.minutes !== null ? fmtMinute(item.minutes) : undefined,
          done: item.done,
          toggle: () => tickWithUndo(app, item.id, () => toggleEntry(app, item)),
          open: 'route' in item && item.route && routeVisible(item.route) ? opening(item.route) : undefined,
        }))}
    />
  );
}
