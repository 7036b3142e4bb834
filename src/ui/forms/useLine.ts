import { useCallback, useRef } from 'react';
import { useDraft } from './useDraft';

/**
 * The text of a field that is neither a form nor a conversation, and a function that changes it, as from `useState`. It is
 * kept under its `name` until it is emptied, also while the app is closed.
 */
export function useLine(name: string, keptFor?: number) {
  const { draft, change, clear } = useDraft({ text: '' }, name, { keptFor });
  const { text } = draft;
  const latest = useRef(text);
  latest.current = text;
  const setText = useCallback(
    (next: string | ((now: string) => string)) => {
      latest.current = typeof next === 'function' ? next(latest.current) : next;
      if (latest.current) change({ text: latest.current });
      else clear();
    },
    [change, clear],
  );
  return [text, setText] as const;
}
