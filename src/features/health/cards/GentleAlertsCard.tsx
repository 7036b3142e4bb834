import { StyleSheet, View } from 'react-native';
import { isEN } from '#/i18n/language';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { type GentleAlert, gentleAlerts } from '#/rules/health/alerts';
import { withWrittenNights } from '#/rules/health/sleepStats';
import { useApp } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { useExertion } from '#/ui/body/useExertion';
import { useOxygen } from '#/ui/health/useOxygen';
import { Heading } from '#/ui/text/Heading';
import { Icon } from '#/ui/text/Icon';
import { Strong, Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useToday } from '#/ui/useToday';
import { signalSign } from './signs';

/** Values that have been unusual for several days. Shows nothing if there are none. */
export function GentleAlertsCard() {
  const { healthDaily: watched, sleep, mood } = useApp();
  const healthDaily = withWrittenNights(watched, sleep);
  const { warningInk } = useColors();
  useToday();
  const { mayWalk } = useExertion();
  const oxygen = useOxygen();
  const alerts: (Pick<GentleAlert, 'msg' | 'detail' | 'suggestion' | 'streak'> & { key: string })[] = [
    ...(oxygen.alert
      ? [
          {
            key: 'spo2',
            msg: pickText(oxygen.label),
            detail: '',
            suggestion: t('wellness.oxygenText'),
            streak: oxygen.sustainedDays,
          },
        ]
      : []),
    ...gentleAlerts({ healthDaily, mood, mayWalk, isEN: isEN() }),
  ];
  if (!alerts.length) return null;
  return (
    <View style={styles.group}>
      <Heading icon="leaf-outline">{t('health.alerts.title')}</Heading>
      {alerts.map(({ key, msg, detail, suggestion, streak }) => (
        <View key={key} accessible style={styles.alert}>
          <Icon name={signalSign(key)} size={22} color={warningInk} style={styles.icon} />
          <View style={styles.words}>
            <Words>
              <Strong>{msg}</Strong>
              {streak >= 2 ? ` ${t('health.alerts.streak', { streak })}` : null}
            </Words>
            {detail ? (
              <Words as="bodySmall" tone="secondary">
                {detail}
              </Words>
            ) : null}
            {suggestion ? <Words>{suggestion}</Words> : null}
          </View>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  group: { gap: spacing.md },
  alert: { flexDirection: 'row', gap: spacing.md, paddingHorizontal: spacing.cardPad },
  icon: { width: 24, marginTop: 2 },
  words: { flex: 1, gap: 2 },
});
