import { useIsFocused } from '@react-navigation/core';
import { useEffect, useMemo, useRef, useState } from 'react';
import type { BreathingPattern, PhaseLabel } from '#/data/breathing/library';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { vibrate } from '#/platform/haptics';
import { totalCycle } from '#/rules/breathing/breathing';
import { logActivity } from '#/state/actions/activity';
import { useApp } from '#/state/app';
import { playTime } from '#/ui/sound/playTime';
import { usePhases } from '#/ui/time/usePhases';

/**
 * Vibration: one pulse at the start of breathing in or out, two short ones at the start of holding. The pattern begins
 * with a pause of 0 ms.
 */
const MOVE = 28;
const REST = [0, 18, 60, 18];
const CUES: Record<PhaseLabel, number | number[]> = { inhale: MOVE, hold: REST, exhale: MOVE, hold2: REST };
const DONE = [0, 30, 80, 30, 80, 30];

export type Breath = { pattern: BreathingPattern; rounds: number };

export const breathTime = ({ pattern, rounds }: Breath): string =>
  playTime(1000 * rounds * totalCycle(pattern));

/** The state of a session. Only a complete one is logged. It pauses when the user leaves the app or the screen. */
export function useSession({
  startsNow,
  asksFirst,
}: {
  startsNow: Breath | null;
  /** Whether somebody has to be asked before an exercise against panic, because it may be something else. */
  asksFirst: boolean;
}) {
  const app = useApp();
  const isFocused = useIsFocused();
  const [breath, setBreath] = useState<Breath | null>(startsNow);
  const [isDone, setDone] = useState(false);
  const begun = useRef(false);
  const [isAnswered, setAnswered] = useState(false);
  const isAsking = asksFirst && !isAnswered && breath?.pattern.intent === 'sos';

  const phases = breath?.pattern.phases ?? [];
  const seconds = useMemo(
    () =>
      Array.from({ length: breath?.rounds ?? 0 }, () =>
        breath!.pattern.phases.map((phase) => phase.seconds),
      ).flat(),
    [breath],
  );

  function finish() {
    vibrate(DONE);
    clock.reset();
    if (!breath) return;
    const { name } = breath.pattern;
    const time = breathTime(breath);
    setBreath(null);
    setDone(true);
    logActivity(app, () => ({
      module: 'breathing',
      kind: 'breathing.session.complete',
      title: name,
      subtitle: {
        es: t('breathing.sessionLen', { time, lng: 'es' }),
        en: t('breathing.sessionLen', { time, lng: 'en' }),
      },
      detail: {
        [t('breathing.secPattern')]: pickText(name),
        [t('breathing.detail.rounds')]: String(breath.rounds),
        [t('breathing.detail.duration')]: time,
      },
      source: 'user',
    }));
  }

  const clock = usePhases(seconds, {
    onPhase: (at) => vibrate(CUES[phases[at % phases.length]!.label]),
    onEnd: finish,
  });
  const { start: run, pause, reset } = clock;

  // If a link has asked for a session, it starts after the first render.
  useEffect(() => {
    if (!breath || begun.current || isAsking) return;
    begun.current = true;
    run();
  }, [breath, run, isAsking]);

  useEffect(() => {
    if (!isFocused) pause();
  }, [isFocused, pause]);

  return {
    clock,
    breath,
    /** Whether the last session was completed. */
    isDone,
    isAsking,
    goOn: () => setAnswered(true),
    start(next: Breath) {
      setAnswered(false);
      reset();
      begun.current = false;
      setDone(false);
      setBreath(next);
    },
    stop() {
      reset();
      setBreath(null);
    },
  };
}

export type Session = ReturnType<typeof useSession>;
