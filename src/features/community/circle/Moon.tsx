import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Defs, G, LinearGradient, Path, RadialGradient, Stop, Text } from 'react-native-svg';
import { t } from '#/i18n/t';
import { Pulse } from '#/ui/motion';
import { useScene } from '#/ui/screen/scene';
import { Words } from '#/ui/text/Words';

export type Satellite = {
  id: string;
  name: string;
  initial: string;
  /** The text below the name: the hours, or a dash. */
  told: string;
  color: string;
  pct: number;
  isMe: boolean;
  hasJoined: boolean;
};

export const INK = '#E8EDF5';
export const INK_SOFT = '#B9C7DC';
const TRACK = '#46598A';

const [CX, CY, R, MOON] = [206, 224, 150, 70] as const;
/** From this number of members on, only initials are shown. */
const MANY = 7;

const place = (at: number, of: number) => {
  const angle = (2 * Math.PI * at) / Math.max(1, of) - Math.PI / 2;
  return { x: CX + R * Math.cos(angle), y: CY + R * Math.sin(angle) };
};

const STARS = Array.from({ length: 46 }, (_, k) => ({
  x: (((53 * k + 17) % 97) / 97) * 404 + 4,
  y: (((157 * k + 41) % 89) / 89) * 480 + 4,
  r: 0.7 + ((k * 29) % 3) * 0.45,
}));

const CRATERS = [
  [32, -42, 9],
  [42, 38, 5],
  [14, 46, 9],
  [2, -52, 5],
  [54, -22, 4],
] as const;

/** The lit part of the moon: its right half, made smaller or larger by half an ellipse. */
function litPath(share: number): string {
  const rx = Math.abs(1 - 2 * share) * MOON;
  return `M${CX} ${CY - MOON}A${MOON} ${MOON} 0 0 1 ${CX} ${CY + MOON}A${rx} ${MOON} 0 0 ${share > 0.5 ? 1 : 0} ${CX} ${CY - MOON}Z`;
}

/** The dotted orbit, with gaps for the names below the members. */
function orbitPath(places: readonly { x: number; y: number }[], hasNames: boolean): string {
  const isFree = (x: number, y: number) =>
    places.every((ring) => {
      const [dx, dy] = [Math.abs(x - ring.x), y - ring.y];
      return Math.hypot(dx, dy) > 34 && !(hasNames && dx < 42 && dy > 0 && dy < 76);
    });
  const dots: string[] = [];
  for (let degree = 0; degree < 360; degree += 2.7) {
    const angle = (degree * Math.PI) / 180;
    const [x, y] = [CX + R * Math.cos(angle), CY + R * Math.sin(angle)];
    if (isFree(x, y)) dots.push(`M${x.toFixed(1)} ${y.toFixed(1)}h.01`);
  }
  return dots.join('');
}

function Ring({ one, x, y, size }: { one: Satellite; x: number; y: number; size: number }) {
  const r = size / 2 - 3;
  const around = 2 * Math.PI * r;
  return (
    <G>
      <Circle cx={x} cy={y} r={r + 3} fill="#0F1E3E" />
      <Circle cx={x} cy={y} r={r} stroke={TRACK} strokeWidth={6} fill="none" />
      {one.hasJoined && one.pct > 0 && (
        <Circle
          cx={x}
          cy={y}
          r={r}
          stroke={one.color}
          strokeWidth={6}
          fill="none"
          strokeLinecap="round"
          strokeDasharray={[(around * one.pct) / 100, around]}
          transform={`rotate(-90 ${x} ${y})`}
        />
      )}
      <Text
        x={x}
        y={y + size * 0.12}
        fontFamily="Lexend_700Bold"
        fontSize={size / 3}
        fill={one.color}
        textAnchor="middle"
      >
        {one.initial}
      </Text>
    </G>
  );
}

/** Only the user's own ring is animated, while they fast. */
const isAlive = ({ isMe, hasJoined, pct }: Satellite) => isMe && hasJoined && pct < 100;

/**
 * The moon is lit as much as the average progress of those who fast. The members move around it with their own
 * progress.
 */
