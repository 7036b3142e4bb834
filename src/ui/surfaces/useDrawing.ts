import { DRAWN_WIDTH } from '#/theme/ground';
import { useFrame } from '#/ui/screen/frame';

const LARGEST = 1.2;

/**
 * The scale and position of a drawing on the hill. It is as wide as a phone's window, and centred in wider ones. A
 * drawing that is wider than `DRAWN_WIDTH` has to scroll.
 */
export function useDrawing(drawn = DRAWN_WIDTH): { scale: number; left: number; width: number } {
  const window = useFrame().width;
  const scale = Math.min(LARGEST, window / DRAWN_WIDTH);
  const width = Math.max(window, drawn * scale);
  return { scale, left: (width - drawn * scale) / 2, width };
}
