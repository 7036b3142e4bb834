import { StyleSheet, View } from 'react-native';
import Svg, {
  Circle,
  ClipPath,
  Defs,
  G,
  Image,
  Line,
  LinearGradient,
  Path,
  RadialGradient,
  Rect,
  Stop,
} from 'react-native-svg';
import { facts } from '#/core/text';
import { t } from '#/i18n/t';
import type { PlatePart } from '#/rules/meals/foodDay';
import { MEAL_HOURS } from '#/rules/meals/weekFront';
import type { PlanMealView } from '#/rules/plan/meals';
import { useDishImage } from '#/services/meals/images';
import { mix } from '#/theme/colour';
import { skyAt } from '#/theme/ground';
import { onHill } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { slotName } from '#/ui/food/slotName';
import { Icon } from '#/ui/text/Icon';
import { useSvgId } from '#/ui/useSvgId';

const SIDE = 260;
const C = SIDE / 2;
const WELL = 100;
/** The angle of the first meal, so that breakfast of a day with three meals is at the top right. */
const START = -0.5;

const SIGNS: Record<string, string> = {
  breakfast: 'sunny',
  snack: 'sunny',
  lunch: 'partly-sunny',
  snack2: 'partly-sunny',
  dinner: 'moon',
};

const at = (r: number, angle: number) => [C + r * Math.sin(angle), C - r * Math.cos(angle)] as const;
const arc = (r: number, from: number, to: number) => {
  const [[x, y], [u, v]] = [at(r, from), at(r, to)];
  return `M${x} ${y}A${r} ${r} 0 ${to - from > Math.PI ? 1 : 0} 1 ${u} ${v}`;
};
/** A slice of the plate. A single meal covers all of it. */
const wedge = (r: number, from: number, to: number) =>
  to - from > 6.28
    ? `M${C} ${C - r}A${r} ${r} 0 1 1 ${C - 0.01} ${C - r}Z`
    : `${arc(r, from, to)}L${C} ${C}Z`;

type Cut = PlatePart & { from: number; to: number; isNext: boolean };

const CRUMBS = [
  [-12, -74, 3, 20],
  [-4, -68, 2, 70],
  [4, -60, 2.6, 10],
  [-17, -66, 1.7, 0],
  [12, -62, 1.6, 40],
  [-1, -79, 1.5, 0],
  [-8, -58, 1.5, 30],
  [22, -62, 1.4, 0],
] as const;

/** Shown in place of a meal that was eaten. */
const Crumbs = ({ angle }: { angle: number }) => (
  <G transform={`rotate(${(angle * 180) / Math.PI} ${C} ${C})`}>
    <Path d={`M${C - 30} ${C - 62}q10 -9 24 -6q-12 2 -18 10q-4 1 -6 -4Z`} fill="#D8603A" opacity={0.3} />
    <Path d={`M${C + 10} ${C - 78}q9 -5 17 1q5 4 3 9q-4 -6 -10 -6q-6 1 -10 -4Z`} fill="#C4844A" />
    {CRUMBS.map(([x, y, size, turn], crumb) => (
      <Path
        key={`${x} ${y}`}
        transform={`translate(${C + x} ${C + y}) rotate(${turn}) scale(${size / 3})`}
        d="M-3 -1L0 -2.6L3.2 -1.2L2.6 1.8L-1 2.4Z"
        fill={crumb % 3 ? '#C98D4E' : '#A9632F'}
      />
    ))}
  </G>
);

/** The rectangle around a slice, in which its picture is placed. */
function boxOf({ from, to }: Cut) {
  const points = [
    [C, C],
    ...Array.from({ length: 25 }, (_, step) => at(WELL, from + ((to - from) * step) / 24)),
  ];
  const [xs, ys] = [points.map(([x]) => x!), points.map(([, y]) => y!)];
  const [x, y] = [Math.min(...xs), Math.min(...ys)];
  return { x, y, w: Math.max(...xs) - x, h: Math.max(...ys) - y };
}

