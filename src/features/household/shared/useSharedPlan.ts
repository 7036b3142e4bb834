import { useCallback, useEffect, useState } from 'react';
import { withPatch } from '#/core/lists';
import { asTheirs, isTicked, type SharedPlanTask, type Tick } from '#/rules/household/sharedPlan';
import { fetchSharedPlan, subscribeSharedPlan, toggleSharedTask } from '#/services/household/sharedPlan';
import { joinedChores, joinedPlan, keepJoined, sharedToken } from '#/services/household/sharedToken';
import { useNewest } from '#/ui/useNewest';

type Problem = 'gone' | 'failed';

/** Kept before it is shown: whoever leaves at once finds their chores on the home. */
async function readAndKeep(token: string) {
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
  const [sent, setSent] = useState<Readonly<Record<string, Tick>>>({});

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

  /** Returns whether the server has stored the tick. */
  async function toggle(task: SharedPlanTask, by: string | null): Promise<boolean> {
    const now = new Date().toISOString();
    const done = !isTicked(task);
    const tick: Tick = { done, done_by: done ? by : null, done_at: done ? now : null, changed_at: now };
    setSent((all) => ({ ...all, [task.id]: tick }));
    // The home doesn't ask for it any more.
    const keep = ({ done: isDone, done_at }: Tick) =>
      void joinedChores.set(
        (all) => all && { ...all, chores: withPatch(all.chores, task.local_id, { done: isDone, done_at }) },
      );
    keep(tick);
    const answer = await toggleSharedTask(task.id, tick);
    if (!answer.ok) keep(task);
    if (answer.ok) {
      setTasks((all) => all?.map((one) => (one.id === task.id ? answer.task : one)) ?? all);
    }
    setSent(({ [task.id]: last, ...others }) =>
      last && last !== tick ? { ...others, [task.id]: last } : others,
    );
    return answer.ok;
  }

  return {
    tasks: tasks?.map((task) => ({ ...task, ...sent[task.id] })) ?? null,
    /** Data loaded earlier stays visible, so an error is only shown without it. */
    problem: tasks ? null : problem,
    busy,
    load,
    toggle,
  };
}
