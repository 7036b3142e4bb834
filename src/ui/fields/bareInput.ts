import { Platform, type TextStyle } from 'react-native';

/**
 * For a field whose frame is drawn around it. A browser would add a ring of its own, and only there a field does not
 * grow with its text by itself.
 */
export const BARE_INPUT = (
  Platform.OS === 'web' ? { outlineStyle: 'none', fieldSizing: 'content' } : undefined
) as TextStyle | undefined;
