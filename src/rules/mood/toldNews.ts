import { addDays, type DayKey, lastDays } from '#/core/days';
import { djb2 } from '#/core/ids';
import { readFlag, readMap } from '#/core/read';
import { rememberFor } from '#/core/remember';
import { isTreatmentOfRelative } from '#/rules/profile/illRelative';
import { ownBodyOn } from '#/rules/profile/ownBody';
import type { KnownByName } from '#/rules/profile/whose';
import { answersSince } from './answers';
import { tellsLoss } from './hardNews';
import { writtenOn } from './journal';
import { hadNoTimeToEat } from './leftOut';
import type { JournalEntry, MoodEntry } from './record';
import { gistsSince, withMeant } from './talks';
import { endsWhenWell, tellsWellAgain, wellAgainOn } from './wellAgain';

/**
 * Whether a note of these days tells hard news in words that no list has, by a short name of its text. Finding out takes more
 * than the start has time for. Of another text nothing is known, also if it is the same note with a word more. Of what was
 * told in a talk only the day is kept, and who was lost: see `talks`.
 */
export type ToldNews = Readonly<Record<string, Told>>;

/**
 * "lasts" is news that still weighs on the whole next day, such as a death. "danger" is somebody who can't breathe: what the
 * morning's good face says no longer holds.
 */
export type Told = boolean | 'lasts' | 'danger' | Heard | LapseHeard;

export const readToldNews = (stored: unknown): ToldNews =>
  readMap(stored, (told): Told | null =>
    told === 'lasts' || told === 'danger' || isHeard(told) || isLapse(told) ? told : readFlag(told),
  );

const isHeavy = (told: Told | undefined, lasts: boolean): boolean =>
  told === 'lasts' || (!lasts && (told === true || told === 'danger'));

type Noted = { note: string; good?: readonly string[] };

export const isToldNews = (told: ToldNews, { note, good = [] }: Noted, lasts = false): boolean =>
  [note, ...good].some((text) => isHeavy(told[djb2(text)], lasts));

/** Whether a note tells a loss, or was heard as one: its words may be said of any other day. */
export const isHeardAsLoss = (note: string, told: ToldNews = {}, lasts = true): boolean =>
  tellsLoss(note) || isToldNews(told, { note }, lasts);

/** Whether it was read and holds no news, whatever words are in it: "I was fired … from a cannon in my dream". */
export const isToldOrdinary = (told: ToldNews, { note, good = [] }: Noted): boolean =>
  [note, ...good].every((text) => !text.trim() || told[djb2(text)] === false);

const talkOf = (day: DayKey): string => `talk ${day}`;

export const wasToldInTalk = (told: ToldNews, day: DayKey, lasts = false): boolean =>
  isHeavy(told[talkOf(day)], lasts);

export const withTalk = (told: ToldNews, day: DayKey, lasts = false): ToldNews =>
  wasToldInTalk(told, day, lasts) ? told : { ...told, [talkOf(day)]: lasts ? 'lasts' : true };

/**
 * What a note sounds like, in words that no list has, of its writer's own body: unwell for days or for weeks, on legs
 * that carry nobody for a walk, with a child that is carried, nursed or hoped for, or with food that is left out,
 * or on a day of fasting, today's or the next.
 */
export type Heard = 'days' | 'weeks' | 'legs' | 'carries' | 'eats' | 'fasts' | 'fastsNext';

/** For so many days it counts. */
const HEARD_DAYS: Readonly<Record<Heard, number>> = {
  days: 3,
  weeks: 28,
  legs: 28,
  carries: 60,
  eats: 60,
  fasts: 1,
  fastsNext: 2,
};
/** So far back notes are read. */
const READ_DAYS = 60;

/** The name of a text that was read. `false` stands there if it sounds like nothing. */
const BODY = 'body ';
const bodyOf = ({ day, text }: NoteText): string => `${BODY}${day} ${djb2(text)}`;

