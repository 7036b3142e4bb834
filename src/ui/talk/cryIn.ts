import type { Worry } from '#/rules/mood/crisis';
import { cryInTalk } from '#/rules/mood/emergency';
import { helpIfWorrying } from '#/services/crisisHelp';

/**
 * A cry for help, which a conversation answers with help lines instead of sending it. What only sounds like one brings up
 * the card, and is answered as ever.
 */
export function cryIn(words: string): Worry | null {
  const worry = cryInTalk(words);
  if (worry && !worry.isGuess) return worry;
  helpIfWorrying(words, undefined, cryInTalk);
  return null;
}
