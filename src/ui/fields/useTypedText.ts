import { useEffect, useRef, useState } from 'react';

/** The digits and marks of a text, twelve digits at most: a number of 22 would be written as "1e+21". */
export const numberTyped = (text: string): string =>
  /^(?:[.,]*\d){0,12}[.,]*/.exec(text.replace(/[^\d.,]/g, ''))?.[0] ?? '';

/**
 * Keeps the typed text of a field whose value is stored in another form, so that "72," doesn't turn into "72" while
 * typing. The text is replaced when the field loses the focus or the value is changed from elsewhere.
 */
export function useTypedText(value: unknown, shown: string) {
  const [typed, setTyped] = useState<string | null>(null);
  const isTyping = useRef(false);

  // biome-ignore lint/correctness/useExhaustiveDependencies: only a new value replaces the typed text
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
