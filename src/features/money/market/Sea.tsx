import { ScrollView, StyleSheet, View } from 'react-native';
import Svg, { ClipPath, Defs, G, LinearGradient, Path, Rect, Stop } from 'react-native-svg';
import { sum } from '#/core/stats';
import { similarSum } from '#/i18n/money';
import { t } from '#/i18n/t';
import { gainOf, gainPctOf, type Portfolio, type Stake } from '#/rules/money/market/portfolio';
import { spacing } from '#/theme/tokens';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { useGrownValues } from '#/ui/charts/marks';
import { useFrame } from '#/ui/screen/frame';
import { Words } from '#/ui/text/Words';
import { gainText, priceText } from './words';

/** The vertical position of the water's surface. It stands for the amount paid. */
const LEVEL = 112;
const GROUND = 226;
const HEIGHT = 232;
/** How far the water extends below the drawing. The card cuts off the rest. */
const DEPTH = 200;

/** With more islands than this, the drawing scrolls sideways. */
const IN_SIGHT = 4;

const LOST = '#FFC0B4';
const SHADE = '#C9DFD3';
const RISE_MS = 320;

type Island = { x: number; width: number; pct: number };

/** The height of an island's top. Very large gains and losses are limited, so these islands look alike. */
const peakOf = (pct: number) => LEVEL - (pct > 0 ? Math.min(pct * 3.5, 63) : Math.max(pct * 3.2, -64));

/** The outline of an island, from the bottom of the sea over its top and back. */
function outline({ x, width, pct }: Island): string {
  const [left, right, top] = [x - width / 2, x + width / 2, peakOf(pct)];
  return `M${left - 30} ${GROUND}C${left + width * 0.14} ${GROUND} ${x - width * 0.24} ${top} ${x} ${top}S${right - width * 0.14} ${GROUND} ${right + 30} ${GROUND}`;
}

/** The darker side of an island. */
function shade({ x, width, pct }: Island): string {
  const [right, top] = [x + width / 2, peakOf(pct)];
  return `M${x} ${top}C${x + width * 0.02} ${top + 14} ${x - width * 0.07} ${top + 22} ${x + width * 0.02} ${top + 34}S${x + 2} ${LEVEL} ${x + 10} ${GROUND}H${right + 30}C${right - width * 0.14} ${GROUND} ${x + width * 0.24} ${top} ${x} ${top}Z`;
}

const wave = (y: number, height: number, length: number, shift: number, width: number) =>
  `M${-shift} ${y}${`q${length / 4} ${-height} ${length / 2} 0t${length / 2} 0`.repeat(Math.ceil(width / length) + 2)}`;

/** The approximate value of a stock in dollars, to compare it with those in other currencies. */
const sizeOf = ({ value, cost, currency }: Stake) => (value ?? cost) / similarSum(1, currency);

/** A placeholder for the first stock. */
const FIRST: Stake = { symbol: '', name: '', currency: '', shares: 0, cost: 0, value: null };

/** A gradient that is white at the surface and gets more transparent below. */
const Fading = ({ id, opacity }: { id: string; opacity: number }) => (
  <LinearGradient id={id} gradientUnits="userSpaceOnUse" x1="0" y1={LEVEL} x2="0" y2={GROUND - 4}>
    <Stop offset="0" stopColor="#fff" stopOpacity={opacity} />
    <Stop offset="1" stopColor="#fff" stopOpacity={0} />
  </LinearGradient>
);

/**
 * Each stock as an island: the part above the water is the gain, the part below it the loss. If the price is unknown,
 * there is a dashed outline at the surface.
 */
