import { noteFailure } from '#/core/failure';
import type { Worry } from '#/rules/mood/crisis';
import { cryInTalk } from '#/rules/mood/emergency';
import { helpIfWorrying } from '#/services/crisisHelp';
import { heedNews } from '#/state/actions/news';
import { running } from '#/state/running';

/**
 * A cry for help, which a conversation answers with help lines instead of sending it. What only sounds like one brings up
 * the card, and is answered as ever. After hard news the whole app goes gently.
 */
export function cryIn(words: string): Worry | null {
  // Of a pet it has to be known by name, also where the app was opened directly on a talk.
  running.store
    .load()
    .then(() => heedNews(running.state, words))
    .catch(noteFailure);
  const worry = cryInTalk(words);
  if (!worry?.isGuess) return worry;
  helpIfWorrying(words);
  return null;
}
