import { useEffect, useRef } from 'react';
import { AppState } from 'react-native';

/** What was written and not saved yet is saved when its writer leaves: the page, or the app, which may not come back. */
export function useKeptWords(save: () => void): void {
  const latest = useRef(save);
  latest.current = save;
  useEffect(() => {
    const listening = AppState.addEventListener('change', (state) => {
      if (state === 'background') latest.current();
    });
    return () => {
      listening.remove();
      latest.current();
    };
  }, []);
}
