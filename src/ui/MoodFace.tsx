import { memo } from 'react';
import Svg, { Circle, Path } from 'react-native-svg';
import { mix } from '#/theme/colour';
import { MOOD_COLOURS } from '#/theme/tokens';
import { useTheme } from './theme';

/** Eyes and mouth on a face of 48 × 48, from the worst mood to the best. */
const FEATURES = [
  'M14 17l7 3.5M34 17l-7 3.5M18 22.5v.01M30 22.5v.01M16 34.5c4-5.5 12-5.5 16 0',
  'M14 18.5l7 2.5M34 18.5l-7 2.5M18 23v.01M30 23v.01M17 33.5c4-3 10-3 14 0',
  'M17.5 20v.01M30.5 20v.01M17 31.5h14',
  'M17.5 19.5v.01M30.5 19.5v.01M16 29c4 4.5 12 4.5 16 0',
  'M14 21c1.5-3 5.5-3 7 0M27 21c1.5-3 5.5-3 7 0M15 28c3.5 7.5 14.5 7.5 18 0',
];

/** One of the five faces of a mood: 0 is the worst, 4 the best. Words beside it say which one it is. */
export const MoodFace = memo(function MoodFace({ level, size = 40 }: { level: number; size?: number }) {
  const { isDark, colors } = useTheme();
  const { c, s } = MOOD_COLOURS[level] ?? MOOD_COLOURS[2];
  return (
    <Svg width={size} height={size} viewBox="0 0 48 48" aria-hidden>
      <Circle
        cx={24}
        cy={24}
        r={22}
        fill={isDark ? mix(colors.surface, c, 0.2) : s}
        stroke={c}
        strokeWidth={2.5}
      />
      <Path d={FEATURES[level] ?? FEATURES[2]} stroke={c} strokeWidth={3} strokeLinecap="round" fill="none" />
    </Svg>
  );
});
