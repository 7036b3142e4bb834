import { NavigationContext } from '@react-navigation/native';
import { createContext, type RefObject, useContext, useLayoutEffect, useRef } from 'react';
import { BackHandler, Platform } from 'react-native';
import { onBrowserBack, onSheetBack, stayInApp } from '#/platform/browserBack';

/** Lets the content of a sheet handle the back button, instead of the sheet closing. */
export const SheetBackContext = createContext<RefObject<(() => void) | null> | null>(null);

// What is seen must already be heard: after a usual effect, a slow phone shows a sheet or question for a moment in which
// the back button would leave the screen. So these are layout effects.

/**
 * Makes the back button and Escape close a sheet instead of leaving the screen below it. Returns what the sheet's window
 * needs as `onRequestClose`: on the phone it hears the button itself. In the browser it would hear Escape too late.
 */
export function useSheetBack(close: (() => void) | undefined): (() => void) | undefined {
  const latest = useRef(close);
  latest.current = close;
  const isOpen = close !== undefined;
  useLayoutEffect(() => {
    if (!isOpen) return;
    stayInApp(true);
    return onSheetBack(() => latest.current?.());
  }, [isOpen]);
  return Platform.OS === 'web' ? undefined : close;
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

  useLayoutEffect(() => {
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
