import type { DayKey } from '#/core/days';
import { fold, hasWord } from '#/core/text';
import { GRIEF } from '#/data/agenda/hardDays';
import { isMedicine } from '#/data/health/medicines';
import {
  AFTERWARDS,
  AHEAD_OF_THEM,
  ANOTHER,
  CHILDREN,
  FOR_HEIRS,
  FOR_OTHERS,
  FOR_THEM,
  GIVEN_TO_THEM,
  GROUP,
  HAS_FLOWERS,
  LEFT_BEHIND,
  OF_FRIENDS,
} from '#/data/mood/doneForPeople';
import { DRIVES_SOMEBODY } from '#/data/mood/whatIsGone';
import { TO_UNDO } from '#/data/mood/whoIsGone';
import { DAYS_OF_LOSS } from '#/rules/mood/toldNews';
import { RELATIVES } from './kin';
import { diedOn, firstToldLost, hasHit, hasPerhapsDied, isDead } from './lost';
import { bothOf, companionsIn, isKin, meantBy, WITH, withThem } from './namedInTitle';
import { isNameOf, type Notes } from './notesAbout';

/** "Avisar al jefe de papá", "Ring mum’s sister": they are spoken of, not called. */
export const ABOUT_THEM = new RegExp(
  `\\b(llam\\w*|avis\\w*|escrib\\w*|hablar|call|ring|phone|email|tell|text|speak|talk) (?!(a |con |to |with )?@(?!s)).*@|@s (${RELATIVES.join('|')}|family|kids)\\b|\\b(${RELATIVES.join('|')}|familia|padres) de @`,
);

/** Whether friends were to meet somebody who has surely died. A widowed mother still comes to lunch, and children are fetched. */
const isOfFriends = (
  title: string,
  others: readonly string[],
  gone: readonly string[],
  notes: Notes,
  day: DayKey,
): boolean =>
  OF_FRIENDS.test(fold(title)) &&
  ![DRIVES_SOMEBODY, FOR_OTHERS].some((words) => words.test(fold(title))) &&
  !others.some((name) => isKin(name) || isNameOf(notes.children, name)) &&
  gone.every((name) => isDead(name, notes, day));

const AND = '(?: ?[,&+] ?| (?:y|e|n|and) )(?:y |and )?';
const THE = '(?:(?:a|al|con|with|de|the|el|la|l[oa]s|my|mis?|our|sus?|his|her) )*';
/** "Dinner with Rohan and his parents": after he has left, they aren't met either. */
const AND_THEIRS = new RegExp(`@${AND}(?:sus?|his|her|their) (?:${GROUP}|${RELATIVES.join('|')})\\b`, 'g');
/**
 * Whether somebody who lives is named beside them: "Collect Cian and Róisín from school", "Fulbito con el Tano y los pibes". Of a child
 * it's enough that it is named at all. To "Dinner with Jim and the kids" nobody is called in his name.
 */
export function isAlsoForLiving(title: string, gone: readonly string[], notes: Notes, day: DayKey): boolean {
  if (!gone.length || gone.some((name) => hasHit(name, notes, day))) return false;
  const words = gone.flatMap((name) => name.split(' ')).flatMap(bothOf);
  const { people, first } = meantBy(title);
  const others = [...first, ...people]
    .flatMap((name) => name.split(' '))
    .filter((name) => !bothOf(name).some((one) => words.includes(one)));
  if (others.some((name) => isNameOf(notes.children, name))) return true;
  // "Pick up the kids with Jim", but not "Take the kids to see Jim"
  if (DRIVES_SOMEBODY.test(fold(title)) && CHILDREN.test(fold(title).replace(WITH, ''))) {
    const companions = companionsIn(title);
    if (gone.every((name) => companions.includes(name))) return true;
  }
  const named = others.filter((name) => people.includes(name));
  if (isOfFriends(title, named, gone, notes, day)) return false;
  const isAnyDead = gone.some((name) => isDead(name, notes, day));
  const called = withThem(title, gone);
  const said = isAnyDead ? called : called.replace(AND_THEIRS, '@');
  const living = `(?:${[...named, GROUP].join('|')})`;
  return new RegExp(`@${AND}${THE}${living}\\b|\\b${living}${AND}${THE}@`).test(said);
}

