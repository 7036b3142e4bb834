import { useEffect, useRef } from 'react';
import { Platform } from 'react-native';
import { leaveSheet } from '#/platform/pageFocus';

const IN_BROWSER = Platform.OS === 'web';

/**
 * In the browser, gives the focus back to the element that opened a sheet, or to the one beside it if that is gone. It is
 * read during rendering, because a field in the sheet may get the focus before the first effect.
 */
export function useOpener(shown: boolean) {
  const opener = useRef<HTMLElement | null>(null);
  if (IN_BROWSER && shown) opener.current ??= document.activeElement as HTMLElement | null;
  useEffect(() => {
    if (shown || !opener.current) return;
    leaveSheet(opener.current);
    opener.current = null;
  }, [shown]);
}
