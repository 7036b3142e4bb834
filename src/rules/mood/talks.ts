import { addDays, type DayKey } from '#/core/days';
import { groupedBy, rememberFor } from '#/core/remember';
import { type Written, writtenOn } from './journal';
import type { JournalEntry, MoodEntry } from './record';
import type { ToldNews } from './toldNews';

// What somebody told in a talk of whom they have lost counts like a note. The talk itself isn't kept for it, only the fewest
// words that say the same, "Hoy ha muerto Antonio", in the name of an entry.

const GIST = 'gist ';
const DAY_LENGTH = '2026-05-12'.length;

const gistsIn = rememberFor((told: ToldNews) =>
  Object.keys(told)
    .filter((name) => name.startsWith(GIST))
    .map((name) => name.slice(GIST.length))
    .map((gist) => ({ day: gist.slice(0, DAY_LENGTH), text: gist.slice(DAY_LENGTH + 1) })),
);

const pagesIn = rememberFor((told: ToldNews) =>
  groupedBy(({ dateISO }: JournalEntry) => dateISO)(
    gistsIn(told).map(({ day, text }): JournalEntry => ({ dateISO: day, good: [], note: text, mood: null })),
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

type Notes = { journal?: readonly JournalEntry[]; mood?: readonly MoodEntry[]; toldNews?: ToldNews };

const NONE: readonly never[] = [];

/** All that somebody told on a day: in the diary, beside a mood, or in a talk. */
export const toldOn = ({ journal = NONE, mood = NONE, toldNews }: Notes, day: DayKey): readonly Written[] => {
  const written = writtenOn(journal, mood, day);
  const talks = toldNews && pagesIn(toldNews).get(day);
  return talks ? [...written, ...talks] : written;
};
