import { useEffect, useRef } from 'react';
import { Platform } from 'react-native';
import { focusAgain } from '#/platform/pageFocus';

const IN_BROWSER = Platform.OS === 'web';

/**
 * In the browser, gives the focus back to the element that opened a sheet, or to the page's heading if that element is
 * gone. It is read during rendering, because a field in the sheet may get the focus before the first effect.
 */
export function useOpener(shown: boolean) {
  const opener = useRef<HTMLElement | null>(null);
  if (IN_BROWSER && shown) opener.current ??= document.activeElement as HTMLElement | null;
  useEffect(() => {
    if (shown || !opener.current) return;
    focusAgain(opener.current);
    opener.current = null;
  }, [shown]);
}
