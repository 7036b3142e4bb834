import { addDays, type DayKey } from '#/core/days';
import { groupedBy, rememberFor } from '#/core/remember';
import { type Written, writtenOn } from './journal';
import type { JournalEntry, MoodEntry } from './record';
import type { ToldNews } from './toldNews';

// What somebody told in a talk of whom they have lost counts like a note. The talk itself isn't kept for it, only the fewest
// words that say the same, "Hoy ha muerto Antonio", in the name of an entry.

const GIST = 'gist ';
const DAY_LENGTH = '2026-05-12'.length;

const gistsOf = (told: ToldNews, kind: string) =>
  Object.keys(told)
    .filter((name) => name.startsWith(kind))
    .map((name) => name.slice(kind.length))
    .map((gist) => ({ day: gist.slice(0, DAY_LENGTH), text: gist.slice(DAY_LENGTH + 1) }));
const gistsIn = rememberFor((told: ToldNews) => gistsOf(told, GIST));

/** The same of a note that tells it in words that no list has. Behind it stands the name of its text: it goes with the note. */
const MEANT = 'meant ';
const meantIn = rememberFor((told: ToldNews) =>
  gistsOf(told, MEANT).map(({ day, text }) => {
    const end = text.lastIndexOf(' ');
    return { day, text: text.slice(0, end), note: text.slice(end + 1) };
  }),
);
const meantBy = (day: DayKey, gist: string, note: string): string => `${MEANT}${day} ${gist} ${note}`;

/** What these notes mean, and what is known of others that are still there. */
export const withMeant = (
  told: ToldNews,
  isThere: (day: DayKey, note: string) => boolean,
  found: readonly { day: DayKey; gist: string; note: string }[],
): [string, 'lasts'][] =>
  [
    ...meantIn(told)
      .filter(({ day, note }) => isThere(day, note))
      .map(({ day, text, note }) => meantBy(day, text, note)),
    ...found.map(({ day, gist, note }) => meantBy(day, gist, note)),
  ].map((name) => [name, 'lasts']);

/** Without what was only heard between the lines: no medicine falls silent by it. */
export const saidPlainly = rememberFor(
  (told: ToldNews): ToldNews =>
    meantIn(told).length
      ? Object.fromEntries(Object.entries(told).filter(([name]) => !name.startsWith(MEANT)))
      : told,
);

const pagesIn = rememberFor((told: ToldNews) =>
  groupedBy(({ dateISO }: JournalEntry) => dateISO)(
    [...gistsIn(told), ...meantIn(told)].map(
      ({ day, text }): JournalEntry => ({ dateISO: day, good: [], note: text, mood: null }),
    ),
  ),
);

/** Adds what a talk has told, in the fewest words. */
export const withGists = (told: ToldNews, day: DayKey, gists: readonly string[]): ToldNews =>
  gists.length
    ? { ...told, ...Object.fromEntries(gists.map((gist) => [`${GIST}${day} ${gist}`, 'lasts'])) }
    : told;

/** Those of so many days. */
export const gistsSince = (told: ToldNews, today: DayKey, days: number): ToldNews =>
  gistsIn(told)
    .filter(({ day }) => day > addDays(today, -days))
    .reduce((kept: ToldNews, { day, text }) => withGists(kept, day, [text]), {});

/** Without the gists that are left out, by their day and their words. */
export const gistsOnly = (told: ToldNews, isKept: (day: DayKey, gist: string) => boolean): ToldNews =>
  Object.fromEntries(
    Object.entries(told).filter(([name]) => {
      const kind = [GIST, MEANT].find((one) => name.startsWith(one));
      if (!kind) return true;
      const gist = name.slice(
        kind.length + DAY_LENGTH + 1,
        kind === MEANT ? name.lastIndexOf(' ') : undefined,
      );
      return isKept(name.slice(kind.length, kind.length + DAY_LENGTH), gist);
    }),
  );

type Notes = { journal?: readonly JournalEntry[]; mood?: readonly MoodEntry[]; toldNews?: ToldNews };

const NONE: readonly never[] = [];

/** All that somebody told on a day: in the diary, beside a mood, or in a talk. */
export const toldOn = ({ journal = NONE, mood = NONE, toldNews }: Notes, day: DayKey): readonly Written[] => {
  const written = writtenOn(journal, mood, day);
  const talks = toldNews && pagesIn(toldNews).get(day);
  return talks ? [...written, ...talks] : written;
};
