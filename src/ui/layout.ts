import type { ViewStyle } from 'react-native';

/** Covers its parent. */
export const FILL = { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0 } as const;

const OUTER_KEYS = new Set<string>([
  'flex',
  'flexGrow',
  'flexShrink',
  'flexBasis',
  'alignSelf',
  'width',
  'minWidth',
  'maxWidth',
  'margin',
  'marginTop',
  'marginBottom',
  'marginLeft',
  'marginRight',
  'marginHorizontal',
  'marginVertical',
]);

/** Parts what places a component among its neighbours from what it looks like. */
export function splitStyle(style: ViewStyle | undefined): { outer: ViewStyle; face: ViewStyle } {
  const entries = Object.entries(style ?? {});
  return {
    outer: Object.fromEntries(entries.filter(([key]) => OUTER_KEYS.has(key))),
    face: Object.fromEntries(entries.filter(([key]) => !OUTER_KEYS.has(key))),
  };
}
