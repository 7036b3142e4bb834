import { addDays, type DayKey, dayKey, dayOf } from '#/core/days';
import { FIRST_NAMES } from '#/data/profile/firstNames';
import { eventsBetween } from '#/rules/agenda/calendar';
import type { AgendaEvent, Reminder } from '#/rules/agenda/record';
import { isReminderDone, nextTimeOf } from '#/rules/agenda/reminder';
import type { Goal, Habit } from '#/rules/habits/record';
import { seedDisplayName } from '#/rules/habits/seeds';
import { answerFor } from '#/rules/mood/answers';
import { detectCrisisRiskSync } from '#/rules/mood/crisis';
import { lossesLately, toldLately } from '#/rules/mood/lately';
import { withGists } from '#/rules/mood/talks';
import type { SavedPlan } from '#/rules/plan/record';
import { isPast } from '#/rules/travel/order';
import type { Trip } from '#/rules/travel/record';
import {
  isEventOfGone,
  isGoalOfGone,
  isHabitOfGone,
  isPlanOfGone,
  isReminderOfGone,
  isTripOfGone,
  type Life,
} from './aboutGone';
import { HALVES, isRelative, unnamedFateIn } from './fate';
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
};

/** Something that stands on a list, and whether its reminders are silent already, by what the notes tell. */
export type Standing = {
  title: string;
  /** The next day on which it comes, if it has one. */
  day: DayKey | null;
  isSilent: boolean;
};

type Thing = Pick<Standing, 'title' | 'day'> & { isGone: (life: Life) => boolean };

/** What lies further ahead can be settled later. */
const DAYS_AHEAD = 30;

function thingsAhead(records: Records, today: DayKey): Thing[] {
  const { agenda = [], reminders = [], habits = [], goals = [], savedPlans = [], trips = [] } = records;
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
        isGone: (life: Life) => isReminderOfGone(reminder, life, today),
      }))
      .filter(isAhead),
    ...habits.map((habit) => ({
      title: seedDisplayName(habit),
      day: null,
      isGone: (life: Life) => isHabitOfGone(habit, life, today),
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

/** Whom a loss may mean. Nobody is asked that of their own child. */
function perhapsMeant(note: string, things: readonly Thing[], life: Life, today: DayKey): string[] {
  const isChild = (name: string) => isNameOf(life.children, name);
  const named = whoIsNamed(note).filter((name) => !isUnnamed(name) && !HALVES.includes(name));
  if (named.some((name) => isLost(name, life, today))) return [];
  const people = named.filter((name) => !isChild(name));
  if (people.length) return people;
  // "He hit me", "She’s gone": who that is, the lists may know.
  const isLove = tellsEndOfLove(note, true) || HALVES.some((half) => isLost(half, life, today));
  if (!isLove && !unnamedFateIn(note)) return [];
  return [...new Set(things.flatMap(({ title }) => meantBy(title).people))].filter(
    (name) => !isChild(name) && (FIRST_NAMES.has(name) || (!isLove && isRelative(name))),
  );
}

/** More would be a task. */
const MOST = 5;

/**
 * What somebody may no longer want to be reminded of, by what they have written these days, and what is silent for it already.
 * Nothing once they have been asked.
 */
export function toSettle(records: Records, today: DayKey = dayKey()): Standing[] {
  const { journal, mood, toldNews = {}, pets, children, healthEvents, agenda } = records;
  const life: Life = { journal, mood, toldNews, pets, children, healthEvents, agenda };
  const lately = { ...toldLately(life, today), children };
  // A cry for help has its own card.
  const losses = lossesLately(life, today).filter((note) => detectCrisisRiskSync(note).level !== 'severe');
  if (!losses.length) return [];
  const things = thingsAhead(records, today).filter(
    ({ title }, at, all) =>
      !answerFor(title, null, toldNews) && all.findIndex((one) => one.title === title) === at,
  );
  const silent = things.filter(({ isGone }) => isGone(lately));
  const names = losses.flatMap((note) => perhapsMeant(note, things, lately, today));
  const perhaps = {
    ...life,
    toldNews: withGists(
      toldNews,
      today,
      names.map((name) => gistOfFate('died', name)),
    ),
  };
  const asked = names.length ? things.filter((thing) => !thing.isGone(life) && thing.isGone(perhaps)) : [];
  return [
    ...asked.slice(0, MOST).map(({ title, day }) => ({ title, day, isSilent: false })),
    ...silent.map(({ title, day }) => ({ title, day, isSilent: true })),
  ];
}
