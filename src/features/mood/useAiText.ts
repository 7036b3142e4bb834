import { useState } from 'react';
import { orToast } from '#/services/ai/ask';
import { useOnce } from '#/ui/secondTap';

/** A text written by the AI on request. If a request fails, the last text stays, and the user reads `otherwise`. */
export function useAiText(ask: () => Promise<string>, otherwise: string) {
  const { once, busy } = useOnce();
  const [text, setText] = useState('');
  const request = () =>
    once(async () => {
      const answer = (await orToast(ask, otherwise))?.trim();
      if (answer) setText(answer);
    });
  return { text, busy, request };
}
