import { DRAWN_WIDTH } from '#/theme/ground';
import { useFrame } from '#/ui/screen/frame';

const LARGEST = 1.2;

/**
 * How much larger than drawn a picture on the hill is: as wide as a phone's window, in a wide one in its middle. One that
 * is drawn wider than a phone has to be scrolled.
 */
export function useDrawing(drawn = DRAWN_WIDTH): { scale: number; left: number; width: number } {
  const window = useFrame().width;
  const scale = Math.min(LARGEST, window / DRAWN_WIDTH);
  const width = Math.max(window, drawn * scale);
  return { scale, left: (width - drawn * scale) / 2, width };
}
