import { type DayKey, dayOf, lastDays } from '#/core/days';
import { rememberText } from '#/core/remember';
import { fold } from '#/core/text';
import { HAS_FLOWERS, SERVES } from '#/data/mood/doneForPeople';
import { OF_COUPLE, OF_MARRIAGE, OF_OTHER_COUPLE, OF_THERAPY, OF_TWO } from '#/data/mood/forTwo';
import { DAYS_OF_LOSS, MOURNING } from '#/rules/mood/toldNews';
import { isLoveOver, isLoveOverWithoutName } from './endOfLove';
import { isHitByHalf, isHitOn } from './hitByHalf';
import { hasLostHalf, hasPerhapsLostHalf, isPerhapsLostHalf, isWidowed } from './lostHalf';
import { companionsIn, isKin, type Listed, meantBy } from './namedInTitle';
import { isNameOf, type Notes } from './notesAbout';
import { isOfWedding } from './weddingOff';

export const isOfCouple = rememberText((title: string): boolean => OF_COUPLE.test(fold(title)));
export const isOfTwo = rememberText((title: string): boolean => OF_TWO.test(fold(title)));

/** Whether a day of two is meant, or their wedding, and one of them has left or died since it was noted. */
export function isOfLostLove({ title, createdAt }: Listed, notes: Notes, day: DayKey): boolean {
  const { people } = meantBy(title);
  const said = fold(title);
  const noted = dayOf(createdAt) ?? '';
  const isForHalf = [HAS_FLOWERS, SERVES, OF_COUPLE].some((words) => words.test(said));
  if (people.length && isForHalf && !people.some((name) => isKin(name) || isNameOf(notes.children, name)))
    return lastDays(day, MOURNING).some(
      (on) => on > noted && (isLoveOverWithoutName(notes, on) || isHitByHalf(notes, on)),
    );
  if (
    people.length ||
    OF_OTHER_COUPLE.test(said) ||
    !(isOfWedding(title) || isOfTwo(title) || isOfCouple(title))
  )
    return false;
  // Many go on with it after a separation, and it is theirs to cancel.
  const isTherapy = OF_THERAPY.test(said);
  const isOver = (on: DayKey) => isHitOn(notes, on) || (!isTherapy && isLoveOver(notes, on));
  return (
    lastDays(day, MOURNING).some((on) => on > noted && isOver(on)) ||
    (isTherapy ? isWidowed : hasLostHalf)(notes, day, noted) ||
    // A wedding may be anybody's.
    ((isOfTwo(title) || isOfCouple(title)) && hasPerhapsLostHalf(notes, day, noted))
  );
}

/** Whether nobody should be urged to a marriage: they were left, widowed or beaten since they wished for it. */
const isOfLostMarriage = ({ title, createdAt }: Listed, notes: Notes, day: DayKey): boolean => {
  if (!OF_MARRIAGE.test(fold(title))) return false;
  const noted = dayOf(createdAt) ?? '';
  return (
    lastDays(day, DAYS_OF_LOSS).some((on) => on > noted && (isLoveOver(notes, on) || isHitOn(notes, on))) ||
    hasLostHalf(notes, day, noted)
  );
};

/** Whether a wish may have been one for two: "Lisbon with Kate", where all that is told is "my wife wants to separate". */
export const isPerhapsWithLostLove = ({ title, createdAt }: Listed, notes: Notes, day: DayKey): boolean => {
  if (isOfLostMarriage({ title, createdAt }, notes, day)) return true;
  const people = companionsIn(title);
  const noted = dayOf(createdAt) ?? '';
  return (
    people.length > 0 &&
    !people.some(isKin) &&
    (lastDays(day, MOURNING).some((on) => on > noted && isLoveOverWithoutName(notes, on)) ||
      isPerhapsLostHalf(people, notes, day, noted))
  );
};
