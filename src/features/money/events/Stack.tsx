import { useId } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, ClipPath, Defs, G, Path, Rect } from 'react-native-svg';
import { clamp } from '#/core/read';
import { sum } from '#/core/stats';
import type { EventKind } from '#/rules/money/record';
import { mix } from '#/theme/colour';
import { motion, onHill } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { spoken, useGrownValues } from '#/ui/charts/marks';

const STACK_WIDTH = 170;
/** All layers together. */
const STACK_HIGH = 200;
const GAP = 3;
const LEAST = 8;
/** Above the stack stand the people, below it what carries it. */
export const ABOVE = 78;
const BELOW = 28;
const INSET = 8;

export type Layer = { top: number; height: number };

/** A layer an item, as high as it costs, from the top down. */
export function layersOf(amounts: readonly number[]): Layer[] {
  const whole = sum(amounts) || 1;
  const room = STACK_HIGH - GAP * (amounts.length - 1) - LEAST * amounts.length;
  let top = 0;
  return amounts.map((amount) => {
    const layer = { top, height: LEAST + (room * amount) / whole };
    top += layer.height + GAP;
    return layer;
  });
}

/** Small strokes that lie on what is paid, always in the same places. */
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

const isOnLayer = (layers: readonly Layer[], y: number) =>
  layers.some(({ top, height }) => y - 5 >= top && y + 5 <= top + height);

/** How far a layer steps in from the one below it: a wedding cake has tiers, everything else is straight. */
const stepIn = (kind: EventKind, at: number, count: number) =>
  kind === 'wedding' ? Math.min(34, (count - 1 - at) * 8) : 0;

/** How much of their share each person has paid, 0 to 1. */
type Lights = readonly number[];

/**
 * The budget of an event as a thing that is stacked: it turns white from below as money comes in. A party is a cake, a
 * wedding one in tiers, a trip a suitcase, a move boxes. A candle is a person: it fills with what they gave, and burns
 * once they are settled.
 */
export function Stack({
  kind,
  layers,
  share,
  people,
  label,
}: {
  kind: EventKind;
  layers: readonly Layer[];
  /** Of the money that is there. */
  share: number;
  people: Lights;
  label: string;
}) {
  const { hill } = useAccentColours();
  const clip = useId().replace(/[^\w-]/g, '');
  const [filled = 0, ...lights] = useGrownValues([clamp(share, 0, 1), ...people], {
    ms: motion.duration.base,
  });
  const paidFrom = STACK_HIGH * (1 - filled);
  const [rest, frosting] = [0.3, 0.58].map((part) => mix(hill, '#FFFFFF', part)) as [string, string];
  const width = STACK_WIDTH - 2 * INSET;
  const height = ABOVE + STACK_HIGH + BELOW;
  return (
    <View {...spoken(label)}>
      <Svg width={STACK_WIDTH} height={height} viewBox={`0 ${-ABOVE} ${STACK_WIDTH} ${height}`}>
        <Defs>
          <ClipPath id={clip}>
            <Rect x={0} y={paidFrom} width={STACK_WIDTH} height={STACK_HIGH - paidFrom + 1} />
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
            {layers.map(({ top, height: high }, at) => {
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
              ? SPRINKLES.filter(([, up]) => isOnLayer(layers, STACK_HIGH - up)).map(([x, up, turn]) => {
                  const [cx, cy] = [INSET + 10 + x * (width - 20), STACK_HIGH - up];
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
              ? layers.map(({ top, height: high }) => (
                  <Rect key={top} x={STACK_WIDTH / 2 - 6} y={top} width={12} height={high} fill={frosting} />
                ))
              : null}
          </G>
        ))}
        {kind === 'party' && layers.length > 0 ? <Frosting colour={frosting} /> : null}
        {isCake(kind) ? (
          <>
            <Rect x={0} y={STACK_HIGH + 4} width={STACK_WIDTH} height={5} rx={2.5} fill={onHill.text} />
            <Path
              d={`M${STACK_WIDTH / 2 - 15} ${STACK_HIGH + 9}h30q-3 7 -8 8v4q10 0 12 6h-46q2 -6 12 -6v-4q-5 -1 -8 -8z`}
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

/** On a cake, and small at the name of its person. Its foot stands at the origin. */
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

/** It runs down over the uppermost layer. */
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

/** The same candle or light at somebody's name. */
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
            {/* It fills as far as their share is paid. */}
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
