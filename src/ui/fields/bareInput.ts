import { Platform, type TextStyle } from 'react-native';

/**
 * For a text field whose frame is drawn outside it. Removes the browser's focus ring and lets the field grow with its
 * text, which phones do by themselves.
 */
export const BARE_INPUT = (
  Platform.OS === 'web' ? { outlineStyle: 'none', fieldSizing: 'content' } : undefined
) as TextStyle | undefined;
