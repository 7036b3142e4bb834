import type { ViewStyle } from 'react-native';
import { radius } from '#/theme/tokens';

// The colours of the paper below the sentence, which is light in both modes.

export const INK = '#2B1D05';
export const SOFT = '#5F4A22';
export const PAPER = { sheet: '#FFFEFA', old: '#F1EADB', fresh: '#8A5604', thread: '#B5760F' };

export const BOARD_HEIGHT = 236;
export const BOARD: ViewStyle = {
  height: BOARD_HEIGHT,
  marginHorizontal: -16,
  borderRadius: radius.xl,
  backgroundColor: PAPER.sheet,
  overflow: 'hidden',
};
