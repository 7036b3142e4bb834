import { catchUpFocus } from '#/state/actions/focus';
import { running } from '#/state/running';

/** A block that ended while the app was closed counts, whichever screen is opened first. */
export async function catchUp(): Promise<void> {
  await running.store.load();
  catchUpFocus(running.state);
}
