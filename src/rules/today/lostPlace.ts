import { addDays, type DayKey, dayOf, lastDays } from '#/core/days';
import { uidTime } from '#/core/ids';
import { rememberDays, rememberFor, rememberText } from '#/core/remember';
import { anyWord, fold, hasAnyWord, plain } from '#/core/text';
import { BUYS_DRINKS, DRINKS_OUT, speaksOf } from '#/data/habits/unfitWords';
import { isMedicalSupply, isMedicine } from '#/data/health/medicines';
import * as HOUSING from '#/data/household/lostHome';
import * as NOW from '#/data/mood/newLife';
import * as SAID from '#/data/mood/whatIsGone';
import { TO_UNDO } from '#/data/mood/whoIsGone';
import { PAPERS_OF_LEAVE } from '#/data/profile/sickLeave';
import * as VEHICLE from '#/data/vehicles/lostCar';
import type { AgendaEvent } from '#/rules/agenda/record';
import { isMedicalTitle, isShift } from '#/rules/agenda/titles';
import { tells } from '#/rules/mood/hardNews';
import { textsOf, type Written } from '#/rules/mood/journal';
import { toldOn } from '#/rules/mood/talks';
import { isHeardAsLoss, MOURNING, type ToldNews } from '#/rules/mood/toldNews';
import { RELATIVES } from '#/rules/today/kin';
import { meantBy } from '#/rules/today/namedInTitle';
import type { Notes } from '#/rules/today/notesAbout';
import { lastDayOf } from '#/rules/today/notice';
import { onLeaveSince } from '#/rules/today/sickLeave';

// Whether something on a list belongs to a part of somebody's life that is over: a job, a place at university, a home, the weeks
// before a wedding.

/** For so long nobody hears of what is gone, unless they write of another one. */
const DAYS_WITHOUT = 180;

type Place = {
  /** How people tell that they have lost it. */
  told: readonly string[];
  /** What a note has that may tell it. Only those are read closely. */
  mayBe: RegExp;
  /** Said of a party, too: the note has to be heard as a loss. */
  isDoubtful?: boolean;
  /** With these words a note tells of something else. */
  isNotSo?: RegExp;
  /** They have another one, or it has changed again. */
  has?: RegExp;
  /** They still go there, as they write on a later day: the note was misread. */
  goes?: RegExp;
  /** What is about it, unless it is about something else, or what comes after it. */
  of: Pick<RegExp, 'test'>;
  unless: readonly RegExp[];
  /** For so many days, if it isn't for half a year. */
  days?: number;
  /** A boiler has check-ups, too. */
  hasCheckUps?: boolean;
  /** A child is fetched, too. */
  isForOthers?: boolean;
};

/** "Insulina en el trabajo", "Revisión de oncología": what somebody's health needs is only done there, or sounds like a subject. */
const isOfHealth = (title: string): boolean =>
  [isMedicine, isMedicalSupply, isMedicalTitle].some((is) => is(title)) ||
  SAID.MEASURES_HEALTH.test(fold(title));

/** "Revisión del coche": with its accent it is no English revision. */
const CHECK_UP = /revisión/i;

/** "Recoger a Ana del trabajo", "Drop Dan at work" */
const isForOthers = (title: string): boolean =>
  SAID.DRIVES_SOMEBODY.test(fold(title)) && meantBy(title).people.length > 0;

/** The texts of a note, and what they say in plain words. */
const saidIn = rememberFor((written: Written) =>
  textsOf(written)
    .map((text) => [text, plain(text)] as const)
    .filter(([, said]) => said),
);

/** The notes of a month and of the half year before it, read once for all places. Notices ask for each of forty days. */
const notesAround = rememberDays(
  (journal: Notes['journal'], mood: Notes['mood'], toldNews: Notes['toldNews'], month: string) =>
    lastDays(addDays(`${month}-28`, 3), DAYS_WITHOUT + 31).flatMap((on) => {
      const notes = toldOn({ journal, mood, toldNews }, on);
      return notes.length ? [{ on, notes }] : [];
    }),
);

