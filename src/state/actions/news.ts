import { dayKey } from '#/core/days';
import { worryIn } from '#/rules/mood/crisis';
import { tellsHardNews, tellsPanic } from '#/rules/mood/hardNews';
import { withTalk } from '#/rules/mood/toldNews';
import type { Live } from '../store';

/** Whether somebody has just written of a death, a panic attack or a wish to die. */
export async function tellsNews(said: string): Promise<boolean> {
  // What it needs is large, and only loaded when there is something to read.
  const { soundsLikeHardNews } = await import('#/rules/mood/soundsLikeHardNews');
  return [worryIn, tellsHardNews, tellsPanic, soundsLikeHardNews].some((hears) => hears(said));
}

/**
 * Whoever tells a coach or the assistant of a death, or cries for help, isn't cheered by the rest of the app that day. What
 * they said isn't kept for it.
 */
export async function heedNews(app: Live, said: string): Promise<void> {
  const day = dayKey();
  if (await tellsNews(said)) app.setToldNews((told) => withTalk(told, day));
}
