import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Defs, G, Path, RadialGradient, Rect, Stop } from 'react-native-svg';
import { useAccentColours } from '#/ui/accent';
import { Icon } from '#/ui/text/Icon';
import { useColors } from '#/ui/theme';
import { useSvgId } from '#/ui/useSvgId';

const CAP = '#A9C9B8';
/** The size of the icon in a bulb, relative to its radius. */
const SIGN = 0.95;

/** The distance from the centre of a bulb to the lower end of its cord. */
export const topOf = (radius: number): number => radius + 12 + radius * 0.2;

/** The glow around lit bulbs. It is drawn first, so that it is behind all bulbs. */
export function Glows({ of }: { of: readonly { x: number; y: number; radius: number }[] }) {
  // In the browser all drawings share their ids, also those of hidden screens.
  const name = useSvgId();
  return (
    <>
      <Defs>
        <RadialGradient id={name}>
          <Stop offset="0.45" stopColor="#FFF4D6" stopOpacity={0.42} />
          <Stop offset="1" stopColor="#FFF4D6" stopOpacity={0} />
        </RadialGradient>
      </Defs>
      {of.map(({ x, y, radius }) => (
        <Circle key={`${x} ${y}`} cx={x} cy={y} r={radius * 1.85} fill={`url(#${name})`} />
      ))}
    </>
  );
}

/** A light bulb: filled if the subscription is used, hollow if it is paid for but not used. */
export function Bulb({
  x,
  y,
  radius,
  isOff = false,
  hollow,
  glass = '#FFFFFF',
  rim = glass,
  cap = CAP,
  top = topOf(radius),
}: {
  x: number;
  y: number;
  radius: number;
  isOff?: boolean;
  /** The background colour, which fills a hollow bulb. */
  hollow: string;
  glass?: string;
  rim?: string;
  cap?: string;
  top?: number;
}) {
  const [sin, cos] = [Math.sin(1), Math.cos(1)];
  const [side, shoulder] = [radius * sin, y - radius * cos];
  const bend = radius * 0.42;
  const [neckX, neckY] = [side - bend * cos, shoulder - bend * sin];
  const half = Math.min(6, 3.6 + radius * 0.07);
  const from = y - top;
  const glassFrom = from + 8;
  const glassTo = glassFrom + 4 + radius * 0.12;
  return (
    <G>
      <Path
        d={[
          `M${x - half + 1} ${glassFrom}`,
          `C${x - half + 1} ${glassTo} ${x - neckX} ${neckY} ${x - side} ${shoulder}`,
          `A${radius} ${radius} 0 1 0 ${x + side} ${shoulder}`,
          `C${x + neckX} ${neckY} ${x + half - 1} ${glassTo} ${x + half - 1} ${glassFrom}Z`,
        ].join('')}
        fill={isOff ? hollow : glass}
        stroke={rim}
        strokeWidth={isOff ? 2 : 0}
      />
      <Rect x={x - half} y={from} width={half * 2} height={10} rx={2} fill={cap} />
      <Path
        d={`M${x - half} ${from + 3.6}h${half * 2}M${x - half} ${from + 6.8}h${half * 2}`}
        stroke={hollow}
        strokeOpacity={0.6}
      />
    </G>
  );
}

/** The icon of a service inside its bulb. */
export function Sign({
  icon,
  x,
  y,
  radius,
  color,
}: {
  icon: string;
  x: number;
  y: number;
  radius: number;
  color: string;
}) {
  const size = Math.round(radius * SIGN);
  return (
    <View style={[styles.sign, { left: x - size / 2, top: y - size / 2, width: size, height: size }]}>
      <Icon name={icon} size={size} color={color} />
    </View>
  );
}

const SMALL = { width: 40, height: 50, x: 20, y: 31, radius: 16.5, top: 29.5 };

/** The bulb as an icon for a row. */
export function SmallBulb({ icon, isOff }: { icon: string; isOff: boolean }) {
  const { fill } = useAccentColours();
  const { surface, dangerInk, textTertiary } = useColors();
  const { width, height, ...place } = SMALL;
  return (
    <View style={{ width, height }}>
      <Svg width={width} height={height} aria-hidden>
        <Bulb
          {...place}
          isOff={isOff}
          hollow={surface}
          glass={fill}
          rim={isOff ? dangerInk : fill}
          cap={textTertiary}
        />
      </Svg>
      <Sign icon={icon} {...place} color={isOff ? dangerInk : '#FFFFFF'} />
    </View>
  );
}

const styles = StyleSheet.create({
  sign: { position: 'absolute', alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
});
