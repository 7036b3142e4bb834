import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Defs, Ellipse, G, Line, LinearGradient, Path, Rect, Stop } from 'react-native-svg';
import { t } from '#/i18n/t';
import { useAccentColours } from '#/ui/accent';
import { useScene } from '#/ui/screen/scene';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { Person } from '../Person';

export type Rower = {
  id: string;
  name: string;
  initial: string;
  isMe: boolean;
  days: number;
  min: number;
  /** Whether today is ticked; then the oar is in the water. */
  rows: boolean;
};

/** The maximum number of people in one boat. */
export const CREW = 6;

const HEIGHT = 236;
const LABELS = 46;

const seat = (at: number, of: number) => 206 + (at - (of - 1) / 2) * (of > 5 ? 54 : 64);

const wave = (y: number, depth: number) => `M0 ${y}q17 ${depth} 34 0${'t34 0'.repeat(12)}V${HEIGHT}H0Z`;

const HULL =
  'M6 128C20 146 30 148 52 148H336C362 148 384 140 404 120C400 158 372 190 330 190H78C40 190 14 164 6 128Z';

function Crew({ rowers, name }: { rowers: readonly Rower[]; name: string }) {
  const { isDark } = useColors();
  const { hill } = useAccentColours();
  const skin = isDark ? '#F0C9A4' : '#FFD9B5';
  const away = isDark ? '#7F97A3' : '#8FA8B4';
  return (
    <G>
      {rowers.map(({ id, isMe, rows, initial }, at) => (
        <Person
          key={id}
          x={seat(at, rowers.length)}
          y={154}
          body={isMe ? '#FFB43E' : rows ? '#F2704A' : away}
          skin={skin}
          initial={initial}
        />
      ))}
      <Path d={HULL} fill={`url(#${name})`} />
      <Path
        d="M14 146C26 158 40 160 58 160H334C358 160 378 153 395 141"
        stroke={hill}
        strokeWidth={4}
        fill="none"
        strokeLinecap="round"
      />
      {rowers.map(({ id, isMe, rows }, at) => {
        const x = seat(at, rowers.length);
        return rows ? (
          <G key={id}>
            <Path
              d={`M${x - 3} 126Q${x + 2} 142 ${x + 10} 139`}
              stroke={isMe ? '#E58E17' : '#D4502B'}
              strokeWidth={8}
              fill="none"
              strokeLinecap="round"
            />
            <Line
              x1={x + 16}
              y1={130}
              x2={x - 20}
              y2={190}
              stroke="#FFFFFF"
              strokeWidth={4.5}
              strokeLinecap="round"
            />
            <Circle cx={x + 11} cy={138.5} r={4.6} fill={skin} />
          </G>
        ) : (
          <G key={id} transform={`rotate(14 ${x + 14} 140)`}>
            <Path
              d={`M${x - 6} 128Q${x + 2} 140 ${x + 12} 134`}
              stroke={isMe ? '#E58E17' : isDark ? '#64808E' : '#7190A0'}
              strokeWidth={8}
              fill="none"
              strokeLinecap="round"
            />
            <Line
              x1={x + 14}
              y1={150}
              x2={x + 14}
              y2={72}
              stroke="#FFFFFF"
              strokeWidth={4.5}
              strokeLinecap="round"
            />
            <Circle cx={x + 14} cy={132} r={4.6} fill={skin} />
            <Rect x={x + 8} y={50} width={12} height={28} rx={6} fill="#FFFFFF" />
          </G>
        );
      })}
    </G>
  );
}

/**
 * The members of a challenge in a rowing boat, with their completed days below. A large group has a second boat behind
 * it.
 */
