import { type ReactNode, useRef } from 'react';
import { type GestureResponderEvent, Platform, type StyleProp, View, type ViewStyle } from 'react-native';

/** A finger that moved further than this was scrolling. */
const SCROLL = 8;

const heightOf = ({ nativeEvent }: GestureResponderEvent) => nativeEvent.pageY || 0;

/**
 * Reports that a block of a screen was used. Any tap inside counts, also on its buttons, which work as usual. The
 * counts are used to order the blocks.
 */
export function UsageTap({
  onUse,
  children,
  style,
}: {
  onUse?: () => void;
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
}) {
  const from = useRef(0);
  const begin = (event: GestureResponderEvent) => {
    from.current = heightOf(event);
  };
  const end = (event: GestureResponderEvent) => {
    if (Math.abs(heightOf(event) - from.current) < SCROLL) onUse?.();
  };
  // In the browser a mouse causes no touch events, but pointer events cover both.
  const listeners =
    Platform.OS === 'web'
      ? { onPointerDown: begin, onPointerUp: end }
      : { onTouchStart: begin, onTouchEnd: end };
  return (
    <View {...(listeners as object)} style={style}>
      {children}
    </View>
  );
}
