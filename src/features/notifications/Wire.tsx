/*
 * Draws today's reminders as birds on a rope that starts at a pole and runs out at the right edge.
 * seatsOf turns the times into positions, keeps the birds apart and counts those without room.
 * useLeaving compares the birds with the earlier ones and lets the missing ones fly off. The drawn
 * rope and the height of the birds come from the same curve, so a change to one needs the same
 * change to the other.
 */
import { memo, useEffect, useRef, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import Svg, { Circle, G, Path } from 'react-native-svg';
import { nextAt } from '#/core/days';
import { sectionOf } from '#/data/modules';
import { fmtTime } from '#/i18n/time';
import type { Wish } from '#/services/reminders/registry';
import { SECTION_ACCENTS, type SectionId } from '#/theme/accents';
import { mix } from '#/theme/colour';
import { useAccentColours } from '#/ui/accent';
import { NATIVE_DRIVER, useReducedMotion } from '#/ui/motion';
import { useFrame } from '#/ui/screen/frame';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

export type Coming = { atMs: number; wish: Wish };

const HEIGHT = 124;
/** How much lower the hills are on this screen, to leave room for the birds. */
export const WIRE_LOWER = HEIGHT - 22;
const POLE = 44;
const TOP = 62;
/**
 * How far the control point of the curve lies below TOP. The rope itself comes down less than
 * that.
 */
const SAG = 20;
/** The minimum distance between two birds. */
const ROOM = 34;
/**
 * The width of the box in which a time is centred under its bird.
 */
const TIME_WIDTH = 60;

/**
 * The height of the rope at x, by the formula of the quadratic curve that Wire draws. The control
 * point lies halfway between pole and end, so the share of the way is also the parameter of the
 * curve. At the pole this gives 62, halfway 0.25 * 62 + 0.5 * 82 + 0.25 * 56 = 70.5, and at the
 * end 56. Left of the pole it stays at 62.
 */
const ropeAt = (x: number, end: number) => {
  const share = Math.max(0, (x - POLE) / (end - POLE));
  return (1 - share) ** 2 * TOP + 2 * (1 - share) * share * (TOP + SAG) + share ** 2 * (TOP - 6);
};

/** A bird that sits on the point 0, 0. The next one to fly off has an open beak. */
const Bird = memo(function Bird({
  section,
  isNext,
  flip,
}: {
  section: SectionId;
  isNext: boolean;
  flip: boolean;
}) {
  const { isDark } = useColors();
  const { accent, ink } = useAccentColours(SECTION_ACCENTS[section][isDark ? 'dark' : 'light']);
  const body = isDark ? accent : mix(accent, ink, 0.25);
  const size = isNext ? 1.36 : 1.04;
  // The feet are at 32, 42 in this picture, and placeOf subtracts the same two numbers. A negative
  // horizontal scale mirrors the bird, so that it looks to the left.
  return (
    <Svg width={64} height={48} aria-hidden>
      <G transform={`translate(32 42) scale(${flip ? -size : size} ${size})`}>
        <Path d="M-3 -3V1M2 -3V1" stroke="#C98A2E" strokeWidth={1.5} strokeLinecap="round" />
        <Path d="M-9 -9L-20 0L-17 2.4L-5 -3Z" fill={body} />
        <Path
          d="M-12 -12C-11 -21 -4 -27 4 -27C10 -27 14 -23 14 -18C14 -8 8 -1.5 -1 -1.5C-8 -1.5 -13 -5 -12 -12Z"
          fill={body}
        />
        <Path
          d="M13.4 -14C12 -6.5 6.4 -2 0 -2C4 -6 5 -10 9 -13Q11 -14.4 13.4 -14Z"
          fill={mix(body, '#FFFFFF', isDark ? 0.35 : 0.42)}
        />
        <Path d="M-10 -13C-5 -16 1 -15 3 -10C0 -5 -6 -4 -10 -7Z" fill={mix(body, '#000000', 0.22)} />
        <Path
          d={isNext ? 'M12.6 -22.6L19.6 -24L14.4 -19.8L18.6 -17.4L13.6 -17.2Z' : 'M13 -21.8L19 -19L13.6 -17Z'}
          fill="#F0A53A"
        />
        <Circle cx={8.4} cy={-20.6} r={1.7} fill="#FFFFFF" />
        <Circle cx={8.8} cy={-20.5} r={0.9} fill="#10231F" />
      </G>
    </Svg>
  );
});

type Seat = { key: string; x: number; time: string; section: SectionId; isNext: boolean; flip: boolean };

/**
 * The positions of the birds. The distance from the pole stands for the time until the reminder; the right edge is
 * midnight.
 */
function seatsOf(coming: readonly Coming[], now: Date, width: number): { seats: Seat[]; more: number } {
  // With a width of 390, birds sit between 78 and 350, which gives room for 272 / 34 + 1 = 9.
  const [from, to] = [POLE + ROOM, width - 40];
  const most = Math.max(1, Math.floor((to - from) / ROOM) + 1);
  // If there are too many, one place is given up for the number of the others. Of 12 birds with 9
  // places, 8 are shown, and "+4" stands for the rest.
  const shown = coming.length > most ? coming.slice(0, most - 1) : coming;
  const midnight = nextAt(0, 0, now).getTime();
  const nowMs = now.getTime();
  // At 18:00 midnight is 6 hours away, so a reminder at 21:00 sits halfway, at 78 + 0.5 * 272 =
  // 214. The Math.max prevents a division by zero.
  const places = shown.map(
    ({ atMs }) => from + ((atMs - nowMs) / Math.max(1, midnight - nowMs)) * (to - from),
  );
  // Birds with similar times sit side by side. If the last ones don't fit, all are moved to the left.
  for (let at = 1; at < places.length; at++) places[at] = Math.max(places[at]!, places[at - 1]! + ROOM);
  const last = to - (coming.length > most ? ROOM : 0);
  // Each bird may sit no further right than leaves 34 for every bird after it. With the last place
  // at 350, two birds at 340 and 374 move to 316 and 350.
  for (let at = places.length - 1; at >= 0; at--)
    places[at] = Math.min(places[at]!, last - (places.length - 1 - at) * ROOM);
  // The key contains the time, so a reminder that moves to another time counts as a new bird, and
  // the old one flies off. All birds look towards the pole except the second to last, which faces
  // the last one.
  const seats = shown.map(({ atMs, wish }, at) => ({
    key: `${wish.key} ${atMs}`,
    x: places[at]!,
    time: fmtTime(new Date(atMs)),
    section: sectionOf(wish.request.data.opens),
    isNext: at === 0,
    flip: at !== shown.length - 2,
  }));
  return { seats, more: coming.length - shown.length };
}

/** Birds whose reminder has appeared fly off to the upper right. */
function useLeaving(seats: readonly Seat[]): { leaving: readonly Seat[]; flight: Animated.Value } {
  const isCalm = useReducedMotion();
  // Starts with the first birds, so nothing flies off when the screen opens.
  const before = useRef(seats);
  const flight = useRef(new Animated.Value(0)).current;
  const [leaving, setLeaving] = useState<readonly Seat[]>([]);
  // `seats` is a new array on every render. This text changes only when a bird comes or goes.
  const keys = seats.map(({ key }) => key).join();
  // biome-ignore lint/correctness/useExhaustiveDependencies: only other birds matter, not where they sit
  useEffect(() => {
    const gone = before.current.filter(({ key }) => !seats.some((seat) => seat.key === key));
    // This must happen before the return below. Otherwise birds that left while motion was reduced
    // would be found missing again later.
    before.current = seats;
    if (isCalm || gone.length === 0) return;
    setLeaving(gone);
    flight.setValue(0);
    const flying = Animated.timing(flight, { toValue: 1, duration: 320, useNativeDriver: NATIVE_DRIVER });
    flying.start(({ finished }) => finished && setLeaving([]));
    // If the birds change during a flight, it is broken off and its birds are removed before the
    // next flight starts.
    return () => {
      flying.stop();
      setLeaving([]);
    };
  }, [keys, isCalm]);
  return { leaving, flight };
}

/** Today's reminders as birds on a wire, each in the colour of its section. The pole stands for the current time. */
export function Wire({ coming, now }: { coming: readonly Coming[]; now: Date }) {
  const { isDark } = useColors();
  const { hill, farHill } = useAccentColours();
  const { width, gutter } = useFrame();
  const wire = isDark ? mix(farHill, '#FFFFFF', 0.42) : mix(hill, farHill, 0.15);
  // The rope ends beyond the right edge, so its end isn't visible.
  const end = width + 28;
  const { seats, more } = seatsOf(coming, now, width);
  const { leaving, flight } = useLeaving(seats);
  // Only opacity and transform are animated, because the native driver can't move `left` or `top`.
  const off = {
    opacity: flight.interpolate({ inputRange: [0, 1], outputRange: [1, 0] }),
    transform: [
      { translateX: flight.interpolate({ inputRange: [0, 1], outputRange: [0, 60] }) },
      { translateY: flight.interpolate({ inputRange: [0, 1], outputRange: [0, -70] }) },
    ],
  };
  const placeOf = ({ x }: Seat) => ({ left: x - 32, top: ropeAt(x, end) - 42 });
  // Leaves out a time if it would touch the previous one.
  let free = 0;
  // This relies on the seats being sorted from left to right. Half the width is estimated from the
  // number of characters: "21:30" takes 22 for the next bird and 20 for others. With birds at 78,
  // 112 and 146, the first blocks everything up to 104, so the second time (from 92) is left out
  // and the third (from 126) is shown.
  const timed = seats.filter(({ x, time, isNext }) => {
    const half = time.length * (isNext ? 4.4 : 4);
    if (x - half < free) return false;
    free = x + half + 4;
    return true;
  });
  // The negative margin cancels the gutter of the screen, so the rope reaches both edges. Screen
  // readers skip the picture, since the hill below says in words what comes next.
  return (
    <View style={[styles.wire, { marginHorizontal: -gutter }]} aria-hidden>
      <Svg width={width} height={HEIGHT + 70} style={styles.rope}>
        <Path
          d={`M${POLE - 3} 44L${POLE - 4} 190H${POLE + 4}L${POLE + 3} 44Q${POLE} 41 ${POLE - 3} 44Z`}
          fill={wire}
        />
        <Path d={`M${POLE - 17} 57h34a2 2 0 0 1 0 5h-34a2 2 0 0 1 0 -5Z`} fill={wire} />
        <Path
          d={`M-20 ${TOP - 4}Q8 ${TOP + 3} ${POLE} ${TOP}Q${(POLE + end) / 2} ${TOP + SAG} ${end} ${TOP - 6}`}
          stroke={wire}
          strokeWidth={1.9}
          fill="none"
        />
      </Svg>
      {seats.map((seat) => (
        <View key={seat.key} style={[styles.bird, placeOf(seat)]}>
          <Bird section={seat.section} isNext={seat.isNext} flip={seat.flip} />
        </View>
      ))}
      {leaving.map((seat) => (
        <Animated.View key={`${seat.key} off`} style={[styles.bird, placeOf(seat), off]}>
          <Bird section={seat.section} isNext={seat.isNext} flip={false} />
        </Animated.View>
      ))}
      {timed.map(({ key, x, time, isNext }) => (
        <View key={`${key} time`} style={[styles.time, { left: x - TIME_WIDTH / 2 }]}>
          <Words as={isNext ? 'h4' : 'bodySmall'} maxFontSizeMultiplier={1.1} style={isNext && styles.next}>
            {time}
          </Words>
        </View>
      ))}
      {more > 0 && (
        <View style={[styles.more, { top: ropeAt(width - 40, end) - 24 }]}>
          <Words as="h4" maxFontSizeMultiplier={1.1}>{`+${more}`}</Words>
        </View>
      )}
    </View>
  );
}

/**
 * The wire takes no touches, so they reach whatever lies behind it.
 */
const styles = StyleSheet.create({
  wire: { height: HEIGHT, pointerEvents: 'none' },
  rope: { position: 'absolute', left: 0, top: 0 },
  bird: { position: 'absolute' },
  time: { position: 'absolute', top: TOP + 24, width: TIME_WIDTH, alignItems: 'center' },
  next: { fontSize: 14, lineHeight: 20 },
  more: { position: 'absolute', right: 18 },
});
