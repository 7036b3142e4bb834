import { BODY_GROUPS } from '#/data/mood/bodyGroups';
import { BODY_SORTS, BODY_WEIGHTS } from '#/data/mood/bodyWeights';
import { judge, SURE, scorer } from './cries';
import type { Heard } from './toldNews';

const sounds = judge(scorer(BODY_GROUPS, BODY_WEIGHTS), SURE.body);
const SORTS = (['weeks', 'carries', 'eats'] as const).map((what) => ({
  what,
  score: scorer(BODY_GROUPS, BODY_SORTS[what]),
}));

/**
 * Whether a note sounds as if its writer's own body needed sparing, in words that no list has: "home with two stents", "ya van
 * dos sesiones". What this needs is large: import it when there is something to read.
 */
export function hearsBody(note: string): Heard | null {
  if (!sounds(note)) return null;
  const [likeliest] = SORTS.map(({ what, score }) => ({ what, score: score(note) })).sort(
    (a, b) => b.score - a.score,
  );
  return likeliest && likeliest.score > 0 ? likeliest.what : 'days';
}
