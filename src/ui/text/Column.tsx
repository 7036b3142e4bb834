import { useTheme } from '#/ui/theme';
import { useTextGrowth } from './textGrowth';
import { Words, type WordsProps } from './Words';

/** Text in a column of the same width in every row. The column grows with the device's text size. */
export function Column({ width, style, ...words }: WordsProps & { width: number }) {
  const { typography } = useTheme();
  const growth = useTextGrowth(typography[words.as ?? 'body'].fontSize);
  return <Words {...words} style={[{ width: Math.round(width * growth) }, style]} />;
}
