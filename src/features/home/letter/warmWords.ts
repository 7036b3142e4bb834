import { dayKey } from '#/core/days';
import { recordOr } from '#/core/read';
import { getLang } from '#/i18n/language';
import type { TempUnit } from '#/i18n/temperature';
import { factsInWords, type LetterWords } from '#/rules/home/letterWords';
import type { NextBestAction } from '#/rules/home/nextActions';
import { mayAskUnasked } from '#/services/ai/consent';
import type { LetterSubject } from '#/services/ai/prompts/letter';
import { slotKey, withEntry } from '#/services/ai/resultCache';
import { createStored } from '#/storage/stored';

const MOST_KEPT = 12;

/** The AI's texts for the last letters. */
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

/** Whether the AI was asked today and its answer was of no use: it would be asked again at every start. */
const hasFailedToday = (slot: string) => recordOr(warmWords.peek()[slot]).failedOn === dayKey();

const asked = new Set<string>();

/**
 * Whether the facts contain minutes that will have passed by the next visit, so that a text about them would be wrong.
 */
const isSoonOutdated = ({ facts }: NextBestAction) =>
  ['remainingMin', 'eatMin', 'slotMin'].some((name) => name in facts);

/**
 * Asks the AI for a friendlier text. It is used from the next visit on, because a letter doesn't change while it is
 * read.
 */
export async function askForWarmWords(
  action: NextBestAction,
  subject: Omit<LetterSubject, 'facts'>,
  unit: TempUnit,
) {
  const slot = slotOf(action);
  if (isSoonOutdated(action) || warmWordsFor(action) || hasFailedToday(slot)) return;
  if (!(await mayAskUnasked()) || asked.has(slot)) return;
  asked.add(slot);
  const { aiLetterWords } = await import('#/services/ai/prompts/letter');
  const words = await aiLetterWords({ ...subject, facts: factsInWords(action.facts, unit) });
  const kept = { ...(words ?? { failedOn: dayKey() }), ts: Date.now() };
  await warmWords.set((all) => withEntry(all, slot, kept, MOST_KEPT));
}
