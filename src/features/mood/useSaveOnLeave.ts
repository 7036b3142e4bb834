import { useEffect, useRef } from 'react';
import { AppState } from 'react-native';

/**
 * Saves unsaved text when the user leaves the page, or puts the app in the background, from where it may not return.
 */
export function useSaveOnLeave(save: () => void): void {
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
