import { useRef, useState } from 'react';
import type { CoachExpert } from '#/data/coach/experts';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import type { Worry } from '#/rules/mood/crisis';
import { failureText } from '#/services/ai/ask';
import type { SessionContext } from '#/services/ai/prompts/session';
import { stopVoice } from '#/services/sound/voice';
import { coachTurn } from '#/state/actions/coach';
import { useApp } from '#/state/app';
import { running } from '#/state/running';
import { useNewest } from '#/ui/useNewest';

type Ask = Pick<Parameters<typeof coachTurn>[1], 'kind' | 'said' | 'isUrgent' | 'about'> & {
  thinking: 'checkin' | 'chat' | 'action' | 'fable' | 'close';
  ask: (context: SessionContext, signal: AbortSignal) => Promise<string>;
};

/** Sends one request at a time to the coach, in the role of the selected expert, and explains errors. */
export function useTurn(lens: CoachExpert | null) {
  const app = useApp();
  const { busy, ask } = useNewest();
  const [thinking, setThinking] = useState<Ask['thinking']>('chat');
  const [problem, setProblem] = useState('');
  const [worrying, setWorrying] = useState<Worry | null>(null);
  /** True during a request. A ref, because a second tap can come before the next render. */
  const isTurning = useRef(false);

  /** Returns the coach's answer, or null if there is none. */
  async function turn(turn: Ask): Promise<string | null> {
    if (isTurning.current) return null;
    isTurning.current = true;
    try {
      return await takeTurn(turn);
    } finally {
      isTurning.current = false;
    }
  }

  async function takeTurn({ thinking, ask: request, ...turn }: Ask): Promise<string | null> {
    stopVoice();
    setThinking(thinking);
    setProblem('');
    const told = await ask(async (signal) => {
      // The answer may need any record, and after opening the app directly on this screen some aren't loaded yet.
      await running.store.load();
      return coachTurn(app, {
        ...turn,
        isWanted: () => !signal.aborted,
        ask: (context) =>
          request(lens ? { ...context, persona: lens.persona, focus: pickText(lens.name) } : context, signal),
      });
    });
    if (!told) return null;
    if (told.problem) {
      setProblem(failureText(told.problem, t('coach.session.errorBody')));
      return null;
    }
    const end = told.answer;
    if (!end) return null;
    if ('worrying' in end) {
      setWorrying(end.worrying);
      return null;
    }
    if (!end.text) setProblem(t('coach.session.emptyError'));
    return end.text || null;
  }

  return {
    turn,
    isTurning: () => isTurning.current,
    busy,
    thinking,
    problem,
    setProblem,
    worrying,
    setWorrying,
  };
}
