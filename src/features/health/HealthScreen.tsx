import { useCallback, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { parseDay } from '#/core/days';
import { capitalise } from '#/core/text';
import type { ScreenProps } from '#/data/routes';
import { t } from '#/i18n/t';
import { longDate } from '#/i18n/time';
import type { HealthEvent } from '#/rules/health/record';
import { isTimeToTrain } from '#/rules/plan/progress';
import { trainedDays } from '#/rules/training/day';
import { navigate } from '#/services/navigation';
import { useApp, useLoaded } from '#/state/app';
import { slots } from '#/state/slots';
import { spacing } from '#/theme/tokens';
import { SeeSomebody } from '#/ui/body/SeeSomebody';
import { useExertion } from '#/ui/body/useExertion';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { EventSheet } from '#/ui/health/EventSheet';
import { useOxygen } from '#/ui/health/useOxygen';
import { Screen } from '#/ui/screen/Screen';
import { Hill } from '#/ui/surfaces/Hill';
import { Dashed } from '#/ui/surfaces/Panel';
import { Remark } from '#/ui/text/Remark';
import { Words } from '#/ui/text/Words';
import { useNow } from '#/ui/useNow';
import { useToday } from '#/ui/useToday';
import { GentleAlertsCard } from './cards/GentleAlertsCard';
import { Insights } from './cards/Insights';
import { DayHill } from './health/DayHill';
import { Events } from './health/Events';
import { Measured } from './health/Measured';
import { Trends } from './health/Trends';
import { useReadiness } from './health/useHealth';

/** Offers to connect the phone's health store, if the phone has one that isn't connected yet. */
function ConnectRow() {
  const { healthLive } = useApp();
  if (!slots.health || healthLive) return null;
  return (
    <Dashed label={t('health.connect')} onPress={() => navigate('Profile')}>
      <Words as="h4">{t('health.connect')}</Words>
      <Words as="bodySmall" tone="secondary">
        {t('health.connectHint')}
      </Words>
    </Dashed>
  );
}

/** How the day may be taken, until its exercise is done. */
function Morning() {
  const { workoutLog, exercise, dayNow } = useApp();
  const [today, now] = [useToday(), useNow()];
  const readiness = useReadiness();
  const { mayPush } = useExertion();
  // If the oxygen level was low at night, the app doesn't recommend exercise.
  const { alert } = useOxygen();
  if (!readiness || alert || (!mayPush && readiness.label === 'descansado')) return null;
  // Nobody at a funeral hears of an ordinary day, nor late in the evening of a good one to push a little.
  if ((dayNow.isHard || !isTimeToTrain(now)) && readiness.label !== 'cansado') return null;
  if (trainedDays(workoutLog, exercise).includes(today)) return null;
  return <Remark icon="sunny-outline">{readiness.tip}</Remark>;
}

/** Today's health score, what influences it, and the next appointments. */
export function HealthScreen({ route, embedded = false }: ScreenProps<'Health'>) {
  const today = useToday();
  // Until its records are loaded, the page would look as if the user were new.
  const isRead = useLoaded(
    'healthDaily',
    'sleep',
    'mood',
    'profile',
    'healthEvents',
    'agenda',
    'petAppointments',
    'miplanIntake',
  );
  const { isResting } = useExertion();
  const [edited, setEdited] = useState<HealthEvent | 'new' | null>(null);
  const edit = useCallback((event: HealthEvent) => setEdited(event), []);
  const add = () => setEdited('new');
  return (
    <Screen
      embedded={embedded}
      accent={route?.params?.accent}
      title={t('health.title')}
      subtitle={capitalise(longDate(parseDay(today)!))}
      right={<RoundButton icon="add" label={t('health.a11y.addEvent')} onPress={add} />}
    >
      {isRead ? (
        <DayHill embedded={embedded} />
      ) : (
        <Hill embedded={embedded}>
          <View style={styles.waiting} />
        </Hill>
      )}
      {isRead && (
        <>
          {isResting ? <SeeSomebody /> : <Morning />}
          <Measured />
          <GentleAlertsCard />
          <ConnectRow />
          <Events onPress={edit} onAdd={add} />
        </>
      )}
      {embedded ? (
        <PrimaryButton
          variant="secondary"
          leadingIcon="add"
          title={t('health.a11y.addEvent')}
          onPress={add}
        />
      ) : null}
      {isRead && (
        <>
          <Trends />
          <Insights />
        </>
      )}
      <Words as="bodySmall" tone="secondary" style={styles.note}>
        {t('health.advice')}
      </Words>
      <EventSheet
        visible={edited !== null}
        event={edited === 'new' ? null : edited}
        onClose={() => setEdited(null)}
      />
    </Screen>
  );
}

const styles = StyleSheet.create({
  waiting: { height: 260 },
  note: { paddingHorizontal: spacing.cardPad },
});
