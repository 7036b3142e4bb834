import { createQueue } from '#/core/queue';
import { numberOr, textList } from '#/core/read';
import { t } from '#/i18n/t';
import { watchAppPhase } from '#/platform/appState';
import { createStored } from '#/storage/stored';
import { getClient } from '../backend';
import { showToast } from '../toast';
import { type CipherError, decryptBackup, encryptBackup, lookupIdFor } from './cipher';
import { getRecoveryCode } from './identity';
import { rememberedPin } from './remembered';
import { exportAllData, restoreAllData } from './snapshot';

export type BackupReason =
  | 'no-backend'
  | 'no-pin'
  | 'missing'
  | 'upload-failed'
  | 'fetch-failed'
  | 'wrong-pin'
  | 'bad-blob'
  | 'newer-version'
  | 'not-found'
  | 'error'
  | 'off'
  | 'elsewhere'
  | 'throttled';

export type BackupResult =
  | { ok: true; size?: number; skippedLarge?: number; skippedLargeKeys?: string[] }
  | { ok: false; reason: BackupReason; error?: string };

/** What is being done right now, for whoever waits. */
export type BackupStep = 'gather' | 'lock' | 'send' | 'fetch' | 'open' | 'write';
type Tell = (step: BackupStep) => void;

const refuse = (reason: BackupReason, error?: string): BackupResult => ({ ok: false, reason, error });
const messageOf = (error: unknown) => (error instanceof Error ? error.message : String(error));

/**
 * One after the other: an automatic backup that began with the former PIN must not end after one with the new PIN,
 * nor bring back what was deleted meanwhile.
 */
const inTurn = createQueue();

const orError = (task: () => Promise<BackupResult>): Promise<BackupResult> =>
  inTurn(task).catch((error) => refuse('error', messageOf(error)));

/** Ten years on a slow line take minutes; a line that says nothing for longer will not speak again. */
const PATIENCE_MS = 10 * 60_000;

type Procedure = 'backup_upsert' | 'backup_get' | 'backup_exists' | 'backup_mark' | 'backup_delete';

async function call(
  procedure: Procedure,
  code: string,
  more: Record<string, unknown> = {},
  control = new AbortController(),
) {
  const backend = getClient();
  if (!backend) throw new Error('no-backend');
  const timer = setTimeout(() => control.abort(), PATIENCE_MS);
  try {
    const values = { p_lookup_id: lookupIdFor(code), ...more };
    return await backend.rpc(procedure, values).abortSignal(control.signal);
  } finally {
    clearTimeout(timer);
  }
}

/** When a copy last reached the server from here; 0 when none did. */
export const lastBackup = createStored<number>({
  key: '@gavro:backup:last',
  initial: 0,
  read: (stored) => numberOr(stored, 0),
});

/** How the copies that this phone has sent or opened begin. No two copies begin alike. */
const ownMarks = createStored<string[]>({ key: '@gavro:backup:marks', initial: [], read: textList });
const markOf = (copy: string) => copy.slice(0, 48);

async function upload(pin: string, tell?: Tell, control?: AbortController): Promise<BackupResult> {
  if (!getClient()) return refuse('no-backend');
  if (!pin) return refuse('no-pin');
  tell?.('gather');
  const snapshot = await exportAllData();
  const { recoveryCode, skippedLarge, skippedLargeKeys } = snapshot;
  tell?.('lock');
  const blob = await encryptBackup(snapshot, recoveryCode, pin);
  tell?.('send');
  // The copy may arrive although its answer gets lost.
  await ownMarks.set((known) => [...known, markOf(blob)]);
  const values = { p_ciphertext: blob, p_size: blob.length };
  const { error } = await call('backup_upsert', recoveryCode, values, control);
  if (error) return refuse('upload-failed', error.message);
  await Promise.all([lastBackup.set(Date.now()), ownMarks.set([markOf(blob)])]);
  return { ok: true, size: blob.length, skippedLarge, skippedLargeKeys };
}

/** The copy that is being made by itself. It makes way for whatever the user asks for. */
let automatic: AbortController | null = null;

export function uploadBackup({ pin, tell }: { pin: string; tell?: Tell }): Promise<BackupResult> {
  automatic?.abort();
  return orError(() => upload(pin, tell));
}

const REASONS: Partial<Record<string, BackupReason>> = {
  'wrong-code-or-pin': 'wrong-pin',
  'newer-version': 'newer-version',
  'bad-blob': 'bad-blob',
} satisfies Record<CipherError, BackupReason>;

/**
 * From now on this phone's copies take the place of the one it came from: locked with a PIN remembered for another
 * copy, they would be lost to whoever knows only this one. So no copy is made by itself until the PIN is the new one,
 * also when the phone gives up half-way.
 */
