import { plain } from '#/core/text';
import { ALCOHOL_FREE } from '#/data/habits/lapseWords';
import { LAPSE_GROUPS } from '#/data/mood/lapseGroups';
import { LAPSE_WEIGHTS, LAPSE_SORTS as SORT_WEIGHTS } from '#/data/mood/lapseWeights';
import { judge, SURE, scorer, sentencesOf } from '#/rules/mood/cries';
import { LAPSE_SORTS, type LapseHeard } from '#/rules/mood/toldNews';

/** "Drank." says it all. */
const FEWEST = 1;
const score = scorer(LAPSE_GROUPS, LAPSE_WEIGHTS, FEWEST);
/** One sentence often tells it, among others of the day: "Rain, boss, bus late. Smoked again." */
const sounds = judge((text) => (score(text) + Math.max(...sentencesOf(text).map(score))) / 2, SURE.lapses);
const SORTS = LAPSE_SORTS.map((sort) => ({ sort, score: scorer(LAPSE_GROUPS, SORT_WEIGHTS[sort], FEWEST) }));

/** So far behind the likeliest sort another one is possible, too. */
const POSSIBLE = 3;
/** Below this no sentence tells of a lapse, whatever words are in it: "me emborraché de sol en la playa". */
const ORDINARY = -3.5;
const isOrdinary = (text: string): boolean =>
  [text, ...sentencesOf(text)].every((one) => score(one) < ORDINARY);

/**
 * Whether a note sounds as if its writer had done again what they gave up, in words that no list has, and what that may be. False
 * where it surely tells of nothing like it. What this needs is large: import it for who gives something up.
 */
export function hearsLapse(note: string): LapseHeard | boolean {
  const text = plain(note).replace(ALCOHOL_FREE, 'water');
  if (!sounds(text)) return !isOrdinary(text);
  const all = SORTS.map(({ sort, score }) => ({ sort, sure: score(text) }));
  const most = Math.max(...all.map(({ sure }) => sure));
  const possible = all.filter(({ sure }) => sure >= most - POSSIBLE).map(({ sort }) => sort);
  return `lapse ${possible.join(' ')}`;
}
