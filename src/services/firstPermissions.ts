import { noteFailure } from '#/core/failure';
import { FIRST_PERMISSIONS } from '#/platform/firstPermissions';
import { storage } from '#/storage/storage';

const ASKED = 'first_run_perms_v1';

/**
 * Asks, once in the life of an install, what reminders and steps need. Answers whether it asked now; nobody is asked
 * again because they said no.
 */
export async function runFirstRunPermissions(): Promise<boolean> {
  if (await storage.get(ASKED)) return false;
  for (const ask of FIRST_PERMISSIONS) await ask().catch(noteFailure);
  await storage.set(ASKED, { at: Date.now() });
  return true;
}
