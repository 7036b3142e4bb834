import { NEWS_GROUPS } from '#/data/mood/newsGroups';
import { NEWS_WEIGHTS } from '#/data/mood/newsWeights';
import { PLAIN_NEWS } from '#/data/mood/plainNews';
import { judge, SURE, scorer } from './cries';
import { detectCrisisRiskSync, prepareToHear } from './crisis';
import { tells, tellsHardNews, tellsLoss, tellsPanic } from './hardNews';
import type { Told } from './toldNews';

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

const isCry = (text: string) => detectCrisisRiskSync(text).level !== 'none';

/** Whether it still weighs on the whole next day: a loss, or a wish to die. Of what only hints at news that is too uncertain. */
export const weighsLong = (written: string): boolean =>
  tellsLoss(written) ||
  detectCrisisRiskSync(written).level === 'severe' ||
  (!tellsHardNews(written) && !tellsPanic(written) && soundsLikeHardNews(written));

/**
 * What the diary and the notes beside moods are read with: after a cry for help nothing is cheered, either. Of what was good on
 * a day little is hard news, so it has to be told plainly.
 */
export async function readerOfNotes(): Promise<(text: string, isGood?: boolean) => Told> {
  await prepareToHear();
  return (text, isGood) =>
    weighsLong(text) ? 'lasts' : (isGood ? soundsLikeHardNews : mayTellHardNews)(text) || isCry(text);
}