/** Whether the dead would be given something, "@" being one of them: "Return mum her charger". Flowers are for a grave. */
export const isGivenToDead = (said: string): boolean =>
  GIVEN_TO_THEM.test(said) && ![GRIEF, HAS_FLOWERS].some((words) => words.test(said));
/** Whether somebody has to see to it all the same, "@" being dead. */
export const isAfterDeath = (said: string): boolean =>
  !isGivenToDead(said) &&
  ([TO_UNDO, GRIEF, AFTERWARDS, ABOUT_THEM, ANOTHER, FOR_HEIRS, HAS_FLOWERS].some((words) =>
    words.test(said),
  ) ||
    (LEFT_BEHIND.test(said) && !AHEAD_OF_THEM.test(said)));

const PLACE = / (?:in|at|en) (?:(?:the|el|la|l[oa]s) )?(\p{Lu}.*)/u;
/** "Dad’s 80th at …", "80 de papá en …" */
const THEIR_DAY = /^(?:@s |(?:\w+ ){1,4}de @ en )/;
/** "Dad’s 80th in the Ardilaun": a place is nobody else. But "Lunch with Dad at Mum’s" is also hers. */
const isPlace = (title: string, name: string, gone: readonly string[]): boolean => {
  const place = PLACE.exec(title)?.[1] ?? '';
  const isTheirDay = THEIR_DAY.test(withThem(title, gone));
  return (
    bothOf(name).some((one) => hasWord(place, one)) && (isTheirDay || !(isKin(name) || /['’]s\b/.test(place)))
  );
};

/** "Eli SAT registration": it is nobody's name. */
const ACRONYM = /(?<!\p{L})\p{Lu}{2,}(?!\p{L})/gu;
const acronymsIn = (title: string): string[] =>
  /\p{Ll}/u.test(title) ? (title.match(ACRONYM) ?? []).map(fold).flatMap(bothOf) : [];

/**
 * Whether something from before somebody's death was theirs, whatever it was for: "Paco: resonancia", "Dad’s morphine patch". Their
 * funeral, their papers and what heirs see to go on.
 */
export function isOfDeadAlone(title: string, notes: Notes, day: DayKey, noted: DayKey): boolean {
  const { people, first } = meantBy(title);
  const isGone = (name: string) =>
    (isDead(name, notes, day) || (hasPerhapsDied(name, notes, day) && !isMedicine(title))) &&
    (firstToldLost(name, notes, day) ?? '') > noted;
  const gone = [...first, ...people].filter(isGone);
  // "Regalo de Ana y Paco" is also Ana's.
  if (!gone.length) return false;
  const others = people.filter(
    (name) => !gone.some((one) => bothOf(name).includes(one)) && !isPlace(title, name, gone),
  );
  if (
    others.length &&
    !others.every((name) => acronymsIn(title).includes(name)) &&
    !isOfFriends(title, others, gone, notes, day)
  )
    return false;
  if (isAlsoForLiving(title, gone, notes, day)) return false;
  return !isAfterDeath(withThem(title, gone));
}

/** "Lucknow to see Nani" */
export const isToSeeDead = (dest: string, notes: Notes, day: DayKey, noted: DayKey): boolean => {
  const gone = meantBy(dest).people.filter((name) => (diedOn(name, notes, day, DAYS_OF_LOSS) ?? '') > noted);
  return gone.length > 0 && !isAlsoForLiving(dest, gone, notes, day) && FOR_THEM.test(withThem(dest, gone));
};
