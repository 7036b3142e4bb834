import { addDays, type DayKey, dayOf, lastDays } from '#/core/days';
import { uidTime } from '#/core/ids';
import { rememberText } from '#/core/remember';
import { fold, wordsOf } from '#/core/text';
import { GRIEF } from '#/data/agenda/hardDays';
import { isMedicine } from '#/data/health/medicines';
import {
  AFTERWARDS,
  ANOTHER,
  AT_THEIR_FAMILY,
  FOR_THEM,
  HAS_FLOWERS,
  OF_FAMILY,
  OF_FRIENDS,
  ON_MATTERS,
  RUNS_ERRAND,
  VISIT,
} from '#/data/mood/doneForPeople';
import { OF_EVENING } from '#/data/mood/forTwo';
import { OWN_WEDDING } from '#/data/mood/weddings';
import { TO_UNDO } from '#/data/mood/whoIsGone';
import type { AgendaEvent } from '#/rules/agenda/record';
import { isMedicalTitle } from '#/rules/agenda/titles';
import type { Habit } from '#/rules/habits/record';
import { seedDisplayName } from '#/rules/habits/seeds';
import { DAYS_OF_LOSS, MOURNING } from '#/rules/mood/toldNews';
import {
  ABOUT_THEM,
  isAfterDeath,
  isAlsoForLiving,
  isGivenToDead,
  isOfDeadAlone,
  isToSeeDead,
} from './doneForLost';
import { isLoveOver, isLoveOverSince } from './endOfLove';
import { isHitOn } from './hitByHalf';
import { isLiftOfChild } from './illChild';
import { firstToldLost, hasDied, hasHit, hasPerhapsDied, isDead, isHintedAt, toldLately } from './lost';
import { isForLostBabyOf, isForLostChild } from './lostChild';
import { hasLostHalf } from './lostHalf';
import { isOfCouple, isOfLostLove, isOfTwo, isPerhapsWithLostLove } from './lostLove';
import { companionsIn, isKin, type Listed, meantBy, WITH, withThem } from './namedInTitle';
import type { Notes } from './notesAbout';
import { isOfOwnWedding, isOfWedding, isOfWeddingOff } from './weddingOff';

/** Few of ten years of events are at anybody's family. */
const isAtFamily = rememberText((title: string): boolean => OF_FAMILY.test(fold(title)));
/** "Asado en lo de los viejos de Cami", after "Me dejó Cami" */
function isAtFamilyOfLeft(title: string, notes: Notes, day: DayKey, noted: DayKey): boolean {
  if (!isAtFamily(title)) return false;
  const left = meantBy(title).people.filter((name) =>
    toldLately(name, notes, day).some(
      ({ on, fate }) => on > addDays(day, -MOURNING) && on > noted && ['hits', 'left'].includes(fate),
    ),
  );
  return left.length > 0 && AT_THEIR_FAMILY.test(withThem(title, left));
}

/**
 * Whether an appointment is with somebody who has died, "Comida con Nora", or a date of a love that is over. "Recoger las cosas
 * de Nora" and "Ver piso con Dani" go on.
 */
export function isWithLost(title: string, notes: Notes, day: DayKey, noted: DayKey = ''): boolean {
  const gone = companionsIn(title).filter((name) =>
    toldLately(name, notes, day).some(
      ({ on, fate }) =>
        on > addDays(day, -MOURNING) &&
        on > noted &&
        (!['hits', 'left', 'unfriended'].includes(fate) ||
          OF_EVENING.test(fold(title)) ||
          isOfCouple(title) ||
          // A former friend may still be a colleague.
          (fate === 'unfriended' && OF_FRIENDS.test(fold(title)))),
    ),
  );
  return (
    (gone.length > 0 && !isAlsoForLiving(title, gone, notes, day)) ||
    isAtFamilyOfLeft(title, notes, day, noted) ||
    (isOfCouple(title) && lastDays(day, MOURNING).some((on) => isLoveOver(notes, on) || isHitOn(notes, on)))
  );
}

/** "Dad insulin" falls silent only where his death is said plainly: whoever has left, or may only have gone out, still takes it. */
const isStillTaken = (title: string, name: string, notes: Notes, day: DayKey): boolean =>
  !isDead(name, notes, day) && isMedicine(title);

/**
 * Whether a habit or a goal is for somebody who has died or left, or won't be born: "Llamar a mamá", "Run with Dan", "Prenatal
 * yoga", "Dieta para la boda". Its other words may stand in any note. What was made after the news is meant as it is: "Un maratón por papá".
 */
export function isForLost({ title, createdAt }: Listed, notes: Notes, day: DayKey): boolean {
  const noted = dayOf(createdAt) ?? '';
  if (isForLostChild(title, notes, day) || isOfWeddingOff(title, notes, day, noted)) return true;
  if (isForLostBabyOf({ title, createdAt }, notes, day)) return true;
  if (isOfWedding(title) && (hasLostHalf(notes, day, noted) || isLoveOverSince(notes, day, noted)))
    return true;
  const gone = meantBy(title).people.filter(
    (name) => (firstToldLost(name, notes, day) ?? '') > noted && !isStillTaken(title, name, notes, day),
  );
  const areDead = () => gone.some((name) => isDead(name, notes, day));
  if (gone.length)
    return !isAlsoForLiving(title, gone, notes, day) && !(areDead() && isAfterDeath(withThem(title, gone)));
  return isOfDeadAlone(title, notes, day, noted);
}