async function restoreWithPin(snapshot: unknown, pin: string): Promise<void> {
  const auto = await autoBackup.get();
  await autoBackup.set('0');
  try {
    await restoreAllData(snapshot);
  } catch (error) {
    await autoBackup.set(auto);
    throw error;
  }
  try {
    if (await rememberedPin.get()) await rememberedPin.set(pin);
    await autoBackup.set(auto);
  } catch (error) {
    console.warn('The PIN could not be kept', error);
  }
}

type Restoring = { code: string; pin: string; tell?: Tell };

/** The code must be the one that locked the backup, letter for letter (`normalizeRecoveryCode`). */
export function downloadAndRestore({ code, pin, tell }: Restoring): Promise<BackupResult> {
  automatic?.abort();
  return orError(async () => {
    if (!getClient()) return refuse('no-backend');
    if (!code || !pin) return refuse('missing');
    tell?.('fetch');
    const { data, error } = await call('backup_get', code);
    if (error) return refuse('fetch-failed', error.message);
    if (!data) return refuse('not-found');
    try {
      tell?.('open');
      const snapshot = await decryptBackup(String(data), code, pin);
      tell?.('write');
      await restoreWithPin(snapshot, pin);
      await ownMarks.set([markOf(String(data))]);
      return { ok: true };
    } catch (problem) {
      const message = messageOf(problem);
      return refuse(REASONS[message] ?? 'error', message);
    }
  });
}

/** Whether the server keeps a copy; null when it could not be asked. */
export async function findCloudBackup(code: string): Promise<boolean | null> {
  if (!code || !getClient()) return null;
  return call('backup_exists', code).then(
    ({ data, error }) => (error ? null : Boolean(data)),
    () => null,
  );
}

export const hasCloudBackup = async (code: string): Promise<boolean> => Boolean(await findCloudBackup(code));

/** Answers whether the server has deleted it. What lies on the phone stays. */
export async function deleteCloudBackup(code: string): Promise<boolean> {
  if (!code || !getClient()) return false;
  automatic?.abort();
  return inTurn(async () => {
    const { error } = await call('backup_delete', code);
    if (error) return false;
    // Whoever deletes the copy does not want the next one tonight.
    await Promise.all([lastBackup.set(0), autoBackup.set('0')]);
    return true;
  }).catch(() => false);
}

export const AUTO_KEY = '@gavro:backup:auto';
/** "1" while a copy is made whenever the app is left. */
export const autoBackup = createStored<string>({ key: AUTO_KEY, initial: '0', bare: true, read: String });
const autoLast = createStored<string>({
  key: '@gavro:backup:autoLast',
  initial: '0',
  bare: true,
  read: String,
});
const REST_MS = 20 * 3_600_000;

/** The user's next return to the app. */
const comingBack = () =>
  new Promise<void>((resolve) => {
    const stop = watchAppPhase((phase) => {
      if (phase !== 'active') return;
      stop();
      resolve();
    });
  });

/**
 * Whoever restores their copy on a new phone goes on with the same code there. The old phone, in a drawer or with a
 * child, must not put its old records in the place of the new ones. A phone without a connection learns here that it
 * needn't gather ten years.
 */
async function whyNotSend(control: AbortController): Promise<BackupResult | null> {
  if (!getClient()) return refuse('no-backend');
  const { data, error, status } = await call('backup_mark', await getRecoveryCode(), {}, control);
  // A backend that was not brought up to date doesn't know the question.
  if (error && status !== 404) return refuse('upload-failed', error.message);
  const own = await ownMarks.get();
  if (typeof data !== 'string' || !own.length || own.includes(data)) return null;
  await autoBackup.set('0');
  return refuse('elsewhere');
}

async function backUpByItself(): Promise<BackupResult> {
  if ((await autoBackup.get()) !== '1') return refuse('off');
  const pin = await rememberedPin.get();
  if (!pin) {
    await autoBackup.set('0');
    return refuse('no-pin');
  }
  const now = Date.now();
  // A clock that was once wrong by years must not put the next copy off by years.
  if (Math.abs(now - numberOr(await autoLast.get(), 0)) < REST_MS) return refuse('throttled');
  automatic = new AbortController();
  const refusal = await whyNotSend(automatic);
  if (refusal) return refusal;
  const result = await upload(pin, undefined, automatic);
  if (result.ok) await autoLast.set(String(now));
  return result;
}

/** Called whenever the app is left. */
export async function maybeAutoBackup(): Promise<BackupResult> {
  const back = comingBack();
  const result = await orError(backUpByItself);
  if (!result.ok && (result.reason === 'no-pin' || result.reason === 'elsewhere')) {
    // Whoever has left sees nothing: they are told when they are here again.
    const why = result.reason === 'no-pin' ? 'message' : 'elsewhere';
    const [title, message] = [t('backup.autoOff.title'), t(`backup.autoOff.${why}`)];
    void back.then(() => showToast({ tone: 'warn', title, message }));
  }
  return result;
}
