import { addDays, type DayKey } from '#/core/days';
import { djb2 } from '#/core/ids';
import { rememberAwhile, rememberDays, rememberFor } from '#/core/remember';
import { fold } from '#/core/text';
import type { Pet } from '#/rules/pets/record';
import { textsOf, type Written, writtenOn } from './journal';
import type { JournalEntry, MoodEntry } from './record';
import { gistsOnly, toldOn } from './talks';
import type { ToldNews } from './toldNews';

// What somebody has answered after a loss: whether they still want to be reminded of a thing. Notes tell it less surely: "Frank had
// a heart attack" may be the end of "Dinner with Frank", and "Mum has left" may only mean her train. The answers are kept in
// `toldNews`, as whoever asks what is gone has it at hand.

export type Notes = {
  journal?: readonly JournalEntry[];
  mood?: readonly MoodEntry[];
  toldNews?: ToldNews;
  pets?: readonly Pet[];
};

/** A moment, by its day and by the short names of all sentences that had been written on it until then. */
type Moment = { day: DayKey; said: string };
type Answer = Moment & { isWanted: boolean };

/** "wanted 2026-05-12 1f3a.9c0e 4b7d21aa": the day, the sentences that stood on it, the thing. */
const WANTED = 'wanted';
/** "asked 2026-05-12" */
const ASKED = 'asked';

const SENTENCES = /[^.!?\n]+[.!?\n]*/g;
const shortNameOf = (sentence: string): string =>
  djb2(sentence.replace(/[.!?\s]+$/, '').trimStart()).slice(-4);

const saidOn = (notes: Notes, day: DayKey): string => {
  const sentences = toldOn(notes, day)
    .flatMap(textsOf)
    .flatMap((text) => text.match(SENTENCES) ?? []);
  return [...new Set(sentences.filter((one) => one.trim()).map(shortNameOf))].join('.');
};

/**
 * What a text says that had been said until a moment of its day, or only what was added since. If that is all of it, it stays as it
 * is: how it sounded is known by its exact words.
 */
const partOf = (text: string, said: string, isSince: boolean): string => {
  const known = said.split('.');
  const sentences = text.match(SENTENCES) ?? [];
  const left = sentences.filter((one) => known.includes(shortNameOf(one)) !== isSince);
  return left.length < sentences.length ? left.join('').trim() : text;
};

const nameOf = rememberAwhile((title: string): string => djb2(fold(title).trim()));

const answersIn = rememberFor((told: ToldNews) => {
  const answers = new Map<string, Answer>();
  let lastAsked: DayKey = '';
  for (const [name, value] of Object.entries(told)) {
    const [kind, day = '', said = '', title = ''] = name.split(' ');
    if (kind === WANTED) answers.set(title, { day, said, isWanted: value === true });
    if (kind === ASKED && day > lastAsked) lastAsked = day;
  }
  return { answers, lastAsked };
});

export const hasAnswers = (told: ToldNews = {}): boolean => answersIn(told).answers.size > 0;

/** The day on which somebody has last looked through what they are reminded of. */
export const lastAskedIn = (told: ToldNews = {}): DayKey => answersIn(told).lastAsked;

/** What was said of a thing of this name, unless it was noted since: then it is meant as it is. */
export function answerFor(title: string, notedOn: DayKey | null, told: ToldNews = {}): Answer | null {
  const answer = hasAnswers(told) ? answersIn(told).answers.get(nameOf(title)) : undefined;
  return answer && (notedOn ?? '') <= answer.day ? answer : null;
}

/** The last answer counts. */
export const withAnswer = (notes: Notes, title: string, isWanted: boolean, day: DayKey): ToldNews => {
  const name = ` ${nameOf(title)}`;
  const others = Object.entries(notes.toldNews ?? {}).filter(
    ([key]) => !(key.startsWith(`${WANTED} `) && key.endsWith(name)),
  );
  return { ...Object.fromEntries(others), [`${WANTED} ${day} ${saidOn(notes, day)}${name}`]: isWanted };
};

export const withAsked = (told: ToldNews, day: DayKey): ToldNews => ({ ...told, [`${ASKED} ${day}`]: true });

/** The answers of so many days, and for good what nobody wants to hear of any more. */
export const answersSince = (told: ToldNews, today: DayKey, days: number): ToldNews =>
  Object.fromEntries(
    Object.entries(told).filter(([name, value]) => {
      const [kind, day = ''] = name.split(' ');
      return (kind === WANTED || kind === ASKED) && (value === false || day > addDays(today, -days));
    }),
  );

/** A page with a part of each of its texts. */
const cut = <W extends Written>(written: W, part: (text: string) => string): W => ({
  ...written,
  note: part(written.note),
  ...('good' in written && { good: written.good.map(part) }),
});

/** What was told until a moment, or since. On its own day a page may have grown: each sentence is on one side. */
const side = rememberDays(
  (
    journal: Notes['journal'] = [],
    mood: Notes['mood'] = [],
    toldNews: ToldNews = {},
    pets: Notes['pets'] = [],
    isSince: boolean,
    said: string,
    day: DayKey,
  ): Required<Notes> => {
    const isHere = (on: DayKey) => on === day || on > day === isSince;
    const part = (text: string) => partOf(text, said, isSince);
    // How a page sounded was heard before it grew.
    const heard = (isSince ? [] : writtenOn(journal, mood, day)).flatMap(textsOf).flatMap((text) => {
      const told = toldNews[djb2(text)];
      return told === undefined ? [] : [[djb2(part(text)), told] as const];
    });
    // A pet's day has no hour: it is taken for the answer's if anything had been written by then.
    const isLater = (on: DayKey) => on > day || (on === day && !said);
    const ifHere = (on?: DayKey) => (on && isLater(on) === isSince ? on : undefined);
    return {
      journal: journal
        .filter(({ dateISO }) => isHere(dateISO))
        .map((page) => (page.dateISO === day ? cut(page, part) : page)),
      mood: mood
        .filter(({ date }) => isHere(date))
        .map((entry) => (entry.date === day ? cut(entry, part) : entry)),
      toldNews: {
        ...gistsOnly(toldNews, (on, gist) => isHere(on) && (on !== day || part(gist) !== '')),
        ...Object.fromEntries(heard),
      },
      pets: pets.map((pet) => ({ ...pet, goneISO: ifHere(pet.goneISO), missingISO: ifHere(pet.missingISO) })),
    };
  },
);

/**
 * Whether a thing is gone by something that was told since a moment: by that alone, or together with what was known before, as in
 * "Mum is in intensive care" and then "She died at four".
 */
export function isNewSince(
  { journal, mood, toldNews, pets }: Notes,
  { day, said }: Moment,
  isGone: (told: Required<Notes>) => boolean,
): boolean {
  const told = (isSince: boolean) => side(journal, mood, toldNews, pets, isSince, said, day);
  return !isGone(told(false)) || isGone(told(true));
}
