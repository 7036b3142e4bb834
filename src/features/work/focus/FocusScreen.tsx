import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import type { ScreenProps } from '#/data/routes';
import { FOCUS_PURPOSES } from '#/data/work/focus';
import { pickText } from '#/i18n/pick';
import { t, tList } from '#/i18n/t';
import { fmtTime } from '#/i18n/time';
import { focusOn, presetOf } from '#/rules/work/focus';
import { routeVisible } from '#/services/modules';
import { goBack, navigate } from '#/services/navigation';
import { catchUpFocus, endFocus, pauseFocus, startFocus } from '#/state/actions/focus';
import { useApp, useAppNow, useLoaded } from '#/state/app';
import { withUndo } from '#/state/undo';
import { spacing } from '#/theme/tokens';
import { PillButton } from '#/ui/buttons/PillButton';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { TellMe } from '#/ui/buttons/TellMe';
import { useOnce } from '#/ui/secondTap';
import { PageSheet } from '#/ui/sheets/PageSheet';
import { Stage, type StageControl, StageControls } from '#/ui/stage/Stage';
import { SunArc } from '#/ui/stage/SunArc';
import { Hill } from '#/ui/surfaces/Hill';
import { Clock } from '#/ui/text/Clock';
import { Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';
import { FocusChoices } from './FocusChoices';
import { FocusLog } from './FocusLog';
import { useFocusRun } from './useFocusRun';

/** How many minutes a dot on the path of the sun stands for. */
const DOT_MINUTES = 5;
/** The position of the sun before a block begins: just above the hills at the left. */
const BEFORE = 0.1;

/** "Segundo bloque de hoy" */
function nthWords(done: number): string {
  const nth = tList('focus.nth')[done];
  return nth ? t('focus.nthOfDay', { nth }) : t('focus.another');
}

/** The texts for the running block or break, and the functions for its buttons. */
function useFocus() {
  const app = useAppNow();
  const { focus } = useApp();
  const today = useToday();
  const { once } = useOnce();
  const state = useFocusRun();
  const { run, isPaused } = state;
  const { rest } = presetOf(run);
  const purpose = FOCUS_PURPOSES.find(({ id }) => id === run.purpose)!;
  const isRest = run.phase === 'rest';

  const start = () => once(() => startFocus(app));
  const pause = () => once(() => pauseFocus(app));
  /** If a block is ended early, a message says how many minutes were counted and offers an undo. */
  const end = (then: 'rest' | null = null) =>
    once(() => {
      catchUpFocus(app);
      const minutes = Math.floor(state.share * presetOf(run).work);
      const leave = () => endFocus(app, then);
      if (isRest || !minutes) leave();
      else withUndo(app, t('focus.ended', { minutes }), leave);
    });

  const main: StageControl = !run.phase
    ? { icon: 'play', title: t('focus.start'), onPress: start }
    : isPaused
      ? { icon: 'play', title: t('focus.resume'), onPress: pause }
      : { icon: 'pause', title: t('focus.pause'), onPress: pause };
  return {
    ...state,
    isRest,
    title: run.phase ? (isRest ? t('focus.rest') : pickText(purpose)) : t('focus.card.title'),
    subtitle: isRest ? t('focus.restWhy') : nthWords(focusOn(focus, today).sessions),
    next: isPaused
      ? t('focus.paused')
      : isRest
        ? t('focus.afterRest')
        : t('focus.afterBlock', { minutes: rest }),
    main,
    stop: { icon: 'stop', title: t('focus.end'), onPress: () => end() } satisfies StageControl,
    after: (isRest
      ? { icon: 'play-skip-forward', title: t('focus.next'), onPress: start }
      : { icon: 'cafe', title: t('focus.toRest'), onPress: () => end('rest') }) satisfies StageControl,
  };
}

/** A block of focused work, drawn as a day: the sun rises at its start and sets at its end. */
export function FocusScreen({ embedded = false }: ScreenProps<'Focus'>) {
  const isRead = useLoaded('focusRun', 'focus');
  const { height } = useWindowDimensions();
  const [showsDays, setShowsDays] = useState(false);
  const focus = useFocus();
  if (embedded) return <FocusInline focus={focus} />;

  const { run, isRest, isPaused, share, clock, endsAt, main, stop, after } = focus;
  const { work, rest } = presetOf(run);
  const minutes = isRest ? rest : work;
  const breathe = { icon: 'leaf', title: t('focus.breathe'), onPress: () => navigate('Breathing') };
  const days = { icon: 'stats-chart', title: t('focus.days'), onPress: () => setShowsDays(true) };
  return (
    <Stage
      title={focus.title}
      subtitle={focus.subtitle}
      onLeave={goBack}
      leaveIcon={run.phase ? 'chevron-down' : 'close'}
      leaveLabel={run.phase ? t('focus.keepsRunning') : t('common.close')}
      horizon={height < 760 ? 0.44 : 0.55}
      awake={run.phase !== null && !isPaused}
      sky={
        <SunArc
          share={run.phase ? share : BEFORE}
          dots={Math.round(minutes / DOT_MINUTES)}
          moon={isRest}
          paused={isPaused}
        />
      }
      controls={
        isRead && (
          <StageControls
            left={run.phase ? stop : days}
            main={main}
            right={run.phase ? after : routeVisible('Breathing') ? breathe : undefined}
          />
        )
      }
    >
      {isRead && run.phase ? (
        <View style={styles.land}>
          <View style={styles.times}>
            <Words as="h4">{fmtTime(new Date(run.startedAt))}</Words>
            <Words as="h4">{fmtTime(new Date(endsAt))}</Words>
          </View>
          <View style={styles.clock}>
            <Clock size={clock.length > 5 ? 72 : 88}>{clock}</Clock>
            <Words as="bodyLarge" center>
              {focus.next}
            </Words>
            <TellMe title={t('focus.tellMe')} reason={t('focus.notice.reason')} />
          </View>
        </View>
      ) : isRead ? (
        <FocusChoices />
      ) : null}
      <PageSheet visible={showsDays} onClose={() => setShowsDays(false)} title={t('focus.days')}>
        <FocusLog onLeave={() => setShowsDays(false)} />
      </PageSheet>
    </Stage>
  );
}

/** The same inside a widget, without the sky. */
function FocusInline({ focus }: { focus: ReturnType<typeof useFocus> }) {
  const { run, title, clock, next, main, stop, after } = focus;
  return (
    <View style={styles.inline}>
      <Hill embedded>
        <Words as="h2">{title}</Words>
        {run.phase ? (
          <>
            <Clock size={64}>{clock}</Clock>
            <Words>{next}</Words>
          </>
        ) : (
          <FocusChoices />
        )}
        <PrimaryButton
          tone="white"
          fullWidth
          leadingIcon={main.icon}
          title={main.title}
          onPress={main.onPress}
        />
        {run.phase && (
          <View style={styles.pills}>
            {[stop, after].map((control) => (
              <PillButton key={control.title} {...control} />
            ))}
          </View>
        )}
      </Hill>
      <FocusLog />
    </View>
  );
}

const styles = StyleSheet.create({
  land: { flexGrow: 1, alignSelf: 'stretch' },
  times: { flexDirection: 'row', justifyContent: 'space-between' },
  clock: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: spacing.sm },
  inline: { gap: spacing.md },
  pills: { flexDirection: 'row', gap: spacing.sm },
});
