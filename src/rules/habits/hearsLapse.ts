import { LAPSE_WEIGHTS } from '#/data/mood/lapseWeights';
import { judge, readWeights, SURE, sentencesOf, shareOf } from '#/rules/mood/cries';
import { LAPSE_SORTS, type LapseHeard, type LapseSort } from '#/rules/mood/toldNews';
import { lapseSlots, lapseWords } from './lapseSlots';

const { bias, step } = LAPSE_WEIGHTS;
const weights = readWeights(LAPSE_WEIGHTS.weights);

/** How much a text sounds as if somebody who gives this up had done it: above 0 more than not. */
function scorerOf(sort: LapseSort): (text: string) => number {
  const slotsOf = lapseSlots(sort);
  return (text) => {
    const words = lapseWords(text);
    if (!words.length) return Number.NEGATIVE_INFINITY;
    return bias + step * shareOf(words) * slotsOf(words).reduce((sum, slot) => sum + weights[slot]!, 0);
  };
}

const EARS = LAPSE_SORTS.map((sort) => {
  const score = scorerOf(sort);
  return { sort, score, sounds: judge(score, SURE.lapses) };
});

/** Below this no sentence tells of a lapse, whatever words are in it: "brindé con la copa vacía". */
const ORDINARY = -3;

/**
 * Whether a note sounds as if its writer had done again what they gave up, in words that no list has, and what that may be. False
 * where it surely tells of nothing like it. What this needs is large: import it for who gives something up.
 */
export function hearsLapse(note: string): LapseHeard | boolean {
  const heard = EARS.filter(({ sounds }) => sounds(note)).map(({ sort }) => sort);
  if (heard.length) return `lapse ${heard.join(' ')}`;
  return [note, ...sentencesOf(note)].some((text) => EARS.some(({ score }) => score(text) >= ORDINARY));
}
