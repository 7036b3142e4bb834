import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { instead } from '#/core/failure';
import { clamp } from '#/core/read';
import { capitalise, facts } from '#/core/text';
import type { ScreenProps } from '#/data/routes';
import { getPreset } from '#/data/tools/timers';
import { countWord } from '#/i18n/countWord';
import { t } from '#/i18n/t';
import { REACHES_CLOSED_APP } from '#/platform/notifications';
import type { Timer } from '#/rules/tools/record';
import {
  formatClock,
  phaseOf,
  presetTotalMs,
  remainingMs,
  statusOf,
  type TimerStatus,
} from '#/rules/tools/timer';
import { goBack } from '#/services/navigation';
import { showOptionSheet } from '#/services/optionSheet';
import { removeTimer, restartTimer, startTimer, toggleTimer } from '#/state/actions/timers';
import { useApp } from '#/state/app';
import { withUndo } from '#/state/undo';
import { spacing, onHill as white } from '#/theme/tokens';
import { PillButton } from '#/ui/buttons/PillButton';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { TellMe } from '#/ui/buttons/TellMe';
import { mayRemind } from '#/ui/mayRemind';
import { Stage, StageControls } from '#/ui/stage/Stage';
import { type Scene, useScene } from '#/ui/stage/stageContext';
import { HillContext } from '#/ui/surfaces/hillContext';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Clock } from '#/ui/text/Clock';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { Candle, GLOW } from './Candle';
import { presetName, spokenTime, TimerSheet } from './TimerSheet';
import { useTimers } from './useTimers';
import { markTimersVisible } from './watchTimers';

const HORIZON = 0.52;
/** The height of the longest and of the shortest candle, and the minimum number of places. */
const [TALLEST, SHORTEST, IN_SIGHT] = [230, 14, 4];
const UNDER_TITLE = 84;
/** How much higher each candle stands, because the ground is uneven. */
const STEPS = [26, 14, 0, 20];

/** Suggested timers, shown as unlit candles while there are no others. A tap starts one. */
const offered = (): Timer[] =>
  ['tea', 'egg', 'pasta', 'pomodoro'].flatMap((id) => {
    const preset = getPreset(id);
    const ms = preset ? presetTotalMs(preset) : 0;
    return preset ? { id, label: presetName(preset), preset: id, totalMs: ms, leftMs: ms, endsAt: null } : [];
  });

/** A long press shows what it may do, since a right click does the same. */
const askToRemove = (timer: Timer, remove: (timer: Timer) => void) =>
  showOptionSheet({
    icon: 'timer-outline',
    title: timer.label,
    options: [
      {
        label: t('timers.action.remove'),
        icon: 'trash-outline',
        tone: 'destructive',
        onPress: () => remove(timer),
      },
    ],
  });

function useRemoving() {
  const app = useApp();
  return ({ id }: Timer) => withUndo(app, t('timers.removed'), () => removeTimer(app, id));
}

/** What is left of the interval, in whole seconds: a second that has begun counts. */
const leftOf = ({ leftMs }: { leftMs: number }): string => spokenTime(Math.ceil(leftMs / 1000) * 1000);

/** The text below the large clock. */
function Line({
  timer,
  status,
  now,
  isFirst,
}: {
  timer: Timer;
  status: TimerStatus;
  now: Date;
  isFirst: boolean;
}) {
  const phase = status === 'running' ? phaseOf(timer, now) : null;
  return (
    <>
      {phase ? (
        <Words as="h2" center>
          {leftOf(phase)}
        </Words>
      ) : null}
      <Words as="bodyLarge" center aria-live="polite">
        {phase
          ? t(`timers.line.${phase.kind}`, phase)
          : t(`timers.line.${isFirst && status === 'running' ? 'first' : status}`, { label: timer.label })}
      </Words>
    </>
  );
}

const mainAction = { running: 'pause', paused: 'resume', ready: 'start', done: 'restart' } as const;

