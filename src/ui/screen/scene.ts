import { DRAWN_WIDTH } from '#/theme/ground';
import { dimensions } from '#/theme/tokens';
import { useFrame } from './frame';

/** Places in a drawing that is 412 wide. It fits the window, and in a wide one stands in the middle. */
export function useScene() {
  const { width } = useFrame();
  const scale = Math.min(width, dimensions.columnMax) / DRAWN_WIDTH;
  const left = (width - scale * DRAWN_WIDTH) / 2;
  return {
    width,
    scale,
    left,
    /** A box around a point: `x` and `y` are its middle and its top. */
    box: (x: number, y: number, wide: number) => ({
      position: 'absolute' as const,
      left: left + (x - wide / 2) * scale,
      top: y * scale,
      width: wide * scale,
    }),
  };
}
