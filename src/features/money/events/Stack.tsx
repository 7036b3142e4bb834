import { StyleSheet, View } from 'react-native';
import Svg, { Circle, ClipPath, Defs, G, Path, Rect } from 'react-native-svg';
import { clamp } from '#/core/read';
import type { EventKind } from '#/rules/money/record';
import { mix } from '#/theme/colour';
import { motion, onHill } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { spoken, useGrownValues } from '#/ui/charts/marks';
import { useSvgId } from '#/ui/useSvgId';
import { divide, type Part } from '../divide';

export const STACK_WIDTH = 170;
/** The height of all layers together. */
const STACK_HEIGHT = 200;
const GAP = 3;
const LEAST = 8;
/** The space for the candles above the stack, and for the cake stand below it. */
export const ABOVE = 78;
const BELOW = 28;
const INSET = 8;

/** One layer per item, its height proportional to its cost, from top to bottom. */
export const layersOf = (amounts: readonly number[]): Part[] =>
  divide(STACK_HEIGHT, amounts, { gap: GAP, least: LEAST });

/** Position and angle of the sprinkles on the paid part of a cake. */
const SPRINKLES = [
  [0.08, 14, -60],
  [0.22, 34, 15],
  [0.4, 18, -30],
  [0.58, 40, 10],
  [0.72, 16, -18],
  [0.9, 26, -62],
  [0.14, 62, 48],
  [0.34, 78, -64],
  [0.5, 60, 70],
  [0.68, 84, 40],
  [0.86, 66, -84],
  [0.26, 104, 12],
  [0.6, 112, -40],
  [0.82, 106, 24],
] as const;

const isCake = (kind: EventKind) => kind === 'party' || kind === 'wedding';

const isOnLayer = (layers: readonly Part[], y: number) =>
  layers.some(({ start, size }) => y - 5 >= start && y + 5 <= start + size);

/** How much narrower a layer is than the one below it: only a wedding cake has tiers. */
const stepIn = (kind: EventKind, at: number, count: number) =>
  kind === 'wedding' ? Math.min(34, (count - 1 - at) * 8) : 0;

/** For each person the part of their share that they have paid, from 0 to 1. */
type Lights = readonly number[];

/**
 * The costs of an event as a stack that turns white from the bottom as money comes in: a cake for a party, with tiers
 * for a wedding, a suitcase for a trip, boxes for a move. Each person is a candle that fills with what they have paid
 * and burns when they have paid everything.
 */
export function Stack({
  kind,
  layers,
  share,
  people,
  label,
}: {
  kind: EventKind;
  layers: readonly Part[];
  /** Which part of the costs is paid, from 0 to 1. */
  share: number;
  people: Lights;
  label: string;
}) {
  const { hill } = useAccentColours();
  const clip = useSvgId();
  const [filled = 0, ...lights] = useGrownValues([clamp(share, 0, 1), ...people], {
    ms: motion.duration.base,
  });
  const paidFrom = STACK_HEIGHT * (1 - filled);
  const [rest, frosting] = [0.3, 0.58].map((part) => mix(hill, '#FFFFFF', part)) as [string, string];
  const width = STACK_WIDTH - 2 * INSET;
  const height = ABOVE + STACK_HEIGHT + BELOW;
  return (
    <View {...spoken(label)}>
      <Svg width={STACK_WIDTH} height={height} viewBox={`0 ${-ABOVE} ${STACK_WIDTH} ${height}`}>
        <Defs>
          <ClipPath id={clip}>
            <Rect x={0} y={paidFrom} width={STACK_WIDTH} height={STACK_HEIGHT - paidFrom + 1} />
          </ClipPath>
        </Defs>
        {kind === 'trip' ? (
          <Path
            d={`M${STACK_WIDTH / 2 - 26} -3v-10a8 8 0 0 1 8 -8h36a8 8 0 0 1 8 8v10`}
            stroke={frosting}
            strokeWidth={6}
            fill="none"
          />
        ) : null}
        {(['rest', 'paid'] as const).map((part) => (
          <G key={part} clipPath={part === 'paid' ? `url(#${clip})` : undefined}>
            {layers.map(({ start: top, size: high }, at) => {
              const inset = INSET + stepIn(kind, at, layers.length);
              return (
                <Rect
                  key={top}
                  x={inset}
                  y={top}
                  width={STACK_WIDTH - 2 * inset}
                  height={high}
                  rx={at === layers.length - 1 || kind === 'trip' ? 8 : 3}
                  fill={part === 'paid' ? onHill.text : rest}
                />
              );
            })}
            {part === 'paid' && isCake(kind)
              ? SPRINKLES.filter(([, up]) => isOnLayer(layers, STACK_HEIGHT - up)).map(([x, up, turn]) => {
                  const [cx, cy] = [INSET + 10 + x * (width - 20), STACK_HEIGHT - up];
                  return (
                    <Rect
                      key={`${x} ${up}`}
                      x={cx - 4}
                      y={cy - 1.3}
                      width={8}
                      height={2.6}
                      rx={1.3}
                      fill={frosting}
                      transform={`rotate(${turn} ${cx} ${cy})`}
                    />
                  );
                })
              : null}
            {part === 'paid' && kind === 'move'
              ? layers.map(({ start: top, size: high }) => (
                  <Rect key={top} x={STACK_WIDTH / 2 - 6} y={top} width={12} height={high} fill={frosting} />
                ))
              : null}
          </G>
        ))}
        {kind === 'party' && layers.length > 0 ? <Frosting colour={frosting} /> : null}
        {isCake(kind) ? (
          <>
            <Rect x={0} y={STACK_HEIGHT + 4} width={STACK_WIDTH} height={5} rx={2.5} fill={onHill.text} />
            <Path
              d={`M${STACK_WIDTH / 2 - 15} ${STACK_HEIGHT + 9}h30q-3 7 -8 8v4q10 0 12 6h-46q2 -6 12 -6v-4q-5 -1 -8 -8z`}
              transform={`translate(4 0)`}
              fill={frosting}
            />
          </>
        ) : null}
        {lights.map((light, at) => {
          const x =
            STACK_WIDTH / 2 +
            (at - (lights.length - 1) / 2) * Math.min(42, 110 / Math.max(1, lights.length - 1));
          const foot = kind === 'trip' ? -24 : -1;
          return isCake(kind) ? (
            <G key={at} transform={`translate(${x} ${foot})`}>
              <Candle light={light} rest={rest} glows />
            </G>
          ) : (
            <G key={at}>
              {light >= 1 ? <Circle cx={x} cy={foot - 18} r={13} fill={onHill.text} opacity={0.14} /> : null}
              <Circle cx={x} cy={foot - 18} r={6} fill={light >= 1 ? onHill.text : rest} />
            </G>
          );
        })}
      </Svg>
    </View>
  );
}

