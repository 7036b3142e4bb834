import { useIsFocused } from '@react-navigation/core';
import { useCallback, useEffect, useRef, useState } from 'react';
import type { AmbientId, MeditationProgram } from '#/data/meditation/programs';
import { buildMeditationSession, type MeditationSession } from '#/rules/meditation/session';
import { panicMayBeMore } from '#/rules/therapy/screening';
import { createMeditation, type Meditation } from '#/services/meditation/session';
import { bodyCare } from '#/services/therapy/store';
import { noteMeditation } from '#/state/actions/meditation';
import { useApp } from '#/state/app';

/** The settings of a session. */
export type Wish = {
  program: MeditationProgram;
  minutes: number;
  ambient: AmbientId | null;
  vibrates: boolean;
};

export type Run = {
  session: MeditationSession;
  meditation: Meditation;
  /** "chest": somebody who has told of chest pain is first asked to call for help. */
  step: 'chest' | 'before' | 'playing' | 'after' | 'done';
  /** The mood from 1 to 5 before the session. Null if the user didn't answer. */
  moodBefore: number | null;
  moodAfter: number | null;
};

/**
 * The state of a session, including the questions before and after it. It pauses while another screen covers it, and
 * ends when this screen is closed.
 */
export function useRun() {
  const app = useApp();
  const isFocused = useIsFocused();
  const [run, setRun] = useState<Run | null>(null);
  const playing = useRef<Meditation | null>(null);
  const change = (patch: Partial<Run>) => setRun((now) => now && { ...now, ...patch });

  const end = useCallback(() => {
    playing.current?.release();
    playing.current = null;
    setRun(null);
  }, []);
  useEffect(() => end, [end]);
  useEffect(() => {
    if (!isFocused) playing.current?.pause();
  }, [isFocused]);

  /** In the program for panic attacks there are no questions before the start. */
  const isUrgent = ({ programId }: MeditationSession) => programId === 'sos_panic';

  return {
    run,
    end,
    begin({ program, minutes, ambient, vibrates }: Wish) {
      end();
      const session = buildMeditationSession(program, minutes, ambient);
      let begun = new Date();
      const meditation = createMeditation(session, {
        vibrates,
        onBegin: () => {
          begun = new Date();
        },
        // Logged when the session ends, not with a button, because the user may have fallen asleep.
        onEnd: () => {
          noteMeditation(app, session, begun);
          change({ step: isUrgent(session) ? 'done' : 'after' });
        },
      });
      playing.current = meditation;
      const isDoubted = panicMayBeMore(bodyCare.peek().stop?.told, app.limits) !== null;
      const step = !isUrgent(session) ? 'before' : isDoubted ? 'chest' : 'playing';
      if (step === 'playing') meditation.play();
      setRun({
        session,
        meditation,
        step,
        moodBefore: null,
        moodAfter: null,
      });
    },
    /** The answer to the question before the start; null for none. */
    answerBefore(moodBefore: number | null) {
      playing.current?.play();
      change({ moodBefore, step: 'playing' });
    },
    answerAfter: (moodAfter: number) => change({ moodAfter, step: 'done' }),
  };
}
