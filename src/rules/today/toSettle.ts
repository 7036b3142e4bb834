import { addDays, type DayKey, dayKey, dayOf } from '#/core/days';
import { rememberAwhile } from '#/core/remember';
import { fold } from '#/core/text';
import { FIRST_NAMES } from '#/data/profile/firstNames';
import { eventsBetween } from '#/rules/agenda/calendar';
import type { AgendaEvent, Reminder } from '#/rules/agenda/record';
import { isReminderDone, nextTimeOf } from '#/rules/agenda/reminder';
import type { Goal, Habit } from '#/rules/habits/record';
import { seedDisplayName } from '#/rules/habits/seeds';
import { isFinished } from '#/rules/health/medication';
import type { Medication } from '#/rules/health/record';
import { answerFor, toldUntil } from '#/rules/mood/answers';
import { detectCrisisRiskSync } from '#/rules/mood/crisis';
import { lastAskedOr, lossesBefore, lossesLately } from '#/rules/mood/lately';
import { withGists } from '#/rules/mood/talks';
import { MOURNING } from '#/rules/mood/toldNews';
import type { SavedPlan } from '#/rules/plan/record';
import { medsThatRing } from '#/rules/travel/away';
import { isPast } from '#/rules/travel/order';
import type { Trip } from '#/rules/travel/record';
import {
  allTold,
  isEventOfGone,
  isGoalOfGone,
  isHabitOfGone,
  isPlanOfGone,
  isReminderOfGone,
  isTripOfGone,
  type Life,
} from './aboutGone';
import { HALVES, isRelative, RELATIVES, unnamedFateIn } from './fate';
import { isUnnamed, whoIsNamed } from './fateSlots';
import { gistOfFate } from './gist';
import { isLost, isNameOf, meantBy, tellsEndOfLove } from './lost';

// After a loss somebody is asked once what they still want to be reminded of. What notes mean is never quite sure: "Frank had a
// heart attack" may be the end of "Dinner with Frank", or not.

type Records = Life & {
  agenda?: readonly AgendaEvent[];
  reminders?: readonly Reminder[];
  habits?: readonly Habit[];
  goals?: readonly Goal[];
  savedPlans?: readonly SavedPlan[];
  trips?: readonly Trip[];
  meds?: readonly Medication[];
  user?: { name?: string | null } | null;
};

/** Something that stands on a list, and whether its reminders are silent already, by what the notes tell. */
export type Standing = {
  title: string;
  /** The next day on which it comes, if it has one. */
  day: DayKey | null;
  /** Its title is only a name. */
  isBirthday?: boolean;
  isSilent: boolean;
};

type Thing = Omit<Standing, 'isSilent'> & { isGone: (life: Life) => boolean };

/** What lies further ahead can be settled later. */
const DAYS_AHEAD = 30;

function thingsAhead(records: Records, today: DayKey): Thing[] {
  const { agenda = [], reminders = [], habits = [], goals = [], savedPlans = [], trips = [] } = records;
  const { meds = [], user } = records;
  const end = addDays(today, DAYS_AHEAD);
  const isAhead = ({ day }: Thing) => !day || day <= end;
  return [
    ...eventsBetween(agenda, today, end)
      .filter(({ done }) => !done)
      .map((event) => ({
        title: event.title,
        day: dayOf(event.date),
        isGone: (life: Life) => isEventOfGone(event, life, today),
      })),
    ...reminders
      .filter((reminder) => !isReminderDone(reminder, today))
      .map((reminder) => ({
        title: reminder.title,
        day: dayOf(nextTimeOf(reminder)),
        isBirthday: reminder.kind === 'birthday',
        isGone: (life: Life) => isReminderOfGone(reminder, life, today),
      }))
      .filter(isAhead),
    ...habits.map((habit) => ({
      title: seedDisplayName(habit),
      day: null,
      isGone: (life: Life) => isHabitOfGone(habit, life, today),
    })),
    // "Sintrom Manolo", and after a miscarriage folic acid
    ...meds
      .filter((med) => med.name && !isFinished(med, today))
      .map((med) => ({
        title: med.name,
        day: null,
        isGone: ({ journal, healthEvents, mood, toldNews, children }: Life) =>
          !medsThatRing({ meds, user, journal, healthEvents, mood, toldNews, children }, today).includes(med),
      })),
    ...goals
      .filter(({ done }) => !done)
      .map((goal) => ({
        title: goal.title,
        day: null,
        isGone: (life: Life) => isGoalOfGone(goal, life, today),
      })),
    ...savedPlans
      .filter(({ done, remindAt }) => !done && remindAt)
      .map((plan) => ({
        title: plan.title,
        day: null,
        isGone: (life: Life) => isPlanOfGone(plan, life, today),
      })),
    ...trips
      .filter((trip) => !isPast(trip, today))
      .map((trip) => ({
        title: trip.dest,
        day: dayOf(trip.startISO),
        isGone: (life: Life) => isTripOfGone(trip, life, today),
      })),
  ];
}