/** Several countdowns at once, drawn as candles. They continue while the app is closed. */
export function TimersScreen({ embedded = false }: Partial<ScreenProps<'Timers'>> & { embedded?: boolean }) {
  const app = useApp();
  const { timers, now } = useTimers();
  const remove = useRemoving();
  useEffect(markTimersVisible, []);
  const scene = useScene(HORIZON);
  const clockPlace = scene.isBeside ? styles.besideClock : styles.clock;
  const [chosen, setChosen] = useState<string | null>(null);
  const [isAdding, setAdding] = useState(false);
  const running = timers.filter((timer) => statusOf(timer, now) === 'running');
  const timer = timers.find(({ id }) => id === chosen) ?? running[0] ?? timers[0];
  const sheet = <TimerSheet visible={isAdding} onClose={() => setAdding(false)} onStart={setChosen} />;
  const words = capitalise(countWord(running.length, 'm'));

  if (embedded) {
    return (
      <View style={styles.list}>
        {timers.length ? (
          <Panel>
            {timers.map((one) => (
              <Row key={one.id} timer={one} now={now} onRemove={() => remove(one)} />
            ))}
          </Panel>
        ) : null}
        <PrimaryButton
          variant={timers.length ? 'secondary' : 'primary'}
          leadingIcon="add"
          title={t('timers.action.add')}
          onPress={() => setAdding(true)}
        />
        {sheet}
      </View>
    );
  }

  const status = timer ? statusOf(timer, now) : null;
  const light = (id: string) => {
    const { label, totalMs } = offered().find((one) => one.id === id)!;
    setChosen(startTimer(app, { label, ms: totalMs, preset: id }));
    void mayRemind(t('timers.reason')).catch(instead(false));
  };
  return (
    <View style={styles.screen}>
      <Stage
        title={t('timers.title')}
        subtitle={running.length ? t('timers.running', { count: running.length, words }) : t('timers.none')}
        onLeave={goBack}
        horizon={HORIZON}
        awake={running.length > 0}
        controls={
          timer && status ? (
            <StageControls
              left={{
                icon: 'refresh',
                title: t('timers.action.reset'),
                onPress: () => restartTimer(app, timer.id),
              }}
              main={{
                icon: status === 'running' ? 'pause' : status === 'done' ? 'refresh' : 'play',
                title: t(`timers.action.${mainAction[status]}`),
                onPress: () => toggleTimer(app, timer.id),
              }}
              right={{ icon: 'add', title: t('timers.action.add'), onPress: () => setAdding(true) }}
            />
          ) : (
            <PrimaryButton
              tone="white"
              size="lg"
              leadingIcon="flame"
              title={t('timers.action.add')}
              onPress={() => setAdding(true)}
            />
          )
        }
      >
        {timer && status ? (
          <View style={clockPlace}>
            <Clock
              size={remainingMs(timer, now) >= 3_600_000 ? 62 : 84}
              label={t('timers.a11y.remaining', { clock: formatClock(remainingMs(timer, now)) })}
            >
              {formatClock(remainingMs(timer, now))}
            </Clock>
            <Line
              timer={timer}
              status={status}
              now={now}
              isFirst={running.length > 1 && timer === running[0]}
            />
            {status === 'running' ? (
              <TellMe title={t('timers.tellMe')} reason={t('timers.reason')} />
            ) : (
              <PillButton
                icon="close"
                title={t('timers.action.remove')}
                label={t('timers.a11y.remove', { label: timer.label })}
                onPress={() => remove(timer)}
              />
            )}
          </View>
        ) : (
          <View style={clockPlace}>
            <Words as="h2" center>
              {t('timers.empty.title')}
            </Words>
            <Words center>
              {t(REACHES_CLOSED_APP ? 'timers.empty.description' : 'timers.empty.whileOpen')}
            </Words>
          </View>
        )}
      </Stage>
      <Candles
        timers={timers.length ? timers : offered()}
        now={now}
        chosen={timer?.id}
        scene={scene}
        onChoose={timers.length ? setChosen : light}
        onRemove={timers.length ? remove : undefined}
      />
      {sheet}
    </View>
  );
}

