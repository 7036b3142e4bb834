import { useState } from 'react';
import { type GestureResponderEvent, Pressable, StyleSheet, View } from 'react-native';
import Svg, { Rect } from 'react-native-svg';
import { t } from '#/i18n/t';
import type { TapePiece } from '#/rules/money/budget/ledger';
import { onHill, spacing } from '#/theme/tokens';
import { useFrame } from '#/ui/screen/frame';
import { Words } from '#/ui/text/Words';
import { divide } from '../divide';

const HEIGHT = 36;
const LEAST_WIDTH = 1.5;
/** The estimated width of a letter, the widest name, and the space kept free for "hoy" at the right end. */
const LETTER_WIDTH = 7;
const MOST_NAME_WIDTH = 100;
const TODAY_WIDTH = 30;

type Place = { piece: TapePiece; x: number; width: number };

/** The place of each piece: its width stands for its amount, with a minimum so that it stays visible. */
function placesOf(pieces: readonly TapePiece[], width: number): Place[] {
  const amounts = pieces.map(({ amount }) => amount);
  const parts = divide(width, amounts, { gap: pieces.length > 45 ? 0.8 : 2, least: LEAST_WIDTH });
  return parts.map(({ start, size }, at) => ({ piece: pieces[at]!, x: start, width: size }));
}

/** The pieces that get a name: the two largest whose names don't overlap. */
function namedOf(places: readonly Place[], width: number, nameOf: (piece: TapePiece) => string): Place[] {
  const named: Place[] = [];
  const wide = ({ piece }: Place) => Math.min(MOST_NAME_WIDTH, LETTER_WIDTH * nameOf(piece).length + 8);
  for (const place of [...places].sort((a, b) => b.piece.amount - a.piece.amount)) {
    if (named.length === 2) break;
    const isFree = named.every((other) =>
      other.x < place.x ? other.x + wide(other) <= place.x : place.x + wide(place) <= other.x,
    );
    if (isFree && place.x <= width - wide(place) - TODAY_WIDTH) named.push(place);
  }
  return named;
}

/**
 * Spending as a bar divided by amount, with today in amber. Pieces excluded by the filters are dimmed, to show which
 * part of the total the others are.
 */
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
  /** Whether a filter excludes some pieces. */
  isDimmed: boolean;
  /** Compared with the period of a piece, which is a day, a month or a year. */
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
    // Most pieces are narrower than a finger, so a tap counts for the nearest one.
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
          <Svg width={width} height={HEIGHT}>
            {places.map(({ piece, x, width: wide }) => (
              <Rect
                key={piece.key}
                x={x}
                y={0}
                width={wide}
                height={HEIGHT}
                rx={Math.min(6, wide / 2)}
                {...colourOf(piece)}
              />
            ))}
          </Svg>
        </View>
      </Pressable>
      <View style={styles.names}>
        {namedOf(lit, width, nameOf).map(({ piece, x }) => (
          <Words
            key={piece.key}
            as="caption"
            lines={1}
            maxFontSizeMultiplier={1.1}
            style={[styles.name, { left: x }]}
          >
            {nameOf(piece)}
          </Words>
        ))}
        {pieces.some((piece) => isToday(piece) && piece.when.length === 10) ? (
          <Words as="caption" maxFontSizeMultiplier={1.1} color={onHill.now} style={styles.today}>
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
  name: { position: 'absolute', top: 0, maxWidth: MOST_NAME_WIDTH },
  today: { position: 'absolute', top: 0, right: 0 },
});
