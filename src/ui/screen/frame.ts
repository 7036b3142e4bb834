import { createContext, useContext } from 'react';
import { useWindowDimensions } from 'react-native';
import { dimensions, spacing } from '#/theme/tokens';

/** What stands around a component: how wide its column is, and how far the window reaches beyond it. */
export type Frame = {
  /** The window or sheet. */
  width: number;
  /** From the edge of the window to the edge of the cards. */
  gutter: number;
  /** Whether sky and land are behind it. */
  onGround: boolean;
};

export const FrameContext = createContext<Frame | null>(null);

/** Cards reach 12 from the edge, until their words would run in lines too long to read. */
export function frameOf(width: number, onGround: boolean): Frame {
  const column = Math.min(width, dimensions.columnMax + 2 * spacing.xl);
  return { width, gutter: (width - column) / 2 + spacing.screenPad, onGround };
}

export function useFrame(): Frame {
  const { width } = useWindowDimensions();
  return useContext(FrameContext) ?? frameOf(width, false);
}
