import { noteFailure } from '#/core/failure';
import { FIRST_PERMISSIONS } from '#/platform/firstPermissions';
import { wereNoticesAsked } from '#/services/notifications/permission';
import { storage } from '#/storage/storage';

const ASKED = 'first_run_perms_v1';

/**
 * Asks, once in the life of an install, what reminders and steps need. Answers whether it asked now; nobody is asked
 * again because they said no.
 */
export async function runFirstRunPermissions(): Promise<boolean> {
  if (await storage.get(ASKED)) return false;
  // Where the system asks now, the app needn't ask again with the first reminder.
  if (FIRST_PERMISSIONS.length) await wereNoticesAsked.set(true);
  for (const ask of FIRST_PERMISSIONS) await ask().catch(noteFailure);
  await storage.set(ASKED, { at: Date.now() });
  return true;
}
