import { useState } from 'react';
import { noteFailure } from '#/core/failure';
import { useOnce } from '#/ui/secondTap';

/** A text written by the AI on request. If a request fails, the last text stays. */
export function useAiText(ask: () => Promise<string>) {
  const { once, busy } = useOnce();
  const [text, setText] = useState('');
  const [isFailed, setFailed] = useState(false);
  const request = () =>
    once(async () => {
      setFailed(false);
      try {
        const answer = (await ask()).trim();
        if (answer) setText(answer);
        else setFailed(true);
      } catch (error) {
        noteFailure(error);
        setFailed(true);
      }
    });
  return { text, busy, isFailed, request };
}
