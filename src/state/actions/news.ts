import { dayKey } from '#/core/days';
import { worryIn } from '#/rules/mood/crisis';
import { tellsHardNews, tellsPanic } from '#/rules/mood/hardNews';
import { type Told, withTalk } from '#/rules/mood/toldNews';
import type { Live } from '../store';

/**
 * Who is told: a diary or the daily coach, to whom people confide what weighs on them, often only hinted at, or somebody who
 * is mostly asked to do things.
 */
type Listener = 'confidant' | 'assistant';

/** Whether somebody has just written of a death, a panic attack or a wish to die. */
export async function tellsNews(said: string, to: Listener): Promise<Told> {
  // What it needs is large, and only loaded when there is something to read.
  const { mayTellHardNews, soundsLikeHardNews, weighsLong } = await import('#/rules/mood/soundsLikeHardNews');
  if (weighsLong(said)) return 'lasts';
  const sounds = to === 'confidant' ? mayTellHardNews : soundsLikeHardNews;
  return [worryIn, tellsHardNews, tellsPanic, sounds].some((hears) => hears(said));
}

/**
 * Whoever tells a coach or the assistant of a death, or cries for help, isn't cheered by the rest of the app that day, nor on the next
 * one after a death. What they said isn't kept for it.
 */
export async function heedNews(app: Live, said: string, to: Listener = 'assistant'): Promise<void> {
  const day = dayKey();
  const news = await tellsNews(said, to);
  if (news) app.setToldNews((told) => withTalk(told, day, news === 'lasts'));
}
