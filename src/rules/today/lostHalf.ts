import { type DayKey, lastDays } from '#/core/days';
import { rememberFor } from '#/core/remember';
import { anyWord, fold, hasWord, plain } from '#/core/text';
import { FIRST_NAMES } from '#/data/profile/firstNames';
import { tellsDeath } from '#/rules/mood/hardNews';
import { textsOf, type Written } from '#/rules/mood/journal';
import { toldOn } from '#/rules/mood/talks';
import { DAYS_OF_LOSS, isHeardAsLoss, MOURNING } from '#/rules/mood/toldNews';
import { diedByFirstName, othersIn, sharedLifeWith } from './fate';
import { FAMILY, HALVES } from './kin';
import { diedOn, firstToldLost, unnamedIn } from './lost';
import { isNameOf, isPet, type Notes } from './notesAbout';

const OWN_HALF = new RegExp(
  `\\b(?:mi|my) (?:${HALVES.join('|')}),? (\\w+)|(\\w+), (?:mi|my) (?:${HALVES.join('|')})\\b`,
  'g',
);
/** Who may be the other half of whoever writes: "mi marido Antonio", "Antonio… 34 años juntos" */
const halvesIn = rememberFor((written: Written): string[] =>
  textsOf(written).flatMap((text) => [
    ...[...fold(text).matchAll(OWN_HALF)].map(([, after, before]) => (after ?? before)!),
    ...sharedLifeWith(text),
  ]),
);
const isLostSince =
  (lostOn: typeof diedOn) =>
  (notes: Notes, day: DayKey, noted: DayKey): boolean => {
    const named = lastDays(day, DAYS_OF_LOSS).flatMap((on) => toldOn(notes, on).flatMap(halvesIn));
    // "El padre de mi novio ha muerto": "ha" is no name.
    const theirs = [...new Set(named)].filter((name) => name.length > 2 && !isNameOf(notes.children, name));
    return [...HALVES, ...theirs].some((name) => (lostOn(name, notes, day, DAYS_OF_LOSS) ?? '') > noted);
  };
/** Whether the other half of a couple has died or left since a day, as far as the notes tell. */
export const hasLostHalf = isLostSince(firstToldLost);
export const isWidowed = isLostSince(diedOn);

const diedWithoutWordIn = rememberFor((written: Written) => textsOf(written).flatMap(diedByFirstName));
const othersNamedIn = rememberFor((written: Written) => textsOf(written).flatMap(othersIn));

/** Whom the notes of a year know as the other half of whoever writes, and whom as somebody else: "mi hermano Antonio". */
function knownFrom(notes: Notes, day: DayKey) {
  const written = lastDays(day, DAYS_OF_LOSS).flatMap((on) => toldOn(notes, on));
  return {
    halves: written.flatMap(halvesIn).filter((name) => FIRST_NAMES.has(name)),
    others: written.flatMap(othersNamedIn),
  };
}

/** "Voy con mi marido al tanatorio", "My husband is driving me" */
const HALF_IS_HERE = new RegExp(
  `\\b(?:voy|vamos|fui|fuimos|iremos|going|went) (?:\\w+ )?(?:con|with) (?:mi|my) (?:${HALVES.join('|')})\\b|\\b(?:mi|my) (?:${HALVES.join('|')}) (?:me (?!h?a dejado|dejo|falta|\\w+(?:ia|aba)\\b)|llora|conduce|viene|va a|is (?:driving|crying|coming|with|here|holding|taking|making)|esta (?:conmigo|llorando|destrozad|fatal|hundid))`,
);
const isHalfHere = rememberFor((written: Written) =>
  textsOf(written).some((text) => HALF_IS_HERE.test(plain(text))),
);
/** The same of the page that tells of the death: only what stands behind it was written since. */
const isHalfHereSince = rememberFor((written: Written) =>
  textsOf(written).some((text) => {
    const [, after] = plain(text).split(/\b(?:muri\w+|muerto|falleci\w+|died|passed away)\b(.*)/s);
    return after !== undefined && HALF_IS_HERE.test(after);
  }),
);

/** "El amor de mi vida ha muerto" */
const LOVE_OF_LIFE = anyWord(
  '(amor|companer[oa]) de (mi )?vida|media naranja',
  'love of my life|soul ?mate|(other|better) half',
);
const lovesDiedIn = rememberFor((written: Written) =>
  textsOf(written).filter((text) => LOVE_OF_LIFE.test(plain(text)) && tellsDeath(text)),
);

/**
 * Whether somebody has died of whom no note says who they were: "Antonio murió anoche", "Murió esta mañana". It may be the other half
 * of whoever writes, unless that one is known by another name, or they by another word: "mi hermano Antonio".
 */
export function hasPerhapsLostHalf(notes: Notes, day: DayKey, noted: DayKey): boolean {
  const days = lastDays(day, MOURNING).filter((on) => on > noted);
  const isOfPet = (text: string) => notes.pets?.some(({ name }) => hasWord(text, name));
  const loves = days.flatMap((on) => toldOn(notes, on).flatMap(lovesDiedIn));
  if (loves.some((text) => !isOfPet(text))) return true;
  const died = days.flatMap((on) =>
    toldOn(notes, on).flatMap((written) => [
      ...diedWithoutWordIn(written).map((name) => ({ on, name })),
      // Who was in danger before is meant.
      ...(unnamedIn(written).some(
        ({ text, fate }) => fate === 'died' && isHeardAsLoss(text, notes.toldNews),
      ) && !FAMILY.some((one) => diedOn(one, notes, day, MOURNING) === on)
        ? [{ on, name: '' }]
        : []),
    ]),
  );
  if (!died.length) return false;
  // Who is still beside them hasn't died.
  const isHere = (on: DayKey) => toldOn(notes, on).some(on === died[0]!.on ? isHalfHereSince : isHalfHere);
  if (days.some((on) => on >= died[0]!.on && isHere(on))) return false;
  const { halves, others } = knownFrom(notes, day);
  return died.some(
    ({ name }) =>
      !others.includes(name) &&
      !halves.some((half) => half !== name) &&
      !(name && (isNameOf(notes.children, name) || isPet(name, notes))),
  );
}

/** Whether their other half has died, and may be one of those: no note calls them, or the other half, anything else. */
export function isPerhapsLostHalf(
  people: readonly string[],
  notes: Notes,
  day: DayKey,
  noted: DayKey,
): boolean {
  if (!HALVES.some((half) => (diedOn(half, notes, day, MOURNING) ?? '') > noted)) return false;
  const { halves, others } = knownFrom(notes, day);
  return halves.every((half) => people.includes(half)) && !people.some((name) => others.includes(name));
}
