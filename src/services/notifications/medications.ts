import { isRecord, listOr, readText } from '#/core/read';
import { sweepRemoteOrphans } from './mirror';
import { cancel, listScheduled, type NotificationId } from './schedule';

type Owner = { refillNotifId?: unknown; times?: unknown };

/** The notices that the medications know of as theirs. */
export function ownedNotifIds(meds: unknown): Set<NotificationId> {
  const ids = listOr(meds)
    .filter(isRecord)
    .flatMap(({ refillNotifId, times }: Owner) => [
      refillNotifId,
      ...listOr(times)
        .filter(isRecord)
        .map(({ notifId }) => notifId),
    ]);
  return new Set(ids.map((id) => readText(id)).filter((id) => id !== null));
}

const MEDS = 'nat:med';

/** Of these ids, the notices of medications that no medication knows any more. */
export function medOrphanIds(ids: unknown, meds: unknown): NotificationId[] {
  const owned = ownedNotifIds(meds);
  return listOr(ids).filter(
    (id): id is NotificationId => typeof id === 'string' && id.startsWith(MEDS) && !owned.has(id),
  );
}

/**
 * Cancels, on the phone and at the backend, reminders of doses that no longer have to be taken. A course that begins or
 * ends soon has more notices than its record has fields for: those are `alsoOwned`.
 */
export async function sweepMedicationNotices(
  meds: unknown,
  alsoOwned: Iterable<NotificationId> = [],
): Promise<void> {
  const scheduled = (await listScheduled()).map(({ id }) => id);
  const owned = new Set([...ownedNotifIds(meds), ...alsoOwned]);
  for (const id of medOrphanIds(scheduled, meds)) if (!owned.has(id)) await cancel(id);
  await sweepRemoteOrphans(MEDS, owned);
}