const placeOf = ({ told, mayBe, isDoubtful, isNotSo, has, goes, of, unless, days, ...what }: Place) => {
  const words = anyWord(...told);
  const isToldIn = (text: string, said: string): boolean =>
    mayBe.test(said) && tells(text, words) && !isNotSo?.test(said);
  const isTold = rememberFor((written: Written) =>
    saidIn(written).some(([text, said]) => isToldIn(text, said)),
  );
  /** The days on which it was told. */
  const toldIn = rememberDays(
    (journal: Notes['journal'], mood: Notes['mood'], toldNews: Notes['toldNews'], month: string) =>
      notesAround(journal, mood, toldNews, month).flatMap(({ on, notes }) => (notes.some(isTold) ? on : [])),
  );
  const readIn = rememberFor((written: Written) =>
    saidIn(written).map(([text, said]) => {
      const isTold = isToldIn(text, said);
      return {
        text,
        isTold,
        hasAnother: Boolean(has?.test(said)),
        isThere: !isTold && Boolean(goes?.test(said)),
      };
    }),
  );
  return {
    lost: rememberDays(
      (journal: Notes['journal'] = [], mood: Notes['mood'] = [], toldNews: ToldNews = {}, day: DayKey) => {
        const before = addDays(day, -DAYS_WITHOUT);
        const told = toldIn(journal, mood, toldNews, day.slice(0, 7));
        if (!told.some((on) => on > before && on <= day)) return null;
        const notes = lastDays(day, DAYS_WITHOUT).flatMap((on) =>
          toldOn({ journal, mood, toldNews }, on).flatMap((written) =>
            readIn(written).map((read) => ({ on, ...read })),
          ),
        );
        const at = notes.findLastIndex(
          ({ text, isTold }) => isTold && (!isDoubtful || isHeardAsLoss(text, toldNews)),
        );
        const loss = notes[at];
        if (!loss || (days && day >= addDays(loss.on, days))) return null;
        // Until the notice is over they still go there.
        const until = lastDayOf(loss);
        const goesOn = ({ on, hasAnother, isThere }: (typeof notes)[number]) =>
          hasAnother || (isThere && on > until);
        if ((until > loss.on && day <= until) || notes.slice(at).some(goesOn)) return null;
        return { on: loss.on, until, said: plain(loss.text), notes };
      },
    ),
    isOf: rememberText((title: string): boolean => {
      const said = fold(title).replace(SAID.AROUND_WORK, '');
      if (!of.test(said) || [...unless, TO_UNDO].some((words) => words.test(said))) return false;
      if (!what.isForOthers && isForOthers(title)) return false;
      if (what.hasCheckUps) return !isMedicine(title);
      return !CHECK_UP.test(title.normalize('NFC')) && !isOfHealth(title);
    }),
  };
};

const JOB = placeOf({
  told: SAID.LOST_JOB,
  mayBe: SAID.MAY_BE_OF_JOB,
  isDoubtful: true,
  has: SAID.HAS_WORK,
  goes: SAID.GOES_TO_WORK,
  of: SAID.OF_WORK,
  unless: [SAID.AFTER_A_JOB, SAID.NOT_OF_WORK],
});
/** Whether something is done at somebody's own job, or for it: "Team stand-up", "Fichar". */
export const isOfWork = JOB.isOf;

