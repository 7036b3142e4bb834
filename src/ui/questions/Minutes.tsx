/*
 * Draws a small clock face with a sector for the minutes, or a dotted ring around a sun if there
 * is no limit. Zero is drawn like null.
 */
import Svg, { Circle, Path } from 'react-native-svg';
import { useColors } from '#/ui/theme';

const R = 20;

/** Shows a number of minutes as a part of a clock face. Null means no limit. */
export function Minutes({ minutes }: { minutes: number | null }) {
  const { isDark, borderStrong } = useColors();
  // The angle clockwise from the top, in radians. 15 minutes give π/2, so the sector ends at (20,
  // 0), at three o'clock.
  const turn = ((minutes ?? 0) / 60) * 2 * Math.PI;
  const sun = isDark ? '#F0A24E' : '#FF9F45';
  return (
    <Svg width={44} height={44} viewBox="-22 -22 44 44" aria-hidden>
      <Circle r={R} fill={sun} opacity={minutes ? 0.16 : 0.1} />
      <Circle
        r={R}
        fill="none"
        stroke={minutes ? borderStrong : sun}
        strokeWidth={minutes ? 1.5 : 2.5}
        strokeDasharray={minutes ? undefined : '0.1 5.13'}
        strokeLinecap="round"
      />
      {minutes ? (
        <Path d={`M0 0V-${R}A${R} ${R} 0 0 1 ${R * Math.sin(turn)} ${-R * Math.cos(turn)}Z`} fill={sun} />
      ) : (
        <Circle r={8} fill={sun} />
      )}
    </Svg>
  );
}
