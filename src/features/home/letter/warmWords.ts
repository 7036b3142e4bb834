import { recordOr } from '#/core/read';
import { getLang } from '#/i18n/language';
import type { LetterWords } from '#/rules/home/letterWords';
import type { NextBestAction } from '#/rules/home/nextActions';
import type { LetterSubject } from '#/services/ai/prompts/letter';
import { slotKey, withEntry } from '#/services/ai/resultCache';
import { isProxyConfigured } from '#/services/proxy';
import { createStored } from '#/storage/stored';

const MOST_KEPT = 12;

/** What the AI has written for the letters of the last days. */
export const warmWords = createStored<Record<string, unknown>>({
  key: 'gavro.letterWords',
  initial: {},
  read: recordOr,
});

const slotOf = ({ id, facts }: NextBestAction) => slotKey('1', getLang(), JSON.stringify([id, facts]));

export function warmWordsFor(action: NextBestAction): LetterWords | null {
  const kept = recordOr(warmWords.peek()[slotOf(action)]);
  return typeof kept.headline === 'string' ? (kept as LetterWords) : null;
}

const asked = new Set<string>();

/** Minutes that run are others at the next visit: nothing written about them would still be true. */
const isFleeting = ({ facts }: NextBestAction) =>
  ['remainingMin', 'eatMin', 'slotMin'].some((name) => name in facts);

/** Asks for warmer words. They are for the next visit: a letter doesn't change while it is read. */
export async function askForWarmWords(action: NextBestAction, subject: Omit<LetterSubject, 'facts'>) {
  const slot = slotOf(action);
  if (!isProxyConfigured() || asked.has(slot) || isFleeting(action) || warmWordsFor(action)) return;
  asked.add(slot);
  const { aiLetterWords } = await import('#/services/ai/prompts/letter');
  const words = await aiLetterWords({ ...subject, facts: action.facts });
  if (words) await warmWords.set((all) => withEntry(all, slot, { ...words, ts: Date.now() }, MOST_KEPT));
}
