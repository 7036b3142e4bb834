import { addDays, type DayKey } from '#/core/days';
import { groupedBy, rememberFor } from '#/core/remember';
import { fold } from '#/core/text';
import { moodsOn } from './day';
import type { JournalEntry, MoodEntry } from './record';

type Journal = readonly JournalEntry[];

/** Things worth keeping that a page has lines for. */
export const GOOD_LINES = 3;

const isWritten = (text: string) => text.trim() !== '';

/** The lines of a page as the screen shows them: always three. */
export const goodLines = (good: readonly string[] = []): string[] =>
  Array.from({ length: GOOD_LINES }, (_, at) => good[at] ?? '');

export const hasContent = ({ good, note }: Pick<JournalEntry, 'good' | 'note'>): boolean =>
  [...good, note].some(isWritten);

/**
 * Several pages of a day as one, with the fields of all and every word of theirs: a line that finds no place among the
 * three goes to the note. What the first page says of itself holds.
 */
function asOne(pages: readonly JournalEntry[]): JournalEntry {
  const [first, ...others] = pages;
  const good = goodLines(first!.good);
  const tooMany = first!.good.slice(GOOD_LINES);
  for (const line of others.flatMap((page) => page.good)) {
    const free = good.findIndex((known) => !isWritten(known));
    if (!isWritten(line) || good.includes(line)) continue;
    if (free < 0) tooMany.push(line);
    else good[free] = line;
  }
  const notes = new Set([...tooMany, ...pages.map(({ note }) => note)].filter(isWritten));
  const known = [...pages]
    .reverse()
    .map((page) => Object.fromEntries(Object.entries(page).filter(([, value]) => value != null)));
  return Object.assign({}, ...known, { dateISO: first!.dateISO, good, note: [...notes].join('\n') });
}

const pagesByDay = groupedBy(({ dateISO }: JournalEntry) => dateISO);

/** A page of the diary, or a mood with what was noted beside it. */
export type Written = JournalEntry | MoodEntry;

/** All that was written on a day, as it was written. */
export const writtenOn = (journal: Journal, moods: readonly MoodEntry[], day: DayKey): readonly Written[] => [
  ...(pagesByDay(journal).get(day) ?? []),
  ...moodsOn(moods, day),
];

export const textsOf = (written: Written): readonly string[] =>
  'good' in written ? [...written.good, written.note] : [written.note];

const byDay = rememberFor(
  (journal: Journal): ReadonlyMap<DayKey, JournalEntry> =>
    new Map(
      [...pagesByDay(journal)].map(([day, pages]) => [
        day,
        pages.length === 1 && pages[0]!.good.length === GOOD_LINES ? pages[0]! : asOne(pages),
      ]),
    ),
);

/** All that was written on a day. */
export const pageOn = (journal: Journal, day: DayKey): JournalEntry | null => byDay(journal).get(day) ?? null;

/** The pages with something on them, the newest first. */
export const writtenPages = rememberFor((journal: Journal): readonly JournalEntry[] =>
  [...byDay(journal).values()].filter(hasContent).sort((a, b) => (a.dateISO < b.dateISO ? 1 : -1)),
);

/** The days on which something was written, the newest first: what a streak is counted from. */
export const writtenDays = rememberFor((journal: Journal): readonly DayKey[] =>
  writtenPages(journal).map(({ dateISO }) => dateISO),
);

/** What a page says, without accents, for those who search it. */
const folded = rememberFor((page: JournalEntry): string => fold([...page.good, page.note].join(' ')));

/** The written pages of the last `days` days, or of all, that hold what is searched for; the newest first. */
export function findPages(
  journal: Journal,
  { search = '', days = null, today }: { search?: string; days?: number | null; today: DayKey },
): readonly JournalEntry[] {
  const wanted = fold(search);
  const since = days === null ? '' : addDays(today, 1 - days);
  return writtenPages(journal).filter(
    (page) =>
      (days === null || (page.dateISO >= since && page.dateISO <= today)) &&
      (!wanted || folded(page).includes(wanted)),
  );
}

/**
 * What a note says after somebody has typed on it. `before` is what stood there when they began. What came to it from
 * elsewhere meanwhile stays below. What it holds already, because an earlier save has reached it, isn't added again.
 */
export function noteAfter(stored: string, typed: string, before: string): string {
  if (!stored.startsWith(before)) return typed;
  const added = stored.slice(before.length);
  const own = typed.startsWith(before) ? typed.slice(before.length).trim() : null;
  if (!added || own?.startsWith(added.trim())) return typed;
  if (own && added.trim().startsWith(own)) return stored;
  return typed + (added.startsWith('\n') ? '' : '\n') + added;
}

/** The day has this page and no other; without one it has none. */
function put(journal: Journal, day: DayKey, page: JournalEntry | null): JournalEntry[] {
  const at = journal.findIndex(({ dateISO }) => dateISO === day);
  if (at < 0) return page ? [...journal, page] : (journal as JournalEntry[]);
  return journal.flatMap((entry, place) => {
    if (entry.dateISO !== day) return [entry];
    return place === at && page ? [page] : [];
  });
}

/** A text below what stands on the page of a day, whoever wrote that. `more` holds other fields of the page. */
export function withJournalText(
  journal: Journal,
  day: DayKey,
  text: string,
  more: Partial<JournalEntry> = {},
  gap = '\n',
): JournalEntry[] {
  const page = pageOn(journal, day) ?? { dateISO: day, good: goodLines(), note: '', mood: null };
  const note = [page.note, text.trim()].filter(isWritten).join(gap);
  return put(journal, day, { ...page, ...more, note });
}

/** Replaces the page of a day, for a screen that showed all of it. A blank page is deleted, unless the day was closed. */
export function withPage(
  journal: Journal,
  day: DayKey,
  { good, note }: Pick<JournalEntry, 'good' | 'note'>,
): JournalEntry[] {
  const written = { good: goodLines(good).map((line) => line.trimEnd()), note: note.trim() };
  const before = pageOn(journal, day);
  const isKept = hasContent(written) || before?.closedAt;
  return put(journal, day, isKept ? { ...before, dateISO: day, ...written } : null);
}
