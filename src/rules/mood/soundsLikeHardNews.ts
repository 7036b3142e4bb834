import { NEWS_GROUPS } from '#/data/mood/newsGroups';
import { NEWS_WEIGHTS } from '#/data/mood/newsWeights';
import { PLAIN_NEWS } from '#/data/mood/plainNews';
import { judge, SURE, scorer } from './cries';
import { detectCrisisRiskSync, prepareToHear } from './crisis';
import { tells } from './hardNews';

const score = scorer(NEWS_GROUPS, NEWS_WEIGHTS);
const soundsLikeNews = judge(score, SURE.news);
const mayBeNews = judge(score, SURE.notes);

/**
 * Whether a note tells hard news that `tellsHardNews` doesn't know, said plainly or only hinted at. What this needs is large:
 * import it when there is something to read.
 */
export const soundsLikeHardNews = (written: string): boolean =>
  tells(written, PLAIN_NEWS) || soundsLikeNews(written);

/** The same of a note in the diary, which is believed sooner: nobody answers it, the app only cheers nothing that day. */
export const mayTellHardNews = (note: string): boolean => tells(note, PLAIN_NEWS) || mayBeNews(note);

/**
 * What the diary and the notes beside moods are read with: after a cry for help nothing is cheered, either. Of what was good on
 * a day little is hard news, so it has to be told plainly.
 */
export async function readerOfNotes(): Promise<(text: string, isGood?: boolean) => boolean> {
  await prepareToHear();
  return (text, isGood) =>
    (isGood ? soundsLikeHardNews : mayTellHardNews)(text) || detectCrisisRiskSync(text).level !== 'none';
}