/** Happy news, after which nobody is called to the staff meeting, either. */
const RETIRED = placeOf({
  told: SAID.RETIRED,
  mayBe: SAID.MAY_BE_OF_RETIREMENT,
  isNotSo: SAID.ONLY_A_BREAK,
  has: SAID.HAS_WORK,
  goes: SAID.GOES_TO_WORK,
  of: SAID.OF_WORK,
  unless: [SAID.AFTER_A_JOB, SAID.NOT_OF_WORK],
});
const STUDIES = placeOf({
  told: SAID.LOST_STUDIES,
  mayBe: SAID.MAY_BE_OF_STUDIES,
  has: SAID.HAS_STUDIES,
  goes: SAID.GOES_TO_CLASS,
  of: SAID.OF_STUDIES,
  unless: [SAID.AFTER_STUDIES],
});
/** Who has failed the year still learns, but nobody should be told to order a gown. */
const GRADUATION = placeOf({
  told: SAID.NOT_GRADUATING,
  mayBe: SAID.MAY_BE_OF_GRADUATION,
  has: SAID.GRADUATES,
  of: SAID.OF_GRADUATION,
  unless: [SAID.AFTER_STUDIES, SAID.GRADUATION_OF_OTHERS, anyWord(...RELATIVES)],
});
/** Whose promotion went to somebody else still works there. */
const PROMOTION = placeOf({
  told: SAID.NOT_PROMOTED,
  mayBe: SAID.MAY_BE_OF_PROMOTION,
  has: SAID.PROMOTED,
  of: SAID.OF_PROMOTION,
  unless: [SAID.AFTER_A_JOB],
});
/** Who has failed an exam isn't told how near it was, nor called to the dinner for it. */
const EXAM = placeOf({
  told: SAID.FAILED_EXAM,
  mayBe: SAID.MAY_BE_OF_EXAM,
  has: SAID.PASSED,
  of: SAID.OF_EXAM,
  unless: [anyWord(...RELATIVES)],
  days: 14,
});
const DRIVING = placeOf({
  told: SAID.FAILED_DRIVING,
  mayBe: SAID.MAY_BE_OF_EXAM,
  has: SAID.PASSED,
  of: SAID.OF_DRIVING,
  unless: [anyWord(...RELATIVES)],
  days: 14,
});
/** The oath and the cards with the new title only follow from an exam that was passed. */
const PROFESSION = placeOf({
  told: SAID.FAILED_EXAM,
  mayBe: SAID.MAY_BE_OF_EXAM,
  has: NOW.HAS_PASSED,
  of: NOW.AFTER_PASSING,
  unless: [anyWord(...RELATIVES)],
});
/** What was to be done before a wedding, or a move, is no longer called to once it is over. */
const WEDDING = placeOf({
  told: NOW.MARRIED,
  mayBe: NOW.MAY_BE_OF_MARRIAGE,
  isNotSo: NOW.NOT_NEWLY_MARRIED,
  of: NOW.BEFORE_WEDDING,
  unless: [NOW.AFTER_WEDDING, anyWord(...RELATIVES)],
  days: 60,
});
const MOVE = placeOf({
  told: NOW.MOVED,
  mayBe: NOW.MAY_BE_OF_MOVE,
  isNotSo: NOW.NOT_MOVED,
  of: NOW.BEFORE_MOVE,
  unless: [NOW.AFTER_MOVE, anyWord(...RELATIVES)],
  days: 60,
});
/** Nobody learns for the finals of a college that is behind them. */
const FINALS = placeOf({
  told: NOW.DONE_STUDYING,
  mayBe: NOW.MAY_BE_DONE_STUDYING,
  isNotSo: NOW.NOT_DONE_STUDYING,
  has: SAID.HAS_STUDIES,
  of: NOW.FOR_FINALS,
  unless: [anyWord(...RELATIVES)],
  days: 60,
});
/** Who has just given up drinking is called neither to beers nor to buy any. */
const DRINK = placeOf({
  told: NOW.GAVE_UP_DRINK,
  mayBe: NOW.MAY_BE_OF_DRINK,
  of: {
    test: (said) =>
      speaksOf(DRINKS_OUT, said) || speaksOf(BUYS_DRINKS, said) || NOW.DRINK_WITH_MEAL.test(said),
  },
  unless: [],
  days: 60,
});
/** Nor is who has given up smoking sent to buy cigarettes. */
const SMOKING = placeOf({
  told: NOW.GAVE_UP_SMOKING,
  mayBe: NOW.MAY_BE_OF_SMOKING,
  of: NOW.SMOKES,
  unless: [],
  days: 60,
});
/** Nobody plays the guitar with a plate in their wrist. */
const HAND = placeOf({
  told: NOW.HURT_HAND,
  mayBe: NOW.MAY_BE_OF_HAND,
  isNotSo: NOW.HAND_LONG_AGO,
  has: NOW.HAND_WELL,
  of: NOW.TAKES_HANDS,
  unless: [NOW.NOT_BY_HAND],
  days: 42,
});
/** Who had to leave before a storm waters no garden, until they are back. */
const EVACUATED = placeOf({
  told: NOW.EVACUATED,
  mayBe: NOW.MAY_BE_OF_EVACUATION,
  isNotSo: NOW.NO_EVACUATION,
  goes: NOW.BACK_HOME,
  of: { test: (said) => HOUSING.OF_HOME.test(said) || NOW.IN_TOWN.test(said) },
  unless: [HOUSING.AFTER_A_HOME, anyWord(...RELATIVES)],
  days: 10,
});
const FAR_AWAY = placeOf({
  told: NOW.MOVED_AWAY,
  mayBe: NOW.MAY_BE_FAR_AWAY,
  isNotSo: NOW.NOT_MOVED,
  of: NOW.AT_OLD_PLACE,
  unless: [],
});
/** "Clase de valenciano en Valencia", by whoever has moved there */
const isAtNewPlace = (title: string, told: string): boolean =>
  told.includes(NOW.AT_OLD_PLACE.exec(title)?.[1] ?? '');
