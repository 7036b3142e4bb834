import { addDays, type DayKey, lastDays } from '#/core/days';
import { rememberFor, rememberText } from '#/core/remember';
import { fold, plain, wordsOf } from '#/core/text';
import {
  ADDICTIONS,
  ALCOHOL_FREE,
  BEFORE_TODAY,
  DID_IT,
  DOUBTFUL,
  GIVES_UP,
  ILL,
  LAPSED,
  LONG_OVER,
  MYSELF,
  NO_THING,
  NOT_DONE,
  NOT_SURELY_MINE,
  ONLY_CALLED,
  OTHERS,
  VICES,
  WHERE_AND_WHEN,
} from '#/data/habits/lapseWords';
import { textsOf, type Written, writtenOn } from '#/rules/mood/journal';
import type { JournalEntry, MoodEntry } from '#/rules/mood/record';
import { LAPSE_DAYS, type LapseSort, lapseHeardIn, type ToldNews } from '#/rules/mood/toldNews';
import type { Goal, Habit } from './record';
import { seedDisplayName } from './seeds';

type Vice = keyof typeof VICES;
const ALL = Object.keys(VICES) as Vice[];
const isAddiction = (vice: Vice | 'other'): boolean => ADDICTIONS.some((hard) => hard === vice);

/** What somebody gives up: one of the usual things, or another one by the beginnings of its words. */
type GivenUp = { vice: Vice | 'other'; things: readonly string[] };

/** What a habit or a goal of this name gives up; null for one that is to be done, as most are. */
const givenUpIn = rememberText((name: string): GivenUp | null => {
  const said = plain(name);
  const isLeft = GIVES_UP.test(said);
  const vice = ALL.find((one) => VICES[one].alone?.test(said) || (isLeft && VICES[one].names.test(said)));
  if (vice) return { vice, things: [] };
  if (!isLeft) return null;
  const things = wordsOf(said.replace(WHERE_AND_WHEN, ''))
    .filter((word) => word.length > 2 && !GIVES_UP.test(word) && !NO_THING.test(word))
    .map((word) => word.slice(0, 4));
  return things.length ? { vice: 'other', things } : null;
});

/** Whether it is kept by not doing something: "No sweets" can't be done at noon, only kept until the evening. */
export const givesUp = (name: string): boolean => givenUpIn(name) !== null;

/** Whether any of these is about giving something up, so that their notes are listened to for a lapse. */
export const givesUpAnything = ({ habits = [], goals = [] }: Pick<Records, 'habits' | 'goals'>): boolean =>
  habits.some((habit) => givenUpIn(seedDisplayName(habit))) || goals.some(({ title }) => givenUpIn(title));

type Clause = {
  said: string;
  isOver: boolean;
  /** The writer themselves did it: "I had a beer", but neither "We had drinks" nor "Poor Dan. Relapsed". */
  isMine: boolean;
};

/** What somebody tells of themselves, clause by clause: "Ana had wine and I had a beer" as "i had a beer". */
function ownClauses(text: string): Clause[] {
  const isDoubtful = DOUBTFUL.test(plain(text));
  let isAnother = false;
  return plain(text)
    .replace(ALCOHOL_FREE, 'water')
    .replace(ONLY_CALLED, ' ')
    .split(/[.!?\n]+/)
    .filter((sentence) => !LONG_OVER.test(sentence))
    .flatMap((sentence) => {
      let isOther = false;
      return sentence
        .split(/[,;:()—–]| - |\b(?:and|but|then|so|because|y|e|pero|luego|asi que|porque|aunque)\b/)
        .map((clause) => clause.replace(/ +/g, ' ').trim())
        .flatMap((said) => {
          const isMyself = MYSELF.test(said);
          isOther = OTHERS.test(said) || (isOther && !isMyself);
          isAnother = isOther || (isAnother && !isMyself);
          if (!said || isOther || NOT_DONE.test(said)) return [];
          const isMine = !isDoubtful && !isAnother && !NOT_SURELY_MINE.test(said);
          return { said, isOver: BEFORE_TODAY.test(sentence), isMine };
        });
    });
}

const didIt = ({ vice, things }: GivenUp, said: string): boolean => {
  if (vice === 'other')
    return DID_IT.test(said) && wordsOf(said).some((word) => things.some((thing) => word.startsWith(thing)));
  const { did, unless } = VICES[vice];
  return did.test(said) && !unless?.test(said);
};

