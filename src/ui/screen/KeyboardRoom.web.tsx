import { useContext, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { KeyboardRoomProps } from './KeyboardRoom';
import { KeyboardContext } from './keyboardContext';

export type { KeyboardRoomProps };

/** The height of the on-screen keyboard. Browsers only report which part of the page is visible. */
function useCoveredHeight(): number {
  const [covered, setCovered] = useState(0);
  useEffect(() => {
    const seen = window.visualViewport;
    // Zooming in also makes the visible part smaller.
    const measure = () =>
      setCovered(
        seen && seen.scale === 1 ? Math.max(0, window.innerHeight - seen.height - seen.offsetTop) : 0,
      );
    // Measured one frame later, because measuring at once would make the browser compute the layout twice.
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

/** Scrolls to the focused field when the keyboard has made the view smaller. */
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

// React Native only supports "box-none" in a style sheet; as an inline style the browser ignores it.
const styles = StyleSheet.create({ letThrough: { pointerEvents: 'box-none' } });
