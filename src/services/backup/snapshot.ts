import { isRecord, numberOr, readText } from '#/core/read';
import { readEverything, writeEverything } from '#/storage/device';
import { vault } from '#/storage/vault';
import { claimIdentity, getRecoveryCode, getUserId } from './identity';
import { isTooLong, shouldSkipKey } from './keep';

const VERSION = 1;

/** All that this install keeps, as texts by their keys. */
export type BackupSnapshot = {
  version: number;
  exportedAt: string;
  userId: string;
  recoveryCode: string;
  data: Record<string, string>;
  /** What was left out because it is too long. */
  skippedLarge: number;
  skippedLargeKeys: string[];
};

/** Fails when the device's store does. */
export async function exportAllData(): Promise<BackupSnapshot> {
  const [userId, recoveryCode] = await Promise.all([getUserId(), getRecoveryCode()]);
  await vault.flush();
  const data: Record<string, string> = {};
  const skippedLargeKeys: string[] = [];
  for (const [key, text] of Object.entries({ ...(await readEverything()), ...vault.unsaved() })) {
    if (shouldSkipKey(key)) continue;
    if (isTooLong(key, text)) skippedLargeKeys.push(key);
    else data[key] = text;
  }
  return {
    version: VERSION,
    exportedAt: new Date().toISOString(),
    userId,
    recoveryCode,
    data,
    skippedLarge: skippedLargeKeys.length,
    skippedLargeKeys,
  };
}

/** Puts everything back, all or nothing; the running app shows it at once. When it fails, nothing has changed. */
export async function restoreAllData(snapshot: unknown): Promise<true> {
  if (!isRecord(snapshot) || !isRecord(snapshot.data)) throw new Error('bad-snapshot');
  if (numberOr(snapshot.version, VERSION) > VERSION) throw new Error('newer-version');
  const texts = Object.entries(snapshot.data).filter(
    (entry): entry is [string, string] => typeof entry[1] === 'string',
  );
  await vault.rewrite(() => writeEverything(Object.fromEntries(texts)));
  await claimIdentity({
    userId: readText(snapshot.userId) ?? undefined,
    recoveryCode: readText(snapshot.recoveryCode) ?? undefined,
  });
  return true;
}
