import { addDays, type DayKey, lastDays } from '#/core/days';
import { djb2 } from '#/core/ids';
import { readFlag, readMap } from '#/core/read';
import { ownBodyOn } from '#/rules/profile/ownBody';
import { isOfWriter, type KnownByName } from '#/rules/profile/whose';
import { writtenOn } from './journal';
import type { JournalEntry, MoodEntry } from './record';

/**
 * Whether a note of these days tells hard news in words that no list has, by a short name of its text. Finding out takes more
 * than the start has time for. Of another text nothing is known, also if it is the same note with a word more. Of what was
 * told in a talk only the day is kept.
 */
export type ToldNews = Readonly<Record<string, Told>>;

/**
 * "lasts" is news that still weighs on the whole next day, such as a death. "danger" is somebody who can't breathe: what the
 * morning's good face says no longer holds.
 */
export type Told = boolean | 'lasts' | 'danger' | Heard;

export const readToldNews = (stored: unknown): ToldNews =>
  readMap(stored, (told): Told | null =>
    told === 'lasts' || told === 'danger' || isHeard(told) ? told : readFlag(told),
  );

const isHeavy = (told: Told | undefined, lasts: boolean): boolean =>
  told === 'lasts' || (!lasts && (told === true || told === 'danger'));

type Noted = { note: string; good?: readonly string[] };

export const isToldNews = (told: ToldNews, { note, good = [] }: Noted, lasts = false): boolean =>
  [note, ...good].some((text) => isHeavy(told[djb2(text)], lasts));

const talkOf = (day: DayKey): string => `talk ${day}`;

export const wasToldInTalk = (told: ToldNews, day: DayKey, lasts = false): boolean =>
  isHeavy(told[talkOf(day)], lasts);

export const withTalk = (told: ToldNews, day: DayKey, lasts = false): ToldNews =>
  wasToldInTalk(told, day, lasts) ? told : { ...told, [talkOf(day)]: lasts ? 'lasts' : true };

/**
 * What a note sounds like, in words that no list has, of its writer's own body: unwell for days or for weeks, with a child that is
 * carried, nursed or hoped for, or with food that is left out.
 */
export type Heard = 'days' | 'weeks' | 'carries' | 'eats';

/** For so many days it counts. */
const HEARD_DAYS: Readonly<Record<Heard, number>> = { days: 3, weeks: 28, carries: 60, eats: 60 };
const HEARD_LONGEST = 60;

const bodyOf = (text: string): string => `body ${djb2(text)}`;

const isHeard = (told: unknown): told is Heard => typeof told === 'string' && told in HEARD_DAYS;

type Written = Pick<Records, 'journal' | 'mood'>;

/** The names and the meaning of what was heard and still counts, with the day on which it was written. */
function heardNotes({ journal, mood }: Written, told: ToldNews, today: DayKey) {
  if (!Object.values(told).some(isHeard)) return [];
  return lastDays(today, HEARD_LONGEST).flatMap((day) =>
    textsOn({ journal, mood }, [day]).flatMap(({ text }) => {
      const name = bodyOf(text);
      const what = told[name];
      return isHeard(what) && day > addDays(today, -HEARD_DAYS[what]) ? [{ name, what, day }] : [];
    }),
  );
}

/** What the notes of these weeks sound like of their writer's own body. */
export const heardOfBody = (
  { journal = [], mood = [], toldNews = {} }: Partial<Records>,
  today: DayKey,
): readonly { what: Heard; day: DayKey }[] => heardNotes({ journal, mood }, toldNews, today);

const faceOf = (day: DayKey): string => `face ${day}`;

/** Whether the good face of a day was noted long before its news, of which it says nothing. */
export const isFaceOlder = (told: ToldNews, day: DayKey): boolean => told[faceOf(day)] === true;

type Records = KnownByName & {
  journal: readonly JournalEntry[];
  mood: readonly MoodEntry[];
  toldNews: ToldNews;
};

/** What was told before yesterday no longer weighs. */
const daysUntil = (today: DayKey): DayKey[] => [addDays(today, -1), today];