export function Night({ satellites, share }: { satellites: readonly Satellite[]; share: number }) {
  const { scale, left, width, box } = useScene();
  const hasNames = satellites.length <= MANY;
  const size = hasNames ? 54 : 44;
  const places = useMemo(() => satellites.map((_, at) => place(at, satellites.length)), [satellites]);
  const orbit = useMemo(() => orbitPath(places, hasNames), [places, hasNames]);
  // The height of the drawing, including the lowest names.
  const drawn = Math.max(CY + MOON + 70, ...places.map(({ y }) => y + (hasNames ? 84 : 34)));
  const stars = STARS.filter(
    ({ x, y }) =>
      y < drawn &&
      Math.hypot(x - CX, y - CY) > 80 &&
      !places.some((ring) => Math.abs(x - ring.x) < 46 && y > ring.y - 34 && y < ring.y + 74),
  );
  const isInLight = share >= 0.55;
  return (
    <View style={{ height: drawn * scale, width }}>
      <Svg
        width={412 * scale}
        height={drawn * scale}
        viewBox={`0 0 412 ${drawn}`}
        style={[styles.layer, { left }]}
        aria-hidden
      >
        <Defs>
          <RadialGradient id="halo" cx="0.5" cy="0.5" r="0.5">
            <Stop offset="0.3" stopColor="#C9DCF7" stopOpacity={0.12 + 0.45 * share} />
            <Stop offset="1" stopColor="#C9DCF7" stopOpacity={0} />
          </RadialGradient>
          <LinearGradient id="moon" x1="0" y1="0" x2="1" y2="1">
            <Stop offset="0" stopColor="#FFFDF3" />
            <Stop offset="1" stopColor="#E6E3D2" />
          </LinearGradient>
        </Defs>
        {stars.map(({ x, y, r }, at) => (
          <Circle key={x} cx={x} cy={y} r={r} fill="#FFFFFF" opacity={0.35 + (at % 4) * 0.15} />
        ))}
        <Circle cx={CX} cy={CY} r={190} fill="url(#halo)" />
        <Path d={orbit} stroke="#BECDEB" strokeOpacity={0.6} strokeWidth={2} strokeLinecap="round" />
        <Circle cx={CX} cy={CY} r={MOON} fill="#22375F" />
        {share > 0 && <Path d={litPath(share)} fill="url(#moon)" />}
        {CRATERS.filter(([x, y]) => share > 0.45 || x > 40 || y > 0).map(([x, y, r]) => (
          <Circle key={x} cx={CX + x} cy={CY + y} r={r} fill="#D3D2C4" opacity={share > 0.3 ? 0.65 : 0.12} />
        ))}
        {satellites.map(
          (one, at) => !isAlive(one) && <Ring key={one.id} one={one} {...places[at]!} size={size} />,
        )}
      </Svg>
      {satellites.map((one, at) => {
        const { x, y } = places[at]!;
        return (
          isAlive(one) && (
            <Pulse key={one.id} scale={1.07} duration={1400} style={box(x, y - size / 2, size)}>
              <Svg width={size * scale} height={size * scale} viewBox={`0 0 ${size} ${size}`} aria-hidden>
                <Ring one={one} x={size / 2} y={size / 2} size={size} />
              </Svg>
            </Pulse>
          )
        );
      })}
      {hasNames &&
        satellites.map((one, at) => {
          const { x, y } = places[at]!;
          return (
            <View key={one.id} style={[box(x, y + 30, 90), styles.name]}>
              <Words as="h4" color={INK} lines={1} maxFontSizeMultiplier={1.1} style={styles.small}>
                {one.name}
              </Words>
              <Words
                as="bodySmall"
                color={one.hasJoined ? one.color : INK_SOFT}
                maxFontSizeMultiplier={1.1}
                style={styles.told}
              >
                {one.told}
              </Words>
            </View>
          );
        })}
      <View
        accessible
        style={[box(isInLight ? CX + 23 : CX, isInLight ? CY - 24 : CY + MOON + 6, 116), styles.name]}
      >
        <Words
          as="numericHuge"
          allowFontScaling={!isInLight}
          color={isInLight ? '#1A2A4C' : '#FFFFFF'}
          style={styles.figure}
        >
          {t('community.percent', { pct: Math.round(share * 100) })}
        </Words>
        <Words as="caption" allowFontScaling={!isInLight} color={isInLight ? '#33446A' : INK_SOFT}>
          {t('community.fastCircle.average')}
        </Words>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { position: 'absolute', top: 0 },
  name: { alignItems: 'center' },
  small: { fontSize: 14 },
  told: { marginTop: -2 },
  figure: { fontSize: 28, lineHeight: 32 },
});
