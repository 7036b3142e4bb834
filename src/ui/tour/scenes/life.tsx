/*
 * Draws two animated pictures from the shared pieces: a plane crossing an arc above a card of
 * lines, and bars that swell beside a page. Each component creates its own drivers and turns them
 * into opacity and transforms with `along` and `reach`. The first picture is placed by offsets
 * from the middle of the scene, the second is a plain row.
 */
import { Animated, StyleSheet, View } from 'react-native';
import { useAccentColours } from '#/ui/accent';
import { along, useSweep } from '#/ui/motion';
import { Icon } from '#/ui/text/Icon';
import { useTheme } from '#/ui/theme';
import { Appear, At, Halo, Line, Paper, Row, reach, useSwing } from './pieces';

// Seven points on the path of a flight.
const FLIGHT = Array.from({ length: 7 }, (_, at) => {
  // Dividing by 6, one less than the number of points, makes `way` end at exactly 1. The ends lie
  // at x -112 and 112 with y -44; point 3 has way 0.5, so x 0 and y -44 - 38 = -82, the top.
  const way = at / 6;
  return { way, x: -112 + 224 * way, y: -44 - 38 * Math.sin(Math.PI * way) };
});

/** A flight and the plans for each day. */
export function Travel() {
  const { accent, ink, soft, track } = useAccentColours();
  const flight = useSweep(3400, 0.5);
  const days = useSweep(2800);
  // The translations stand before the rotation, so the tilt doesn't turn the direction of travel.
  // The fades at both ends hide the jump back to the start.
  const plane = {
    opacity: along(flight, [
      [0, 0],
      [0.12, 1],
      [0.88, 1],
      [1, 0],
    ]),
    transform: [
      {
        translateX: along(
          flight,
          FLIGHT.map(({ way, x }) => [way, x]),
        ),
      },
      {
        translateY: along(
          flight,
          FLIGHT.map(({ way, y }) => [way, y]),
        ),
      },
      { rotate: reach(flight, '-24deg', '24deg') },
    ],
  };
  // The last point gets no dot, as the location icon stands there. The rows appear in slightly
  // overlapping parts, 0 to 0.26, 0.22 to 0.48 and 0.44 to 0.7.
  return (
    <>
      {FLIGHT.slice(0, -1).map(({ x, y }) => (
        <At key={x} x={x} y={y}>
          <View style={[styles.dot, { backgroundColor: accent }]} />
        </At>
      ))}
      <At x={112} y={-50}>
        <Halo size={38} />
        <Icon name="location" size={30} color={accent} />
      </At>
      <At>
        <Animated.View style={plane}>
          <Icon name="airplane" size={32} color={ink} />
        </Animated.View>
      </At>
      <At y={36}>
        <Paper style={styles.days}>
          {[128, 104, 62].map((width, at) => (
            <Appear key={width} sweep={days} start={0.22 * at} end={0.22 * at + 0.26} from={0.94}>
              <Row gap={10}>
                <Line width={30} height={9} color={ink} />
                <View style={[styles.stop, { backgroundColor: accent }]} />
                <Line width={width} height={9} color={track} />
              </Row>
            </Appear>
          ))}
          <View style={[styles.wallet, { backgroundColor: soft }]}>
            <Icon name="wallet" size={16} color={ink} />
            <Line width={30} height={6} color={ink} />
          </View>
        </Paper>
      </At>
    </>
  );
}

/**
 * Full heights, which the swing only shrinks: 62 is drawn between 31 and 62. They are also keys,
 * so they must differ.
 */
const WAVE = [22, 46, 30, 62, 26, 42];

/** Speech that becomes a document. */
export function Docs() {
  const { accent } = useAccentColours();
  const { surface, border, borderStrong } = useTheme().colors;
  const voice = useSwing(800);
  const louder = { opacity: reach(voice, 0.4, 1), transform: [{ scaleY: reach(voice, 0.5, 1) }] };
  return (
    <Row gap={28}>
      <Animated.View style={[styles.wave, louder]}>
        {WAVE.map((height) => (
          <View key={height} style={[styles.tone, { height, backgroundColor: accent }]} />
        ))}
      </Animated.View>
      <View style={[styles.page, { backgroundColor: surface, borderColor: border }]}>
        <Line width={48} height={10} color={accent} />
        {(['100%', '100%', '88%', '100%', '56%'] as const).map((width, at) => (
          <Line key={at} width={width} color={borderStrong} />
        ))}
        <View style={[styles.corner, { backgroundColor: border }]} />
      </View>
    </Row>
  );
}

/**
 * `corner` is centred on the page's top right corner, so the page's hidden overflow leaves only a
 * triangle of it. `wallet` fits beside the third row because that is the shortest.
 */
const styles = StyleSheet.create({
  dot: { width: 5, height: 5, borderRadius: 3, opacity: 0.45 },
  days: { width: 246, gap: 15, paddingVertical: 18, paddingHorizontal: 16 },
  stop: { width: 9, height: 9, borderRadius: 5 },
  wallet: {
    position: 'absolute',
    right: 12,
    bottom: 10,
    height: 28,
    borderRadius: 14,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 10,
  },
  wave: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  tone: { width: 7, borderRadius: 4 },
  page: {
    width: 122,
    height: 156,
    borderWidth: 1,
    borderRadius: 16,
    padding: 18,
    gap: 14,
    overflow: 'hidden',
  },
  corner: {
    position: 'absolute',
    right: -17,
    top: -17,
    width: 34,
    height: 34,
    transform: [{ rotate: '45deg' }],
  },
});
