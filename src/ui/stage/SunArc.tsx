import Svg, { Circle, Defs, LinearGradient, Path, RadialGradient, Stop } from 'react-native-svg';
import { clamp } from '#/core/read';
import { useReducedMotion } from '#/ui/motion';
import { FILL } from '#/ui/screen/layout';
import { useSvgId } from '#/ui/useSvgId';
import { useStage } from './stageContext';

const ACROSS = 170;
const UP = 0.48;
const RADIUS = 34;
const SUN = { full: '#FFB54F', paused: '#C9A38C' };
const MOON = { full: '#F4F1E4', paused: '#B9BCC8' };

/**
 * The progress of a period as the path of the sun, from its start at the horizon to its end. Dots mark equal parts of
 * the remaining time. Breaks show the moon instead.
 */
export function SunArc({
  share,
  dots = 0,
  moon = false,
  paused = false,
}: {
  share: number;
  /** The number of parts that the dots divide the path into. */
  dots?: number;
  moon?: boolean;
  paused?: boolean;
}) {
  const name = useSvgId();
  const isStill = useReducedMotion();
  const { width, horizon } = useStage();
  const placeOf = (at: number) => ({
    x: width / 2 - ACROSS * Math.cos(Math.PI * at),
    y: horizon - UP * horizon * Math.sin(Math.PI * at),
  });
  // With reduced motion the sun moves in larger steps.
  const at = clamp(isStill ? Math.round(share * 60) / 60 : share, 0, 1);
  const start = placeOf(0);
  const sun = placeOf(at);
  const colour = (moon ? MOON : SUN)[paused ? 'paused' : 'full'];
  const ahead = Array.from({ length: Math.max(0, dots - 1) }, (_, dot) => (dot + 1) / dots).filter(
    (dot) => dot > at + 0.06,
  );
  return (
    <Svg width={width} height={horizon + RADIUS} style={FILL} aria-hidden>
      <Defs>
        <RadialGradient id={`${name}g`} cx={sun.x} cy={sun.y} r={250} gradientUnits="userSpaceOnUse">
          <Stop offset={0} stopColor={colour} stopOpacity={paused ? 0.25 : 0.6} />
          <Stop offset={0.35} stopColor={colour} stopOpacity={paused ? 0.1 : 0.22} />
          <Stop offset={1} stopColor={colour} stopOpacity={0} />
        </RadialGradient>
        <LinearGradient
          id={`${name}w`}
          x1={start.x}
          y1={0}
          x2={Math.max(sun.x, start.x + 1)}
          y2={0}
          gradientUnits="userSpaceOnUse"
        >
          <Stop offset={0} stopColor={colour} stopOpacity={0.15} />
          <Stop offset={1} stopColor={colour} stopOpacity={0.9} />
        </LinearGradient>
      </Defs>
      <Circle cx={sun.x} cy={sun.y} r={250} fill={`url(#${name}g)`} />
      {at > 0 ? (
        <Path
          d={`M${start.x} ${start.y}A${ACROSS} ${UP * horizon} 0 0 1 ${sun.x} ${sun.y}`}
          fill="none"
          stroke={`url(#${name}w)`}
          strokeWidth={4}
          strokeLinecap="round"
        />
      ) : null}
      {ahead.map((dot) => (
        <Circle key={dot} cx={placeOf(dot).x} cy={placeOf(dot).y} r={2.5} fill="#FFFFFF" opacity={0.85} />
      ))}
      <Circle cx={sun.x} cy={sun.y} r={RADIUS} fill={colour} />
    </Svg>
  );
}
