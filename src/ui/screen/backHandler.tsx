import { NavigationContext } from '@react-navigation/native';
import { createContext, type RefObject, useContext, useEffect, useRef } from 'react';
import { BackHandler, Platform } from 'react-native';
import { onBrowserBack, stayInApp } from '#/platform/browserBack';

/** Lets the content of a sheet handle the back button, instead of the sheet closing. */
export const SheetBackContext = createContext<RefObject<(() => void) | null> | null>(null);

/** Makes the browser's back button close a sheet instead of leaving the screen below it. */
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
 * Handles the back button of the phone or browser, and Escape, while the component is shown. Used to go back one step
 * within a sheet or screen instead of leaving it.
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
      // The screen may be hidden under another one.
      if (!latest.current || navigation?.isFocused() === false) return false;
      latest.current();
      return true;
    });
    return () => listening.remove();
  }, [handles, sheet, navigation]);
}
