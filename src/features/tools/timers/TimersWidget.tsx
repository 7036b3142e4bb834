import { t } from '#/i18n/t';
import { REACHES_CLOSED_APP } from '#/platform/notifications';
import { formatClock, remainingMs, statusOf } from '#/rules/tools/timer';
import { SECTION_ACCENTS } from '#/theme/accents';
import { createCode } from '#/ui/code';
import { Words } from '#/ui/text/Words';
import { ExpandedScreen } from '#/ui/widgets/ExpandedScreen';
import { WidgetShell } from '#/ui/widgets/WidgetShell';
import { useTimers } from './useTimers';

const screen = createCode(() => import('./TimersScreen').then((m) => m.TimersScreen));

/** The timer that ends first. */
export function TimersWidget() {
  const { timers, now } = useTimers();
  const next = timers.find((timer) => statusOf(timer, now) === 'running');
  return (
    <WidgetShell
      iconName="timer-outline"
      color={SECTION_ACCENTS.herramientas.light}
      title={t('timers.title')}
      subtitle={t('timers.subtitle')}
      renderExpanded={<ExpandedScreen code={screen} />}
    >
      {next ? (
        <Words as="h3">
          {t('timers.widget.next', { label: next.label, clock: formatClock(remainingMs(next, now)) })}
        </Words>
      ) : (
        <Words tone="secondary" lines={2}>
          {t(REACHES_CLOSED_APP ? 'timers.empty.description' : 'timers.empty.whileOpen')}
        </Words>
      )}
    </WidgetShell>
  );
}
