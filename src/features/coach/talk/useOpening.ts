import { useCallback, useEffect, useRef, useState } from 'react';
import { dayKey } from '#/core/days';
import { instead, noteFailure } from '#/core/failure';
import type { RouteParams } from '#/data/routes';
import { getLang } from '#/i18n/language';
import { t } from '#/i18n/t';
import { evaluateTriggers } from '#/rules/coach/nudge';
import { firstNameOf } from '#/rules/coach/person';
import { messageOf } from '#/rules/coach/record';
import { hasAI } from '#/services/ai/hasAI';
import { SESSION_REQUESTS, sessionSays } from '#/services/ai/prompts/session';
import { dailyCoach, getCoachJournal, getLastNudgeAt, noteNudge } from '#/services/coach/dailyCoach';
import { playVoice } from '#/services/sound/voice';
import { coachTurn } from '#/state/actions/coach';
import { messageOfToday } from '#/state/actions/coachHome';
import { useApp, useLoaded } from '#/state/app';
import { useStored } from '#/storage/stored';
import type { Talk } from './useTalk';

/** `hasAgreed`: the user has allowed that data is sent to the coach. */
type Opening = { params?: RouteParams<'DailyCoach'>; talk: Talk; hasAgreed: boolean };

/**
 * Decides how the conversation begins: with the reflection that a notification was about, with today's message read
 * aloud after the wake-up call, or with a greeting. Returns the greeting above the faces.
 */
export function useOpening({ params, talk, hasAgreed }: Opening): string {
  const app = useApp();
  const isRead = useLoaded('mood', 'habits', 'insights', 'meals', 'water', 'profile', 'goals', 'agenda');
  const [nudge, setNudge] = useState('');
  const { focus, autoPlay, ts } = params ?? {};
  const isQuiet = useRef(true);
  isQuiet.current = !talk.busy && !talk.lines.length && !talk.score && !talk.text;
  const latest = useRef({ app, talk });
  latest.current = { app, talk };

  const greet = useCallback(
    async (isHere: () => boolean) => {
      const { app, talk } = latest.current;
      if (focus === 'reflection') {
        // Not only today's: its notification may be opened the next morning.
        const reflection = (await getCoachJournal()).find(({ kind }) => kind === 'reflection');
        if (reflection && isHere())
          talk.say({ who: 'coach', text: reflection.text, audioUri: reflection.audioUri });
      } else if (autoPlay) {
        const hello = new Date().getHours() < 12 ? 'coach.wake' : 'coach.settings.callBody';
        const text = (await messageOfToday(app).catch(instead(null))) ?? t(hello);
        if (!isHere()) return;
        talk.say({ who: 'coach', text });
        playVoice(text);
      }
    },
    [focus, autoPlay],
  );

  // biome-ignore lint/correctness/useExhaustiveDependencies: another tap on a notice is another opening
  useEffect(() => {
    if (!isRead) return;
    let isHere = true;
    void greet(() => isHere);
    return () => {
      isHere = false;
    };
  }, [isRead, greet, ts]);

  const mayNudge = isRead && hasAgreed && !focus && !autoPlay;
  useEffect(() => {
    if (!mayNudge || !hasAI()) return;
    const leaving = new AbortController();
    const { app } = latest.current;
    const isWanted = () => !leaving.signal.aborted && isQuiet.current;
    const reachOut = async () => {
      const trigger = evaluateTriggers(app, { lastNudgeAt: await getLastNudgeAt() });
      if (!trigger || !isWanted()) return;
      const { promptSeed, data } = trigger;
      const end = await coachTurn(app, {
        kind: 'nudge',
        isWanted,
        ask: (context) =>
          sessionSays(context, SESSION_REQUESTS.nudge(promptSeed, data), {
            maxTokens: 280,
            signal: leaving.signal,
          }),
      });
      if (!end || !('text' in end) || !end.text) return;
      setNudge(end.text);
      await noteNudge();
    };
    // The user didn't ask for it, so a failure isn't shown.
    reachOut().catch(noteFailure);
    return () => leaving.abort();
  }, [mayNudge]);

  const name = firstNameOf(app);
  // The home only shows the beginning of this message. Here it is complete.
  const message = messageOf(useStored(dailyCoach), dayKey(), getLang(), app.dayNow.isHard);
  if (!hasAI()) return t('coach.alone.hello');
  return nudge || message || (name ? t('coach.hello', { name }) : t('coach.helloYou'));
}
