import { isRecord, readNumber } from '#/core/read';
import { keyValue, readAtStart } from '#/platform/keyValue';
import { STORAGE_KEYS } from '#/storage/keys';
import { storage } from '#/storage/storage';

/** Any of these shows that somebody has lived here already. */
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

const holdsData = (value: unknown): boolean =>
  Array.isArray(value) ? value.length > 0 : isRecord(value) && Object.keys(value).length > 0;

async function isUsed(): Promise<boolean> {
  if (holdsData(await storage.get(STORAGE_KEYS.PROFILE))) return true;
  const user = await storage.get<{ name?: unknown }>(STORAGE_KEYS.USER);
  if (typeof user?.name === 'string' && user.name.trim()) return true;
  const traces = await Promise.all(TRACES.map((key) => storage.get(key)));
  if (traces.some(holdsData)) return true;
  const budget = await storage.get<Record<string, unknown>>(STORAGE_KEYS.BUDGET);
  return (
    isRecord(budget) &&
    (budget.setup === true ||
      holdsData(budget.expenses) ||
      holdsData(budget.categories) ||
      (readNumber(budget.income) ?? 0) > 0)
  );
}

/** Whether this launch begins with the first-run intake: only where every look positively found an empty device. */
export const resolveOnboarding = (): Promise<boolean> =>
  isUsed().then(
    (used) => !used,
    () => false,
  );

/** Lies among the records, so that it goes when they go. */
const BEGUN = '@velmora:begun';

/** Somebody who has lived here before needn't wait for all those looks. */
export const hasBegun = (): boolean => readAtStart(BEGUN) === '1';

export async function rememberBeginning(isNew: boolean): Promise<void> {
  if (isNew === !hasBegun()) return;
  await (isNew ? keyValue.remove(BEGUN) : keyValue.set(BEGUN, '1')).catch(() => {});
}