/** For a meal without a photo: a landscape in the light of its hour. */
function Painted({ cut }: { cut: Cut }) {
  const id = useSvgId();
  const { accent } = useAccentColours();
  const { x, y, w, h } = boxOf(cut);
  const hour = MEAL_HOURS[cut.meal.mealType] ?? 12;
  const sky = skyAt(hour, false);
  const isEvening = hour > 19;
  const far = mix(sky.horizon, accent, isEvening ? 0.42 : 0.24);
  const near = mix(mix(sky.horizon, accent, 0.62), '#5A2030', isEvening ? 0.34 : 0.1);
  const [sunX, height] = at(58, (cut.from + cut.to) / 2);
  const sunY = isEvening ? y + h * 0.47 : Math.min(height, y + h * 0.4);
  return (
    <>
      <Defs>
        <LinearGradient id={`${id}sky`} x1={0} y1={y} x2={0} y2={y + h * 0.8} gradientUnits="userSpaceOnUse">
          <Stop offset={0} stopColor={sky.overhead} />
          <Stop offset={1} stopColor={sky.horizon} />
        </LinearGradient>
        <RadialGradient id={`${id}glow`} cx={sunX} cy={sunY} r={52} gradientUnits="userSpaceOnUse">
          <Stop offset={0} stopColor={sky.glow} stopOpacity={0.95} />
          <Stop offset={1} stopColor={sky.glow} stopOpacity={0} />
        </RadialGradient>
      </Defs>
      <Rect x={x} y={y} width={w} height={h} fill={`url(#${id}sky)`} />
      <Rect x={x} y={y} width={w} height={h} fill={`url(#${id}glow)`} />
      <Circle cx={sunX} cy={sunY} r={13} fill={sky.sun} />
      <Path
        d={`M${x} ${y + h * 0.62}c${w * 0.2} ${-h * 0.12} ${w * 0.34} ${-h * 0.1} ${w * 0.52} 0s${w * 0.34} ${h * 0.06} ${w * 0.48} ${-h * 0.06}V${y + h}H${x}Z`}
        fill={far}
      />
      <Path
        d={`M${x} ${y + h * 0.82}c${w * 0.22} ${h * 0.04} ${w * 0.3} ${-h * 0.12} ${w * 0.56} ${-h * 0.1}s${w * 0.3} ${h * 0.1} ${w * 0.44} ${h * 0.06}V${y + h}H${x}Z`}
        fill={near}
      />
    </>
  );
}

function Food({ cut, clip }: { cut: Cut; clip: string }) {
  const found = useDishImage(cut.meal.name);
  const photo = cut.meal.image ?? found;
  const size = 2 * WELL * 1.12;
  return (
    <G clipPath={`url(#${clip})`}>
      {photo ? (
        <Image
          href={photo}
          x={C - size / 2}
          y={C - size / 2}
          width={size}
          height={size}
          preserveAspectRatio="xMidYMid slice"
        />
      ) : (
        <Painted cut={cut} />
      )}
    </G>
  );
}