function Candles({
  timers,
  now,
  chosen,
  scene: { width, horizon: ground },
  onChoose,
  onRemove,
}: {
  timers: readonly Timer[];
  now: Date;
  chosen?: string;
  scene: Scene;
  onChoose: (id: string) => void;
  onRemove?: (timer: Timer) => void;
}) {
  const column = Math.min(width, 560) / IN_SIGHT - 6;
  const longest = Math.max(1, ...timers.map(({ totalMs }) => totalMs));
  const tallest = Math.min(TALLEST, ground - 190);
  const top = Math.max(UNDER_TITLE, ground - tallest - GLOW - 40);
  return (
    <HillContext.Provider value={true}>
      <View style={[styles.sky, { width, top, height: ground + 72 - top }]}>
        <ScrollView
          horizontal
          scrollEnabled={timers.length > IN_SIGHT}
          showsHorizontalScrollIndicator={false}
          style={styles.visible}
          contentContainerStyle={styles.candles}
        >
          {timers.map((timer, at) => {
            const status = statusOf(timer, now);
            const left = remainingMs(timer, now);
            const tall = clamp(Math.round((left / longest) * tallest), SHORTEST, tallest);
            const isChosen = timer.id === chosen;
            const color = isChosen ? white.now : undefined;
            return (
              <ScalePressable
                key={timer.id}
                accessibilityLabel={`${timer.label}, ${t(`timers.status.${status}`)}, ${formatClock(left)}`}
                aria-selected={isChosen}
                haptic={8}
                onPress={() => onChoose(timer.id)}
                onLongPress={onRemove && (() => askToRemove(timer, onRemove))}
                style={[styles.column, { width: column }]}
              >
                <View
                  style={[
                    styles.candle,
                    { marginHorizontal: (column - 2 * GLOW) / 2, marginBottom: STEPS[at % STEPS.length] },
                  ]}
                >
                  <Candle height={tall} isChosen={isChosen} state={status} />
                </View>
                <Words as="h4" center lines={1} color={color} maxFontSizeMultiplier={1.1}>
                  {timer.label}
                </Words>
                <View style={styles.left}>
                  {status === 'paused' ? <Icon name="pause" size={12} color={white.textSoft} /> : null}
                  <Words as="bodySmall" color={color} maxFontSizeMultiplier={1.1}>
                    {formatClock(left)}
                  </Words>
                </View>
              </ScalePressable>
            );
          })}
        </ScrollView>
      </View>
    </HillContext.Provider>
  );
}

/** A timer inside the widget. */
function Row({ timer, now, onRemove }: { timer: Timer; now: Date; onRemove: () => void }) {
  const app = useApp();
  const status = statusOf(timer, now);
  const phase = status === 'running' ? phaseOf(timer, now) : null;
  const action = mainAction[status];
  return (
    <Thing
      icon={status === 'done' ? 'checkmark-circle' : 'timer-outline'}
      title={timer.label}
      note={
        phase ? facts(leftOf(phase), t(`timers.line.${phase.kind}`, phase)) : t(`timers.status.${status}`)
      }
      trailing={
        <View style={styles.buttons}>
          <Clock as="numeric">{formatClock(remainingMs(timer, now))}</Clock>
          <RoundButton
            icon={action === 'pause' ? 'pause' : action === 'restart' ? 'refresh' : 'play'}
            label={`${t(`timers.action.${action}`)}: ${timer.label}`}
            onPress={() => toggleTimer(app, timer.id)}
          />
          <RoundButton
            icon="close"
            label={t('timers.a11y.remove', { label: timer.label })}
            onPress={onRemove}
          />
        </View>
      }
    />
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  list: { gap: spacing.md },
  clock: { alignItems: 'center', gap: 6, marginTop: 58 },
  besideClock: { alignItems: 'center', gap: 6 },
  sky: { position: 'absolute', left: 0, pointerEvents: 'box-none' },
  visible: { overflow: 'visible' },
  candles: { flexGrow: 1, justifyContent: 'center', alignItems: 'flex-end', paddingHorizontal: 12 },
  column: { alignItems: 'center', justifyContent: 'flex-end', overflow: 'visible' },
  candle: { pointerEvents: 'none' },
  left: { flexDirection: 'row', alignItems: 'center', gap: 3 },
  buttons: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
});
