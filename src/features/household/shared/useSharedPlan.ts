import { useCallback, useEffect, useState } from 'react';
import { withPatch } from '#/core/lists';
import { asTheirs, isTicked, type SharedPlanTask, type Tick } from '#/rules/household/sharedPlan';
import { fetchSharedPlan, sendTicks, subscribeSharedPlan } from '#/services/household/sharedPlan';
import {
  joinedChores,
  joinedPlan,
  keepJoined,
  sharedToken,
  waitingTicks,
} from '#/services/household/sharedToken';
import { useStored } from '#/storage/stored';
import { useNewest } from '#/ui/useNewest';

type Problem = 'gone' | 'failed';

/** While ticks wait for a connection, they are sent again at this interval. */
const AGAIN = 10_000;

/** Kept before it is shown: whoever leaves at once finds their chores on the home. */
async function readAndKeep(token: string) {
  await sendTicks();
  const answer = await fetchSharedPlan(token);
  if (answer.ok && token !== (await sharedToken.get())) {
    await Promise.all([joinedPlan.set(token), keepJoined(answer.tasks.map(asTheirs))]);
  }
  return answer;
}

/** The current state of a shared plan, and the function that ticks its chores. */
export function useSharedPlan(token: string) {
  const { ask, busy } = useNewest();
  const [tasks, setTasks] = useState<readonly SharedPlanTask[] | null>(null);
  const [problem, setProblem] = useState<Problem | null>(null);
  /** Ticks that the server hasn't confirmed yet. Data loaded meanwhile doesn't contain them. */
  const waiting = useStored(waitingTicks);

  const load = useCallback(async () => {
    const told = await ask(() => readAndKeep(token));
    if (!told) return;
    const { answer } = told;
    if (answer?.ok) {
      setTasks(answer.tasks);
      setProblem(null);
    } else if (answer?.error === 'gone' || !token) {
      setTasks(null);
      setProblem('gone');
      if ((await joinedPlan.get()) === token) {
        await joinedPlan.set(null);
        await keepJoined(null);
      }
    } else setProblem('failed');
  }, [ask, token]);

  useEffect(() => {
    setTasks(null);
    void load();
    return subscribeSharedPlan(token, () => void load());
  }, [load, token]);

  const hasToWait = waiting.length > 0;
  useEffect(() => {
    if (!hasToWait) return;
    const timer = setInterval(() => void load(), AGAIN);
    return () => clearInterval(timer);
  }, [hasToWait, load]);

  /** Returns whether the server has the tick already. */
  async function toggle(task: SharedPlanTask, by: string | null): Promise<boolean> {
    const now = new Date().toISOString();
    const done = !isTicked(task);
    const tick: Tick = { done, done_by: done ? by : null, done_at: done ? now : null, changed_at: now };
    // The home doesn't ask for it any more.
    const keep = ({ done: isDone, done_at }: Tick) =>
      void joinedChores.set(
        (all) => all && { ...all, chores: withPatch(all.chores, task.local_id, { done: isDone, done_at }) },
      );
    keep(tick);
    await waitingTicks.set((all) => [...all.filter(({ id }) => id !== task.id), { id: task.id, tick }]);
    const refusal = await sendTicks((held) =>
      setTasks((all) => all?.map((one) => (one.id === held.id ? held : one)) ?? all),
    );
    // Its owner has deleted the chore, or ended the plan.
    if (refusal) void load();
    return !waitingTicks.peek().some(({ id }) => id === task.id);
  }

  return {
    tasks: tasks?.map((task) => ({ ...task, ...waiting.find(({ id }) => id === task.id)?.tick })) ?? null,
    /** Data loaded earlier stays visible, so an error is only shown without it. */
    problem: tasks ? null : problem,
    busy,
    load,
    toggle,
  };
}
