import { dayKey } from '#/core/days';
import { attempt, isRecord, recordOr } from '#/core/read';
import { t } from '#/i18n/t';
import { keyValue } from '#/platform/keyValue';
import { shareFile, writeTextFile } from '#/platform/textFile';
import { isIdentity, NO_COPY_IS_OWN, opensSharedPlan, shouldSkipKey } from '#/services/backup/keep';
import { readValue, writeEverything } from '#/storage/device';
import { isOfDevice, STORAGE_KEYS, type StorageName } from '#/storage/keys';
import { keyOf } from '#/storage/storage';
import { COLLECTIONS } from './collections';
import { running } from './running';

const FILE_VERSION = 2;
const FORMER_NAMES = ['TOLVEX', 'Gavro'];
const brand = () => t('brand.name') || 'TOLVEX';

/** Files of the first version called some collections by shorter names. */
const FIRST_NAMES: Record<string, StorageName> = {
  user: 'user',
  children: 'children',
  agenda: 'agenda_events',
  meals: 'meals_plan',
  shopping: 'shopping_list',
  cleaning: 'cleaning_tasks',
  exercise: 'exercise_plan',
  selfcare: 'selfcare_routines',
  school: 'school_payments',
  registros: 'registros',
};

/** `others` is what areas keep beside the collections, by its keys: the layout of the home, own prices, a workout. */
export type DataEnvelope = {
  version: number;
  data: Record<string, unknown>;
  others?: Record<string, unknown>;
};
export type ImportCheck = { ok: true; envelope: DataEnvelope } | { ok: false; error: string };

const COLLECTION_KEYS: ReadonlySet<string> = new Set(Object.values(STORAGE_KEYS).map(keyOf));

/** What belongs to this device, or opens the user's backups, has no place in a file that anybody can read. */
const isOther = (key: string) =>
  !COLLECTION_KEYS.has(key) &&
  !key.includes('#') &&
  !shouldSkipKey(key) &&
  !isIdentity(key) &&
  !opensSharedPlan(key) &&
  !isOfDevice(key);

/** Lists and records as such, so that they can be read; all else as the text that is stored. */
async function readOther(key: string): Promise<unknown> {
  const value = await readValue(key).catch(() => null);
  return typeof value === 'object' && value !== null ? value : keyValue.get(key);
}

/**
 * Writes all that the user has saved into one readable file. `missing` names those that could not be read,
 * so that nobody takes half a copy for a whole one.
 */
export async function exportAllData(): Promise<{ uri: string; filename: string; missing: StorageName[] }> {
  await running.store.keeper.flush();
  const data: Record<string, unknown> = {};
  const missing: StorageName[] = [];
  const unsaved = running.store.keeper.unsaved();
  for (const name of Object.values(STORAGE_KEYS)) {
    try {
      const text = unsaved[keyOf(name)];
      const value = text ? JSON.parse(text) : await readValue(keyOf(name));
      if (value !== null) data[name] = value;
    } catch (error) {
      console.warn(`${name} could not be exported`, error);
      missing.push(name);
    }
  }
  const others: Record<string, unknown> = {};
  for (const key of (await keyValue.keys()).filter(isOther)) others[key] = await readOther(key);
  const file = { app: brand(), version: FILE_VERSION, exportedAt: new Date().toISOString(), data, others };
  const filename = `tolvex-respaldo-${dayKey()}.json`;
  return { uri: await writeTextFile(filename, JSON.stringify(file, null, 2)), filename, missing };
}

export async function shareExport(uri: string): Promise<void> {
  if (!uri) throw new Error('shareExport: uri is required');
  const shared = await shareFile(uri, {
    mimeType: 'application/json',
    uniformType: 'public.json',
    dialogTitle: t('exportData.dialogTitle'),
  });
  if (!shared) throw new Error(t('exportData.errorSharingUnavailable'));
}

/** Looks whether a text is a file that this app wrote. Never throws. */
export function parseImport(text: unknown): ImportCheck {
  const refuse = (error: string): ImportCheck => ({ ok: false, error });
  if (typeof text !== 'string' || !text.trim()) return refuse(t('exportData.errorEmpty'));
  const file = attempt<unknown>(
    () => JSON.parse(text.trim()),
    () => undefined,
  );
  if (file === undefined) return refuse(t('exportData.errorInvalidJson'));
  if (typeof file !== 'object' || file === null) return refuse(t('exportData.errorUnrecognizedFormat'));
  const { app, version, data, others } = file as Record<string, unknown>;
  if (![brand(), ...FORMER_NAMES].includes(app as string))
    return refuse(t('exportData.errorNotBackup', { app: brand() }));
  if (typeof version !== 'number') return refuse(t('exportData.errorUnknownVersion'));
  if (version > FILE_VERSION) return refuse(t('exportData.errorNewerVersion'));
  if (typeof data !== 'object' || data === null || !Object.keys(data).length)
    return refuse(t('exportData.errorNoData'));
  return {
    ok: true,
    envelope: { version, data: data as Record<string, unknown>, ...(isRecord(others) && { others }) },
  };
}

const collections = new Map(Object.values(COLLECTIONS).map((collection) => [collection.name, collection]));

/** Whether the value is a collection of this name: a damaged file must not replace good data. */
function isFit(name: StorageName, value: unknown): boolean {
  const collection = collections.get(name);
  return !collection || value === null || collection.read(value) !== undefined;
}

/**
 * Puts the collections of a file in the place of those on the device, all or none, and answers how many are there
 * now. The running app shows them at once. Fails when the device can't write.
 */
export async function applyImport(envelope: Partial<DataEnvelope>): Promise<number> {
  const version = typeof envelope.version === 'number' ? envelope.version : FILE_VERSION;
  const known = new Set<string>(Object.values(STORAGE_KEYS));
  const texts: Record<string, string> = {};
  for (const [given, value] of Object.entries(isRecord(envelope.data) ? envelope.data : {})) {
    const name = (
      version <= 1 && Object.hasOwn(FIRST_NAMES, given) ? FIRST_NAMES[given]! : given
    ) as StorageName;
    if (known.has(name) && isFit(name, value)) texts[keyOf(name)] = JSON.stringify(value);
  }
  const count = Object.keys(texts).length;
  for (const [key, value] of Object.entries(recordOr(envelope.others)))
    if (isOther(key)) texts[key] = typeof value === 'string' ? value : JSON.stringify(value);
  if (count) {
    Object.assign(texts, NO_COPY_IS_OWN);
    await running.store.keeper.rewrite(
      () => writeEverything(texts),
      (key) => Object.hasOwn(texts, key),
    );
  }
  return count;
}
