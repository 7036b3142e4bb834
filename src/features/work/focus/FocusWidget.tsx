import { t } from '#/i18n/t';
import { focusOn } from '#/rules/work/focus';
import { useApp } from '#/state/app';
import { SECTION_ACCENTS } from '#/theme/accents';
import { createCode } from '#/ui/code';
import { Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';
import { ExpandedScreen } from '#/ui/widgets/ExpandedScreen';
import { WidgetShell } from '#/ui/widgets/WidgetShell';

const screen = createCode(() => import('./FocusScreen').then((m) => m.FocusScreen));

const COLOR = SECTION_ACCENTS.herramientas.light;

/** The blocks of today. */
export function FocusWidget() {
  const { focus } = useApp();
  const { sessions, minutes } = focusOn(focus, useToday());
  return (
    <WidgetShell
      iconName="timer"
      color={COLOR}
      title={t('focus.card.title')}
      subtitle={t('focus.card.desc')}
      renderExpanded={<ExpandedScreen code={screen} accent={COLOR} />}
    >
      <Words tone={sessions ? undefined : 'secondary'}>
        {sessions ? t('focus.widget.today', { count: sessions, minutes }) : t('focus.widget.none')}
      </Words>
    </WidgetShell>
  );
}
