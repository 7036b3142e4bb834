import { isRecord } from '#/core/read';
import { COLLECTIONS, type CollectionName } from './collections';
import { running } from './running';

/** What the app files by itself, whoever looks in. */
const BY_ITSELF: ReadonlySet<string> = new Set<CollectionName>([
  'activeDays',
  'activityLog',
  'discoveryState',
  'graph',
  'hiddenModules',
  'homeAffinity',
  'moduleOrder',
  'orchHistory',
  'userBlueprint',
]);

/** Whether anything stands in a value: not in one that was only laid out, with empty lists and zeros. */
function holds(value: unknown): boolean {
  if (Array.isArray(value)) return value.length > 0;
  return isRecord(value) ? Object.values(value).some(holds) : Boolean(value);
}

/** Whether somebody's life is on this phone. */
export async function isInhabited(): Promise<boolean> {
  const { state, store } = running;
  await store.load();
  return store.names.some((name) => {
    const value = state[name];
    // What nobody has touched is what it began with.
    return value !== COLLECTIONS[name].initial && !BY_ITSELF.has(name) && holds(value);
  });
}
