import { t } from '#/i18n/t';
import { focusOn } from '#/rules/work/focus';
import { useApp } from '#/state/app';
import { SECTION_ACCENTS } from '#/theme/accents';
import { Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';
import { WidgetShell } from '#/ui/widgets/WidgetShell';
import { FocusScreen } from './FocusScreen';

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
      renderExpanded={<FocusScreen embedded route={{ params: { accent: COLOR } }} />}
    >
      <Words tone={sessions ? undefined : 'secondary'}>
        {sessions ? t('focus.widget.today', { count: sessions, minutes }) : t('focus.widget.none')}
      </Words>
    </WidgetShell>
  );
}
