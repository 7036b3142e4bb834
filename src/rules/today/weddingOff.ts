import { addDays, type DayKey, lastDays } from '#/core/days';
import { rememberDays, rememberFor, rememberText } from '#/core/remember';
import { fold, plain, wordsOf } from '#/core/text';
import { OF_OTHER_COUPLE } from '#/data/mood/forTwo';
import { STORY } from '#/data/mood/hardNews';
import * as WEDDING from '#/data/mood/weddings';
import { TO_UNDO } from '#/data/mood/whoIsGone';
import { FIRST_NAMES } from '#/data/profile/firstNames';
import { WORD_NAMES } from '#/data/profile/wordNames';
import { meantAsSaid } from '#/rules/mood/hardNews';
import { textsOf, type Written } from '#/rules/mood/journal';
import { toldOn } from '#/rules/mood/talks';
import { DAYS_OF_LOSS } from '#/rules/mood/toldNews';
import { FAMILY, isRelative } from './kin';
import { bothOf, WITH } from './namedInTitle';
import type { Notes } from './notesAbout';

/** "My parents are getting divorced": it is not about whoever writes. */
export const OF_FAMILY = new RegExp(`\\b(${FAMILY.join('|')}|parents|padres|amig[oa]|friend)\\b`);
export const CLAUSES = /[.!?\n,;:()]| (?:y|e|and|pero|but|porque|because|que|who|cuando|when) /;

/** The clause of a note that says that their own wedding is off; an empty one if they marry all the same, null if it says neither. */
export function weddingOf(note: string): string | null {
  const text = plain(note);
  if (!WEDDING.MAY_BE_OF_WEDDING.test(text) || STORY.test(text)) return null;
  if (WEDDING.WEDDING_ON.test(text)) return '';
  const clauses = meantAsSaid(note).replaceAll("'", '').split(CLAUSES);
  return clauses.find((clause) => WEDDING.WEDDING_OFF.test(clause) && !OF_FAMILY.test(clause)) ?? null;
}
export const tellsWeddingOff = (note: string): boolean => Boolean(weddingOf(note));

export const isOfOwnWedding = rememberText((title: string): boolean => WEDDING.OWN_WEDDING.test(fold(title)));

const WEDDING_WORDS = new RegExp(`${WEDDING.OF_WEDDING.source}|${WEDDING.AROUND_WEDDING.source}`, 'gi');
const NAMED_AS_THEIRS = /\b(?:de|para|for|of) (?:(?:mi|la|el|my|our) )?\p{Lu}\p{Ll}+|\p{Lu}\p{Ll}+['’]s\b/u;
/** "Boda de Ana", "Ana’s hen do", "Regalo boda Luis", but not "Prueba del vestido de novia", "Boda con Álvaro" */
const isOthersWedding = (title: string): boolean => {
  const left = title
    .normalize('NFD')
    .replace(/\p{M}/gu, '')
    .replace(WITH, '')
    .replace(WEDDING.WORKS_FOR_IT, 'x')
    .replace(WEDDING_WORDS, 'x');
  return (
    OF_OTHER_COUPLE.test(fold(title)) ||
    NAMED_AS_THEIRS.test(left) ||
    wordsOf(left)
      .flatMap(bothOf)
      .some((word) => isRelative(word) || (FIRST_NAMES.has(word) && !WORD_NAMES.has(word)))
  );
};

/** Whether something is for their own wedding: "Dieta para la boda". */
export const isOfWedding = rememberText((title: string): boolean => {
  const said = fold(title);
  return WEDDING.OF_WEDDING.test(said) && !TO_UNDO.test(said) && !isOthersWedding(title);
});

const weddingIn = rememberFor(
  (written: Written) =>
    textsOf(written)
      .map(weddingOf)
      .findLast((told) => told !== null) ?? null,
);
/** The days of a month and the year before it on which a note tells whether they still marry. */
const weddingsTold = rememberDays(
  (journal: Notes['journal'], mood: Notes['mood'], toldNews: Notes['toldNews'], month: string) =>
    lastDays(addDays(`${month}-28`, 3), DAYS_OF_LOSS + 31).flatMap((on) =>
      toldOn({ journal, mood, toldNews }, on).flatMap((written) => {
        const told = weddingIn(written);
        return told === null ? [] : [{ on, isOff: told !== '' }];
      }),
    ),
);
const isAroundWedding = rememberText((title: string): boolean => {
  const said = fold(title);
  return (
    WEDDING.AROUND_WEDDING.test(said) &&
    ![WEDDING.TO_SETTLE, TO_UNDO].some((words) => words.test(said.replace(WEDDING.PAYS_AHEAD, ''))) &&
    !isOthersWedding(title)
  );
});
/** Whether it had been arranged for a wedding that was called off since: a fitting, a florist, the day itself. */
export function isOfWeddingOff(
  title: string,
  { journal, mood, toldNews }: Notes,
  day: DayKey,
  noted: DayKey,
): boolean {
  const told = weddingsTold(journal, mood, toldNews, day.slice(0, 7));
  // Hardly any wedding is called off: only then the titles are read.
  const last = told.length ? told.findLast(({ on }) => on <= day) : undefined;
  return Boolean(last?.isOff) && last!.on > noted && isAroundWedding(title);
}
