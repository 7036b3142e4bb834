import { useEffect, useRef, useState } from 'react';

/**
 * What a field shows while its value is kept in another form: "72," must not turn into "72" under the finger. The
 * typed text stands until the field is left, or until the value is changed by something else.
 */
export function useTypedText(value: unknown, shown: string) {
  const [typed, setTyped] = useState<string | null>(null);
  const isTyping = useRef(false);

  // biome-ignore lint/correctness/useExhaustiveDependencies: only a new value can end the typing
  useEffect(() => {
    if (!isTyping.current) setTyped(null);
  }, [value]);
  useEffect(() => {
    isTyping.current = false;
  });

  return {
    text: typed ?? shown,
    type(text: string) {
      isTyping.current = true;
      setTyped(text);
    },
    leave: () => setTyped(null),
  };
}
