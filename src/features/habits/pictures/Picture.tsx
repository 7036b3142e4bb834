import { type ReactNode, useEffect, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import Svg from 'react-native-svg';
import { along, type Leg, useLoop, useReducedMotion } from '#/ui/motion';
import { FILL } from '#/ui/screen/layout';

/** The width and height of the square on which all pictures are drawn. */
const SIDE = 30;

/** How a value changes during a loop: from one value to another, or through any stops between 0 and 1. */
export type Course = readonly [from: number, to: number] | readonly (readonly [at: number, value: number])[];

/** An element of a picture, and how it moves while the picture is animated. */
export type Part = {
  draw?: ReactNode;
  /** The phases of its loop, and the delay before the first one. */
  legs?: Leg[];
  after?: number;
  right?: Course;
  down?: Course;
  turn?: Course;
  scale?: Course;
  wide?: Course;
  tall?: Course;
  opacity?: Course;
  /** The centre of its rotation and scaling. */
  about?: readonly [x: number, y: number];
  /** How it looks without animation, if that differs from how it is drawn. */
  rest?: { opacity?: number; scale?: number; turn?: number };
  /** Only what is inside this frame is visible. */
  clip?: { x: number; y: number; width: number; height: number; radius: number };
  /** Elements that move together with it. */
  inner?: readonly Part[];
  /** For lines that change their shape: draws one at a moment of the loop, from 0 to 1, or -1 without animation. */
  drawAt?: (at: number) => ReactNode;
};

const isPair = (course: Course): course is readonly [number, number] => typeof course[0] === 'number';
const stopsOf = (course: Course) =>
  isPair(course)
    ? ([
        [0, course[0]],
        [1, course[1]],
      ] as const)
    : course;

/** The shape of a line can't be animated as a transform, so it is drawn again at each step. */
function Drawn({
  value,
  moves,
  drawAt,
}: {
  value: Animated.Value;
  moves: boolean;
  drawAt: (at: number) => ReactNode;
}) {
  const [at, setAt] = useState(0);
  useEffect(() => {
    if (!moves) return;
    const id = value.addListener((now) => setAt(now.value));
    return () => {
      value.removeListener(id);
      setAt(0);
    };
  }, [value, moves]);
  return drawAt(moves ? at : -1);
}

function Layer({ part, size, active }: { part: Part; size: number; active: boolean }) {
  const { draw, legs = [], after, clip, about = [SIDE / 2, SIDE / 2], rest = {}, inner, drawAt } = part;
  const moves = !useReducedMotion() && active && legs.length > 0;
  const value = useLoop(0, legs, { running: moves, after });
  const unit = size / SIDE;
  const read = (course: Course | undefined, still: number, factor = 1) =>
    moves && course
      ? along(
          value,
          stopsOf(course).map(([at, to]) => [at, to * factor] as const),
        )
      : still;
  const turn =
    moves && part.turn
      ? along(
          value,
          stopsOf(part.turn).map(([at, to]) => [at, `${to}deg`] as const),
        )
      : `${rest.turn ?? 0}deg`;
  const [x, y] = about.map((place) => (place - SIDE / 2) * unit) as [number, number];
  const grown = read(part.scale, rest.scale ?? 1);
  const style = {
    opacity: read(part.opacity, rest.opacity ?? 1),
    transform: [
      { translateX: read(part.right, 0, unit) },
      { translateY: read(part.down, 0, unit) },
      { translateX: x },
      { translateY: y },
      { rotate: turn },
      { scaleX: part.wide ? read(part.wide, 1) : grown },
      { scaleY: part.tall ? read(part.tall, 1) : part.wide ? 1 : grown },
      { translateX: -x },
      { translateY: -y },
    ],
  };
  const content = (
    <Animated.View style={[FILL, style]}>
      {(draw || drawAt) && (
        <Svg width={size} height={size} viewBox={`0 0 ${SIDE} ${SIDE}`}>
          {draw}
          {drawAt && <Drawn value={value} moves={moves} drawAt={drawAt} />}
        </Svg>
      )}
      {inner?.map((own, at) => (
        <Layer key={at} part={own} size={size} active={active} />
      ))}
    </Animated.View>
  );
  if (!clip) return content;
  const [left, top] = [clip.x * unit, clip.y * unit];
  return (
    <View
      style={[
        styles.clip,
        { left, top, width: clip.width * unit, height: clip.height * unit, borderRadius: clip.radius * unit },
      ]}
    >
      <View style={{ position: 'absolute', left: -left, top: -top, width: size, height: size }}>
        {content}
      </View>
    </View>
  );
}

/** A small picture that is animated while `active`, except with reduced motion. */
export function Picture({
  parts,
  active = false,
  size = 28,
}: {
  parts: readonly Part[];
  active?: boolean;
  size?: number;
}) {
  return (
    <View style={{ width: size, height: size }} aria-hidden>
      {parts.map((part, at) => (
        <Layer key={at} part={part} size={size} active={active} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ clip: { position: 'absolute', overflow: 'hidden' } });