/** Nobody makes the packed lunch of a child that lives at university. */
const NEST = placeOf({
  told: NOW.CHILD_MOVED_OUT,
  mayBe: NOW.MAY_BE_OF_MOVING_OUT,
  isNotSo: NOW.NOT_MOVED_OUT,
  goes: NOW.CHILD_BACK_HOME,
  of: NOW.DAILY_FOR_CHILD,
  unless: [],
  isForOthers: true,
});
/** Whether it is for the child of which the note tells, and not for the younger one. */
const isForChildAway = (title: string, told: string, { children = [] }: Notes): boolean =>
  NOW.LEFT_BEHIND.test(told) &&
  children.some(({ name }) => name && [title, told].every((text) => hasAnyWord(text, [name, `${name}s`])));
const HOME = placeOf({
  told: HOUSING.LOST_HOME,
  mayBe: HOUSING.MAY_BE_OF_HOME,
  has: HOUSING.HAS_HOME,
  goes: HOUSING.LIVES_AT_HOME,
  of: HOUSING.OF_HOME,
  // "Limpiar la cocina de mamá"
  unless: [HOUSING.AFTER_A_HOME, anyWord(...RELATIVES)],
  hasCheckUps: true,
});

/** Nobody is sent to change the oil of a wreck. */
const CAR = placeOf({
  told: VEHICLE.LOST_CAR,
  mayBe: VEHICLE.MAY_BE_OF_CAR,
  has: VEHICLE.HAS_CAR,
  of: VEHICLE.OF_CAR,
  // "Lavar el coche de mamá"
  unless: [VEHICLE.AFTER_A_CAR, anyWord(...RELATIVES)],
  hasCheckUps: true,
});
/** "Cambio de aceite Mazda", where it was the Ford that was stolen */
const isOfOtherCar = (title: string, told: string): boolean => {
  const [here, there] = [title, told].map((text) => VEHICLE.MAKE.exec(text)?.[0]);
  return Boolean(here && there && here !== there);
};

const lostOf = ({ lost }: typeof JOB, { journal, mood, toldNews }: Notes, day: DayKey) =>
  lost(journal, mood, toldNews, day);

const CHANGES = [PROFESSION, WEDDING, MOVE, EVACUATED, FAR_AWAY, NEST, FINALS, DRINK, SMOKING, HAND];
const PLACES = [JOB, RETIRED, CAR, STUDIES, GRADUATION, PROMOTION, EXAM, DRIVING, HOME, ...CHANGES];
/** All that is lost on a day, in most lives nothing: then no title is read for it. */
const lostPlaces = rememberDays(
  (journal: Notes['journal'], mood: Notes['mood'], toldNews: Notes['toldNews'], day: DayKey) =>
    PLACES.flatMap((place) => {
      const left = place.lost(journal, mood, toldNews, day);
      return left ? [{ place, left }] : [];
    }),
);

/** Whether the job that is gone was another one: who was sacked at the bar still goes to the office. */
function isOfOtherJob(title: string, { said, notes }: { said: string; notes: readonly { text: string }[] }) {
  const [here, there] = [title, said].map((text) => SAID.WORKPLACES.filter((place) => place.test(text)));
  const isElsewhere = here!.length > 0 && there!.length > 0 && !here!.some((place) => there!.includes(place));
  return isElsewhere || notes.some(({ text }) => SAID.TWO_JOBS.test(plain(text)));
}

