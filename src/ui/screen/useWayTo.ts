import { useCallback, useRef } from 'react';
import type { ScrollView, View } from 'react-native';

/** So much of the page stays in sight above. */
const ABOVE = 96;

/** It is there on the phone and in the browser; the types know an older name. */
type Page = ScrollView & { getInnerViewRef: () => View | null };

/** Scrolls a `Screen` (with `page` as its `ref`) to one of its parts: `goTo(row.current)`. */
export function useWayTo() {
  const page = useRef<ScrollView>(null);
  const goTo = useCallback((part: View | null | undefined) => {
    const content = (page.current as Page | null)?.getInnerViewRef();
    if (part && content)
      part.measureLayout(content, (_, top) => page.current?.scrollTo({ y: Math.max(0, top - ABOVE) }));
  }, []);
  return { page, goTo };
}