/** The day's meals as slices of a plate, sized by their energy. Eaten meals leave only crumbs. */
export function Plate({
  parts,
  next,
  size,
  onPress,
}: {
  parts: readonly PlatePart[];
  next: PlanMealView | null;
  size: number;
  onPress: (meal: PlanMealView) => void;
}) {
  const id = useSvgId();
  const { fill } = useAccentColours();
  const scale = size / SIDE;
  let from = START;
  const cuts = parts.map((part): Cut => {
    const begins = from;
    from += part.share * 2 * Math.PI;
    return {
      ...part,
      from: begins,
      to: from,
      isNext: part.meal === next,
    };
  });
  const isEmpty = cuts.every(({ meal }) => meal.done);
  const walls = isEmpty || cuts.length < 2 ? [] : cuts.map((cut) => cut.from);
  return (
    <View>
      <Svg width={size} height={size} viewBox={`0 0 ${SIDE} ${SIDE}`} aria-hidden>
        <Defs>
          <RadialGradient id={`${id}rim`} cx={100} cy={84} r={190} gradientUnits="userSpaceOnUse">
            <Stop offset={0} stopColor="#FFFFFF" />
            <Stop offset={0.62} stopColor="#F6F1E8" />
            <Stop offset={1} stopColor="#DDD3C4" />
          </RadialGradient>
          <LinearGradient id={`${id}well`} x1={60} y1={50} x2={200} y2={210} gradientUnits="userSpaceOnUse">
            <Stop offset={0} stopColor="#E2D9CB" />
            <Stop offset={0.5} stopColor="#F3EDE3" />
            <Stop offset={1} stopColor="#FDFAF5" />
          </LinearGradient>
          {cuts.map((cut, part) => (
            <ClipPath key={cut.from} id={`${id}cut${part}`}>
              <Path d={wedge(WELL - 3, cut.from, cut.to)} />
            </ClipPath>
          ))}
        </Defs>
        <Circle cx={C} cy={C + 3} r={122} fill="#000000" opacity={0.16} />
        <Circle cx={C} cy={C} r={121} fill={`url(#${id}rim)`} />
        <Circle cx={C} cy={C} r={WELL} fill={`url(#${id}well)`} />
        {!isEmpty &&
          cuts.map((cut, part) =>
            cut.meal.done ? (
              <Crumbs key={cut.from} angle={(cut.from + cut.to) / 2} />
            ) : (
              <Food key={cut.from} cut={cut} clip={`${id}cut${part}`} />
            ),
          )}
        {walls.map((angle) => {
          const [x, y] = at(WELL + 3, angle);
          return (
            <G key={angle} strokeLinecap="round">
              <Line x1={C + 0.8} y1={C + 1.4} x2={x + 0.8} y2={y + 1.4} stroke="#BDAF9B" strokeWidth={7.5} />
              <Line x1={C} y1={C} x2={x} y2={y} stroke="#FBF8F2" strokeWidth={6.5} />
            </G>
          );
        })}
        {!cuts.length &&
          [START, START + 2.1, START + 4.2].map((angle) => {
            const [x, y] = at(WELL - 8, angle);
            return (
              <Line
                key={angle}
                x1={C}
                y1={C}
                x2={x}
                y2={y}
                stroke="#BDAF9B"
                strokeWidth={2}
                strokeDasharray="6 7"
              />
            );
          })}
        <Circle cx={C} cy={C} r={109.5} stroke={`url(#${id}rim)`} strokeWidth={23} fill="none" />
        <Circle cx={C} cy={C} r={98.4} stroke="#FFFFFF" strokeWidth={1.4} fill="none" opacity={0.9} />
        {cuts
          .filter(({ isNext }) => isNext)
          .map((cut) => (
            <Path
              key={cut.from}
              d={arc(126.5, cut.from + 0.03, Math.min(cut.to, cut.from + 6.2) - 0.03)}
              stroke={onHill.now}
              strokeWidth={3.5}
              strokeLinecap="round"
              fill="none"
            />
          ))}
      </Svg>
      {isEmpty && cuts.length > 0 && (
        <View style={[styles.cutlery, { transform: [{ scale }] }]}>
          <Fork height={150} color="#9C8B76" />
          <Knife height={150} color="#9C8B76" />
        </View>
      )}
      {cuts.map(({ from: begins, to, meal, isNext }) => {
        const middle = (begins + to) / 2;
        const [x, y] = at(110, middle);
        const [u, v] = at(58, middle);
        return (
          <View key={begins} style={styles.part}>
            <View style={[styles.sign, { left: x * scale - 9, top: y * scale - 9 }]}>
              <Icon
                name={meal.done ? 'checkmark' : (SIGNS[meal.mealType] ?? 'restaurant')}
                size={18}
                color={isNext ? fill : '#8B7B68'}
              />
            </View>
            <ScalePressable
              accessibilityLabel={facts(slotName(meal.mealType), meal.name, meal.done && t('meals.eaten'))}
              onPress={() => onPress(meal)}
              style={[styles.touch, { left: u * scale - 36, top: v * scale - 36 }]}
            />
          </View>
        );
      })}
    </View>
  );
}

const Cutlery = ({ d, height, color }: { d: string; height: number; color: string }) => (
  <Svg width={(height * 30) / 200} height={height} viewBox="0 0 30 200" aria-hidden>
    <Path d={d} fill={color} />
  </Svg>
);

export const Fork = (look: { height: number; color: string }) => (
  <Cutlery
    {...look}
    d="M4 3V42Q4 62 12 66L10.5 188Q10.5 197 15 197Q19.5 197 19.5 188L18 66Q26 62 26 42V3Q26 0.5 24 0.5Q22 0.5 22 3L21.4 40H18.2L17 3Q17 0.5 15 0.5Q13 0.5 13 3L11.8 40H8.6L8 3Q8 0.5 6 0.5Q4 0.5 4 3Z"
  />
);

export const Knife = (look: { height: number; color: string }) => (
  <Cutlery
    {...look}
    d="M20 1Q7 14 7 62V104Q7 108 11 108H12.5L11.5 188Q11.5 197 16 197Q20.5 197 20.5 188V3Q20.5 0.5 20 1Z"
  />
);

const styles = StyleSheet.create({
  part: { position: 'absolute', top: 0, left: 0 },
  sign: { position: 'absolute', pointerEvents: 'none' },
  touch: {
    position: 'absolute',
    width: 72,
    height: 72,
    borderRadius: 36,
    alignItems: 'center',
    justifyContent: 'center',
  },
  cutlery: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    bottom: 0,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    pointerEvents: 'none',
  },
});
