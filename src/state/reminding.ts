import { dayKey } from '#/core/days';
import { HEALTH_RECORDS } from '#/rules/profile/healthRecords';
import { tripOn } from '#/rules/travel/away';
import {
  dailyTime,
  getNotifPrefs,
  isCategoryEnabled,
  type NotifCategory,
} from '#/services/notifications/prefs';
import { type Owner, ofOne, ofRecords, type Want } from '#/services/reminders/owners';
import type { ClockTime, ReminderSource } from '#/services/reminders/registry';
import type { CollectionName, Collections } from './collections';
import type { RunningApp } from './running';

/** What an area's records want the user reminded of. The area itself schedules and cancels nothing. */
export type Reminding = {
  /** A change in one of these collections puts the reminders in order anew. */
  reads: readonly CollectionName[];
  /** The device remembers what is scheduled by these names: after a name has changed, all of it is scheduled anew. */
  sources(app: RunningApp): Record<string, ReminderSource>;
};

/** What tells whether somebody may fast, run or lose weight: for reminders of what would harm some. */
export const LIMITING: readonly CollectionName[] = HEALTH_RECORDS;

type Listed = {
  [Name in CollectionName]: Collections[Name] extends { id: string }[] ? Name : never;
}[CollectionName];
type Single = {
  [Name in CollectionName]: Collections[Name] extends unknown[] | null ? never : Name;
}[CollectionName];

/** Null until the collections have been read from the device. */
const onceRead =
  <Name extends CollectionName>({ store, state }: RunningApp, name: Name, also: readonly CollectionName[]) =>
  () =>
    store.isLoaded(name, ...also) ? state[name] : null;

const setterOf = <Name extends CollectionName>({ state }: RunningApp, name: Name) =>
  state[`set${name.charAt(0).toUpperCase()}${name.slice(1)}` as keyof typeof state] as (
    update: (value: Collections[Name]) => Collections[Name],
  ) => void;

type Options = {
  /** Other collections that its reminders name. */
  also?: readonly CollectionName[];
  /** The switch in the settings that turns them off. */
  category?: NotifCategory;
};

/** Every record of a collection is reminded of by itself, and knows what is scheduled for it. */
export const remindOfEach = <Name extends Listed>(
  app: RunningApp,
  name: Name,
  owner: Owner<Collections[Name] extends (infer Item)[] ? Item : never>,
  { also = [], category }: Options = {},
): ReminderSource =>
  ofRecords<{ id: string }>(
    onceRead(app, name, also) as () => { id: string }[] | null,
    setterOf(app, name) as never,
    owner as never,
    category && (() => isCategoryEnabled(category)),
  );

/** The same for a collection that is a single record. */
export const remindOfOne = <Name extends Single>(
  app: RunningApp,
  name: Name,
  owner: Owner<Collections[Name] & { id: string }>,
  { also = [] }: Pick<Options, 'also'> = {},
): ReminderSource =>
  ofOne<object>(
    onceRead(app, name, also) as () => object | null,
    setterOf(app, name) as never,
    owner as never,
  );

/**
 * One call a day for a whole collection, at a time that the user picks in the settings. It is about the home, so on the
 * days of a trip there is none.
 */
export const remindDaily = (
  { store, state }: RunningApp,
  name: CollectionName,
  category: 'cleaningDaily' | 'exerciseDaily',
  wants: (clock: ClockTime, now: Date) => Want[],
  also: readonly CollectionName[] = [],
): ReminderSource => ({
  async wishes(now) {
    if (!store.isLoaded(name, 'trips', ...also)) return null;
    const prefs = await getNotifPrefs();
    const wanted = prefs[category] ? wants(dailyTime(prefs, category), now) : [];
    return wanted
      .filter(({ when }) => !(when instanceof Date && tripOn(state.trips, dayKey(when))))
      .map(({ part = '', ...wish }) => ({ ...wish, key: part }));
  },
});
