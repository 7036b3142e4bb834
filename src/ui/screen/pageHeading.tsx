import { createContext, type ReactNode, useContext, useEffect, useId, useRef, useState } from 'react';
import { AccessibilityInfo, Platform, type Text } from 'react-native';
import { focusIfLost, focusOn } from '#/platform/pageFocus';

/** The heading that is shown. Null until there is one. */
type Place = { heading: string | null };
const PlaceContext = createContext<Place>({ heading: null });

/** Around a screen or a sheet, which has headings of its own. */
export function PagePlace({ children }: { children: ReactNode }) {
  const [place] = useState<Place>(() => ({ heading: null }));
  return <PlaceContext.Provider value={place}>{children}</PlaceContext.Provider>;
}

/**
 * For the heading of a page that can take the place of another one on the same screen: an opened guide, the next
 * question. What had the focus may be gone with the old page, so the keyboard and screen readers go on at the new
 * heading. `at` is the number of the question. The first heading is left to the navigator or the sheet.
 */
export function usePageHeading(at = 0) {
  const heading = useRef<Text>(null);
  const place = useContext(PlaceContext);
  const shownAt = useRef(at);
  const name = `${useId()} ${at}`;
  useEffect(() => {
    const isNext = shownAt.current !== at;
    shownAt.current = at;
    if (!heading.current || place.heading === name) return;
    const isFirst = place.heading === null;
    place.heading = name;
    if (isFirst) return;
    if (Platform.OS !== 'web') {
      AccessibilityInfo.sendAccessibilityEvent(heading.current, 'focus');
      return;
    }
    const element = heading.current as unknown as HTMLElement;
    if (!isNext) return focusIfLost(element);
    focusOn(element);
  }, [place, name, at]);
  return heading;
}
