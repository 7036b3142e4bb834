/*
 * Draws the subscriptions as bulbs on a sagging cable: one SVG for the artwork, with ordinary
 * views over it for icons, prices and taps. Garland folds a long list down to eight lights, has
 * placeBulbs compute the positions for the current width, and uses those same positions in every
 * layer so that they line up. The width starts as a guess; the measured one replaces it and
 * everything is placed anew. BareCable draws a fixed arrangement for an empty list.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import Svg, { G, Path } from 'react-native-svg';
import { sum } from '#/core/stats';
import { facts } from '#/core/text';
import { fmtMoney, shortAmount } from '#/i18n/money';
import { t } from '#/i18n/t';
import { onHill, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { useFrame } from '#/ui/screen/frame';
import { useTextWidth } from '#/ui/text/textWidth';
import { Strong, Words } from '#/ui/text/Words';
import { Bulb, Glows, Sign, topOf } from './Bulb';
import { cableAt, cablePath, type Lamp, type Light, placeBulbs } from './garland';

export type HungLight = Light & { name: string; icon: string; isOff: boolean };

/** With more subscriptions than this, the cheapest share one bulb, because smaller ones couldn't be read. */
const MOST = 8;

/**
 * Up to eight lights come back as they are. Ten become seven bulbs of their own and one for the
 * remaining three, whose costs are added up. The shared bulb has no fork, so it hangs on its own
 * cord, and it is hollow only if all its members are unused. It takes the id of its dearest
 * member, so a press on it leads there.
 */
function gathered(lights: readonly HungLight[]): HungLight[] {
  if (lights.length <= MOST) return [...lights];
  const sorted = [...lights].sort((a, b) => b.annual - a.annual);
  const rest = sorted.slice(MOST - 1);
  const annual = sum(rest.map((one) => one.annual));
  const name = t('subscriptions.rest', { count: rest.length });
  return [
    ...sorted.slice(0, MOST - 1),
    { id: rest[0]!.id, name, annual, icon: 'ellipsis-horizontal', isOff: rest.every(({ isOff }) => isOff) },
  ];
}

const PRICE = 80;

const CORD = { stroke: '#FFFFFF', strokeOpacity: 0.6, fill: 'none' };

/** The cord of a bulb: straight down from the cable, or from the point that it shares with similar ones. */
function cordOf({ x, y, radius, from }: Lamp<HungLight>, width: number): string {
  // The cord ends two units below the top of the bulb, so that no gap shows between them.
  const [start, end] = [cableAt(from, width), y - topOf(radius) + 2];
  if (from === x) return `M${x} ${start}V${end}`;
  // After eight units straight down, one control point lies below the shared point and the other
  // in line with the bulb, so the curve leaves and arrives vertically.
  return `M${from} ${start}V${start + 8}C${from} ${start + 24} ${x} ${start + 10} ${x} ${end}`;
}

/** Subscriptions as light bulbs on a cable, each with its yearly cost. Hollow ones are paid for but not used. */
export function Garland({
  lights,
  currency,
  embedded,
  onPress,
}: {
  lights: readonly HungLight[];
  currency: string;
  embedded: boolean;
  onPress: (id: string) => void;
}) {
  const { hill } = useAccentColours();
  const { width: window, gutter } = useFrame();
  const beside = spacing.cardPad + (embedded ? 0 : gutter);
  // Used for the first drawing, until onLayout measures the real width. With a window of 400 and a
  // gutter of 16, that is 368 if embedded and 400 if not.
  const [width, setWidth] = useState(window - (embedded ? 2 * gutter : 0));
  const lamps = placeBulbs(gathered(lights), width);
  const write = (amount: number) => fmtMoney(amount, currency);
  const widthOf = useTextWidth();
  const writeBelow = (amount: number) =>
    widthOf(write(amount), 'caption') > PRICE ? shortAmount(amount) : write(amount);
  // Leaves 24 below a bulb for its price, or 40 if the line for an unused one follows. A hollow
  // bulb at y 80 with radius 30 needs 150, a lit one 134. The 130 is the least height and also
  // keeps Math.max finite without lamps.
  const lowest = Math.max(...lamps.map(({ y, radius, isOff }) => y + radius + (isOff ? 40 : 24)), 130);
  return (
    <View
      style={{ height: lowest, marginHorizontal: -beside }}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
    >
      {/* Higher than the space it takes, because the glow of the lowest bulb extends beyond it. */}
      <Svg width={width} height={lowest + 40} style={styles.drawing} aria-hidden>
        <Path d={cablePath(width)} {...CORD} strokeWidth={2} />
        <Glows of={lamps.filter(({ isOff }) => !isOff)} />
        {lamps.map((lamp) => (
          <Path key={lamp.id} d={cordOf(lamp, width)} {...CORD} strokeWidth={1.5} />
        ))}
        {lamps.map(({ id, x, y, radius, isOff }) => (
          <Bulb key={id} x={x} y={y} radius={radius} isOff={isOff} hollow={hill} />
        ))}
      </Svg>
      {lamps.map(({ id, name, icon, annual, x, y, radius, isOff }) => (
        <View key={id}>
          <Sign icon={icon} x={x} y={y} radius={radius} color={isOff ? onHill.text : hill} />
          <View style={[styles.price, { left: x - PRICE / 2, top: y + radius + 3 }]} aria-hidden>
            <Words as="caption" lines={1}>
              <Strong>{writeBelow(annual)}</Strong>
            </Words>
            {isOff ? (
              <Words as="caption" tone="secondary" lines={1}>
                {t('subscriptions.idle')}
              </Words>
            ) : null}
          </View>
          <Pressable
            role="button"
            aria-label={facts(
              t('subscriptions.bulb', { name, amount: write(annual) }),
              isOff && t('subscriptions.idle'),
            )}
            onPress={() => onPress(id)}
            style={[
              styles.bulb,
              {
                left: x - radius,
                top: y - topOf(radius),
                width: 2 * radius,
                height: topOf(radius) + radius + 20,
              },
            ]}
          />
        </View>
      ))}
    </View>
  );
}

/** The cable without subscriptions, with empty sockets. */
export function BareCable({ embedded }: { embedded: boolean }) {
  const { hill } = useAccentColours();
  const { width: window, gutter } = useFrame();
  const width = window - (embedded ? 2 * gutter : 0);
  const places = [0.24, 0.5, 0.76].map((part, at) => ({ x: part * width, cord: [34, 22, 44][at]! }));
  return (
    <View style={{ marginHorizontal: -(spacing.cardPad + (embedded ? 0 : gutter)) }} aria-hidden>
      <Svg width={width} height={140}>
        <Path d={cablePath(width)} {...CORD} strokeWidth={2} />
        {places.map(({ x, cord }) => {
          // The 12 cancels out against the cord drawn below, so the visible cords are 22, 10 and
          // 32 long.
          const y = cableAt(x, width) + cord + topOf(22) - 12;
          return (
            <G key={x} strokeDasharray="4 4">
              <Path d={`M${x} ${cableAt(x, width)}V${y - topOf(22)}`} {...CORD} />
              <Bulb x={x} y={y} radius={22} isOff hollow={hill} />
            </G>
          );
        })}
      </Svg>
    </View>
  );
}

/**
 * The drawing and the prices ignore touches, so a tap on them reaches the Pressable that covers
 * the bulb and its price.
 */
const styles = StyleSheet.create({
  drawing: { position: 'absolute', pointerEvents: 'none' },
  price: { position: 'absolute', width: PRICE, alignItems: 'center', pointerEvents: 'none' },
  bulb: { position: 'absolute' },
});
