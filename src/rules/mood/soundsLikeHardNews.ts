import { NEWS_GROUPS } from '#/data/mood/newsGroups';
import { NEWS_WEIGHTS } from '#/data/mood/newsWeights';
import { PLAIN_NEWS } from '#/data/mood/plainNews';
import { guesser, SURE } from './cries';
import { detectCrisisRiskSync, prepareToHear } from './crisis';
import { tells } from './hardNews';

const soundsLikeNews = guesser(NEWS_GROUPS, NEWS_WEIGHTS, SURE.news);

/**
 * Whether a note tells hard news that `tellsHardNews` doesn't know, said plainly or only hinted at. What this needs is large:
 * import it when there is something to read.
 */
export const soundsLikeHardNews = (written: string): boolean =>
  tells(written, PLAIN_NEWS) || soundsLikeNews(written);

/** What notes are read with: after a cry for help nothing is cheered, either. */
export async function readerOfNotes(): Promise<(note: string) => boolean> {
  await prepareToHear();
  return (note) => soundsLikeHardNews(note) || detectCrisisRiskSync(note).level !== 'none';
}
