import { noteFailure } from '#/core/failure';
import { oneOf } from '#/core/read';
import { keyValue, readAtStart } from '#/platform/keyValue';
import type { StartKey } from '#/platform/startKeys';

/**
 * A choice of the user that the first frame depends on. It lies outside the app state as a bare word, and is
 * published as a process-wide value, from which theme and texts take it without waiting.
 * A word that is not allowed reads as the fallback.
 */
function createPref<Word extends string>(
  key: StartKey,
  allowed: readonly Word[],
  fallback: Word,
  published: string,
) {
  const normal = (value: unknown) => oneOf(value, allowed, fallback);
  const everyone = globalThis as Record<string, unknown>;
  let writing: Promise<unknown> = Promise.resolve();

  return {
    key,
    getSync: (): Word => normal(everyone[published]),
    /** Called once, before anything is drawn. */
    publish: (): void => {
      everyone[published] = normal(readAtStart(key));
    },
    load: (): Promise<Word> => keyValue.get(key).then(normal, (): Word => fallback),
    /** Two quick choices are written in order, so the last one stays. One that can't be stored holds until the app closes. */
    save(value: unknown): Promise<Word> {
      const word = normal(value);
      const saved = writing
        .then(() => keyValue.set(key, word))
        .catch(noteFailure)
        .then(() => {
          everyone[published] = word;
          return word;
        });
      writing = saved;
      return saved;
    },
  };
}

export const themePref = createPref(
  'gavro.themePref',
  ['light', 'dark', 'auto'],
  'auto',
  '__GAVRO_THEME_PREF__',
);

export const langPref = createPref('gavro.langPref', ['es', 'en', 'auto'], 'auto', '__GAVRO_LANG_PREF__');

/** A copy of the profile's 12- or 24-hour clock: the profile itself is read after the first times are shown. */
export const clockPref = createPref(
  'gavro.clockPref',
  ['12h', '24h', 'auto'],
  'auto',
  '__GAVRO_CLOCK_PREF__',
);

export type ThemePref = ReturnType<typeof themePref.getSync>;
export type LangPref = ReturnType<typeof langPref.getSync>;

export const {
  key: THEME_KEY,
  getSync: getThemePrefSync,
  load: loadThemePref,
  save: saveThemePref,
} = themePref;
export const { key: LANG_KEY, getSync: getLangPrefSync, load: loadLangPref, save: saveLangPref } = langPref;