const isHeard = (told: unknown): told is Heard => typeof told === 'string' && Object.hasOwn(HEARD_DAYS, told);

type Written = Pick<Records, 'journal' | 'mood'>;

const heardIn = rememberFor((told: ToldNews) =>
  Object.entries(told).flatMap(([name, what]) =>
    isHeard(what) ? [{ name, what, day: name.slice(BODY.length, name.lastIndexOf(' ')) }] : [],
  ),
);

/** Of what a note may tell that its writer did again, although they gave it up. */
export const LAPSE_SORTS = [
  'alcohol',
  'tobacco',
  'gambling',
  'drugs',
  'sweets',
  'phone',
  'porn',
  'other',
] as const;
export type LapseSort = (typeof LAPSE_SORTS)[number];
/** "I caved again" may be several of them: `lapse alcohol tobacco`. */
export type LapseHeard = `lapse ${string}`;

const isLapse = (told: unknown): told is LapseHeard => typeof told === 'string' && told.startsWith('lapse ');
const lapseOf = (day: DayKey, text: string): string => `lapse ${day} ${djb2(text)}`;
/** So many days somebody isn't asked to go on after what only sounds like a lapse. */
export const LAPSE_DAYS = 3;

/** What a text of a day sounds like that its writer did again: nothing where it surely tells of no lapse, null in doubt. */
export function lapseHeardIn(told: ToldNews, day: DayKey, text: string): readonly LapseSort[] | null {
  const heard = told[lapseOf(day, text)];
  if (isLapse(heard)) return LAPSE_SORTS.filter((sort) => heard.split(' ').includes(sort));
  return heard === false ? [] : null;
}

/** The same of the notes of these days, where somebody gives anything up. Each is read once. */
const lapsesIn = (records: Records, hearsLapse: Ears['hearsLapse'], today: DayKey): [string, Told][] =>
  textsOn(records, lastDays(today, LAPSE_DAYS)).flatMap(({ day, text }): [string, Told][] => {
    const name = lapseOf(day, text);
    const told = records.toldNews[name] ?? hearsLapse?.(text);
    return told === undefined ? [] : [[name, told]];
  });

const wellOn = (day: DayKey): string => `well ${day}`;

/** The days of these weeks on which somebody has said that they are well. */
const daysWell = (told: ToldNews, today: DayKey, days = READ_DAYS): DayKey[] =>
  lastDays(today, days).filter((day) => wellOn(day) in told);

export const saidWellSince = (told: ToldNews, since: DayKey, today: DayKey): boolean =>
  daysWell(told, today, DAYS_OF_LOSS).some((day) => day >= since);

export const isIllness = (what: Told): boolean => what === 'days' || what === 'weeks' || what === 'legs';
/** Nobody who starves or makes themselves sick is cheered on that day, nor on the next morning. */
export const isHardOnBody = (what: Told): boolean => isIllness(what) || what === 'eats';

/** Who has corrected it so often writes of something else: a nurse of her patients, an athlete of sore legs. */
const OFTEN = 2;

/** Whether they have been well again since. Who is well "again" isn't ill by the same words either. */
const isOverBy = (wellSince: DayKey, { day, text }: NoteText): boolean =>
  endsWhenWell(text) && (day < wellSince || (day === wellSince && tellsWellAgain(text)));

/** What the notes of these weeks sound like of their writer's own body, as long as it counts and the note is there. */
export function heardOfBody(
  { journal = [], mood = [], toldNews, children, pets, user }: Partial<Records>,
  today: DayKey,
): readonly { what: Heard; day: DayKey }[] {
  const heard = toldNews ? heardIn(toldNews) : [];
  if (!toldNews || !heard.length) return [];
  const isMistaken = daysWell(toldNews, today).length >= OFTEN;
  const wellSince = heard.some(({ what }) => isIllness(what))
    ? (wellAgainOn({ journal, mood, children, pets, user }, today, HEARD_DAYS.weeks) ?? '')
    : '';
  return heard.filter(
    ({ name, what, day }) =>
      !(isMistaken && isIllness(what)) &&
      day <= today &&
      day > addDays(today, -HEARD_DAYS[what]) &&
      textsOn({ journal, mood }, [day]).some(
        (text) =>
          bodyOf(text) === name &&
          !(what === 'eats' && hadNoTimeToEat(text.text)) &&
          !(isIllness(what) && isOverBy(wellSince, text)),
      ),
  );
}

