import { circleFast, syncCircle } from '#/services/community/circle';
import { running } from '#/state/running';

/** Whoever ended their fast without a connection ends it for the others as soon as there is one. */
export async function followCircle(): Promise<void> {
  if (!(await circleFast.get())) return;
  await running.store.load();
  await syncCircle(() => running.state.fasting);
}
