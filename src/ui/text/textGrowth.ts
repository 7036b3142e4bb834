import { useWindowDimensions } from 'react-native';
import { MAX_FONT_SCALE } from './Words';

/** How much text is enlarged by the device's text size. Multiply the size of its container by it. */
export const useTextGrowth = (): number => Math.min(useWindowDimensions().fontScale, MAX_FONT_SCALE);
