import { type DayKey, dayOf, lastDays } from '#/core/days';
import { rememberDays, rememberFor, rememberSides, rememberText } from '#/core/remember';
import { anyWord, fold, plain, wordsOf } from '#/core/text';
import { GRIEF } from '#/data/agenda/hardDays';
import {
  AFTER_A_LOST_CHILD,
  FOR_A_BABY,
  FOR_A_CHILD,
  FOR_A_NEWBORN,
  GIVEN_TO_BABY,
  PICTURES_OF_A_CHILD,
  VITAMINS_FOR_A_CHILD,
  WISHES_FOR_A_CHILD,
} from '#/data/habits/childToCome';
import { LOST_CHILD } from '#/data/mood/hardNews';
import {
  HINTS_OF_LOST_CHILD,
  MAY_BE_OF_LOST_CHILD,
  OF_ANOTHER,
  OF_OTHER_TESTS,
  ONLY_TRIED,
  PERHAPS_NOT_PREGNANT,
} from '#/data/mood/lostChild';
import { TO_UNDO } from '#/data/mood/whoIsGone';
import { FIRST_NAMES } from '#/data/profile/firstNames';
import { meantAsSaid, waysToSay } from '#/rules/mood/hardNews';
import { textsOf, type Written } from '#/rules/mood/journal';
import { toldOn } from '#/rules/mood/talks';
import { isHeardAsLoss } from '#/rules/mood/toldNews';
import { namesIn, tellsLostChildOf } from './fate';
import { alsoCalled } from './kin';
import { type Listed, meantBy } from './namedInTitle';
import { DAYS_OF_HINT, isAbout, isNameOf, type Notes } from './notesAbout';

const lostChildOf = (note: string): { note: string; isPlain: boolean }[] => {
  if (!MAY_BE_OF_LOST_CHILD.test(fold(note))) return [];
  const said = meantAsSaid(note).replaceAll("'", '').replace(OF_ANOTHER, 'others');
  const isPlain = waysToSay(said).some((way) => LOST_CHILD.test(way));
  return isPlain || HINTS_OF_LOST_CHILD.test(said) ? [{ note, isPlain }] : [];
};
/** `isLoss`: the words were heard as one, so a hint is enough. */
export const tellsLostChild = (note: string, isLoss: boolean): boolean =>
  lostChildOf(note).some(({ isPlain }) => isPlain || isLoss);
const lostChildIn = rememberFor((written: Written) => textsOf(written).flatMap(lostChildOf));
/** Also somebody else's: "Buy gift for Meera’s baby" */
const OF_BABY = anyWord('bebe|guagua|recien nacid[oa]|mellizos|gemelos|babys?|newborn|twins');
const OWN = anyWord('my|our|mi|nuestr[oa]');
/** By then they may expect another one. */
const DAYS_WITHOUT_CHILD = 60;

/** Asked for each title of a list in turn, mostly of the same day. */
const lastLostChild = rememberSides(
  rememberDays((journal: Notes['journal'], mood: Notes['mood'], toldNews: Notes['toldNews'], day: DayKey) => {
    const notes = { journal, mood, toldNews };
    return lastDays(day, DAYS_WITHOUT_CHILD).findLast((on) =>
      toldOn(notes, on)
        .flatMap(lostChildIn)
        .some(({ note, isPlain }) => isPlain || isHeardAsLoss(note, notes.toldNews)),
    );
  }),
);
/** The last day of these weeks on which a note says that the child they expected won't be born. */
export const lostChildOn = ({ journal, mood, toldNews }: Notes, day: DayKey): DayKey | undefined =>
  lastLostChild(journal, mood, toldNews, day);

export const hasLostChild = (notes: Notes, day: DayKey): boolean => lostChildOn(notes, day) !== undefined;

/** The same, unless they only write that they aren't pregnant this month either: no longer being so is another thing. */
export function hasMiscarried(notes: Notes, day: DayKey): boolean {
  const on = lostChildOn(notes, day);
  const told = on ? toldOn(notes, on).flatMap(lostChildIn) : [];
  return told.some(({ note, isPlain }) => isPlain || !ONLY_TRIED.test(plain(note)));
}

const isVitamin = rememberText((title: string): boolean => VITAMINS_FOR_A_CHILD.test(fold(title)));

/**
 * Whether something is for a child that won't be born: "Mirar carritos", and nappies where no other child is. Nobody speaks of
 * it, also where the agenda has it until it is called off.
 */
export const isForLostChild = (title: string, notes: Notes, day: DayKey): boolean =>
  // Hardly ever it is so: only then the titles are read.
  (hasLostChild(notes, day) &&
    (!isVitamin(title) || hasMiscarried(notes, day)) &&
    (isForChild(title) || isForNewborn(title) || (!notes.children?.length && isForBaby(title)))) ||
  (isWishForChild(title) && isPerhapsNotPregnant(notes, day));

const isWishForChild = rememberText((title: string): boolean => WISHES_FOR_A_CHILD.test(fold(title)));

const tellsPerhapsNotPregnant = rememberFor((written: Written): boolean =>
  textsOf(written)
    .map(plain)
    .some(
      (said) =>
        [HINTS_OF_LOST_CHILD, PERHAPS_NOT_PREGNANT].some((words) => words.test(said)) &&
        !OF_OTHER_TESTS.test(said),
    ),
);
/** For who hopes for a child a hint is enough: "Negativo. Otra vez." */
const isPerhapsNotPregnant = (notes: Notes, day: DayKey): boolean =>
  lastDays(day, DAYS_OF_HINT).some((on) => toldOn(notes, on).some(tellsPerhapsNotPregnant));

