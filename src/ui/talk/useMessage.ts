import { useCallback, useEffect, useRef, useState } from 'react';
import { countsFrom } from '#/rules/agenda/typedEvent';
import { draftsRead, useDraft } from '../forms/useDraft';
import { withUnanswered } from './unanswered';

/**
 * The text field of a conversation. A sent message is kept as a draft until it is answered: if that fails, or if the app is
 * closed meanwhile, it returns to the field. `given` is a text from another screen, `answered` what was said and answered
 * last.
 */
export function useMessage(
  name: string,
  { given, answered = '' }: { given?: string; answered?: string } = {},
) {
  const { draft, change } = useDraft({ text: '', sent: '', typedAt: 0 }, name);
  const typed = useRef('');
  typed.current = draft.text;
  const since = useRef(0);
  since.current = draft.typedAt;
  const isAsking = useRef(false);
  const [isRead, setRead] = useState(false);
  const [lost, setLost] = useState('');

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
    setLost(draft.sent);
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
    /** What was said last, also if nobody has answered it. It counts until something else is said. */
    newest: draft.sent || lost || answered,
    /** From when its "mañana" counts, which is yesterday for what was typed then. */
    saidAt: () => countsFrom(draft.text, draft.typedAt),
    setText: useCallback(
      (text: string) => {
        // A reference, so that the function stays the same while somebody types.
        const typedAt = countsFrom(typed.current, since.current).getTime();
        typed.current = text;
        change({ text, typedAt });
      },
      [change],
    ),
    /** Known at once, also to a second tap that comes before the next render. */
    isAsking: () => isAsking.current,
    /** A suggestion that was tapped leaves the typed text in its field. */
    send(said: string, { isTyped = true } = {}) {
      isAsking.current = true;
      setLost('');
      change({ ...(isTyped && { text: '' }), sent: said });
    },
    answered() {
      isAsking.current = false;
      change({ sent: '' });
    },
    /** The message returns to the field. */
    unanswered(said: string) {
      isAsking.current = false;
      setLost(said);
      putAbove(said);
      change({ sent: '' });
    },
  };
}
