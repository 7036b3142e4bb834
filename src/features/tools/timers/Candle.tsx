import { Animated, StyleSheet, View } from 'react-native';
import Svg, { Circle, Defs, Ellipse, G, LinearGradient, Path, RadialGradient, Stop } from 'react-native-svg';
import type { TimerStatus } from '#/rules/tools/timer';
import { inOutSine, thereAndBack, useLoop } from '#/ui/motion';
import { useSvgId } from '#/ui/useSvgId';

const WAX = 44;
/** Space for the glow around the flame. */
export const GLOW = 130;

const FLAME = 'M0-36C4-25 11-18 11-8.5A11 10.5 0 0 1-11-8.5C-11-17-4-23 0-36Z';
const HEART = 'M0-22C2-15 6-12 6-6A6 6 0 0 1-6-6C-6-11-2-14 0-22Z';

/**
 * A timer as a candle, whose height is the remaining time. It burns while the timer runs, smokes while it is paused,
 * and is a stub when it has ended.
 */
export function Candle({
  height,
  state,
  isChosen,
}: {
  height: number;
  state: TimerStatus;
  isChosen: boolean;
}) {
  const name = useSvgId();
  const isLit = state === 'running';
  const [x, foot] = [GLOW, height + GLOW + 20];
  const top = foot - 14 - height;
  const [left, right] = [x - WAX / 2, x + WAX / 2];
  return (
    <View aria-hidden>
      <Svg width={2 * GLOW} height={foot + 20}>
        <Defs>
          <RadialGradient id={`${name}g`}>
            <Stop offset={0} stopColor="#FFD08A" stopOpacity={0.66} />
            <Stop offset={0.4} stopColor="#FFB870" stopOpacity={0.2} />
            <Stop offset={1} stopColor="#FFB870" stopOpacity={0} />
          </RadialGradient>
          <LinearGradient id={`${name}w`} x1={0} y1={0} x2={0} y2={1}>
            <Stop offset={0} stopColor={isLit ? '#FFE3AE' : '#A4A8D6'} />
            <Stop offset={0.3} stopColor={isLit ? '#F6DFC0' : '#9397CA'} />
            <Stop offset={1} stopColor={isLit ? '#D2B6B4' : '#7C7FB4'} />
          </LinearGradient>
        </Defs>
        {isLit ? (
          <>
            <Ellipse cx={x} cy={foot + 5} rx={62} ry={13} fill={`url(#${name}g)`} />
            <Circle cx={x} cy={top - 18} r={isChosen ? GLOW : 104} fill={`url(#${name}g)`} />
          </>
        ) : null}
        <Ellipse cx={x} cy={foot + 3} rx={33} ry={7} fill={isLit ? '#C9A7A0' : '#7478B8'} />
        <Ellipse cx={x} cy={foot + 1} rx={33} ry={6.4} fill={isLit ? '#F2D3B4' : '#9CA0D6'} />
        <Path
          d={`M${left} ${top + 5}V${foot - 1}C${left} ${foot + 5} ${right} ${foot + 5} ${right} ${foot - 1}V${top + 5}Z`}
          fill={`url(#${name}w)`}
        />
        <Ellipse cx={x} cy={top + 5} rx={WAX / 2} ry={5.4} fill={isLit ? '#FFF8E4' : '#C0C3E6'} />
        {isLit ? <Ellipse cx={x} cy={top + 5.6} rx={WAX / 2 - 6} ry={3.2} fill="#FFE1A0" /> : null}
        {isLit && height > 48 ? (
          <Path
            d={`M${left} ${top + 5}V${top + 27}a4.5 4.5 0 0 0 9 0V${top + 19}a3.5 3.5 0 0 1 7 0v5a3.5 3.5 0 0 0 7 0V${top + 10}C${left + 14} ${top + 11} ${left + 5} ${top + 9} ${left} ${top + 5}Z`}
            fill="#FFF8E4"
          />
        ) : null}
        {state === 'done' ? (
          <Path
            d={`M${x - 9} ${top - 8}l6 6 11-13`}
            stroke="#FFFFFF"
            strokeWidth={3.2}
            strokeLinecap="round"
            strokeLinejoin="round"
            fill="none"
          />
        ) : (
          <Path
            d={`M${x} ${top + 5}V${top - 6}`}
            stroke={isLit ? '#5A3A22' : '#3E4266'}
            strokeWidth={2.6}
            strokeLinecap="round"
          />
        )}
        {state === 'paused' ? (
          <Path
            d={`M${x} ${top - 11}c-6-9 7-14 1-24s6-13 1-22`}
            stroke="#E3E5F7"
            strokeOpacity={0.5}
            strokeWidth={2.6}
            fill="none"
            strokeLinecap="round"
          />
        ) : null}
      </Svg>
      {isLit ? <Flame x={x} foot={top - 4} isChosen={isChosen} /> : null}
    </View>
  );
}

const FLAME_WIDTH = 30;
const FLAME_HEIGHT = 48;

/** The flickering flame. */
function Flame({ x, foot, isChosen }: { x: number; foot: number; isChosen: boolean }) {
  const tall = useLoop(1, thereAndBack(900, inOutSine, 1, 1.04));
  const size = isChosen ? 1.2 : 1;
  const place = { left: x - FLAME_WIDTH / 2, top: foot - FLAME_HEIGHT + 2 };
  return (
    <Animated.View style={[styles.flame, place, { transform: [{ scaleY: tall }] }]}>
      <Svg width={FLAME_WIDTH} height={FLAME_HEIGHT}>
        <G transform={`translate(${FLAME_WIDTH / 2} ${FLAME_HEIGHT - 2}) scale(${size})`}>
          <Path d={FLAME} fill="#FFAE38" />
          <Path d={HEART} fill="#FFF6D2" />
        </G>
      </Svg>
    </Animated.View>
  );
}

const styles = StyleSheet.create({ flame: { position: 'absolute', transformOrigin: 'bottom' } });

/** A candle as an option in the sheet for new timers, in the colour of its group. */
export function SmallCandle({
  height,
  isLit,
  wax,
  rim,
  wick,
}: {
  height: number;
  isLit: boolean;
  wax: string;
  rim: string;
  wick: string;
}) {
  const name = useSvgId();
  const top = 128 - height;
  return (
    <Svg width={71} height={134} viewBox="0 0 71 134" aria-hidden>
      {isLit ? (
        <>
          <Defs>
            <RadialGradient id={name}>
              <Stop offset={0} stopColor="#FFC877" stopOpacity={0.7} />
              <Stop offset={1} stopColor="#FFC877" stopOpacity={0} />
            </RadialGradient>
          </Defs>
          <Circle cx={35.5} cy={top - 14} r={35} fill={`url(#${name})`} />
        </>
      ) : null}
      <Ellipse cx={35.5} cy={128} rx={23} ry={4.6} fill={rim} />
      <Path d={`M22 ${top}V125C22 130 49 130 49 125V${top}Z`} fill={wax} />
      <Ellipse cx={35.5} cy={top} rx={13.5} ry={3.6} fill={rim} />
      <Path d={`M35.5 ${top}v-7`} stroke={wick} strokeWidth={2} strokeLinecap="round" />
      {isLit ? (
        <G transform={`translate(35.5 ${top - 5}) scale(0.78)`}>
          <Path d={FLAME} fill="#FF9F2B" />
          <Path d={HEART} fill="#FFF6D2" />
        </G>
      ) : null}
    </Svg>
  );
}