const isAfterwards = (said: string): boolean =>
  [TO_UNDO, GRIEF, AFTER_A_LOST_CHILD].some((words) => words.test(said));
const isForChild = rememberText((title: string): boolean => {
  const said = fold(title);
  return (FOR_A_CHILD.test(said) || PICTURES_OF_A_CHILD.test(title)) && !isAfterwards(said);
});
const isFor = (words: RegExp) =>
  rememberText((title: string): boolean => {
    const said = fold(title);
    return words.test(said) && !meantBy(title).people.length && !isAfterwards(said);
  });
const [isForBaby, isForNewborn] = [isFor(FOR_A_BABY), isFor(FOR_A_NEWBORN)];

/** "My best friend's baby died" */
const OTHERS = wordsOf(
  'friend sister cousin colleague neighbour neighbor daughter niece amiga hermana prima cuñada vecina compañera sobrina nuera hija',
);
/** Of whom a text tells it by their names, and whether it only calls them a friend or a sister. */
const lostBabiesIn = rememberFor((written: Written) =>
  textsOf(written)
    .filter((text) => MAY_BE_OF_LOST_CHILD.test(fold(text)))
    .map((text) => {
      const names = namesIn(text).filter((name) => tellsLostChildOf(text, [name]));
      return { names, isUnnamed: !names.length && tellsLostChildOf(text, OTHERS) };
    }),
);

/** Whether a note tells of somebody else whose child won't be born: she lives, and is called. */
export const tellsLostBabyOfAnother = (note: string): boolean =>
  [...namesIn(note), ...OTHERS].some((name) => tellsLostChildOf(note, [name]));

const tellsLostBabyOf = (note: Written, called: readonly string[]): boolean =>
  isAbout(note, called) && textsOf(note).some((text) => tellsLostChildOf(text, called));

const [OF_CHILD, OF_LOSS] = [
  /baby|babies|bebe|guagua|boy|girl|son\b|daughter|hij[oa]|nin[oa]|twins|mellizos|gemelos|pregnan|embaraz|miscarr|stillb|abort/,
  /lost|losing|perd|died|dead|born|make it|gone|muri|muert|sin vida|latido|adelante|fallec|miscarr|stillb|abort/,
];
const mayTellLostBaby = rememberFor((written: Written): boolean =>
  textsOf(written).some((text) => OF_CHILD.test(fold(text)) && OF_LOSS.test(fold(text))),
);
/** Without such a note none of the titles of ten years need be read. */
const mayHaveLostBaby = rememberSides(
  rememberDays((journal: Notes['journal'], mood: Notes['mood'], toldNews: Notes['toldNews'], day: DayKey) =>
    lastDays(day, DAYS_WITHOUT_CHILD).some((on) =>
      toldOn({ journal, mood, toldNews }, on).some(mayTellLostBaby),
    ),
  ),
);

const CALLS = anyWord(
  '(?:call|ring|phone|text|message|facetime|visit|check on) \\w+',
  '(?:llamar|escribir|visitar|ver|mensaje|marcar(?:le)?) a \\w+',
);
/** "Text Emma", in the days after she has lost her baby: a hard day is no reason to forget her. */
export const isCallToBereaved = (title: string, notes: Notes, day: DayKey): boolean => {
  if (!CALLS.test(fold(title))) return false;
  const called = meantBy(title).people.flatMap(alsoCalled);
  return lastDays(day, DAYS_OF_HINT)
    .flatMap((on) => toldOn(notes, on))
    .some((note) => tellsLostBabyOf(note, called));
};

const isOfBaby = rememberText((title: string): boolean => {
  const said = fold(title);
  return (OF_BABY.test(said) || GIVEN_TO_BABY.test(said)) && !isAfterwards(said);
});

/**
 * Whether it is for the child of somebody else that has died, or won't be born: "Buy gift for Meera’s baby". Without a name a present
 * or a baby shower was for that child, too.
 */
export function isForLostBabyOf({ title, createdAt }: Listed, notes: Notes, day: DayKey): boolean {
  if (!mayHaveLostBaby(notes.journal, notes.mood, notes.toldNews, day) || !isOfBaby(title)) return false;
  const { people, first } = meantBy(title);
  // "Emma baby shower"
  const named = [...people, ...first.filter((name) => FIRST_NAMES.has(name))];
  if (named.some((name) => isNameOf(notes.children, name))) return false;
  const toldIn = (days: number) =>
    lastDays(day, days)
      .filter((on) => on > (dayOf(createdAt) ?? ''))
      .flatMap((on) => toldOn(notes, on));
  const called = named.flatMap(alsoCalled);
  if (named.length && toldIn(DAYS_WITHOUT_CHILD).some((note) => tellsLostBabyOf(note, called))) return true;
  if (!GIVEN_TO_BABY.test(fold(title)) || OWN.test(fold(title))) return false;
  // For some days any friend may be meant whom the note doesn't name.
  return named.length
    ? toldIn(DAYS_OF_HINT).some((note) => lostBabiesIn(note).some(({ isUnnamed }) => isUnnamed))
    : toldIn(DAYS_WITHOUT_CHILD).some((note) =>
        lostBabiesIn(note).some(({ names, isUnnamed }) => isUnnamed || names.length > 0),
      );
}
