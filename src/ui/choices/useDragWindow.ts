import { useState } from 'react';
import type { LayoutChangeEvent, NativeScrollEvent, NativeSyntheticEvent, ScrollView } from 'react-native';
import { clamp } from '#/core/read';

/** The scroll view around a `DraggableList`. */
export type DragWindow = {
  /** The positions of its top and bottom edge on the screen. */
  edges: () => Promise<[top: number, bottom: number]>;
  /** Scrolls and returns the distance, which is shorter at the end of the content. */
  scrollBy: (way: number) => number;
};

/** For the `ScrollView` around a `DraggableList`: pass `scroller` to the scroll view and `dragWindow` to the list. */
export function useDragWindow() {
  const [pieces] = useState(() => {
    let view: ScrollView | null = null;
    let at = 0;
    let room = 0;
    let content = 0;
    const dragWindow: DragWindow = {
      edges: () =>
        new Promise((resolve) => {
          const box = view?.getNativeScrollRef?.() ?? view;
          (
            box as { measureInWindow?: (heard: (...box: number[]) => void) => void } | null
          )?.measureInWindow?.((_x = 0, y = 0, _width = 0, height = 0) => resolve([y, y + height]));
        }),
      scrollBy(way) {
        const next = clamp(at + way, 0, Math.max(0, content - room));
        const went = next - at;
        at = next;
        if (went) view?.scrollTo({ y: next, animated: false });
        return went;
      },
    };
    const scroller = {
      ref: (next: ScrollView | null) => {
        view = next;
      },
      scrollEventThrottle: 16,
      onScroll: ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
        at = nativeEvent.contentOffset.y;
      },
      onLayout: ({ nativeEvent }: LayoutChangeEvent) => {
        room = nativeEvent.layout.height;
      },
      onContentSizeChange: (_width: number, height: number) => {
        content = height;
      },
    };
    return { scroller, dragWindow };
  });
  return pieces;
}
