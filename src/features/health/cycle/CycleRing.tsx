import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle } from 'react-native-svg';
import { t } from '#/i18n/t';
import { phaseName } from '#/rules/health/cycleForecast';
import type { CycleToday, RingBead } from '#/rules/health/cycleToday';
import { onHill, spacing } from '#/theme/tokens';
import { useFrame } from '#/ui/screen/frame';
import { BigNumber } from '#/ui/text/BigNumber';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';

const [WIDTH, HEIGHT] = [356, 300];
const CENTRE = { x: WIDTH / 2, y: 140 };
const RADIUS = 124;
/**
 * Half the gap at the top of the ring, in degrees. The ring isn't closed because the length of the cycle is only an
 * estimate.
 */
const OPEN = 9;
/** The number of beads drawn while the cycle is unknown. */
const UNKNOWN = 28;

const COLOURS = {
  period: '#FFB4AE',
  next: '#FFB4AE',
  fertile: '#A6EBC8',
  ovulation: '#A6EBC8',
  plain: 'rgba(255,255,255,0.88)',
};
const SIZES = { period: 10, fertile: 7, ovulation: 10, plain: 4 };

const angleOf = (at: number, count: number) => OPEN + (at * (360 - 2 * OPEN)) / Math.max(1, count - 1);

function pointAt(angle: number, radius: number) {
  const turn = (angle * Math.PI) / 180;
  return { x: CENTRE.x + radius * Math.sin(turn), y: CENTRE.y - radius * Math.cos(turn) };
}

function Bead({ bead, angle }: { bead: RingBead; angle: number }) {
  const { x, y } = pointAt(angle, RADIUS);
  const { kind, isToday, isAhead, weight } = bead;
  if (isToday) return <Circle cx={x} cy={y} r={11} fill={onHill.now} />;
  // Days that are only predicted are drawn as outlines.
  if (kind === 'next' || (kind === 'period' && isAhead)) {
    const size = kind === 'next' ? 4.5 + 5.5 * weight : 7;
    return (
      <Circle
        cx={x}
        cy={y}
        r={size}
        fill={COLOURS.next}
        fillOpacity={0.22}
        stroke={COLOURS.next}
        strokeWidth={1.8}
      />
    );
  }
  return <Circle cx={x} cy={y} r={SIZES[kind]} fill={COLOURS[kind]} opacity={isAhead ? 0.4 : 1} />;
}

type Label = { text: string; color: string; x: number; y: number; align: 'left' | 'center' | 'right' };
const LABEL = { width: 90, height: 18, letter: 7.2 };

const spanOf = ({ text, x, align }: Label): [number, number] => {
  const width = text.length * LABEL.letter;
  return align === 'left'
    ? [x, x + width]
    : align === 'right'
      ? [x - width, x]
      : [x - width / 2, x + width / 2];
};
const overlap = (a: Label, b: Label) => {
  const [[a0, a1], [b0, b1]] = [spanOf(a), spanOf(b)];
  return Math.abs(a.y - b.y) < LABEL.height && a0 < b1 + 4 && b0 < a1 + 4;
};

/** The labels around the ring. A group of beads gets its label beside the first bead where there is room. */
function labelsFor(beads: readonly RingBead[]): Label[] {
  const placed: Label[] = [];
  const name = (text: string, color: string, places: readonly number[]) => {
    for (const at of places) {
      const angle = angleOf(at, beads.length);
      const { x, y } = pointAt(angle, RADIUS + 20);
      const side = Math.sin((angle * Math.PI) / 180);
      const align = Math.abs(side) < 0.3 ? 'center' : side > 0 ? 'left' : 'right';
      const label: Label = { text, color, x, y, align };
      if (placed.some((other) => overlap(label, other))) continue;
      placed.push(label);
      return;
    }
  };
  const placesOf = (kind: RingBead['kind']) => beads.flatMap((bead, at) => (bead.kind === kind ? [at] : []));
  /** The beads of a group, starting from its middle. `by` shifts them to the side of the ring with more room. */
  const around = (places: readonly number[], by: number) => {
    const middle = places[Math.floor((places.length - 1) / 2)] ?? 0;
    return places.map((at) => at + by).sort((a, b) => Math.abs(a - by - middle) - Math.abs(b - by - middle));
  };
  name(
    t('cycle.ring.today'),
    onHill.now,
    beads.flatMap(({ isToday }, at) => (isToday ? [at] : [])),
  );
  name(t('cycle.ring.next'), COLOURS.next, around(placesOf('next'), -1));
  name(t('cycle.ring.period'), COLOURS.period, around(placesOf('period'), 1));
  name(t('cycle.ring.ovulation'), COLOURS.ovulation, placesOf('ovulation'));
  name(t('cycle.ring.fertile'), COLOURS.fertile, placesOf('fertile').slice(1));
  return placed;
}