export type Noted = {
  title: string;
  createdAt?: string;
  /** The days on which it was done. Who goes on with it has a reason to. */
  dates?: readonly DayKey[];
  isShift?: boolean;
  /** When it comes, and whether it comes again. */
  dateISO?: string;
  repeat?: string;
};

/** The caterer who is called after the wedding day works for the reception that is still to come. */
const isDatedAfter = ({ dateISO, repeat = 'none' }: Noted, on: DayKey): boolean =>
  repeat === 'none' && (dayOf(dateISO) ?? '') > on;

export function isOfLostPlace(one: Noted, life: Notes, day: DayKey): boolean {
  const { title, createdAt, dates = [], isShift: isAtWork } = one;
  const isSince = ({ on, until }: { on: DayKey; until: DayKey }) =>
    on > (dayOf(createdAt) ?? '') && !dates.some((done) => done > addDays(until, 1));
  const lost = lostPlaces(life.journal, life.mood, life.toldNews, day);
  const job = lost.find(({ place }) => place === JOB || place === RETIRED);
  return lost.some(({ place, left }) => {
    if (!isSince(left)) return false;
    if (place === JOB || place === RETIRED)
      return (
        left === job?.left &&
        (isAtWork || JOB.isOf(title)) &&
        // Who retires leaves them all, and may have been given a plant.
        (place === RETIRED || !isOfOtherJob(fold(title), left))
      );
    return (
      place.isOf(title) &&
      !(place === WEDDING && isDatedAfter(one, left.on)) &&
      !(place === CAR && isOfOtherCar(fold(title), left.said)) &&
      !(place === FAR_AWAY && isAtNewPlace(fold(title), left.said)) &&
      (place !== NEST || isForChildAway(title, left.said, life))
    );
  });
}

/** Whether something is work, and was noted before its owner was signed off. What the leave asks for itself goes on. */
export function isWorkOnLeave({ title, createdAt, isShift }: Noted, life: Notes, day: DayKey): boolean {
  const since = onLeaveSince(life, day);
  return (
    since !== null &&
    (dayOf(createdAt) ?? '') <= since &&
    (isShift === true || JOB.isOf(title)) &&
    !PAPERS_OF_LEAVE.test(fold(title))
  );
}

/** Whether nobody should be urged to buy or to save: their salary is gone. */
export const isBeyondMeans = ({ title }: Noted, life: Notes, day: DayKey): boolean =>
  SAID.COSTLY.test(fold(title)) && lostOf(JOB, life, day) !== null;

/** Whether work for a course was noted before its place at university was lost. */
export const isAssignmentOfGone = (
  { id }: { title: string; id?: string },
  life: Notes,
  day: DayKey,
): boolean => (lostOf(STUDIES, life, day)?.on ?? '') > (dayOf(uidTime(id)) ?? '');

const OF_EVENTS = [JOB, STUDIES, GRADUATION, EXAM, DRIVING, HOME, CAR, ...CHANGES];
/** Where the id doesn't tell when it was noted, a series has its first day, and little else is noted a month ahead. */
export const noted = (event: AgendaEvent, day: DayKey): Noted => ({
  title: event.title,
  isShift: isShift(event),
  dateISO: event.recur ? undefined : event.date,
  createdAt:
    dayOf(uidTime(event.id)) ?? (event.recur ? event.date : addDays(dayOf(event.date) ?? day, -MOURNING)),
});
export const isEventOfLostPlace = (event: AgendaEvent, life: Notes, day: DayKey): boolean =>
  lostPlaces(life.journal, life.mood, life.toldNews, day).length > 0 &&
  isOfLostPlace(noted(event, day), life, day) &&
  (isShift(event) || OF_EVENTS.some(({ isOf }) => isOf(event.title)));

/** Whether nobody lives any more where the chores are to be done. */
export const isHomeLost = (life: Notes, day: DayKey): boolean => lostOf(HOME, life, day) !== null;