/** Whom a loss may mean. Nobody is asked that of their own child, nor of anybody else while they mourn somebody who is known. */
function perhapsMeant(note: string, things: readonly Thing[], life: Life, today: DayKey): string[] {
  const isChild = (name: string) => isNameOf(life.children, name);
  const isKnownLost = (name: string) => isLost(name, life, today);
  const named = whoIsNamed(note).filter((name) => !isUnnamed(name) && !HALVES.includes(name));
  if (named.some(isKnownLost)) return [];
  const people = named.filter((name) => !isChild(name));
  if (people.length) return people;
  // "He hit me", "She’s gone": who that is, the lists may know.
  const fate = unnamedFateIn(note);
  // Whoever is hit at home needs their mother more than ever.
  const isLove = fate === 'hits' || tellsEndOfLove(note, true) || HALVES.some(isKnownLost);
  if (!isLove && !fate) return [];
  const onLists = [...new Set(things.flatMap(({ title }) => meantBy(title).people))];
  if (!isLove && [...onLists, ...RELATIVES].some(isKnownLost)) return [];
  return onLists.filter((name) => !isChild(name) && (FIRST_NAMES.has(name) || (!isLove && isRelative(name))));
}

/** What has become silent is told on that day and the next: the news may have been written at night. */
const DAYS_TOLD = 1;

const onceEach = (things: readonly Thing[]): Thing[] =>
  [
    ...new Map(things.map((thing) => [fold(thing.title).trim(), thing] as const).reverse()).values(),
  ].reverse();

/** It has its own card. */
const isCryForHelp = rememberAwhile((note: string) => detectCrisisRiskSync(note).level === 'severe');

/**
 * What somebody may no longer want to be reminded of, by what they have written these days, and what is silent for it since.
 * Nothing of which they have been asked, also if they go on to write of the same loss.
 */
export function toSettle(records: Records, today: DayKey = dayKey()): Standing[] {
  const { journal, mood, toldNews = {}, pets, children, healthEvents, agenda } = records;
  const life: Life = { journal, mood, toldNews, pets, children, healthEvents, agenda };
  const losses = lossesLately(life, today).filter(({ note }) => !isCryForHelp(note));
  if (!losses.length) return [];
  const answerOf = ({ title }: Thing) => answerFor(title, null, toldNews);
  const things = thingsAhead(records, today).filter((thing) => answerOf(thing)?.isWanted !== false);
  const told = allTold(life);
  const before = { ...toldUntil(told, lastAskedOr(DAYS_TOLD, life, today)), children };
  const gone = things.filter(({ isGone }) => isGone(told));
  const silent = gone.filter(({ isGone }) => !isGone(before));

  const known = lossesBefore(life, today).flatMap(({ note }) => perhapsMeant(note, things, told, today));
  const perhaps = losses.reduce((toldNews, { day, note }) => {
    const names = perhapsMeant(note, things, told, today).filter((name) => !known.includes(name));
    return withGists(
      toldNews,
      day,
      names.map((name) => gistOfFate('died', name)),
    );
  }, toldNews);
  const asked =
    perhaps === toldNews
      ? []
      : things.filter(
          (thing) =>
            !gone.includes(thing) &&
            (answerOf(thing)?.day ?? '') < addDays(today, -MOURNING) &&
            thing.isGone({ ...told, toldNews: perhaps }),
        );
  return [
    ...onceEach(asked).map((thing) => ({ ...thing, isSilent: false })),
    ...onceEach(silent).map((thing) => ({ ...thing, isSilent: true })),
  ];
}
