import { useCallback } from 'react';
import { countsFrom } from '#/rules/agenda/typedEvent';
import { useDraft } from './useDraft';

/**
 * A field for a sentence that may name a day: "dentista mañana a las 5". It is kept under a `name` until it is used. Read it
 * with `saidAt()` as now: "mañana" counts from the day on which it was typed, also after a night.
 */
export function useSentence(name: string) {
  const { draft, change, clear } = useDraft({ text: '', typedAt: 0 }, name);
  const { text, typedAt } = draft;
  return {
    text,
    saidAt: () => countsFrom(text, typedAt),
    setText: useCallback(
      (next: string) =>
        next ? change({ text: next, typedAt: countsFrom(text, typedAt).getTime() }) : clear(),
      [text, typedAt, change, clear],
    ),
    clear,
  };
}
