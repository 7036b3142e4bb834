import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { instead } from '#/core/failure';
import { t } from '#/i18n/t';
import { fmtTime } from '#/i18n/time';
import { vibrate } from '#/platform/haptics';
import type { AgendaEvent } from '#/rules/agenda/record';
import { type CoachJournalEntry, type ReflectionGate, reflectionGate } from '#/rules/coach/record';
import { reflectionPhase } from '#/rules/today/day';
import { hasAI } from '#/services/ai/hasAI';
import { dailyCoach } from '#/services/coach/dailyCoach';
import { reflecting } from '#/services/coach/reflecting';
import type { ReflectionJobResult } from '#/services/coach/reflectionJob';
import { chooseOption } from '#/services/optionSheet';
import { showToast } from '#/services/toast';
import { useAppNow, useLivedLater } from '#/state/app';
import type { AppState } from '#/state/running';
import { useStored } from '#/storage/stored';
import { spacing } from '#/theme/tokens';
import { PillButton } from '#/ui/buttons/PillButton';
import { createCode, useCode } from '#/ui/code';
import { useOnce } from '#/ui/secondTap';
import { Thinking } from '#/ui/talk/Talk';
import { Words } from '#/ui/text/Words';
import { useCell } from '#/ui/useCell';
import { useNow } from '#/ui/useNow';
import { useToday } from '#/ui/useToday';

const player = createCode(() => import('./ReflectionPlayer').then((m) => m.ReflectionPlayer));

/** The player is loaded only when there is a reflection to play. */
function Latest(props: { entry: CoachJournalEntry; title: string }) {
  const Player = useCode(player);
  return Player ? <Player {...props} /> : <View style={styles.player} />;
}

/** The name of a reflection, which depends on the time at which it was made. */
const reflectionName = (made: Date, agenda: readonly AgendaEvent[]): string =>
  t(`coach.reflect.${reflectionPhase(made, agenda)}`);

const nextTime = ({ nextAt }: ReflectionGate) => (nextAt ? fmtTime(new Date(nextAt)) : '');

const refuse = (gate: ReflectionGate) =>
  showToast({
    title: t('coach.reflect.limitT'),
    message:
      gate.reason === 'dailyMax'
        ? t('coach.reflect.limitDailyB', { max: gate.max })
        : t('coach.reflect.limitCooldownB', { time: nextTime(gate) }),
    tone: 'warn',
  });

/** Loaded after a tap, so that it doesn't slow down the start of the home. */
async function begin(app: AppState, shareable: boolean) {
  const [{ reflectionFacts }, { runReflectionJob }] = await Promise.all([
    import('#/state/actions/coachHome'),
    import('#/services/coach/reflectionJob'),
  ]);
  return runReflectionJob({ ...(await reflectionFacts(app, shareable)), shareable });
}

/** Asks whether the reflection is for the user or for sharing, and starts it. It is made in the background. */
function useReflect() {
  const app = useAppNow();
  // The weather is loaded first, which can take some seconds.
  const [isStarting, setStarting] = useState(false);
  const reflect = async () => {
    const shareable = await chooseOption({
      title: t('coach.reflect.askT'),
      message: t('coach.reflect.askB'),
      icon: 'sparkles',
      options: [
        { label: t('coach.reflect.askMine'), icon: 'person', value: false },
        { label: t('coach.reflect.askShare'), icon: 'share-social', value: true },
      ],
    });
    if (shareable === null) return;
    const gate = reflectionGate((await dailyCoach.get()).journal);
    if (!gate.allowed) return refuse(gate);
    vibrate(10);
    setStarting(true);
    const result = await begin(app, shareable).catch(
      instead<ReflectionJobResult>({ ok: false, reason: 'error' }),
    );
    setStarting(false);
    if (!result.ok && result.reason !== 'inFlight')
      showToast({ tone: 'error', message: result.problem || t('coach.reflect.failB') });
  };
  return { reflect, isStarting };
}

/** On the hill of the home: a button that asks for a reflection, and the last one. */
export function ReflectionBlock() {
  const { journal } = useStored(dailyCoach);
  const isMaking = useCell(reflecting) !== 'nobody';
  const now = useNow();
  const { agenda } = useLivedLater(useToday());
  const { once } = useOnce();
  const { reflect, isStarting } = useReflect();
  const gate = reflectionGate(journal, now);
  const { latest, allowed } = gate;
  if (isMaking || isStarting) return <Thinking>{t('coach.reflect.making')}</Thinking>;
  return (
    <View style={styles.block}>
      {latest ? (
        <>
          <Latest entry={latest} title={reflectionName(new Date(latest.ts), agenda)} />
          {gate.reason === 'cooldown' && (
            <Words as="caption" tone="secondary">
              {t('coach.reflect.savedCooldown', { time: nextTime(gate) })}
            </Words>
          )}
        </>
      ) : null}
      {allowed && hasAI() && (
        <View style={styles.row}>
          <PillButton icon="play" title={reflectionName(now, agenda)} onPress={() => once(reflect)} />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  block: { gap: spacing.sm },
  row: { flexDirection: 'row' },
  player: { height: 56 },
});
