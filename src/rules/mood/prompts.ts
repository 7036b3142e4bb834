import type { DayKey } from '#/core/days';
import { JOURNAL_PROMPTS, type JournalPrompt } from '#/data/mood/prompts';

export type PromptChoice = JournalPrompt & { index: number };

const COUNT = JOURNAL_PROMPTS.length;

/** The question at a place; past the last one it begins anew. */
export function promptAt(position: number): PromptChoice {
  const index = ((position % COUNT) + COUNT) % COUNT;
  return { index, ...JOURNAL_PROMPTS[index]! };
}

/** The same day asks the same question everywhere. One that is passed over gives way to the next. */
export function promptForDay(day: DayKey, passedOver: readonly number[] = []): PromptChoice {
  let hash = 5381;
  for (let at = 0; at < day.length; at++) hash = (hash * 33 + day.charCodeAt(at)) | 0;
  const start = Math.abs(hash) % COUNT;
  for (let step = 0; step < COUNT; step++) {
    const next = promptAt(start + step);
    if (!passedOver.includes(next.index)) return next;
  }
  return promptAt(start);
}
