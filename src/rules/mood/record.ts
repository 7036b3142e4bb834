import type { DayKey } from '#/core/days';
import { fieldsOf, listOr, readNumber, readText, round, textList, textOr } from '#/core/read';
import { MOOD_EMOJI } from '#/data/mood/moods';
import { storedDay } from '#/rules/moment';
import { readOnce } from '#/rules/readOnce';

/** How somebody felt on a day. */
export type MoodEntry = {
  id?: string;
  date: DayKey;
  /** 1, the worst, to 5. Missing where only the day's energy was noted. */
  score?: number;
  emoji: string;
  note: string;
  /** Keys of `MOOD_TAGS`. */
  tags: string[];
  /** 1 to 5 */
  energy?: number;
};

/** The page of a day. An old day may hold several: `pageOn` reads them as one. */
export type JournalEntry = {
  id?: string;
  dateISO: DayKey;
  /** Up to three things worth keeping, each in its place: a line left blank is an empty text. */
  good: string[];
  note: string;
  mood?: number | null;
  /** When the day was closed. */
  closedAt?: string;
};

/** Whatever was meant by a step of a mood or of an energy: 1 to 5, or nothing. */
function readStep(value: unknown): number | null {
  const number = readNumber(value);
  return number === null || round(number) < 1 ? null : Math.min(round(number), 5);
}

export const emojiOf = (score: number | null | undefined): string => MOOD_EMOJI[(score ?? 0) - 1] ?? '';

const isAbsentOrText = (value: unknown) => value === undefined || typeof value === 'string';

const isStep = (value: unknown) => value === undefined || [1, 2, 3, 4, 5].includes(value as number);

/** Whether an entry needs no mending. A quick look, for ten years of them are read at the start. */
const isWhole = ({ id, date, score, emoji, note, tags, energy }: Record<string, unknown>) =>
  isAbsentOrText(id) &&
  typeof date === 'string' &&
  date === storedDay(date) &&
  isStep(score) &&
  isStep(energy) &&
  typeof emoji === 'string' &&
  typeof note === 'string' &&
  Array.isArray(tags) &&
  tags.every((tag) => typeof tag === 'string');

export const readMoodEntry = readOnce((entry): MoodEntry | null => {
  // The assistant names the day `dateISO`.
  const date = storedDay(entry.date) ?? storedDay(entry.dateISO) ?? storedDay(entry.createdAt);
  if (!date) return null;
  const { id, score: _score, energy: _energy, ...rest } = entry;
  const [score, energy] = [readStep(entry.score), readStep(entry.energy)];
  return {
    ...rest,
    ...(readText(id) && { id: readText(id)! }),
    date,
    ...(score && { score }),
    emoji: textOr(entry.emoji) || emojiOf(score),
    note: textOr(entry.note),
    tags: textList(entry.tags),
    ...(energy && { energy }),
  };
}, isWhole);

const isWholePage = ({ id, dateISO, good, note, mood, closedAt }: Record<string, unknown>) =>
  isAbsentOrText(id) &&
  isAbsentOrText(closedAt) &&
  typeof dateISO === 'string' &&
  dateISO === storedDay(dateISO) &&
  Array.isArray(good) &&
  good.every((line) => typeof line === 'string') &&
  typeof note === 'string' &&
  (mood === null || isStep(mood));

const details = fieldsOf<Partial<JournalEntry>>({ id: readText, closedAt: readText });

export const readJournalEntry = readOnce((entry): JournalEntry | null => {
  const dateISO = storedDay(entry.dateISO) ?? storedDay(entry.date) ?? storedDay(entry.createdAt);
  if (!dateISO) return null;
  return {
    ...details(entry),
    dateISO,
    good: listOr(entry.good).map((line) => (typeof line === 'string' ? line : '')),
    note: typeof entry.note === 'string' ? entry.note : '',
    ...('mood' in entry && { mood: readStep(entry.mood) }),
  };
}, isWholePage);
