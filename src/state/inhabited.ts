import { isRecord } from '#/core/read';
import { COLLECTIONS, type CollectionName } from './collections';
import { running } from './running';

/** Collections that the app fills by itself, also for somebody who has entered nothing. */
const BY_ITSELF: ReadonlySet<string> = new Set<CollectionName>([
  'activeDays',
  'activityLog',
  'discoveryState',
  'doneDays',
  'graph',
  'hiddenModules',
  'homeAffinity',
  'moduleOrder',
  'orchHistory',
  'readTasks',
  'userBlueprint',
]);

/** Whether a value holds anything: `{ log: [], startedAt: null }` doesn't. */
function holds(value: unknown): boolean {
  if (Array.isArray(value)) return value.length > 0;
  return isRecord(value) ? Object.values(value).some(holds) : Boolean(value);
}

/** Whether this phone holds any records that a user has entered. */
export async function isInhabited(): Promise<boolean> {
  const { state, store } = running;
  await store.load();
  return store.names.some((name) => {
    const value = state[name];
    // A collection that nobody has changed is still its initial value.
    return value !== COLLECTIONS[name].initial && !BY_ITSELF.has(name) && holds(value);
  });
}
