import { oneOf } from '#/core/read';
import { getLang, type Lang, SUPPORTED } from '#/i18n/language';
import { createStored } from '#/storage/stored';
import type { RunningApp } from '../running';

/** The language in which the app has written into the records: a restored copy may come from a phone with another one. */
const writtenIn = createStored<Lang | null>({
  key: '@gavro:writtenIn',
  initial: null,
  read: (value) => oneOf(value, SUPPORTED, null),
});

/**
 * After the language has changed, what the app itself has written into the records reads in the new one. `switchedFrom` is
 * the old one, where it has just been chosen.
 */
export async function followLanguage(
  { store, state }: RunningApp,
  switchedFrom: Lang | null = null,
): Promise<void> {
  const lang = getLang();
  const before = (await writtenIn.get()) ?? switchedFrom;
  if (before === lang) return;
  if (before) {
    const [{ retellRecords }] = await Promise.all([import('./retold'), store.load()]);
    await retellRecords(state);
  }
  await writtenIn.set(lang);
}
