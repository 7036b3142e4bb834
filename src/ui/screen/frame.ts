import { createContext, useContext, useMemo } from 'react';
import { Platform, useWindowDimensions } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { dimensions, spacing } from '#/theme/tokens';

/** The space around a component. */
export type Frame = {
  /** The width of the window or sheet. */
  width: number;
  /** The distance of cards from the edge of the window. */
  gutter: number;
  /** Whether there is a sky behind the component. */
  onGround: boolean;
};

export const FrameContext = createContext<Frame | null>(null);

/**
 * Cards are 12 from the edge. In wide windows the distance grows, so that lines of text don't get too long. `side` is
 * what a phone on its side loses to its camera or its buttons.
 */
export function frameOf(width: number, onGround: boolean, side = 0): Frame {
  const column = Math.min(width, dimensions.columnMax + 2 * spacing.xl);
  return { width, gutter: Math.max((width - column) / 2, side) + spacing.screenPad, onGround };
}

/** The frame of the whole window. */
export function useWindowFrame(onGround: boolean): Frame {
  const { width } = useWindowDimensions();
  const insets = useContext(SafeAreaInsetsContext);
  const side = insets ? Math.max(insets.left, insets.right) : 0;
  return useMemo(() => frameOf(width, onGround, side), [width, onGround, side]);
}

export function useFrame(): Frame {
  const window = useWindowFrame(false);
  return useContext(FrameContext) ?? window;
}

/** Below this height a window has no room for something fixed above and below the page: a phone on its side. */
const LOW = 480;

/**
 * The keyboard of a phone doesn't count. Browsers take it off the window's height, and a page that was arranged anew for
 * it would lose the field that somebody has just tapped.
 */
export function useIsLow(): boolean {
  const { height } = useWindowDimensions();
  return (Platform.OS === 'web' ? Math.max(height, window.innerHeight) : height) < LOW;
}