const clausesOf = rememberFor((written: Written) => textsOf(written).flatMap(ownClauses));
const tellsIllness = rememberFor((written: Written) => ILL.test(plain(textsOf(written).join(' '))));

/** Whether somebody writes that they drink, smoke, gamble or take drugs again. "I relapsed" alone may be about an illness. */
export function tellsRelapse(text: string): boolean {
  const clauses = ownClauses(text).map(({ said }) => said);
  const isNamed = (vice: Vice) =>
    clauses.some((said) => VICES[vice].names.test(said) || didIt({ vice, things: [] }, said));
  return clauses.some((said) => LAPSED.test(said)) && ADDICTIONS.some(isNamed);
}

/** `isSure`: what was done is named, and the writer did it, so that the run is over. "I relapsed" may be about something else. */
type Lapse = { isSure: boolean; isOver: boolean };

const surest = (clauses: readonly Clause[]): Clause | undefined =>
  clauses.find(({ isMine }) => isMine) ?? clauses[0];

function lapseIn(written: Written, given: GivenUp, all: readonly GivenUp[]): Lapse | null {
  const clauses = clausesOf(written);
  const named = surest(clauses.filter(({ said }) => didIt(given, said)));
  if (named) return { isSure: named.isMine && given.vice !== 'other', isOver: named.isOver };
  const relapse = surest(clauses.filter(({ said }) => LAPSED.test(said)));
  if (!relapse || tellsIllness(written)) return null;
  if (all.some((other) => clauses.some(({ said }) => didIt(other, said)))) return null;
  const hard = new Set(all.map(({ vice }) => vice).filter(isAddiction));
  if (hard.size && !hard.has(given.vice)) return null;
  return { isSure: relapse.isMine && (hard.size === 1 || all.length === 1), isOver: relapse.isOver };
}

const PHONE = /^(movi|celu|tele|pant|rede|inst|tikt|face|yout|twit|phon|scre|soci|scro|vide|game)/;
const PORN = /^(porn|fap|mast)/;
const sortOf = ({ vice, things }: GivenUp): LapseSort => {
  if (vice !== 'other') return vice;
  if (things.some((thing) => PORN.test(thing))) return 'porn';
  return things.some((thing) => PHONE.test(thing)) ? 'phone' : 'other';
};

/**
 * What a note only sounds like, in words that no list has: "Threw away 40 days for warm cider". Nails, shopping and coffee sound
 * alike, so what is given up has to be named.
 */
function heardIn(written: Written, given: GivenUp, toldNews: ToldNews, day: DayKey): Lapse | null {
  const sort = sortOf(given);
  const isNamed = (text: string) =>
    wordsOf(plain(text)).some((word) => given.things.some((thing) => word.startsWith(thing)));
  const isHeard = textsOf(written).some((text) => {
    const heard = lapseHeardIn(toldNews, day, text);
    return heard?.includes(sort) && (sort !== 'other' || isNamed(text));
  });
  return isHeard ? { isSure: false, isOver: false } : null;
}

/** Whether it was read and tells of no lapse, whatever words are in it: "brindé con la copa vacía". */
const isOrdinary = (written: Written, toldNews: ToldNews, day: DayKey): boolean =>
  textsOf(written).every((text) => !text.trim() || lapseHeardIn(toldNews, day, text)?.length === 0);

/** For so many days nobody is asked to go on, unless they have begun anew. */
const QUIET_DAYS = 7;

/**
 * What somebody wrote these days that they did although they are giving it up, by the folded names of the habits and goals that
 * speak of it; with the day from which a run counts anew, where it is sure.
 */
export type Lapses = Readonly<Record<string, DayKey | null>>;

type Records = {
  habits?: readonly Habit[];
  goals?: readonly Goal[];
  journal?: readonly JournalEntry[];
  mood?: readonly MoodEntry[];
  toldNews?: ToldNews;
};

/** Of what was written before this day, the run has begun anew already, or the user has said that it was no lapse. */
const settledOn = ({ begunAnew = {} }: Habit): DayKey => Object.keys(begunAnew).sort().at(-1) ?? '';

