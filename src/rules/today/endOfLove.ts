import { type DayKey, lastDays } from '#/core/days';
import { rememberFor } from '#/core/remember';
import { plain } from '#/core/text';
import {
  ENDED_LOVE,
  HAS_GONE,
  HIDES,
  IS_HURT,
  OF_SHOP,
  OWN_DIVORCE,
  PERHAPS_ENDED,
  WITHOUT_NAME,
} from '#/data/mood/endOfLove';
import { meantAsSaid, waysToSay } from '#/rules/mood/hardNews';
import { textsOf, type Written } from '#/rules/mood/journal';
import { toldOn } from '#/rules/mood/talks';
import { DAYS_OF_LOSS, isHeardAsLoss, type ToldNews } from '#/rules/mood/toldNews';
import { isAbout, type Notes } from './notesAbout';
import { CLAUSES, OF_FAMILY, weddingOf } from './weddingOff';

const isOwnDivorce = (clause: string): boolean => waysToSay(clause).some((said) => OWN_DIVORCE.test(said));
/** What a note says of a love that is over, or of one that is feared. */
const endOfLoveOf = (note: string) => {
  const said = meantAsSaid(note).replaceAll("'", '');
  const ends = said
    .split(CLAUSES)
    .map((clause) => ({ note, clause, isPlain: ENDED_LOVE.test(clause) || isOwnDivorce(clause) }))
    .filter(
      ({ clause, isPlain }) =>
        (isPlain || (PERHAPS_ENDED.test(clause) && !OF_SHOP.test(said))) && !OF_FAMILY.test(clause),
    );
  const isHidden = HIDES.test(said) && !OF_FAMILY.test(said);
  const wedding = weddingOf(note);
  return [
    ...ends,
    ...(isHidden ? [{ note, clause: 'he', isPlain: IS_HURT.test(said) }] : []),
    ...(wedding ? [{ note, clause: wedding, isPlain: true }] : []),
  ];
};
export const tellsEndOfLove = (note: string, isLoss: boolean): boolean =>
  endOfLoveOf(note).some(({ isPlain }) => isPlain || isLoss);
const endOfLoveIn = rememberFor((written: Written) => textsOf(written).flatMap(endOfLoveOf));

const endsOfLoveIn = (written: Written, notes: Notes) =>
  endOfLoveIn(written).filter(({ note, isPlain }) => isPlain || isHeardAsLoss(note, notes.toldNews));
const endsOfLove = (notes: Notes, on: DayKey) =>
  toldOn(notes, on).flatMap((written) => endsOfLoveIn(written, notes));
export const isLoveOver = (notes: Notes, on: DayKey): boolean => endsOfLove(notes, on).length > 0;

const isWithoutName = ({ clause }: { clause: string }): boolean =>
  WITHOUT_NAME.test(clause) || isOwnDivorce(clause);
export function isOverWithoutName(written: Written, toldNews: ToldNews): boolean {
  return endsOfLoveIn(written, { toldNews }).some(isWithoutName);
}
/** Whether a note tells of the end of a love, and of them that they have gone: "No wedding. Olly is at his brother’s" */
export const isLoveThatWent = (written: Written, toldNews: ToldNews, name: string): boolean =>
  isAbout(written, [name]) &&
  endsOfLoveIn(written, { toldNews }).some(({ note }) =>
    HAS_GONE.some((way) => new RegExp(`\\b(?:${way.replaceAll('@', name)})\\b`).test(plain(note))),
  );
/** Whether a love has ended since something was noted, of which the notes of a year tell. */
export const isLoveOverSince = (notes: Notes, day: DayKey, noted: DayKey): boolean =>
  lastDays(day, DAYS_OF_LOSS).some((on) => on > noted && isLoveOver(notes, on));
/** Whether their name isn't known: whoever else is named on a list may be the one. */
export const isLoveOverWithoutName = (notes: Notes, on: DayKey): boolean =>
  endsOfLove(notes, on).some(isWithoutName);
