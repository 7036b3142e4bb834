import { t } from '#/i18n/t';
import { formatTime } from '#/i18n/time';
import { routeVisible } from '#/services/modules';
import { toggleEntry } from '#/state/actions/today';
import { useAppLater } from '#/state/app';
import { SECTION_ACCENTS } from '#/theme/accents';
import { createCode } from '#/ui/code';
import { ChecklistWidget } from '#/ui/widgets/ChecklistWidget';
import { ExpandedScreen } from '#/ui/widgets/ExpandedScreen';
import type { WidgetProps } from '#/ui/widgets/WidgetShell';

const screen = createCode(() => import('./AgendaScreen').then((m) => m.AgendaScreen));

/** Today's events and the steps of today's plans. */
export function TodayWidget({ onOpen }: WidgetProps) {
  const app = useAppLater();
  const { agenda, planSteps } = app.todayItems;
  const opening = (route: string) => () => onOpen?.(route);
  return (
    <ChecklistWidget
      iconName="calendar"
      color={SECTION_ACCENTS.inicio.light}
      title={t('agenda.widget.title')}
      empty={t('agenda.widget.empty')}
      renderExpanded={<ExpandedScreen code={screen} />}
      rows={[...agenda, ...planSteps]
        .filter(({ name }) => name)
        .map((item) => ({
          id: item.id,
          name: item.name,
          when: 'time' in item ? formatTime(item.time) : undefined,
          done: item.done,
          toggle: () => toggleEntry(app, item),
          open: 'route' in item && item.route && routeVisible(item.route) ? opening(item.route) : undefined,
        }))}
    />
  );
}