const CANDLE = 34;

/** A candle with its base at the origin, used on the cake and, smaller, beside a person's name. */
function Candle({
  light,
  rest,
  wax = onHill.text,
  glows = false,
}: {
  light: number;
  rest: string;
  wax?: string;
  glows?: boolean;
}) {
  const full = CANDLE * clamp(light, 0, 1);
  const burns = light >= 1;
  return (
    <>
      {burns && glows ? (
        <>
          <Circle cx={0} cy={-46} r={24} fill={wax} opacity={0.1} />
          <Circle cx={0} cy={-46} r={14} fill={wax} opacity={0.14} />
        </>
      ) : null}
      <Rect x={-0.8} y={-CANDLE - 6} width={1.6} height={7} fill={rest} />
      <Rect x={-4.5} y={-CANDLE} width={9} height={CANDLE} rx={2} fill={rest} />
      {full > 0 ? <Rect x={-4.5} y={-full} width={9} height={full} rx={2} fill={wax} /> : null}
      {burns ? (
        <Path d="M0 -57C4 -51 6.5 -48 6.5 -44A6.5 6.5 0 0 1 -6.5 -44C-6.5 -48 -4 -51 0 -57Z" fill={wax} />
      ) : null}
    </>
  );
}

/** Drips over the top layer. */
function Frosting({ colour }: { colour: string }) {
  const drops = [14, 26, 12, 34, 12, 24, 14];
  const wide = (STACK_WIDTH - 2 * INSET) / drops.length;
  return (
    <G>
      <Rect x={INSET} y={-2} width={STACK_WIDTH - 2 * INSET} height={12} rx={6} fill={colour} />
      {drops.map((long, at) => (
        <Rect key={at} x={INSET + at * wide} y={2} width={wide} height={long} rx={wide / 2} fill={colour} />
      ))}
    </G>
  );
}

/** The candle, or the light of a trip or move, in the small circle beside a person's name. */
export function PersonLight({ kind, light }: { kind: EventKind; light: number }) {
  const { fill, soft, accent } = useAccentColours();
  const burns = light >= 1;
  const rest = mix(soft, accent, 0.35);
  const wax = burns ? '#FFFFFF' : accent;
  return (
    <View style={[styles.round, { backgroundColor: burns ? fill : soft }]} aria-hidden>
      <Svg width={40} height={40} viewBox="-36 -72 72 72">
        {isCake(kind) ? (
          <G transform="translate(0 -9)">
            <Candle light={light} rest={rest} wax={wax} />
          </G>
        ) : (
          <>
            <Circle cx={0} cy={-36} r={14} fill={burns ? wax : rest} />
            {/* The area, not the radius, is proportional to what they have paid. */}
            {burns || light <= 0 ? null : <Circle cx={0} cy={-36} r={14 * Math.sqrt(light)} fill={wax} />}
          </>
        )}
      </Svg>
    </View>
  );
}

const styles = StyleSheet.create({
  round: { width: 40, height: 40, borderRadius: 20, alignItems: 'center', justifyContent: 'center' },
});
