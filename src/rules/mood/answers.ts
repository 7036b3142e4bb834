import { addDays, type DayKey } from '#/core/days';
import { djb2 } from '#/core/ids';
import { remember, rememberFor, rememberText } from '#/core/remember';
import { fold } from '#/core/text';
import type { Pet } from '#/rules/pets/record';
import { textsOf, writtenOn } from './journal';
import type { JournalEntry, MoodEntry } from './record';
import { talksOn, withoutGists } from './talks';
import type { ToldNews } from './toldNews';

// What somebody has said after a loss: whether they still want to be reminded of a thing. Notes tell it less surely. "Frank had a
// heart attack" may be the end of "Dinner with Frank", and "Mum has left" may only mean her train. It is kept with what the notes
// tell, which all have at hand who ask what is gone.

export type Notes = {
  journal?: readonly JournalEntry[];
  mood?: readonly MoodEntry[];
  toldNews?: ToldNews;
  pets?: readonly Pet[];
};

/** A moment, by its day and by what was written on it until then. */
type Moment = { day: DayKey; said: string };
type Answer = Moment & { isWanted: boolean };

const WANTED = 'wanted';
const ASKED = 'asked';

const saidOn = ({ journal = [], mood = [], toldNews = {} }: Notes, day: DayKey): string =>
  djb2(
    [...writtenOn(journal, mood, day).flatMap(textsOf), talksOn(toldNews, day)].filter(Boolean).join('\n'),
  );

const nameOf = rememberText((title: string): string => djb2(fold(title).trim()));

const answersIn = rememberFor((told: ToldNews) => {
  const answers = new Map<string, Answer>();
  let lastAsked: Moment | null = null;
  for (const [name, value] of Object.entries(told)) {
    const [kind, day = '', said = '', title = ''] = name.split(' ');
    if (kind === WANTED) answers.set(title, { day, said, isWanted: value === true });
    if (kind === ASKED && day >= (lastAsked?.day ?? '')) lastAsked = { day, said };
  }
  return { answers, lastAsked };
});

/** When somebody has last been asked, and was through with it. */
export const lastAskedIn = (told: ToldNews = {}): Moment | null => answersIn(told).lastAsked;

/** What was said of a thing of this name, unless it was noted since: then it is meant as it is. */
export function answerFor(title: string, notedOn: DayKey | null, told: ToldNews = {}): Answer | null {
  const { answers } = answersIn(told);
  const answer = answers.size ? answers.get(nameOf(title)) : undefined;
  return answer && (notedOn ?? '') <= answer.day ? answer : null;
}

const withMoment = (kind: string, notes: Notes, day: DayKey, more: string, value: boolean): ToldNews => ({
  ...notes.toldNews,
  [`${kind} ${day} ${saidOn(notes, day)}${more}`]: value,
});

export const withAnswer = (notes: Notes, title: string, isWanted: boolean, day: DayKey): ToldNews => {
  const name = ` ${nameOf(title)}`;
  const others = Object.entries(notes.toldNews ?? {}).filter(
    ([key]) => !(key.startsWith(WANTED) && key.endsWith(name)),
  );
  return withMoment(WANTED, { ...notes, toldNews: Object.fromEntries(others) }, day, name, isWanted);
};

export const withAsked = (notes: Notes, day: DayKey): ToldNews => withMoment(ASKED, notes, day, '', true);

/** The answers of so many days. */
export const answersSince = (told: ToldNews, today: DayKey, days: number): ToldNews =>
  Object.fromEntries(
    Object.entries(told).filter(([name]) => {
      const [kind, day = ''] = name.split(' ');
      return (kind === WANTED || kind === ASKED) && day > addDays(today, -days);
    }),
  );

const since = remember(
  (
    journal: Notes['journal'] = [],
    mood: Notes['mood'] = [],
    toldNews: ToldNews = {},
    pets: Notes['pets'] = [],
    day: DayKey,
    said: string,
  ): Required<Notes> => {
    // What was added later on that day counts, and with it the whole day.
    const isChanged = saidOn({ journal, mood, toldNews }, day) !== said;
    const isBefore = (on = '') => on < day || (on === day && !isChanged);
    return {
      journal: journal.filter(({ dateISO }) => !isBefore(dateISO)),
      mood: mood.filter(({ date }) => !isBefore(date)),
      toldNews: withoutGists(toldNews, isBefore),
      pets: pets.map((pet) => ({
        ...pet,
        goneISO: isBefore(pet.goneISO) ? undefined : pet.goneISO,
        missingISO: isBefore(pet.missingISO) ? undefined : pet.missingISO,
      })),
    };
  },
);
/** Only what was told since a moment. */
export const notesSince = ({ journal, mood, toldNews, pets }: Notes, { day, said }: Moment) =>
  since(journal, mood, toldNews, pets, day, said);
