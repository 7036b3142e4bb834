import { noteFailure } from '#/core/failure';
import { isRecord, readNumber, recordOr, textOr } from '#/core/read';
import { keyValue, readAtStart } from '#/platform/keyValue';
import { readValue } from '#/storage/device';
import { STORAGE_KEYS, type StorageName } from '#/storage/keys';
import { keyOf } from '#/storage/storage';

/** If one of these contains data, the app was used before. */
const TRACES = [
  STORAGE_KEYS.CHILDREN,
  STORAGE_KEYS.AGENDA,
  STORAGE_KEYS.MEALS,
  STORAGE_KEYS.SHOPPING,
  STORAGE_KEYS.CLEANING,
  STORAGE_KEYS.EXERCISE,
  STORAGE_KEYS.SELFCARE,
  STORAGE_KEYS.SCHOOL,
  STORAGE_KEYS.HABITS,
  STORAGE_KEYS.MEALPREP,
  STORAGE_KEYS.WATER,
  STORAGE_KEYS.MEDS,
  STORAGE_KEYS.MOOD,
  STORAGE_KEYS.GOALS,
  STORAGE_KEYS.SAVED_PLANS,
] as const;

/** Throws if the device can't be read, so that an existing user isn't taken for a new one. */
const look = (name: StorageName): Promise<unknown> => readValue(keyOf(name));

const holdsData = (value: unknown): boolean =>
  Array.isArray(value) ? value.length > 0 : isRecord(value) && Object.keys(value).length > 0;

async function isUsed(): Promise<boolean> {
  if (holdsData(await look(STORAGE_KEYS.PROFILE))) return true;
  if (textOr(recordOr(await look(STORAGE_KEYS.USER)).name)) return true;
  const traces = await Promise.all(TRACES.map(look));
  if (traces.some(holdsData)) return true;
  const budget = await look(STORAGE_KEYS.BUDGET);
  return (
    isRecord(budget) &&
    (budget.setup === true ||
      holdsData(budget.expenses) ||
      holdsData(budget.categories) ||
      (readNumber(budget.income) ?? 0) > 0)
  );
}

/** Whether the app starts with the first questions: only if everything could be read and there is no data. */
export const resolveOnboarding = (): Promise<boolean> =>
  isUsed().then(
    (used) => !used,
    () => false,
  );

/** Marks that the app was used before. It is stored with the records, so that it is deleted with them. */
const BEGUN = '@velmora:begun';

/** Read synchronously, so that an existing user doesn't have to wait for the reading above. */
export const hasBegun = (): boolean => readAtStart(BEGUN) === '1';

export async function rememberBeginning(isNew: boolean): Promise<void> {
  if (isNew === !hasBegun()) return;
  await (isNew ? keyValue.remove(BEGUN) : keyValue.set(BEGUN, '1')).catch(noteFailure);
}
