import { catchUpFocus } from '#/state/actions/focus';
import { running } from '#/state/running';

/** Counts a block that ended while the app was closed. */
export async function followFocus(): Promise<void> {
  await running.store.load('focusRun');
  catchUpFocus(running.state);
}
