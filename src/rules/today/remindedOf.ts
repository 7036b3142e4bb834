import { addDays, type DayKey, dayKey, dayOf, nextAt, readClock } from '#/core/days';
import { rank } from '#/core/stats';
import { fold, wordsOf } from '#/core/text';
import { eventsBetween } from '#/rules/agenda/calendar';
import type { AgendaEvent, Reminder } from '#/rules/agenda/record';
import { comesAgain, isReminderDone, nextTimeOf } from '#/rules/agenda/reminder';
import type { Habit } from '#/rules/habits/record';
import { seedDisplayName } from '#/rules/habits/seeds';
import {
  isUnfit,
  isUnfitEvent,
  isUnfitTask,
  needsOtherLegs,
  type Unfitting,
  waitsForBetterDay,
} from '#/rules/habits/unfit';
import { heldBack, limitsFor } from '#/rules/habits/wantedAnyway';
import { isFinished } from '#/rules/health/medication';
import { medsThatRing } from '#/rules/health/medicationInDoubt';
import type { Medication } from '#/rules/health/record';
import { answerFor } from '#/rules/mood/answers';
import { lossesLately } from '#/rules/mood/lately';
import { STOPWORDS } from '#/rules/notes/passages';
import { petsGone } from '#/rules/pets/gone';
import type { Pet, PetAppointment, PetMedication } from '#/rules/pets/record';
import type { SavedPlan } from '#/rules/plan/record';
import { isPast } from '#/rules/travel/order';
import type { Trip } from '#/rules/travel/record';
import {
  isEventOfGone,
  isHabitOfGone,
  isOffOn,
  isPlanOfGone,
  isReminderOfGone,
  isTripOfGone,
  type Life,
} from './aboutGone';
import { alsoCalled } from './kin';
import { companionsIn, meantBy } from './namedInTitle';

// After a loss somebody may choose what they still want to be reminded of. What notes mean is never sure: "Frank had a heart attack"
// may be the end of "Dinner with Frank", or not.

type Records = Omit<Life, 'pets'> & {
  pets?: readonly Pet[];
  agenda?: readonly AgendaEvent[];
  reminders?: readonly Reminder[];
  habits?: readonly Habit[];
  savedPlans?: readonly SavedPlan[];
  trips?: readonly Trip[];
  petMeds?: readonly PetMedication[];
  petAppointments?: readonly PetAppointment[];
  meds?: readonly Medication[];
  user?: { name?: string | null } | null;
  limits?: Unfitting;
  dayNow?: { isHard?: boolean };
};

/** Something that stands on a list, and whether its reminders are silent already, by what the notes tell. */
export type Standing = {
  title: string;
  /** The next day on which it comes, if it has one. */
  day: DayKey | null;
  /** Its title is only a name. */
  isBirthday?: boolean;
  /** The medicines of an animal, and its visits to the vet: the title is its name. */
  isPet?: boolean;
  isSilent: boolean;
  /** It is silent only these days, and rings again by itself. */
  isPaused?: boolean;
  /** Its title names somebody of whom the sad news tell. */
  isOfThem?: boolean;
};

type IsHardAt = (when: Date) => boolean;

/** What lies further ahead can be settled later. */
const DAYS_AHEAD = 30;

