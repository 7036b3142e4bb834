import { type DayKey, dayOf } from '#/core/days';
import { uidTime } from '#/core/ids';
import { rememberDays, rememberFor } from '#/core/remember';
import { isMedicine } from '#/data/health/medicines';
import type { AgendaEvent, Reminder } from '#/rules/agenda/record';
import { comesAgain } from '#/rules/agenda/reminder';
import type { Habit } from '#/rules/habits/record';
import { seedDisplayName } from '#/rules/habits/seeds';
import type { HealthEvent } from '#/rules/health/record';
import { ownChores } from '#/rules/household/chore';
import type { CleaningTask } from '#/rules/household/record';
import { answerFor, hasAnswers, isNewSince } from '#/rules/mood/answers';
import { saidPlainly } from '#/rules/mood/talks';
import { isCareOfGonePet, isHabitOfGonePet, isOfGonePet, petsGone, withoutChores } from '#/rules/pets/gone';
import type { Pet } from '#/rules/pets/record';
import { heardInSalud } from '#/rules/profile/notedInSalud';
import { isOfPastPregnancy } from '#/rules/today/bornChild';
import {
  isEventForLost,
  isForLost,
  isHabitForLost,
  isReminderForLost,
  isTripWithLost,
} from '#/rules/today/forLost';
import { withFunerals } from '#/rules/today/funerals';
import { isForIllChild, isToSchoolOfIllChild } from '#/rules/today/illChild';
import { waitsForPatient } from '#/rules/today/inHospital';
import { isLost } from '#/rules/today/lost';
import { isForLostChild } from '#/rules/today/lostChild';
import { isOfTwo, isPerhapsWithLostLove } from '#/rules/today/lostLove';
import {
  isAssignmentOfGone,
  isBeyondMeans,
  isEventOfLostPlace,
  isHomeLost,
  isOfLostPlace,
  isWorkOnLeave,
  type Noted,
  noted,
} from '#/rules/today/lostPlace';
import type { Notes } from '#/rules/today/notesAbout';
import type { Trip } from '#/rules/travel/record';

// Whether something on a list is about somebody or something that is gone since it was noted: a person, a love, an animal, a
// child that won't be born, a job, a place at university, a promotion, a home. Every screen, list and notice asks here.

export type Life = Notes & { pets?: readonly Pet[]; healthEvents?: readonly HealthEvent[] };

type Lists = Life & {
  agenda: readonly AgendaEvent[];
  reminders: readonly Reminder[];
  habits: readonly Habit[];
};
type IsOfGone<T> = (one: T, life: Life, day: DayKey) => boolean;
/** The same with what the agenda tells: a funeral, a day in court for a divorce. */
const heardInAgenda = (life: Life): Life => {
  const journal = withFunerals(life.journal, life.agenda);
  return life.agenda?.length && journal !== life.journal
    ? Object.create(life, { journal: { value: journal }, agenda: { value: null } })
    : life;
};
/** All that somebody has told. What is only noted in Salud was told as well. */
export const allTold = (life: Life): Life => heardInAgenda(heardInSalud(life));

/** The same for a title: "Dad insulin" falls silent only by what is said plainly. */
const toldFor = (titleOf: () => string, life: Life): Life => {
  const told = allTold(life);
  const toldNews = told.toldNews && saidPlainly(told.toldNews);
  return toldNews !== told.toldNews && isMedicine(titleOf())
    ? Object.create(told, { toldNews: { value: toldNews } })
    : told;
};

type Titled = { id?: string; title: string; createdAt?: string };
/**
 * Whether anything speaks against a thing. If its owner has said that they still want it, only what they have told since does: of
 * somebody in hospital that they have died.
 */
const byAllTold =
  <T>(titled: (one: T) => Titled, ...reasons: IsOfGone<T>[]): IsOfGone<T> =>
  (one, life, day) => {
    const told = toldFor(() => titled(one).title, life);
    const isOff = (isOfGone: IsOfGone<T>) => isOfGone(one, told, day);
    if (!hasAnswers(life.toldNews)) return reasons.some(isOff);
    const { id, title, createdAt } = titled(one);
    const answer = answerFor(title, dayOf(createdAt ?? uidTime(id)), life.toldNews);
    // What they did until then, they did.
    if (answer?.isWanted === false && answer.day <= day) return true;
    const isNew = (isOfGone: IsOfGone<T>) =>
      !answer?.isWanted ||
      isNewSince(told, answer, (part) => isOfGone(one, { ...part, children: told.children }, day));
    return reasons.some((reason) => isOff(reason) && isNew(reason));
  };
const asItIs = <T>(one: T): T => one;

const named = (habit: Habit) => ({ ...habit, title: seedDisplayName(habit) });
export const isHabitOfGone = byAllTold<Habit>(
  named,
  isHabitOfGonePet,
  isHabitForLost,
  ...[waitsForPatient, isOfLostPlace, isOfPastPregnancy].map(
    (isOff): IsOfGone<Habit> =>
      (habit, life, day) =>
        isOff(named(habit), life, day),
  ),
);

