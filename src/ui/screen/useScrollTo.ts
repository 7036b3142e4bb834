import { useCallback, useRef } from 'react';
import type { ScrollView, View } from 'react-native';

/** The distance left above the part, so that some of the page above it stays visible. */
const ABOVE = 96;

/** `getInnerViewRef` exists on phones and in the browser, but is missing in the types. */
type Page = ScrollView & { getInnerViewRef: () => View | null };

/** Scrolls a `Screen` to one of its parts. Pass `page` as its `ref` and call `goTo(row.current)`. */
export function useScrollTo() {
  const page = useRef<ScrollView>(null);
  const goTo = useCallback((part: View | null | undefined) => {
    const content = (page.current as Page | null)?.getInnerViewRef();
    if (part && content)
      part.measureLayout(content, (_, top) => page.current?.scrollTo({ y: Math.max(0, top - ABOVE) }));
  }, []);
  return { page, goTo };
}
