import { AppState } from 'react-native';
import { dayKey } from '#/core/days';
import { noteFailure } from '#/core/failure';
import { uid } from '#/core/ids';
import { t } from '#/i18n/t';
import { failureText } from '#/services/ai/ask';
import { aiReflection, type ReflectionFacts } from '#/services/ai/prompts/reflection';
import { getPermissionStatus } from '#/services/notifications/delivery';
import { scheduleIn } from '#/services/notifications/schedule';
import { synthesizeToFile } from '#/services/speech';
import { appendCoachEntry } from './dailyCoach';
import { isAlive, RENEW_MS, reconcileReflectionJob, reflecting, reflectionFlag } from './reflecting';

// A reflection takes a minute or two to be written and spoken. Whoever asked for it may go on, or leave the app.

export type ReflectionJobResult =
  | { ok: true; text: string; audioUri: string | null; shareable: boolean }
  | { ok: false; reason: 'inFlight' | 'empty' | 'error'; problem?: string };

/** A notice for whoever has left meanwhile; a tap on it opens the reflection. */
async function tellIfAway(ts: number): Promise<void> {
  if (AppState.currentState === 'active' || (await getPermissionStatus()) !== 'granted') return;
  await scheduleIn(1, {
    title: t('notif.reflectionReady.title'),
    body: t('notif.reflectionReady.body'),
    data: { kind: 'reflection-ready', ts },
  });
}

async function reflect(facts: ReflectionFacts, shareable: boolean, ts: number): Promise<ReflectionJobResult> {
  const text = await aiReflection(facts);
  if (!text) return { ok: false, reason: 'empty' };
  const entry = {
    id: uid(),
    ts: Date.now(),
    kind: 'reflection',
    text,
    ...(shareable && { shareable }),
  } as const;
  // The text is saved before it is spoken, because making the sound takes as long again and may fail.
  await appendCoachEntry(entry);
  const audioUri = await synthesizeToFile(text, `refl_${ts}`);
  if (audioUri) await appendCoachEntry({ ...entry, audioUri });
  await tellIfAway(ts).catch(noteFailure);
  return { ok: true, text, audioUri, shareable };
}

/** Makes a reflection and puts it into the coach's journal. It goes on when its screen is left. */
export async function runReflectionJob({
  shareable = false,
  ...facts
}: ReflectionFacts & { shareable?: boolean }): Promise<ReflectionJobResult> {
  if (reflecting.peek() === 'us') return { ok: false, reason: 'inFlight' };
  const startedAt = Date.now();
  reflecting.set('us');
  let renewal: ReturnType<typeof setInterval> | undefined;
  try {
    const known = await reflectionFlag.get();
    if (known && isAlive(known, startedAt)) return { ok: false, reason: 'inFlight' };
    const renew = () => reflectionFlag.set({ startedAt, dayKey: dayKey(startedAt), aliveAt: Date.now() });
    await renew();
    renewal = setInterval(() => void renew(), RENEW_MS);
    return await reflect(facts, shareable, startedAt);
  } catch (error) {
    console.warn('The reflection could not be made', error);
    return { ok: false, reason: 'error', problem: failureText(error, '') };
  } finally {
    clearInterval(renewal);
    reflecting.set('nobody');
    await reflectionFlag.set((now) => (now?.startedAt === startedAt ? null : now));
    // Another window may still be making one of its own.
    await reconcileReflectionJob().catch(noteFailure);
  }
}
