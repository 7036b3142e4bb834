import { running } from '#/state/running';
import { STORAGE_KEYS } from '#/storage/keys';
import { storage } from '#/storage/storage';

/** The home, too, shows who owes whom. For those who share their money with nobody, nothing is loaded. */
export async function followCouple(): Promise<void> {
  if (!(await storage.get(STORAGE_KEYS.COUPLE_GROUP))) return;
  const { followCoupleSpace } = await import('#/state/actions/couple');
  await running.store.load();
  await followCoupleSpace(running.state);
}
