import { type ReactNode, useRef } from 'react';
import { type GestureResponderEvent, Platform, type StyleProp, View, type ViewStyle } from 'react-native';

/** A finger that moved this far was scrolling. */
const SCROLL = 8;

const heightOf = ({ nativeEvent }: GestureResponderEvent) => nativeEvent.pageY || 0;

/**
 * Notices that a block of a screen is used: any tap in it counts, on its buttons too, which work as ever. So blocks
 * can be ordered by how much their user makes of them.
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
  // A mouse causes no touch events. In the browser pointer events cover both.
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