/** Without what would harm them whatever they choose. */
function thingsAhead(records: Records, life: Life, today: DayKey, isHardAt?: IsHardAt): Standing[] {
  const { agenda = [], reminders = [], habits = [], savedPlans = [], trips = [], meds = [] } = records;
  const { pets = [], petMeds = [], petAppointments = [] } = records;
  const { limits = {}, dayNow: { isHard = false } = {} } = records;
  // A hard morning may be over by the evening on which it rings.
  const isHardFor = ({ remindAt }: Habit) => {
    const minutes = readClock(remindAt);
    return isHardAt && minutes !== null ? isHardAt(nextAt(Math.floor(minutes / 60), minutes % 60)) : isHard;
  };
  const never = heldBack(limits);
  const limitsOf = (title: string) => limitsFor(title, limits, life, today);
  const ringing = medsThatRing(records, today);
  const end = addDays(today, DAYS_AHEAD);
  const isOffSoon = (one: { title: string; createdAt?: string }) =>
    [today, addDays(today, 1)].some((day) => isOffOn(one, life, day));
  const isAhead = ({ day }: Standing) => !day || day <= end;
  const silent = (isOfGone: boolean, isOffNow: boolean) => ({
    isSilent: isOfGone || isOffNow,
    isPaused: !isOfGone && isOffNow,
  });
  return [
    ...eventsBetween(agenda, today, end)
      .filter((event) => !event.done && !isUnfitEvent(event, never, life))
      .map((event) => ({
        title: event.title,
        day: dayOf(event.date),
        ...silent(
          isEventOfGone(event, life, dayOf(event.date) ?? today),
          isUnfitEvent(event, limitsOf(event.title), life),
        ),
      })),
    ...reminders
      .filter(
        (reminder) =>
          !isReminderDone(reminder, today) && !isUnfitTask(reminder.title, never, comesAgain(reminder)),
      )
      .map((reminder) => ({
        title: reminder.title,
        day: dayOf(nextTimeOf(reminder)),
        isBirthday: reminder.kind === 'birthday',
        ...silent(
          isReminderOfGone(reminder, life, today),
          isOffOn(reminder, life, dayOf(nextTimeOf(reminder)) ?? today) ||
            isUnfitTask(reminder.title, limitsOf(reminder.title), comesAgain(reminder)),
        ),
      }))
      .filter(isAhead),
    ...habits
      .filter((habit) => habit.remindOn && !isUnfit(seedDisplayName(habit), never))
      .map((habit) => ({
        title: seedDisplayName(habit),
        day: null,
        ...silent(
          isHabitOfGone(habit, life, today),
          isOffSoon({ ...habit, title: seedDisplayName(habit) }) ||
            (isUnfit(seedDisplayName(habit), limitsOf(seedDisplayName(habit))) &&
              !needsOtherLegs(seedDisplayName(habit), life, limits)) ||
            (isHardFor(habit) && waitsForBetterDay(seedDisplayName(habit), life, limits, today)),
        ),
      })),
    // Of a medicine only one that is silent: "Sintrom Manolo", and after a miscarriage folic acid.
    ...meds
      .filter((med) => med.name && !isFinished(med, today) && !ringing.includes(med))
      .map((med) => ({ title: med.name, day: null, isSilent: true })),
    ...pets
      .filter(
        ({ id }) =>
          petMeds.some(({ petId, active }) => petId === id && active) ||
          petAppointments.some(({ petId, whenISO }) => petId === id && (dayOf(whenISO) ?? '') >= today),
      )
      .map((pet) => ({
        title: pet.name,
        day: null,
        isPet: true,
        isSilent: petsGone(records, today).includes(pet),
      })),
    ...savedPlans
      .filter(({ done, remindAt }) => !done && remindAt)
      .map((plan) => ({
        title: plan.title,
        day: null,
        ...silent(
          isPlanOfGone(plan, life, today),
          isHard && !answerFor(plan.title, null, life.toldNews)?.isWanted,
        ),
      })),
    ...trips
      .filter((trip) => !isPast(trip, today))
      .map((trip) => ({
        title: trip.dest,
        day: dayOf(trip.startISO),
        isSilent: isTripOfGone(trip, life, today),
      })),
  ];
}

/** By day, each only when it comes next. What has no day stands last. */
function inOrder(things: readonly Standing[]): Standing[] {
  const known = new Set<string>();
  return [...things]
    .sort((a, b) => (a.day ?? '9').localeCompare(b.day ?? '9'))
    .filter(({ title }) => {
      const name = fold(title).trim();
      return !known.has(name) && known.add(name);
    });
}

/**
 * What somebody is reminded of in these weeks, and what is silent. That comes first, then what has a word or a person in common with
 * their sad news.
 */
export function remindedOf(records: Records, today: DayKey = dayKey(), isHardAt?: IsHardAt): Standing[] {
  const { journal, mood, toldNews, pets, children, healthEvents, agenda } = records;
  const life: Life = { journal, mood, toldNews, pets, children, healthEvents, agenda };
  const said = new Set(
    lossesLately(life, today)
      .flatMap(wordsOf)
      .filter((word) => !STOPWORDS.has(word))
      .flatMap(alsoCalled),
  );
  const isOfThem = (title: string) =>
    [...meantBy(title).people, ...companionsIn(title)].some((person) => said.has(person));
  const things = inOrder(thingsAhead(records, life, today, isHardAt)).map((thing) => ({
    ...thing,
    isOfThem: isOfThem(thing.title),
  }));
  return rank(things, ({ title, isSilent }) =>
    isSilent ? 2 : Number(wordsOf(title).some((word) => said.has(word))),
  );
}