/**
 * Somebody has said that they are well, or that it never was about them. What sounded like hard news in the same notes was the
 * illness: the day isn't a hard one any more.
 */
export function withoutIllness(told: ToldNews, today: DayKey): ToldNews {
  const ill = heardIn(told).filter(({ what }) => isIllness(what));
  const notes = ill
    .map(({ name }) => name.slice(name.lastIndexOf(' ') + 1))
    .filter((note) => told[note] === true);
  const mistaken = [...ill.map(({ name }) => name), ...notes];
  return { ...told, ...Object.fromEntries(mistaken.map((name) => [name, false])), [wellOn(today)]: true };
}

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

/** `isGood`: it stands among what was good on that day. */
export type NoteText = { day: DayKey; text: string; isGood: boolean };

/** The notes in the diary and beside moods, and what was good on these days: "que ya no sufre". */
const textsOn = ({ journal, mood }: Written, days: readonly DayKey[]): NoteText[] =>
  days.flatMap((day) =>
    writtenOn(journal, mood, day)
      .flatMap(({ note, good = [] }: Noted) => [
        { day, text: note, isGood: false },
        ...good.map((text) => ({ day, text, isGood: true })),
      ])
      .filter(({ text }) => text.trim()),
  );

/** The texts of these weeks that weren't read yet: also those that were changed, written late or restored. */
export const newNotes = (records: Records, today: DayKey): NoteText[] =>
  textsOn(records, lastDays(today, READ_DAYS)).filter((text) => !(bodyOf(text) in records.toldNews));

/** What only looks like a loss is kept as well: without it the words alone would tell one again. */
const isKept = (
  text: string,
  told: Told | undefined,
  looksLikeLoss: (text: string) => boolean,
): told is Told => told === 'lasts' || (told === false && looksLikeLoss(text));

/** What is still known of the losses before yesterday. */
function olderLosses(
  records: Records,
  toldNews: ToldNews,
  looksLikeLoss: (text: string) => boolean,
  today: DayKey,
): [string, Told][] {
  const days = lastDays(addDays(today, -2), DAYS_OF_LOSS);
  return [
    ...textsOn(records, days).flatMap(({ text }): [string, Told][] => {
      const told = toldNews[djb2(text)];
      return isKept(text, told, looksLikeLoss) ? [[djb2(text), told]] : [];
    }),
    ...days
      .map(talkOf)
      .filter((talk) => toldNews[talk] === 'lasts')
      .map((talk): [string, Told] => [talk, 'lasts']),
    ...days.filter((day) => isFaceOlder(toldNews, day)).map((day): [string, Told] => [faceOf(day), true]),
  ];
}

/** What notes are read with. */
export type Ears = {
  tells: (text: string, isGood: boolean) => Told;
  hearsBody: (text: string, known: KnownByName) => Heard | null;
  /** Who has died or left, in the fewest words. */
  hearsFate?: (text: string) => readonly string[];
  /** Only for who gives something up. */
  hearsLapse?: (text: string) => LapseHeard | boolean;
  /** Whether its words alone would tell a loss. Whoever reads many notes has looked before. */
  looksLikeLoss?: (text: string) => boolean;
};

/** Where there is nothing new to read. */
export const DEAF: Ears = { tells: () => false, hearsBody: () => null };

/** How the notes of these weeks sound of their writer's body. Each is read once. */
const bodiesIn = (records: Records, hearsBody: Ears['hearsBody'], today: DayKey) =>
  textsOn(records, lastDays(today, READ_DAYS)).map((text) => {
    const name = bodyOf(text);
    const hear = () => !isTreatmentOfRelative(text.text, records, text.day) && hearsBody(text.text, records);
    return { name, day: text.day, told: records.toldNews[name] ?? (hear() || false) };
  });

