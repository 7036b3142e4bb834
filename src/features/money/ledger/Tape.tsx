import { useState } from 'react';
import { type GestureResponderEvent, Pressable, StyleSheet, View } from 'react-native';
import Svg, { Rect } from 'react-native-svg';
import { sum } from '#/core/stats';
import { t } from '#/i18n/t';
import type { TapePiece } from '#/rules/money/ledger';
import { onHill, spacing } from '#/theme/tokens';
import { useFrame } from '#/ui/screen/frame';
import { Words } from '#/ui/text/Words';

const HIGH = 36;
const LEAST = 1.5;
/** A letter is about this wide, and "hoy" needs a little at the end. */
const LETTER = 7;
const NAME = 100;
const TODAY = 30;

type Place = { piece: TapePiece; x: number; width: number };

/** Each piece as wide as its amount; the smallest can still be seen. */
function placesOf(pieces: readonly TapePiece[], width: number): Place[] {
  const gap = pieces.length > 45 ? 0.8 : 2;
  const room = Math.max(0, width - pieces.length * (LEAST + gap) + gap);
  const whole = sum(pieces.map(({ amount }) => amount)) || 1;
  let x = 0;
  return pieces.map((piece) => {
    const place = { piece, x, width: LEAST + (room * piece.amount) / whole };
    x += place.width + gap;
    return place;
  });
}

/** The largest of those in sight are named, as far as their names have room. */
function namedOf(places: readonly Place[], width: number, nameOf: (piece: TapePiece) => string): Place[] {
  const named: Place[] = [];
  const wide = ({ piece }: Place) => Math.min(NAME, LETTER * nameOf(piece).length + 8);
  for (const place of [...places].sort((a, b) => b.piece.amount - a.piece.amount)) {
    if (named.length === 2) break;
    const isFree = named.every((other) =>
      other.x < place.x ? other.x + wide(other) <= place.x : place.x + wide(place) <= other.x,
    );
    if (isFree && place.x <= width - wide(place) - TODAY) named.push(place);
  }
  return named;
}

/** What was spent as a tape, today in amber. What the filters leave out is dimmed, so that the share of the rest is seen. */
export function Tape({
  pieces,
  isLit,
  isDimmed,
  today,
  nameOf,
  onPress,
}: {
  pieces: readonly TapePiece[];
  isLit: (piece: TapePiece) => boolean;
  /** Some are left out. */
  isDimmed: boolean;
  /** As far as the pieces tell their time: a day, a month, a year. */
  today: string;
  nameOf: (piece: TapePiece) => string;
  onPress: (piece: TapePiece) => void;
}) {
  const frame = useFrame();
  const [width, setWidth] = useState(frame.width - 2 * (frame.gutter + spacing.cardPad));
  const places = placesOf(pieces, width);
  const lit = isDimmed ? places.filter(({ piece }) => isLit(piece)) : places;
  const isToday = ({ when }: TapePiece) => today.startsWith(when) && when !== '';
  const press = ({ nativeEvent }: GestureResponderEvent) => {
    const { locationX, offsetX } = nativeEvent as { locationX?: number; offsetX?: number };
    const x = locationX ?? offsetX ?? 0;
    // Fingers are wider than most pieces: the nearest one in sight is meant.
    const away = (place: Place) => Math.max(place.x - x, x - place.x - place.width, 0);
    const [nearest] = [...lit].sort((a, b) => away(a) - away(b));
    if (nearest) onPress(nearest.piece);
  };
  const colourOf = (piece: TapePiece) => {
    if (isToday(piece)) return { fill: onHill.now, opacity: !isDimmed || isLit(piece) ? 1 : 0.45 };
    return { fill: onHill.text, opacity: isDimmed ? (isLit(piece) ? 1 : 0.16) : 0.55 };
  };
  return (
    <View onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
      <Pressable role="img" aria-label={t('ledger.tape')} onPress={press} hitSlop={8}>
        <View style={styles.still}>
          <Svg width={width} height={HIGH}>
            {places.map(({ piece, x, width: wide }) => (
              <Rect
                key={piece.key}
                x={x}
                y={0}
                width={wide}
                height={HIGH}
                rx={Math.min(6, wide / 2)}
                {...colourOf(piece)}
              />
            ))}
          </Svg>
        </View>
      </Pressable>
      <View style={styles.names}>
        {namedOf(lit, width, nameOf).map(({ piece, x }) => (
          <Words key={piece.key} as="caption" lines={1} style={[styles.name, { left: x }]}>
            {nameOf(piece)}
          </Words>
        ))}
        {pieces.some((piece) => isToday(piece) && piece.when.length === 10) ? (
          <Words as="caption" color={onHill.now} style={styles.today}>
            {t('ledger.today')}
          </Words>
        ) : null}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  still: { pointerEvents: 'none' },
  names: { height: 20, marginTop: 6 },
  name: { position: 'absolute', top: 0, maxWidth: NAME },
  today: { position: 'absolute', top: 0, right: 0 },
});