export function Sea({ portfolio, onOpen }: { portfolio: Portfolio; onOpen?: (stake: Stake) => void }) {
  const { width: window, gutter } = useFrame();
  const room = window - 2 * gutter;
  const { totals } = portfolio;
  const isEmpty = portfolio.stakes.length === 0;
  const stakes = isEmpty ? [FIRST] : portfolio.stakes;
  const showsCosts = totals.every(({ value }) => value === null);
  // If there are more, part of the next one is visible, so that the user notices that the row scrolls.
  const slot = room / (stakes.length > IN_SIGHT ? IN_SIGHT - 0.4 : stakes.length);
  const all = sum(stakes.map(sizeOf)) || 1;
  const width = Math.max(room, slot * stakes.length);
  const peaks = useGrownValues(
    stakes.map((stake) => gainPctOf(stake) ?? 0),
    { ms: RISE_MS },
  );
  const islands = stakes.map((stake, at) => ({
    stake,
    isPriced: stake.value !== null,
    x: (at + 0.5) * slot,
    // The width of an island stands for its share of the total value.
    width: ((isEmpty ? 0.45 : 0.15) + (0.74 * sizeOf(stake)) / all) * room,
    pct: peaks[at] ?? 0,
  }));
  const priced = islands.filter(({ isPriced }) => isPriced);
  const surface = wave(LEVEL, 3, 34, 10, width);
  return (
    <ScrollView
      horizontal
      scrollEnabled={width > room}
      showsHorizontalScrollIndicator={false}
      style={[styles.sea, isEmpty && styles.empty, { width: room }]}
    >
      <View style={{ width, height: HEIGHT + DEPTH }}>
        <Svg width={width} height={HEIGHT + DEPTH} style={styles.drawing} aria-hidden>
          <Defs>
            <ClipPath id="marketAbove">
              <Rect x={0} y={0} width={width} height={LEVEL} />
            </ClipPath>
            <ClipPath id="marketBelow">
              <Rect x={0} y={LEVEL} width={width} height={HEIGHT} />
            </ClipPath>
            <LinearGradient id="marketDeep" x1="0" y1="0" x2="0" y2="1">
              <Stop offset="0" stopColor="#04261B" stopOpacity={0.35} />
              <Stop offset="1" stopColor="#04261B" stopOpacity={0.62} />
            </LinearGradient>
            <Fading id="marketSunk" opacity={0.34} />
            <Fading id="marketDashed" opacity={0.9} />
          </Defs>
          <Path d={`${surface}V${HEIGHT + DEPTH}H-10Z`} fill="url(#marketDeep)" />
          <G clipPath="url(#marketBelow)">
            {priced.map((island) => (
              <Path key={island.x} d={outline(island)} fill="url(#marketSunk)" />
            ))}
          </G>
          <G clipPath="url(#marketAbove)">
            {priced.map((island) => (
              <Path key={island.x} d={outline(island)} fill="#fff" />
            ))}
            {priced.map((island) =>
              island.pct > 0 ? <Path key={island.x} d={shade(island)} fill={SHADE} /> : null,
            )}
          </G>
          {islands.map((island) =>
            island.isPriced ? (
              island.pct < 0 && (
                <Path
                  key={island.x}
                  d={`M${island.x} ${LEVEL - 14}V${peakOf(island.pct) - 3}`}
                  stroke={LOST}
                  strokeWidth={1.6}
                  strokeDasharray="2 4"
                  strokeLinecap="round"
                />
              )
            ) : (
              <Path
                key={island.x}
                d={outline(island)}
                fill="none"
                stroke="url(#marketDashed)"
                strokeWidth={1.5}
                strokeDasharray="4 5"
              />
            ),
          )}
          <Path d={surface} stroke="#fff" strokeOpacity={0.9} strokeWidth={1.8} fill="none" />
          <Path
            d={wave(LEVEL + 9, 2.4, 46, 30, width)}
            stroke="#fff"
            strokeOpacity={0.25}
            strokeWidth={1.4}
            fill="none"
            strokeDasharray="40 30"
          />
        </Svg>
        {(isEmpty ? [] : islands).map(({ stake, x, pct }) => {
          const gain = gainOf(stake);
          const cost = priceText(stake.cost, stake.currency);
          const said = gain !== null ? gainText(Math.round(gain), stake.currency) : showsCosts ? cost : '—';
          return (
            <ScalePressable
              key={`${stake.symbol} ${stake.currency}`}
              accessibilityLabel={
                gain === null
                  ? t('market.hill.island', {
                      name: stake.name,
                      cost,
                    })
                  : `${stake.name}: ${said}`
              }
              onPress={() => onOpen?.(stake)}
              style={[styles.island, { left: x - slot / 2, width: slot }]}
            >
              <View style={[styles.words, { bottom: HEIGHT - (pct > 0 ? peakOf(pct) - 3 : LEVEL - 18) }]}>
                <Words as="caption" center lines={1}>
                  {stake.name}
                </Words>
                <Words as="h4" center lines={1} color={gain !== null && gain < 0 ? LOST : undefined}>
                  {said}
                </Words>
              </View>
            </ScalePressable>
          );
        })}
      </View>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  sea: { marginHorizontal: -spacing.cardPad, marginBottom: -DEPTH, flexGrow: 0 },
  /** The empty drawing needs no space for names above the islands. */
  empty: { marginTop: 24 - LEVEL },
  drawing: { position: 'absolute' },
  island: { position: 'absolute', top: 0, height: HEIGHT },
  /** Aligned at the bottom, so that larger text doesn't cover the island. */
  words: { position: 'absolute', left: 2, right: 2 },
});