export function Boat({ rowers }: { rowers: readonly Rower[] }) {
  const { isDark } = useColors();
  const { hill } = useAccentColours();
  const { scale, left, width, box } = useScene();
  const [near, far] = [rowers.slice(0, CREW), rowers.slice(CREW, 2 * CREW)];
  const height = HEIGHT * scale;
  const sea = { width, height, viewBox: `0 0 412 ${HEIGHT}`, preserveAspectRatio: 'none' as const };
  return (
    <View style={styles.scene}>
      <View style={{ height }}>
        <Svg {...sea} style={styles.layer} aria-hidden>
          <Defs>
            <LinearGradient id="far" x1="0" y1="0" x2="0" y2="1">
              <Stop offset="0" stopColor={hill} stopOpacity={isDark ? 0.75 : 0.55} />
              <Stop offset="1" stopColor={hill} stopOpacity={isDark ? 0.9 : 0.8} />
            </LinearGradient>
          </Defs>
          <Path d={wave(132, -7)} fill="url(#far)" />
        </Svg>
        <Svg
          width={412 * scale}
          height={height}
          viewBox={`0 0 412 ${HEIGHT}`}
          style={[styles.layer, { left }]}
          aria-hidden
        >
          <Defs>
            <LinearGradient id="wood" x1="0" y1="0" x2="0" y2="1">
              <Stop offset="0" stopColor={isDark ? '#E9D9BE' : '#FFF6E6'} />
              <Stop offset="1" stopColor={isDark ? '#B99E78' : '#F0D5AC'} />
            </LinearGradient>
          </Defs>
          {far.length > 0 && (
            <G transform="translate(120 10) scale(0.6)">
              <Crew rowers={far} name="wood" />
            </G>
          )}
          <Crew rowers={near} name="wood" />
        </Svg>
        <Svg {...sea} style={styles.layer} aria-hidden>
          <Path d={wave(178, 9)} fill={hill} />
        </Svg>
        <Svg
          width={412 * scale}
          height={height}
          viewBox={`0 0 412 ${HEIGHT}`}
          style={[styles.layer, { left }]}
          aria-hidden
        >
          {near.map(
            ({ id, rows }, at) =>
              rows && (
                <Ellipse
                  key={id}
                  cx={seat(at, near.length) - 21}
                  cy={192}
                  rx={13}
                  ry={2.6}
                  fill="#FFFFFF"
                  opacity={0.55}
                />
              ),
          )}
        </Svg>
      </View>
      <View style={{ height: LABELS, marginTop: -30 * scale }}>
        {near.map(({ id, name, days, min }, at) => (
          <View key={id} accessible style={[box(seat(at, near.length), 0, 66), styles.label]}>
            <Words as="h4" lines={1} maxFontSizeMultiplier={1.1} style={styles.name}>
              {name}
            </Words>
            <View style={styles.days}>
              {days >= min && <Icon name="checkmark-circle" size={15} color="#FFFFFF" />}
              <Words as="bodySmall" color="#FFFFFF" lines={1} maxFontSizeMultiplier={1.1}>
                {t('community.left.of', { done: days, total: min })}
              </Words>
            </View>
          </View>
        ))}
      </View>
      <View style={[styles.under, { backgroundColor: hill, height: LABELS - 30 * scale + 2 }]} />
    </View>
  );
}

/** With more floats than this, they would be too small. */
export const MOST_FLOATS = 40;

/** A rope with a float for each day that the group has to complete together. */
export function Floats({ done, total }: { done: number; total: number }) {
  const step = 330 / total;
  const y = (at: number) => 12 + 3.5 * Math.sin(at * 0.78);
  const places = Array.from({ length: total }, (_, at) => [step * (at + 0.5), y(at)] as const);
  return (
    <Svg width="100%" height={34} viewBox="0 -10 356 34" aria-hidden>
      <Path d="M330 13Q336 18 342 14" stroke="#FFFFFF" strokeOpacity={0.45} strokeWidth={1.5} fill="none" />
      <Line x1={342} x2={342} y1={18} y2={-8} stroke="#FFFFFF" strokeWidth={2.5} strokeLinecap="round" />
      <Path d="M343 -8L356 -3.5L343 1Z" fill="#FFFFFF" />
      <Path
        d={`M${places.map((place) => place.join(' ')).join('L')}`}
        stroke="#FFFFFF"
        strokeOpacity={0.45}
        strokeWidth={1.5}
        fill="none"
      />
      {places.map(([cx, cy], at) => (
        <Ellipse
          key={cx}
          cx={cx}
          cy={cy}
          rx={Math.min(5.8, step * 0.44)}
          ry={5}
          fill={at < done ? '#FFFFFF' : 'rgba(255,255,255,0.28)'}
        />
      ))}
    </Svg>
  );
}

const styles = StyleSheet.create({
  scene: { marginBottom: -1 },
  layer: { position: 'absolute', top: 0, left: 0 },
  label: { alignItems: 'center' },
  name: { fontSize: 14 },
  days: { flexDirection: 'row', alignItems: 'center', gap: 3 },
  under: { position: 'absolute', left: 0, right: 0, bottom: 0, zIndex: -1 },
});
