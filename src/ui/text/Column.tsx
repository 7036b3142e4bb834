import { useWindowDimensions } from 'react-native';
import { MAX_FONT_SCALE, Words, type WordsProps } from './Words';

/** Text in a column of the same width in every row. The column grows with the device's text size. */
export function Column({ width, style, ...words }: WordsProps & { width: number }) {
  const { fontScale } = useWindowDimensions();
  return (
    <Words {...words} style={[{ width: Math.round(width * Math.min(fontScale, MAX_FONT_SCALE)) }, style]} />
  );
}