/** The days of the cycle as beads on a ring. Past days are filled, predicted ones are outlines. */
export const CycleRing = memo(function CycleRing({
  beads,
  now,
}: {
  beads: readonly RingBead[];
  now: CycleToday;
}) {
  const { width, gutter } = useFrame();
  const scale = Math.min(1, (width - 2 * (gutter + spacing.cardPad)) / WIDTH);
  const { day, phase, state } = now;
  const isKnown = beads.length > 0 && day !== null;
  const spoken = !isKnown
    ? t('cycle.hero.emptyA11y')
    : phase
      ? t('cycle.hero.a11y', { day, phase: phaseName(phase).toLowerCase() })
      : t('cycle.hero.a11yDay', { day });
  return (
    <View accessible role="img" aria-label={spoken} style={[styles.room, { height: HEIGHT * scale }]}>
      <View style={[styles.ring, { transform: [{ scale }] }]}>
        <Svg width={WIDTH} height={HEIGHT} aria-hidden>
          {isKnown
            ? beads.map((bead, at) => <Bead key={bead.day} bead={bead} angle={angleOf(at, beads.length)} />)
            : Array.from({ length: UNKNOWN }, (_, at) => {
                const { x, y } = pointAt(angleOf(at, UNKNOWN), RADIUS);
                return (
                  <Circle
                    key={at}
                    cx={x}
                    cy={y}
                    r={at < 5 ? 8 : 4}
                    fill="none"
                    stroke={onHill.outline}
                    strokeWidth={1.8}
                  />
                );
              })}
        </Svg>
        {isKnown &&
          labelsFor(beads).map(({ text, color, x, y, align }) => (
            <Words
              key={text}
              as="caption"
              lines={1}
              color={color}
              maxFontSizeMultiplier={1.1}
              style={[
                styles.label,
                {
                  textAlign: align,
                  top: y - LABEL.height / 2,
                  left: align === 'left' ? x : align === 'right' ? x - LABEL.width : x - LABEL.width / 2,
                },
              ]}
            >
              {text}
            </Words>
          ))}
        {!isKnown && (
          <View style={styles.centre}>
            <Icon name="water-outline" size={44} color={onHill.textSoft} />
          </View>
        )}
        {isKnown && (
          <View style={styles.centre}>
            <Words as="h3" maxFontSizeMultiplier={1.1}>
              {t('cycle.hero.day')}
            </Words>
            <BigNumber>{day}</BigNumber>
            {phase ? (
              <Words maxFontSizeMultiplier={1.1}>
                {t('cycle.hero.phase', { phase: phaseName(phase).toLowerCase() })}
              </Words>
            ) : state === 'none' || state === 'coming' ? null : (
              <Words maxFontSizeMultiplier={1.1}>{t('cycle.hero.waiting')}</Words>
            )}
          </View>
        )}
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  room: { alignItems: 'center', justifyContent: 'center' },
  ring: { width: WIDTH, height: HEIGHT },
  label: { position: 'absolute', width: LABEL.width, lineHeight: LABEL.height },
  centre: {
    position: 'absolute',
    left: 0,
    right: 0,
    top: CENTRE.y - RADIUS,
    height: 2 * RADIUS,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
