import { createContext, useContext } from 'react';
import { useWindowDimensions } from 'react-native';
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

/** Cards are 12 from the edge. In wide windows the distance grows, so that lines of text don't get too long. */
export function frameOf(width: number, onGround: boolean): Frame {
  const column = Math.min(width, dimensions.columnMax + 2 * spacing.xl);
  return { width, gutter: (width - column) / 2 + spacing.screenPad, onGround };
}

export function useFrame(): Frame {
  const { width } = useWindowDimensions();
  return useContext(FrameContext) ?? frameOf(width, false);
}
