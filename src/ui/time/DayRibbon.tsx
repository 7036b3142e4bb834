import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import { clamp } from '#/core/read';
import { fmtHour, uses24h } from '#/i18n/time';
import { withAlpha } from '#/theme/colour';
import { radius } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { Tappable } from '#/ui/buttons/ScalePressable';
import { percent } from '#/ui/charts/marks';
import { FILL } from '#/ui/screen/layout';
import { Icon, type IconName } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

/** The colours of the sky from morning to night. They show the time, so a ribbon with them needs no hours below it. */
const LIGHT = {
  light: ['#FFBE8C', '#FFD982', '#FBEBB0', '#FFDCA0', '#F7B9A6', '#AFC0DE'],
  dark: ['#5A3C34', '#4A4244', '#2C4C5E', '#40454F', '#55383E', '#1C3046'],
} as const;

export type DayPiece = {
  key: string;
  /** Start and end in minutes since midnight. */
  from: number;
  to: number;
  icon?: IconName | (string & {});
  color?: string;
  /** 'full' for the main items, 'soft' for others, 'quiet' for the background, such as work hours. */
  look?: 'full' | 'soft' | 'quiet';
  /** Whether it overlaps another item. */
  crosses?: boolean;
};

type Props = {
  pieces: readonly DayPiece[];
  /** The first and last hour. The ribbon gets longer if an item begins earlier or ends later. */
  begin?: number;
  end?: number;
  /** The current minute, marked with a sun. The past part of the day is brighter. */
  now?: number;
  /** Shows the colours of the sky, paler for a past day. */
  lit?: boolean | 'past';
  /** Whether to show the hours below. */
  hours?: boolean;
  height?: number;
  onPress?: () => void;
  label?: string;
};

/** A horizontal ribbon for one day, with each item at its time. */
export function DayRibbon({
  pieces,
  begin = 8,
  end = 22,
  now,
  lit = false,
  hours = false,
  height = 30,
  onPress,
  label,
}: Props) {
  const first = Math.min(begin, ...pieces.map((piece) => Math.floor(piece.from / 60)));
  const last = Math.max(end, ...pieces.map((piece) => Math.ceil(piece.to / 60)));
  const at = (minute: number) => clamp((minute / 60 - first) / (last - first), 0, 1);
  const { danger } = useColors();
  const crossing = pieces.filter((piece) => piece.crosses);
  const crossingFrom = at(Math.min(...crossing.map((piece) => piece.from)));
  const crossingTo = at(Math.max(...crossing.map((piece) => piece.to)));
  return (
    <Tappable accessibilityLabel={label} onPress={onPress} scaleTo={0.99}>
      <View style={{ height }} aria-hidden={!onPress}>
        {lit ? <Light now={now === undefined ? 0 : at(now)} isPast={lit === 'past'} /> : null}
        {pieces.map((piece) => (
          <Piece key={piece.key} piece={piece} at={at(piece.from)} length={at(piece.to) - at(piece.from)} />
        ))}
        {crossing.length > 0 ? (
          <View
            style={[
              styles.crossed,
              { left: percent(crossingFrom), width: percent(crossingTo - crossingFrom) },
            ]}
          >
            <View style={[styles.crossing, { borderColor: danger }]} />
          </View>
        ) : null}
        {now === undefined ? null : <Sun at={at(now)} height={height} />}
      </View>
      {hours ? <Hours first={first} last={last} /> : null}
    </Tappable>
  );
}

function Light({ now, isPast }: { now: number; isPast: boolean }) {
  const { isDark } = useColors();
  const stops = LIGHT[isDark ? 'dark' : 'light'];
  const shine = (opacity: number) =>
    stops.map((stop) => withAlpha(stop, opacity)) as unknown as [string, string];
  const across = { start: { x: 0, y: 0 }, end: { x: 1, y: 0 } };
  return (
    <View style={[FILL, styles.light]}>
      <LinearGradient colors={shine(isPast ? 0.3 : isDark ? 0.9 : 0.5)} {...across} style={FILL} />
      {now > 0 ? (
        <View style={[styles.bright, { width: percent(now) }]}>
          <LinearGradient
            colors={LIGHT.light.map((stop) => withAlpha(stop, 0.95)) as unknown as [string, string]}
            {...across}
            style={{ width: `${100 / now}%`, height: '100%' }}
          />
        </View>
      ) : null}
    </View>
  );
}

function Piece({ piece, at, length }: { piece: DayPiece; at: number; length: number }) {
  const colors = useColors();
  const { fill, track, ink } = useAccentColours(piece.color);
  const { look = 'full', icon } = piece;
  const face = { full: fill, soft: track, quiet: colors.surfaceMuted }[look];
  const sign = { full: '#FFFFFF', soft: ink, quiet: colors.textSecondary }[look];
  return (
    <View style={[styles.piece, { left: percent(at), width: percent(length), backgroundColor: face }]}>
      {icon ? <Icon name={icon} size={14} color={sign} /> : null}
    </View>
  );
}

function Sun({ at, height }: { at: number; height: number }) {
  const { background } = useColors();
  const size = height - 4;
  return (
    <View
      style={[
        styles.sun,
        { left: percent(at), width: size, height: size, borderRadius: size / 2, marginLeft: -size / 2 },
        { borderColor: background },
      ]}
    />
  );
}

/** The hours between two labels. */
const EVERY = 3;

function Hours({ first, last }: { first: number; last: number }) {
  const from = Math.ceil(first / EVERY) * EVERY;
  const marks = Array.from({ length: Math.floor((last - from) / EVERY) + 1 }, (_, at) => from + at * EVERY);
  return (
    <View style={styles.hours} aria-hidden>
      {marks.map((hour) => (
        <View key={hour} style={[styles.hour, { left: percent((hour - first) / (last - first)) }]}>
          <Words as="caption" tone="secondary" maxFontSizeMultiplier={1.1}>
            {uses24h() ? hour % 24 : fmtHour(hour)}
          </Words>
        </View>
      ))}
    </View>
  );
}

const HOUR_WIDTH = 44;

const styles = StyleSheet.create({
  light: { borderRadius: radius.full, overflow: 'hidden' },
  bright: { position: 'absolute', left: 0, top: 0, bottom: 0, overflow: 'hidden' },
  piece: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    minWidth: 20,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.sm,
  },
  crossed: { position: 'absolute', top: 0, bottom: 0, minWidth: 20 },
  crossing: {
    position: 'absolute',
    top: -4,
    right: -4,
    bottom: -4,
    left: -4,
    borderWidth: 2,
    borderRadius: radius.md,
  },
  sun: { position: 'absolute', top: 2, borderWidth: 3, backgroundColor: '#FFC545' },
  hours: { height: 16, marginTop: 6 },
  hour: { position: 'absolute', width: HOUR_WIDTH, marginLeft: -HOUR_WIDTH / 2, alignItems: 'center' },
});
