import { type DayKey, dayOf, lastDays } from '#/core/days';
import { rememberText } from '#/core/remember';
import { fold } from '#/core/text';
import { HAS_FLOWERS, SERVES } from '#/data/mood/doneForPeople';
import { OF_COUPLE, OF_MARRIAGE, OF_OTHER_COUPLE, OF_THERAPY, OF_TWO } from '#/data/mood/forTwo';
import { textsOf } from '#/rules/mood/journal';
import { toldOn } from '#/rules/mood/talks';
import { DAYS_OF_LOSS, isToldNews, MOURNING } from '#/rules/mood/toldNews';
import { isLoveOver, isLoveOverWithoutName } from './endOfLove';
import { isHitByHalf, isHitOn } from './hitByHalf';
import { hasLostHalf, hasPerhapsLostHalf, isPerhapsLostHalf } from './lostHalf';
import { companionsIn, isKin, type Listed, meantBy } from './namedInTitle';
import { isNameOf, type Notes } from './notesAbout';
import { isOfWedding } from './weddingOff';

export const isOfCouple = rememberText((title: string): boolean => OF_COUPLE.test(fold(title)));
export const isOfTwo = rememberText((title: string): boolean => OF_TWO.test(fold(title)));

/** Whether a note of a day was heard as a loss that lasts. */
const weighs = (notes: Notes, on: DayKey): boolean =>
  toldOn(notes, on)
    .flatMap(textsOf)
    .some((note) => isToldNews(notes.toldNews ?? {}, { note }, true));

/** Whether a day of two is meant, or their wedding, and one of them has left or died since it was noted. */
export function isOfLostLove({ title, createdAt }: Listed, notes: Notes, day: DayKey): boolean {
  const { people } = meantBy(title);
  const said = fold(title);
  const noted = dayOf(createdAt) ?? '';
  // Nobody misses it over "mi novia me dejó… la última porción de pizza".
  if (OF_THERAPY.test(said) && !lastDays(day, MOURNING).some((on) => on > noted && weighs(notes, on)))
    return false;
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
  return (
    lastDays(day, MOURNING).some((on) => on > noted && (isLoveOver(notes, on) || isHitOn(notes, on))) ||
    hasLostHalf(notes, day, noted) ||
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