export function lapsesOf(
  { habits = [], goals = [], journal = [], mood = [], toldNews = {} }: Records,
  today: DayKey,
): Lapses {
  const listOf = (all: readonly { name: string; settledOn?: DayKey }[]) =>
    all.flatMap(({ name, settledOn = '' }) => {
      const given = givenUpIn(name);
      return given ? [{ name: fold(name), given, settledOn }] : [];
    });
  const kept = listOf(habits.map((habit) => ({ name: seedDisplayName(habit), settledOn: settledOn(habit) })));
  // Nobody ticks "One year sober": it goes on with the habit.
  const aims = listOf(goals.map(({ title }) => ({ name: title }))).map((aim) => ({
    ...aim,
    settledOn: kept.find(({ given }) => given.vice === aim.given.vice)?.settledOn ?? '',
  }));
  const named = [...kept, ...aims];
  if (!named.length) return {};
  const all = named.map(({ given }) => given);
  const found: Record<string, DayKey | null> = {};
  for (const day of lastDays(today, QUIET_DAYS))
    for (const written of writtenOn(journal, mood, day))
      for (const { name, given, settledOn } of named) {
        const lapse =
          (isOrdinary(written, toldNews, day) ? null : lapseIn(written, given, all)) ??
          heardIn(written, given, toldNews, day);
        if (!lapse || (!lapse.isSure && day <= addDays(today, -LAPSE_DAYS))) continue;
        const from = lapse.isOver ? day : addDays(day, 1);
        if (from <= settledOn) continue;
        if (lapse.isSure) found[name] = from;
        else found[name] ??= null;
      }
  return found;
}

const ALCOHOL: GivenUp = { vice: 'alcohol', things: [] };

/** Whether a note of a day tells that its writer drank, also where no habit of theirs gives it up. */
export const tellsDrink = (written: Written, toldNews: ToldNews, day: DayKey): boolean =>
  (lapseIn(written, ALCOHOL, [ALCOHOL]) ?? heardIn(written, ALCOHOL, toldNews, day)) !== null;

/** Whether something counts the days without what was just done again: "8 meses sin tomar 🎉", after a beer. */
export const countsLapsed = (title: string, lapses: Lapses = {}): boolean => {
  const names = Object.keys(lapses);
  const vice = names.length ? givenUpIn(title)?.vice : undefined;
  return vice !== undefined && vice !== 'other' && names.some((name) => givenUpIn(name)?.vice === vice);
};

/** Whether somebody who gives up alcohol has just drunk, and hasn't begun anew. */
export const drankLately = (lapses: Lapses = {}): boolean =>
  Object.keys(lapses).some((name) => givenUpIn(name)?.vice === 'alcohol');

/** Whether somebody has written today or yesterday that they couldn't keep to something, or may have these days: nobody cheers then. */
export const hasJustLapsed = (lapses: Lapses = {}, today: DayKey): boolean =>
  Object.values(lapses).some((from) => from === null || from >= today);

/** Whether somebody has just written that they couldn't keep to it. */
export const hasLapsed = (name: string, lapses: Lapses = {}): boolean => fold(name) in lapses;

/** From which day on a run counts if this day is ticked after a lapse; null where it goes on. */
export function newRunFrom(habit: Habit, lapses: Lapses = {}, day: DayKey): DayKey | null {
  const from = lapses[fold(seedDisplayName(habit))];
  return from && from <= day ? from : null;
}

/** The first day of the run that has begun anew, for who looks at the habit later; null where none has. */
export const newestRun = ({ begunAnew = {} }: Habit): DayKey | null =>
  Object.keys(begunAnew)
    .filter((day) => begunAnew[day])
    .sort()
    .at(-1) ?? null;

/** What changes where there was no lapse: the run goes on over this day, and what was written before it doesn't end it again. */
export const withOldRun = ({ begunAnew }: Partial<Habit>, from: DayKey): Partial<Habit> => ({
  begunAnew: { ...begunAnew, [from]: false },
});

/** What changes when the tick that began a run anew is taken back: the old run goes on. */
export function withoutNewRun({ begunAnew = {} }: Habit, tickedOn: DayKey): Partial<Habit> | null {
  const others = Object.entries(begunAnew).filter(([, by]) => by !== tickedOn);
  return others.length < Object.keys(begunAnew).length ? { begunAnew: Object.fromEntries(others) } : null;
}
