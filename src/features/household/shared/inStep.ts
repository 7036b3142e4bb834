import { withPatch } from '#/core/lists';
import { mergeTicks } from '#/rules/household/sharedPlan';
import { isOutOfReach } from '#/services/community/call';
import { fetchSharedPlan, subscribeSharedPlan, toggleSharedTask } from '#/services/household/sharedPlan';
import { sharedToken } from '#/services/household/sharedToken';
import { running } from '#/state/running';

const { store, state } = running;

/** The plan that is followed, and how to stop. */
let followed: { token: string; stop: () => void } | null = null;
let isBusy = false;
let isAsked = false;
let again: ReturnType<typeof setTimeout> | undefined;

/** Without a connection it is tried again so soon: a tick that has waited must reach the others. */
const AGAIN_MS = 10_000;

/** Answers whether the plan could be reached. */
async function exchange(token: string): Promise<boolean> {
  const plan = await fetchSharedPlan(token);
  // Ended from another phone of the same user.
  if (!plan.ok && plan.error === 'gone') await sharedToken.set(null);
  if (!plan.ok) return !isOutOfReach(plan.error);
  if (!store.isLoaded('cleaning')) return true;
  state.setCleaning((chores) => mergeTicks(chores, plan.tasks).tasks);
  for (const { id, tick } of mergeTicks(state.cleaning, plan.tasks).toSend) {
    const sent = await toggleSharedTask(id, tick);
    if (!sent.ok) return !isOutOfReach(sent.error);
    // The time that the plan has noted counts: it differs where this phone's clock is fast.
    const { local_id, changed_at } = sent.task;
    state.setCleaning((chores) =>
      withPatch(chores, local_id, (chore) => (chore.changed_at === tick.changed_at ? { changed_at } : {})),
    );
  }
  return true;
}

/** One exchange at a time. What changes meanwhile, or without a connection, is in the next one. */
async function exchangeSoon(): Promise<void> {
  isAsked = true;
  if (isBusy) return;
  clearTimeout(again);
  isBusy = true;
  try {
    while (isAsked && followed) {
      isAsked = false;
      const isReached = await exchange(followed.token);
      if (!isReached) again = setTimeout(exchangeSoon, AGAIN_MS);
    }
  } finally {
    isBusy = false;
  }
}

/** Follows the plan that is shared now: a new one, or none after it was ended or everything was erased. */
function follow(): void {
  const token = sharedToken.peek();
  if (token === (followed?.token ?? null)) return;
  followed?.stop();
  followed = null;
  if (!token) return;
  const ask = () => void exchangeSoon().catch((error) => console.warn('The plan could not be read', error));
  let seen = state.cleaning;
  const stops = [
    subscribeSharedPlan(token, ask),
    store.keeper.subscribe(() => {
      if (state.cleaning === seen) return;
      seen = state.cleaning;
      ask();
    }),
  ];
  followed = {
    token,
    stop: () => {
      for (const stop of stops) stop();
    },
  };
  ask();
}

let isFollowing = false;

/** As long as a plan is shared, its ticks and those of the user's own list are the same. */
export async function keepInStep(): Promise<void> {
  if (isFollowing) return;
  isFollowing = true;
  await sharedToken.get();
  sharedToken.subscribe(follow);
  follow();
}
