/*
 * Draws two people on a seesaw that tilts with their share of the payments, with a stack of coins
 * beside each. The amounts in `paid` give both the lean, which is clamped and animated, and the
 * coin counts. Everything is laid out in a space 412 wide and then multiplied by the scene's
 * `scale`. The layers overlap, so their order in the markup decides what is in front.
 */
import { Animated, StyleSheet, View } from 'react-native';
import Svg, { Circle, G, Path, Rect } from 'react-native-svg';
import { clamp } from '#/core/read';
import { useAccentColours } from '#/ui/accent';
import { useFollowing } from '#/ui/motion';
import { useScene } from '#/ui/screen/scene';
import { useColors } from '#/ui/theme';
import { BODY, initialOf, Person, SKIN } from '../Person';

const HEIGHT = 262;
/** The position of the seesaw's pivot. */
const PIVOT = { x: 206, y: 150 };
/**
 * Height of the rotating layer. It is centred on the pivot, since a view turns about its own
 * centre; for the same reason the pivot's x of 206 is half of 412. Half the height, 100, also has
 * to hold the tallest stack, whose ninth coin ends 83 above the centre.
 */
const SWING = 200;

/** The number of coins of the person who has paid more. The other one has a proportional number. */
const MOST_COINS = 9;
/**
 * Limit of the tilt in degrees, to either side.
 */
const STEEPEST = 9;
/** The tilt in degrees if one of them has paid everything. It is limited to `STEEPEST`. */
const ALL = 26;

/**
 * Scales a stack against the larger payment: 90 and 30 give 9 and 3 coins. A tiny payment still
 * gets one coin, while 0 gets none, which also avoids dividing by 0 when neither has paid.
 */
const coinsOf = (paid: number, more: number) =>
  paid > 0 ? Math.max(1, Math.round((MOST_COINS * paid) / more)) : 0;

/**
 * Stacks upwards from just above the plank. Coins are 8 high at steps of 8.5, which leaves a thin
 * gap, and the two colours alternate.
 */
function Coins({ x, count }: { x: number; count: number }) {
  return Array.from({ length: count }, (_, at) => (
    <Rect
      key={at}
      x={x}
      y={-15 - at * 8.5}
      width={44}
      height={8}
      rx={4}
      fill={at % 2 ? '#FFD26B' : '#EDA83A'}
    />
  ));
}

/**
 * The path reaches to the right. For the person on the right the horizontal scale is negative,
 * which mirrors it, so both arms point towards the middle and the coins.
 */
function Arm({ x, color }: { x: number; color: string }) {
  return (
    <G transform={`translate(${x} -4) scale(${x < 0 ? 1.15 : -1.15} 1.15)`}>
      <Path d="M-3 -28Q2 -14 13 -14" stroke={color} strokeWidth={7.5} fill="none" strokeLinecap="round" />
      <Circle cx={15} cy={-14} r={4.3} fill={SKIN} />
    </G>
  );
}

/** The couple on a seesaw: whoever has paid more sits lower. */
export function Seesaw({
  me,
  partner,
  paid,
}: {
  me: string;
  /** Null until the partner has joined. */
  partner: string | null;
  paid: { me: number; partner: number };
}) {
  const { isDark } = useColors();
  const { hill } = useAccentColours();
  const { width, scale, left } = useScene();
  const both = paid.me + paid.partner;
  const more = Math.max(paid.me, paid.partner);
  // Negative lowers the left side, where `me` sits. Payments of 60 and 40 give -20 / 100 * 26 =
  // -5.2 degrees; if the partner paid everything, the 26 is later clamped to 9. With no payments
  // the seesaw is level, unless there is no partner yet: then `me` weighs it down fully.
  const lean = both > 0 ? ((paid.partner - paid.me) / both) * ALL : partner === null ? -STEEPEST : 0;
  const tilt = useFollowing(clamp(lean, -STEEPEST, STEEPEST), 700);
  // Turns the animated number into the text with a unit that `rotate` expects, one degree per
  // unit.
  const rotate = tilt.interpolate({
    inputRange: [-STEEPEST, STEEPEST],
    outputRange: [`-${STEEPEST}deg`, `${STEEPEST}deg`],
  });
  // The hills stretch to the full width of the scene, hence no fixed aspect ratio. The post and
  // the seesaw keep their proportions through `drawing` and are placed at `left`.
  const land = {
    width,
    height: HEIGHT * scale,
    viewBox: `0 0 412 ${HEIGHT}`,
    preserveAspectRatio: 'none' as const,
  };
  const drawing = { width: 412 * scale, height: HEIGHT * scale, viewBox: `0 0 412 ${HEIGHT}` };
  const { x, y } = PIVOT;
  return (
    <View style={{ height: HEIGHT * scale, marginBottom: -1 }} aria-hidden>
      <Svg {...land} style={styles.layer}>
        <Path d={`M0 214C74 212 134 222 214 220S346 196 412 186V${HEIGHT}H0Z`} fill={hill} />
      </Svg>
      <Svg {...drawing} style={[styles.layer, { left }]}>
        <Path
          d={`M${x - 34} 226L${x - 8} ${y + 8}Q${x} ${y - 4} ${x + 8} ${y + 8}L${x + 34} 226Z`}
          fill={isDark ? '#A88557' : '#D2A870'}
        />
      </Svg>
      <Animated.View
        style={[
          styles.layer,
          { left, top: (y - SWING / 2) * scale, width: 412 * scale, height: SWING * scale },
          { transform: [{ rotate }] },
        ]}
      >
        <Svg width={412 * scale} height={SWING * scale} viewBox={`-206 ${-SWING / 2} 412 ${SWING}`}>
          <Person x={-142} y={-4} scale={1.15} initial={initialOf(me)} body={BODY.me} />
          <Arm x={-142} color="#E58E17" />
          {partner !== null && (
            <>
              <Person x={142} y={-4} scale={1.15} initial={initialOf(partner)} body={BODY.here} />
              <Arm x={142} color="#D4502B" />
            </>
          )}
          <Coins x={-112} count={coinsOf(paid.me, more)} />
          <Coins x={68} count={coinsOf(paid.partner, more)} />
          <Rect x={-176} y={-7} width={352} height={13} rx={6.5} fill={isDark ? '#E9D9BE' : '#FFF6E6'} />
          <Rect x={-176} y={1} width={352} height={5} rx={2.5} fill={isDark ? '#B99E78' : '#EBD0A6'} />
          <Circle cx={0} cy={0} r={5} fill="#8A6234" />
        </Svg>
      </Animated.View>
      <Svg {...land} style={styles.layer}>
        <Path d={`M0 222C74 218 134 228 214 226S346 206 412 196V${HEIGHT}H0Z`} fill={hill} />
      </Svg>
    </View>
  );
}

/**
 * Takes the layers out of the flow so that they lie on top of each other. Styles given after it in
 * an array replace its zeros, as `left` and `top` do for the seesaw.
 */
const styles = StyleSheet.create({ layer: { position: 'absolute', top: 0, left: 0 } });
