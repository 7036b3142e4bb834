import { useCallback, useEffect, useRef } from 'react';
import { useDraft } from '../forms/useDraft';
import { withUnanswered } from './unanswered';

/**
 * The text field of a conversation. A sent message is kept as a draft until it is answered: if that fails, or if the app is
 * closed meanwhile, it returns to the field.
 */
export function useMessage(name: string) {
  const { draft, change } = useDraft({ text: '', sent: '' }, name);
  const typed = useRef('');
  typed.current = draft.text;
  const isAsking = useRef(false);

  useEffect(() => {
    if (draft.sent && !isAsking.current) change({ text: withUnanswered(draft.sent, draft.text), sent: '' });
  }, [draft, change]);

  return {
    text: draft.text,
    /** The message that is being answered. */
    sent: draft.sent,
    setText: useCallback((text: string) => change({ text }), [change]),
    /** Known at once, also to a second tap that comes before the next render. */
    isAsking: () => isAsking.current,
    /** A suggestion that was tapped leaves the typed text in its field. */
    send(said: string, { isTyped = true } = {}) {
      isAsking.current = true;
      change({ ...(isTyped && { text: '' }), sent: said });
    },
    answered() {
      isAsking.current = false;
      change({ sent: '' });
    },
    /** Puts the message back into the field, above what was typed since. */
    unanswered(said: string) {
      isAsking.current = false;
      change({ text: withUnanswered(said, typed.current), sent: '' });
    },
  };
}
