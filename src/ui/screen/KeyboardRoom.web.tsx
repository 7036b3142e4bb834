import { useContext, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { KeyboardRoomProps } from './KeyboardRoom';
import { KeyboardContext } from './keyboardContext';

export type { KeyboardRoomProps };

/** The browser tells of its keyboard only by what it leaves to be seen of the page. */
function useCoveredHeight(): number {
  const [covered, setCovered] = useState(0);
  useEffect(() => {
    const seen = window.visualViewport;
    // Zooming in also shows less of the page, without covering any of it.
    const measure = () =>
      setCovered(
        seen && seen.scale === 1 ? Math.max(0, window.innerHeight - seen.height - seen.offsetTop) : 0,
      );
    // Asked right away, the browser would have to lay out the page twice.
    const first = requestAnimationFrame(measure);
    seen?.addEventListener('resize', measure);
    seen?.addEventListener('scroll', measure);
    return () => {
      cancelAnimationFrame(first);
      seen?.removeEventListener('resize', measure);
      seen?.removeEventListener('scroll', measure);
    };
  }, []);
  return covered;
}

/** Once the page has made room, the field that is typed in may lie below its new end. */
function useFieldInSight(room: number) {
  useEffect(() => {
    const field = document.activeElement;
    if (room > 0 && field?.matches('input, textarea')) field.scrollIntoView({ block: 'nearest' });
  }, [room]);
}

export function KeyboardRoom({ children, role, style }: KeyboardRoomProps) {
  const isInRoom = useContext(KeyboardContext);
  const covered = useCoveredHeight();
  useFieldInSight(isInRoom ? 0 : covered);
  return (
    <View role={role} style={[style, styles.letThrough, isInRoom ? null : { paddingBottom: covered }]}>
      <KeyboardContext.Provider value={true}>{children}</KeyboardContext.Provider>
    </View>
  );
}

// Only a style sheet can say this to a browser: written beside the element, it is no word of CSS and is passed over.
const styles = StyleSheet.create({ letThrough: { pointerEvents: 'box-none' } });