/** The losses in notes that were written for a day before yesterday, or changed since. */
const lateLosses = (
  records: Records,
  { tells, looksLikeLoss = tellsLoss }: Ears,
  today: DayKey,
): [string, Told][] =>
  newNotes(records, today)
    .filter(({ day }) => !daysUntil(today).includes(day))
    .flatMap(({ text, isGood }): [string, Told][] => {
      const told = tells(text, isGood);
      return isKept(text, told, looksLikeLoss) ? [[djb2(text), told]] : [];
    });

/** Who has died or left by what is noted, where no list knows how it is said. */
function meantByNotes(records: Records, ears: Ears, today: DayKey): [string, Told][] {
  const { toldNews } = records;
  const read = ears.hearsFate ? newNotes(records, today) : [];
  const found = read.flatMap(({ day, text }) =>
    ears.hearsFate!(text).map((gist) => ({ day, gist, note: djb2(text) })),
  );
  const isThere = (day: DayKey, note: string) =>
    day > addDays(today, -DAYS_OF_LOSS) && textsOn(records, [day]).some(({ text }) => djb2(text) === note);
  return withMeant(toldNews, isThere, found);
}

/**
 * What the notes tell now. Nothing is kept of those that were changed or deleted, and of older ones only a loss, and how they
 * sound of a body. `isFaceOld`: nobody has said for a while how they feel.
 */
export function newsInNotes(records: Records, ears: Ears, today: DayKey, isFaceOld = false): ToldNews {
  const { toldNews } = records;
  const { tells, hearsBody, looksLikeLoss = tellsLoss } = ears;
  const read = textsOn(records, daysUntil(today)).map(({ day, text, isGood }) => {
    const name = djb2(text);
    return { day, name, told: toldNews[name] ?? tells(text, isGood) };
  });
  const notes = read.map(({ name, told }): [string, Told] => [name, told]);
  const losses = notes.filter(([, told]) => told === 'lasts');
  const bodies = bodiesIn(records, hearsBody, today);
  // The morning's face says nothing of a fever or a call that came at noon.
  const { journal, mood, children, pets, user } = records;
  const isIll =
    ownBodyOn({ journal, mood, children, pets, user }, today).size > 0 ||
    bodies.some(({ day, told }) => day === today && isHardOnBody(told));
  const isOlderNow =
    isFaceOld &&
    read
      .filter(({ day, told }) => isIll || told === 'lasts' || told === 'danger' || (told && day === today))
      .some(({ name }) => !(name in toldNews) || isFaceOlder(toldNews, today));
  const faces = daysUntil(today)
    .filter((day) => (day === today ? isOlderNow : losses.length > 0 && isFaceOlder(toldNews, day)))
    .map((day) => [faceOf(day), true]);
  const talks = daysUntil(today)
    .map(talkOf)
    .flatMap((talk) => (toldNews[talk] ? [[talk, toldNews[talk]]] : []));
  const known = { ...toldNews, ...Object.fromEntries(lateLosses(records, ears, today)) };
  const told: ToldNews = Object.fromEntries([
    ...olderLosses(records, known, looksLikeLoss, today),
    ...notes,
    ...talks,
    ...Object.entries(gistsSince(toldNews, today, DAYS_OF_LOSS)),
    ...Object.entries(answersSince(toldNews, today, DAYS_OF_LOSS)),
    ...faces,
    ...bodies.map(({ name, told }) => [name, told]),
    ...meantByNotes(records, ears, today),
    ...lapsesIn(records, ears.hearsLapse, today),
    ...daysWell(toldNews, today, DAYS_OF_LOSS).map((day) => [wellOn(day), true]),
  ]);
  return Object.keys(told).join() === Object.keys(toldNews).join() ? toldNews : told;
}