/** The same of a habit, which also waits where a note only hints at it. */
export const isHabitForLost = (habit: Habit, notes: Notes, day: DayKey): boolean => {
  const title = seedDisplayName(habit);
  return (
    isForLost({ ...habit, title }, notes, day) ||
    isOfLostLove({ ...habit, title }, notes, day) ||
    (!isLiftOfChild(title, notes) && isHintedAt(meantBy(title).people, notes, day))
  );
};

/** "Luna de miel en Bali": a place is no name. */
const WHERE = / (?:en|in|a|to|por|around) .*/;
/**
 * Whether nobody looks forward to a trip: it was to be with somebody who has died or left, "Cusco con Diego", or for two. "San
 * Diego" is a place.
 */
export const isTripWithLost = (
  { id, dest }: { id?: string; dest: string },
  notes: Notes,
  day: DayKey,
): boolean => {
  const noted = dayOf(uidTime(id)) ?? '';
  const honeymoon = OWN_WEDDING.exec(fold(dest))?.[0];
  const trip = { title: honeymoon ?? dest.replace(WITH.test(dest) ? '' : WHERE, ''), createdAt: noted };
  return (
    companionsIn(dest).some((name) => (firstToldLost(name, notes, day) ?? '') > noted) ||
    isToSeeDead(dest, notes, day, noted) ||
    isOfWeddingOff(dest, notes, day, noted) ||
    isPerhapsWithLostLove(trip, notes, day) ||
    isOfLostLove(trip, notes, day)
  );
};

/** "Sintrom Manolo" where Manolo writes, whose father was called like him; "Yasmin" */
const isOwnOrMedicine = (name: string, { user }: Notes): boolean =>
  !isKin(name) && (isMedicine(name) || wordsOf(user?.name)[0] === name);

/**
 * The same of a reminder, if it calls to somebody. What a death asks for has to be heard: "Funeral de papá", "Dar de baja el
 * teléfono de mamá".
 */
export function isReminderForLost({ title, createdAt }: Listed, notes: Notes, day: DayKey): boolean {
  const noted = dayOf(createdAt) ?? '';
  if (isForLostChild(title, notes, day) || isOfWeddingOff(title, notes, day, noted)) return true;
  const { people, first } = meantBy(title);
  const gone = [...first, ...people].filter(
    (name) =>
      (firstToldLost(name, notes, day) ?? '') > noted &&
      !isStillTaken(title, name, notes, day) &&
      !(isMedicine(title) && isOwnOrMedicine(name, notes)),
  );
  if (isAlsoForLiving(title, gone, notes, day)) return false;
  const said = withThem(title, gone);
  const areDead = gone.some((name) => isDead(name, notes, day));
  if (areDead && isGivenToDead(said)) return true;
  if ([TO_UNDO, GRIEF, AFTERWARDS, ABOUT_THEM, ANOTHER].some((words) => words.test(said))) return false;
  // Whoever shares children or a flat still has to talk.
  if (areDead ? HAS_FLOWERS.test(said) : ON_MATTERS.test(said)) return false;
  return (
    FOR_THEM.test(said) ||
    (gone.length > 0 && !areDead && RUNS_ERRAND.test(said)) ||
    // "Oncólogo de Paco"
    (isMedicalTitle(title) && gone.some((name) => areDead || hasPerhapsDied(name, notes, day))) ||
    isOfLostLove({ title, createdAt }, notes, day) ||
    isForLostBabyOf({ title, createdAt }, notes, day) ||
    (areDead && isOfDeadAlone(title, notes, day, noted))
  );
}

/** So many days ahead a series is noted. */
const DAYS_AHEAD = 7;

/**
 * The same of the agenda. Where the id doesn't tell when something was noted, only a series does, and whoever visits the dead once,
 * now, visits their grave.
 */
export function isEventForLost(
  { id, title, date, recur }: Pick<AgendaEvent, 'title' | 'date' | 'recur'> & { id?: string },
  notes: Notes,
  day: DayKey,
): boolean {
  const noted = dayOf(uidTime(id)) ?? undefined;
  if (isForLostBabyOf({ title, createdAt: noted }, notes, day)) return true;
  if (isWithLost(title, notes, day, noted) || isOfWeddingOff(title, notes, day, noted ?? '')) return true;
  // "Boda" may be that of anybody.
  if (
    (isOfTwo(title) || isOfOwnWedding(title)) &&
    !TO_UNDO.test(fold(title)) &&
    isOfLostLove({ title, createdAt: noted ?? '' }, notes, day)
  )
    return true;
  const { people, first } = meantBy(title);
  const isOfGrave = noted === undefined && !recur && VISIT.test(fold(title));
  const since = noted ?? (recur ? addDays(dayOf(date) ?? day, -DAYS_AHEAD) : '');
  if (!isOfGrave && isOfDeadAlone(title, notes, day, since)) return true;
  return (
    [...first, ...people].some(
      (name) =>
        hasHit(name, notes, day) ||
        (!isOfGrave && (hasDied(name, notes, day, DAYS_OF_LOSS) || hasPerhapsDied(name, notes, day))),
    ) && isReminderForLost({ title, createdAt: since }, notes, day)
  );
}
