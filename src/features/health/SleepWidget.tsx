import { StyleSheet, View } from 'react-native';
import { clamp } from '#/core/read';
import { t } from '#/i18n/t';
import { clampHours, hoursFigure, LEAST_HOURS } from '#/rules/health/night';
import { sleepStats } from '#/rules/health/sleepStats';
import { saveNight } from '#/state/actions/health';
import { useApp } from '#/state/app';
import { SECTION_ACCENTS } from '#/theme/accents';
import { createCode } from '#/ui/code';
import { LargeStepper } from '#/ui/fields/LargeStepper';
import { useNights } from '#/ui/health/useNights';
import { Words } from '#/ui/text/Words';
import { ExpandedScreen } from '#/ui/widgets/ExpandedScreen';
import { WidgetShell } from '#/ui/widgets/WidgetShell';

const screen = createCode(() => import('./SleepScreen').then((m) => m.SleepScreen));

const COLOR = SECTION_ACCENTS.bienestar.light;
const MOST = 14;
/** Last night's sleep, changed in steps of half an hour. */
export function SleepWidget() {
  const app = useApp();
  const { today, week, draftOn } = useNights();
  const lastNight = app.sleep.findLast(({ dateISO }) => dateISO === today);
  const known = week.at(-1)?.hours ?? null;
  const { usualH } = sleepStats({ healthDaily: app.healthDaily, sleep: app.sleep });
  const keep = (hours: number) =>
    saveNight(app, {
      dateISO: today,
      hours: clamp(clampHours(hours), LEAST_HOURS, MOST),
      quality: lastNight?.quality || 3,
    });
  return (
    <WidgetShell
      iconName="moon"
      color={COLOR}
      title={t('sleep.title')}
      subtitle={
        usualH ? t('sleep.widget.average', { hours: usualH }) : known ? undefined : t('sleep.widget.logLast')
      }
      renderExpanded={<ExpandedScreen code={screen} accent={COLOR} />}
    >
      <View style={styles.body}>
        <Words tone="secondary">
          {known ? t('sleep.widget.lastNight', { hours: known }) : t('sleep.widget.question')}
        </Words>
        <LargeStepper
          label={t('sleep.modal.hoursA11y')}
          unit={t('sleep.modal.hoursUnit')}
          value={draftOn(today).hours}
          least={LEAST_HOURS}
          most={MOST}
          step={0.5}
          write={hoursFigure}
          onChange={keep}
        />
      </View>
    </WidgetShell>
  );
}

const styles = StyleSheet.create({ body: { gap: 4 } });
