import { useCallback, useEffect, useRef, useState } from 'react';
import { draftsRead, useDraft } from '../forms/useDraft';
import { withUnanswered } from './unanswered';

/**
 * The text field of a conversation. A sent message is kept as a draft until it is answered: if that fails, or if the app is
 * closed meanwhile, it returns to the field. `given` is a text from another screen.
 */
export function useMessage(name: string, given?: string) {
  const { draft, change } = useDraft({ text: '', sent: '' }, name);
  const typed = useRef('');
  typed.current = draft.text;
  const isAsking = useRef(false);
  const [isRead, setRead] = useState(false);

  /** Puts a text into the field, above what was typed there. */
  const putAbove = useCallback(
    (text: string) => {
      typed.current = withUnanswered(text, typed.current);
      change({ text: typed.current });
    },
    [change],
  );

  useEffect(() => {
    if (!draft.sent || isAsking.current) return;
    putAbove(draft.sent);
    change({ sent: '' });
  }, [draft, putAbove, change]);

  useEffect(() => void draftsRead().then(() => setRead(true)), []);
  useEffect(() => {
    if (given && isRead) putAbove(given);
  }, [given, isRead, putAbove]);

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
    /** The message returns to the field. */
    unanswered(said: string) {
      isAsking.current = false;
      putAbove(said);
      change({ sent: '' });
    },
  };
}