const AGAINST_AIMS: IsOfGone<Noted>[] = [
  ({ title }, life) => isOfGonePet(title, life),
  isForLost,
  isOfLostPlace,
  isOfPastPregnancy,
  isWorkOnLeave,
];
export const isPlanOfGone = byAllTold<Noted>(asItIs, ...AGAINST_AIMS);

/** Whether nobody is urged to a goal, as it was with somebody or for something that is gone, or paid by it. */
export const isGoalOfGone = byAllTold<Noted>(asItIs, ...AGAINST_AIMS, isPerhapsWithLostLove, isBeyondMeans);

/** Whether nobody is told to congratulate somebody who has died or left, or a dog that has. */
export const isBirthdayOfGone = byAllTold<{ title: string }>(
  asItIs,
  ({ title }, life) => isOfGonePet(title, life),
  ({ title }, life, day) => isLost(title, life, day),
);

const isTaskOfGone = byAllTold<Reminder>(
  asItIs,
  (reminder, life, day) => isCareOfGonePet({ title: reminder.title, recur: comesAgain(reminder) }, life, day),
  isReminderForLost,
  waitsForPatient,
  isOfLostPlace,
  isOfPastPregnancy,
  isForIllChild,
);
/** A wedding anniversary is often noted as a birthday, and is a day of two all the same. */
export const isReminderOfGone: IsOfGone<Reminder> = (reminder, life, day) =>
  reminder.kind === 'birthday'
    ? isBirthdayOfGone(reminder, life, day) || (isOfTwo(reminder.title) && isTaskOfGone(reminder, life, day))
    : isTaskOfGone(reminder, life, day);

/**
 * What falls out for some days only, and is called to on the others: nobody fetches a child from school that stays at home, nor
 * works on sick leave.
 */
export const isOffOn = byAllTold<Titled>(asItIs, isToSchoolOfIllChild, isWorkOnLeave);

export const isEventOfGone = byAllTold<AgendaEvent>(
  asItIs,
  isCareOfGonePet,
  ({ title }, life, day) => isForLostChild(title, life, day),
  isEventForLost,
  ...[waitsForPatient, isOfPastPregnancy].map(
    (isOff): IsOfGone<AgendaEvent> =>
      ({ id, title }, life, day) =>
        isOff({ title, createdAt: uidTime(id) }, life, day),
  ),
  ...[isForIllChild, isToSchoolOfIllChild].map(
    (isOff): IsOfGone<AgendaEvent> =>
      (event, life, day) =>
        isOff({ ...event, createdAt: uidTime(event.id) }, life, day),
  ),
  isEventOfLostPlace,
  (event, life, day) => isWorkOnLeave(noted(event, day), life, day),
);

export const isTripOfGone = byAllTold<Trip>(({ id, dest }) => ({ id, title: dest }), isTripWithLost);

/** A list without what is about them. The same one as long as nothing falls away, as screens are drawn again for a new one. */
const without = <T extends object>(isOfGone: IsOfGone<T>) => {
  const left = rememberFor((list: readonly T[]) =>
    rememberDays(
      (
        journal: Notes['journal'],
        mood: Notes['mood'],
        toldNews: Notes['toldNews'],
        children: Notes['children'],
        pets: Life['pets'],
        day: DayKey,
      ) => {
        const life = { journal, mood, toldNews, children, pets };
        const others = list.filter((one) => !isOfGone(one, life, day));
        return others.length < list.length ? others : list;
      },
    ),
  );
  return (list: readonly T[], life: Life, day: DayKey): readonly T[] => {
    const { journal, mood, toldNews, children, pets, agenda } = heardInSalud(life);
    return left(list)(withFunerals(journal, agenda), mood, toldNews, children, pets, day);
  };
};

export const habitsLeft = without<Habit>(
  (habit, life, day) => isHabitOfGone(habit, life, day) || isOffOn(named(habit), life, day),
);
export const remindersLeft = without<Reminder>(
  (reminder, life, day) => isReminderOfGone(reminder, life, day) || isOffOn(reminder, life, day),
);
export const eventsLeft = without(isEventOfGone);
export const assignmentsLeft = without(isAssignmentOfGone);
/** Whether any of the lists that the home shows is shorter by what the notes tell. */
export const isAnythingSilent = (lists: Lists, day: DayKey): boolean =>
  eventsLeft(lists.agenda, lists, day) !== lists.agenda ||
  remindersLeft(lists.reminders, lists, day) !== lists.reminders ||
  habitsLeft(lists.habits, lists, day) !== lists.habits;
/** What is looked forward to. Whoever goes all the same finds the others among their trips. */
export const tripsLeft = without(isTripOfGone);

const NO_CHORES: readonly never[] = [];
/** The user's own chores: none for a pet that is gone, nor in a house that has burnt down. */
export const choresLeft = (
  chores: readonly CleaningTask[],
  life: Life & { user?: { name?: string | null } | null },
  day: DayKey,
): readonly CleaningTask[] =>
  chores.length && !isHomeLost(life, day)
    ? withoutChores(ownChores(chores, life.user?.name), petsGone(life), life.pets)
    : NO_CHORES;
