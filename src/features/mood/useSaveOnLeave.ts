import { useEffect, useRef } from 'react';
import { AppState } from 'react-native';
import type { DayKey } from '#/core/days';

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

/** After midnight, today's page moves on to the new day as soon as nothing on it waits to be saved. */
export function useNewDay(
  { day, today, isTouched }: { day: DayKey; today: DayKey; isTouched: boolean },
  moveOn: () => void,
): void {
  const latest = useRef(moveOn);
  latest.current = moveOn;
  const isOver = day !== today && !isTouched;
  useEffect(() => {
    if (isOver) latest.current();
  }, [isOver]);
}
