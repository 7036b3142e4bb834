import { NavigationContext } from '@react-navigation/native';
import { createContext, type RefObject, useContext, useEffect, useRef } from 'react';
import { BackHandler, Platform } from 'react-native';
import { onBrowserBack, stayInApp } from '#/platform/browserBack';

/** Where a sheet keeps what its content does with the back button instead of closing. */
export const SheetBackContext = createContext<RefObject<(() => void) | null> | null>(null);

/** In the browser, too, the way back closes a sheet and leaves the screen under it alone. */
export function useSheetBack(close: (() => void) | undefined): void {
  const latest = useRef(close);
  latest.current = close;
  const isOpen = close !== undefined;
  useEffect(() => {
    if (!isOpen) return;
    stayInApp(true);
    return onBrowserBack(() => latest.current?.());
  }, [isOpen]);
}

/**
 * What the back button of the phone or browser, or Escape, does while this is shown: a step back within a sheet or
 * screen instead of out of it.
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
    if (Platform.OS === 'web') {
      stayInApp(navigation?.canGoBack() === true);
      return onBrowserBack(
        () => latest.current?.(),
        () => navigation?.isFocused() !== false,
      );
    }
    const listening = BackHandler.addEventListener('hardwareBackPress', () => {
      // The screen may lie under another one.
      if (!latest.current || navigation?.isFocused() === false) return false;
      latest.current();
      return true;
    });
    return () => listening.remove();
  }, [handles, sheet, navigation]);
}
