import { useEffect, useRef } from 'react';
import type { View } from 'react-native';
import { followKeys } from '#/platform/typedKeys';

/** Lets a real keyboard press the keys that a view shows. Give the view the ref. */
export function useKeyboard(onKey: (key: string) => boolean) {
  const keys = useRef<View>(null);
  const latest = useRef(onKey);
  useEffect(() => {
    latest.current = onKey;
  });
  useEffect(
    () =>
      followKeys(
        () => keys.current,
        (key) => latest.current(key),
      ),
    [],
  );
  return keys;
}
