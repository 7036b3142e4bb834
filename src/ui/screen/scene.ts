import { DRAWN_WIDTH } from '#/theme/ground';
import { dimensions } from '#/theme/tokens';
import { useFrame } from './frame';

/**
 * Converts positions in a drawing that is 412 wide to positions in the window. In a wide window the drawing is centred.
 */
export function useScene() {
  const { width } = useFrame();
  const scale = Math.min(width, dimensions.columnMax) / DRAWN_WIDTH;
  const left = (width - scale * DRAWN_WIDTH) / 2;
  return {
    width,
    scale,
    left,
    /** The style of a box `wide` units wide, whose top is centred at x, y. */
    box: (x: number, y: number, wide: number) => ({
      position: 'absolute' as const,
      left: left + (x - wide / 2) * scale,
      top: y * scale,
      width: wide * scale,
    }),
  };
}
