import { useWindowDimensions } from 'react-native';
import { MAX_FONT_SCALE } from './Words';

/** How much larger texts are drawn than designed, by the device's text size. What holds them has to grow with them. */
export const useTextGrowth = (): number => Math.min(useWindowDimensions().fontScale, MAX_FONT_SCALE);
