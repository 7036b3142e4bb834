import { eraseFiles } from '#/platform/ownFiles';
import { rememberedPin } from '#/services/backup/remembered';
import { eraseRecords } from '#/storage/storage';
import { running } from './running';

export type Erased = 'notices' | 'files' | 'records';

async function eraseNotices() {
  const { cancelAll, getScheduledCount } = await import('#/services/notifications/schedule');
  await cancelAll();
  if (await getScheduledCount()) throw new Error('Some notices are still scheduled');
}

async function eraseRecordsAndPin() {
  await running.store.keeper.rewrite(eraseRecords);
  await rememberedPin.forget();
}

/** Notices first: once the records are gone, nobody knows any more what was scheduled for them. */
const STEPS: readonly (readonly [Erased, () => Promise<unknown> | undefined])[] = [
  ['notices', eraseNotices],
  ['files', eraseFiles],
  ['records', eraseRecordsAndPin],
];

/** Takes the user's life off the device and out of memory. Answers what could not be removed. */
export async function eraseEverything(): Promise<Erased[]> {
  const left: Erased[] = [];
  for (const [what, erase] of STEPS) {
    try {
      await erase();
    } catch (error) {
      console.warn(`Not everything could be erased: ${what}`, error);
      left.push(what);
    }
  }
  return left;
}