/** So many days after a loss nobody hears of whom or what is gone. */
export const MOURNING = 30;
/** For so long a loss isn't forgotten: until the birthday in the year after it is over, also if this year's was some days later. */
export const DAYS_OF_LOSS = 365 + MOURNING;

type Text = { text: string; isGood: boolean };

/** The notes in the diary and beside moods, and what was good on these days: "que ya no sufre". */
const textsOn = ({ journal, mood }: Written, days: readonly DayKey[]): Text[] =>
  days
    .flatMap((day) => writtenOn(journal, mood, day))
    .flatMap(({ note, good = [] }: Noted) => [
      { text: note, isGood: false },
      ...good.map((text) => ({ text, isGood: true })),
    ])
    .filter(({ text }) => text.trim());

/** Whether there is a text that wasn't looked at yet. */
export const hasNewNotes = (records: Records, today: DayKey): boolean =>
  textsOn(records, daysUntil(today)).some(({ text }) => !(djb2(text) in records.toldNews));

/** What is still known of the losses before yesterday. */
function olderLosses(records: Records, today: DayKey): [string, Told][] {
  const { toldNews } = records;
  const days = lastDays(addDays(today, -2), DAYS_OF_LOSS);
  const names = [...textsOn(records, days).map(({ text }) => djb2(text)), ...days.map(talkOf)];
  return [
    ...names.filter((name) => toldNews[name] === 'lasts').map((name): [string, Told] => [name, 'lasts']),
    ...days.filter((day) => isFaceOlder(toldNews, day)).map((day): [string, Told] => [faceOf(day), true]),
  ];
}

/** What notes are read with. */
export type Ears = {
  tells: (text: string, isGood: boolean) => Told;
  hearsBody: (text: string) => Heard | null;
};

/** Where there is nothing new to read. */
export const DEAF: Ears = { tells: () => false, hearsBody: () => null };

/**
 * What the notes tell now. Nothing is kept of those that were changed or deleted, and of older ones only a loss, or an illness
 * that lasts. `isFaceOld`: nobody has said for a while how they feel.
 */
export function newsInNotes(
  records: Records,
  { tells, hearsBody }: Ears,
  today: DayKey,
  isFaceOld = false,
): ToldNews {
  const { toldNews } = records;
  const notes = textsOn(records, daysUntil(today)).map(({ text, isGood }): [string, Told] => [
    djb2(text),
    toldNews[djb2(text)] ?? tells(text, isGood),
  ]);
  const losses = notes.filter(([, told]) => told === 'lasts');
  // Nor does the morning's face say anything of a fever that came at noon.
  const { journal, mood, children, pets, user } = records;
  const isIll = ownBodyOn({ journal, mood, children, pets, user }, today).size > 0;
  const isOlderNow =
    isFaceOld &&
    (isIll ? notes : notes.filter(([, told]) => told === 'lasts' || told === 'danger')).some(
      ([name]) => !(name in toldNews) || isFaceOlder(toldNews, today),
    );
  const faces = daysUntil(today)
    .filter((day) => (day === today ? isOlderNow : losses.length > 0 && isFaceOlder(toldNews, day)))
    .map((day) => [faceOf(day), true]);
  const talks = daysUntil(today)
    .map(talkOf)
    .flatMap((talk) => (toldNews[talk] ? [[talk, toldNews[talk]]] : []));
  const heard = textsOn(records, daysUntil(today))
    .filter(({ text }) => !(djb2(text) in toldNews) && isOfWriter(text, records))
    .flatMap(({ text }) => {
      const what = hearsBody(text);
      return what ? [[bodyOf(text), what] as const] : [];
    });
  const bodies = heardNotes(records, { ...toldNews, ...Object.fromEntries(heard) }, today);
  const told: ToldNews = Object.fromEntries([
    ...olderLosses(records, today),
    ...notes,
    ...talks,
    ...faces,
    ...bodies.map(({ name, what }) => [name, what]),
  ]);
  return Object.keys(told).join() === Object.keys(toldNews).join() ? toldNews : told;
}
