import { createQueue } from '#/core/queue';
import { settings } from '#/platform/settings';
import type { CleaningTask } from '#/rules/household/record';
import { planText, type SharedPlanTask, type Tick, toShare } from '#/rules/household/sharedPlan';
import { type Answer, given, givenSome, isOutOfReach, Refusal, write } from '#/services/community/call';
import { listen } from '#/services/community/listen';
import { uuid } from '#/services/device';
import { getSharedToken, sentPlan, sharedToken, waitingTicks } from './sharedToken';

const site = () => settings.updatePageUrl.replace(/\/+$/, '');

/** The public address of a plan: it opens the app, or else the browser. */
export const planLink = (token: string): string => `${site()}/plan.html?t=${encodeURIComponent(token)}`;

/**
 * Shares the chores as they are now, and answers the link: the same one each time, until the plan is ended. A token that
 * was brought along by somebody else's copy leads to a plan of theirs, so this phone takes a new one.
 */
export async function createSharedPlan(
  tasks: readonly CleaningTask[],
): Promise<Answer<{ token: string; url: string }>> {
  if (!site()) return { ok: false, error: 'no-backend' };
  const known = await getSharedToken();
  const chores = toShare(tasks);
  const answer = await write(
    [chores.length],
    async (backend) => {
      for (const token of [known, uuid().replaceAll('-', '')]) {
        if (token && (await givenSome(backend.rpc('share_plan', { p_token: token, p_tasks: chores }))))
          return { token, url: planLink(token) };
      }
      throw new Refusal('create-failed');
    },
    'no-backend',
  );
  if (answer.ok) {
    await sentPlan.set({ token: answer.token, text: planText(tasks) });
    await sharedToken.set(answer.token);
  }
  return answer;
}

/**
 * Sends the chores again if the list has changed since this phone sent it. What the server has doesn't matter: two phones
 * of one owner, each with a list of its own, would overwrite each other's for ever.
 */
export async function updateSharedPlan(token: string, tasks: readonly CleaningTask[]): Promise<Answer> {
  const text = planText(tasks);
  const sent = await sentPlan.get();
  if (sent?.token === token && sent.text === text) return { ok: true };
  // Where it isn't known what was sent, the plan stays as it is until the next change.
  const answer: Answer =
    sent?.token === token
      ? await write([token], async (backend) => {
          if (!(await givenSome(backend.rpc('share_plan', { p_token: token, p_tasks: toShare(tasks) }))))
            throw new Refusal('not-owner');
          return {};
        })
      : { ok: true };
  if (answer.ok) await sentPlan.set({ token, text });
  return answer;
}

/** The chores of a plan. "gone" when its owner has ended it. */
export const fetchSharedPlan = (
  token: string | null | undefined,
): Promise<Answer<{ tasks: SharedPlanTask[] }>> =>
  write([token], async (backend) => {
    if (!(await givenSome(backend.rpc('join_plan', { p_token: token })))) throw new Refusal('gone');
    const found = backend.from('shared_plan_tasks').select().eq('token', token!).order('place');
    return { tasks: (await givenSome(found)) as SharedPlanTask[] };
  });

/** Ticks a chore of a plan, or takes the tick back. Answers what the plan then holds: a later change may have won. */
export const toggleSharedTask = (id: string, tick: Tick): Promise<Answer<{ task: SharedPlanTask }>> =>
  write([id], async (backend) => {
    const changed = await givenSome(backend.from('shared_plan_tasks').update(tick).eq('id', id).select());
    if (!changed.length) throw new Refusal('missing');
    return { task: changed[0] as SharedPlanTask };
  });

const inTurn = createQueue();

/**
 * Sends the ticks that wait; `onSent` hears what the plan holds then. Without a connection they go on waiting: of two ticks
 * the later one counts, whenever it arrives. Answers why the plan has refused one, say because its chore was deleted.
 */
export const sendTicks = (onSent?: (task: SharedPlanTask) => void): Promise<string | null> =>
  inTurn(async () => {
    let refusal: string | null = null;
    for (const { id, tick } of await waitingTicks.get()) {
      const answer = await toggleSharedTask(id, tick);
      if (answer.ok) onSent?.(answer.task);
      else if (isOutOfReach(answer.error)) break;
      else refusal = answer.error;
      // It may have been ticked again meanwhile.
      await waitingTicks.set((now) =>
        now.filter((one) => one.id !== id || one.tick.changed_at !== tick.changed_at),
      );
    }
    return refusal;
  });

/** Calls back whenever the plan may have changed. Returns a function that stops it. */
export const subscribeSharedPlan = (token: string, onChange: () => void): (() => void) =>
  listen(
    { name: `sharedplan:${token}`, tables: ['shared_plan_tasks'], filter: `token=eq.${token}` },
    onChange,
  );

/** Ends the plan that this phone shares: its link leads nowhere, and nothing of it stays on the server. */
export async function endSharedPlan(): Promise<boolean> {
  const token = await getSharedToken();
  const answer = await write([token], async (backend) => {
    await given(backend.from('shared_plans').delete().eq('token', token!));
    return {};
  });
  if (answer.ok) await sharedToken.set(null);
  return answer.ok;
}
