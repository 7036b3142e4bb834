import { NavigationContext } from '@react-navigation/native';
import { createContext, type RefObject, useContext, useEffect, useRef } from 'react';
import { BackHandler, Platform } from 'react-native';

/** Where a sheet keeps what its content does with the back button instead of closing. */
export const SheetBackContext = createContext<RefObject<(() => void) | null> | null>(null);

/**
 * What the phone's back button, or Escape, does while this is shown: a step back within a sheet or screen instead of
 * out of it.
 */
export function useBackHandler(onBack: (() => void) | undefined): void {
  const sheet = useContext(SheetBackContext);
  const navigation = useContext(NavigationContext);
  const latest = useRef(onBack);
  latest.current = onBack;
  const handles = onBack !== undefined;

  useEffect(() => {
    if (!handles) return;
    if (sheet) {
      sheet.current = () => latest.current?.();
      return () => {
        sheet.current = null;
      };
    }
    // A browser's back button is the navigator's.
    if (Platform.OS === 'web') return;
    const listening = BackHandler.addEventListener('hardwareBackPress', () => {
      // The screen may lie under another one.
      if (!latest.current || navigation?.isFocused() === false) return false;
      latest.current();
      return true;
    });
    return () => listening.remove();
  }, [handles, sheet, navigation]);
}
