import { running } from '#/state/running';
import { LEFT_COUPLE_GROUP, STORAGE_KEYS } from '#/storage/keys';
import { storage } from '#/storage/storage';

/**
 * Keeps the couple's data up to date for the home, which shows who owes whom. Loads nothing if the user was never
 * connected with anybody.
 */
export async function followCouple(): Promise<void> {
  if (!(await storage.get(STORAGE_KEYS.COUPLE_GROUP)) && !(await storage.get(LEFT_COUPLE_GROUP))) return;
  const { followCoupleSpace } = await import('#/state/actions/couple');
  await running.store.load();
  await followCoupleSpace(running.state);
}
