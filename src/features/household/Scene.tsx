import { type ReactNode, useEffect, useRef } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import Svg from 'react-native-svg';
import { isMotionReduced } from '#/platform/reducedMotion';
import { DRAWN_WIDTH } from '#/theme/ground';
import { NATIVE_DRIVER } from '#/ui/motion';
import { useFrame } from '#/ui/screen/frame';
import { useScene } from '#/ui/screen/scene';

/** How far a drawing extends behind the edge of the hill. */
const BEHIND = 60;

const CHANGE_MS = 320;

/** Fades from the previous drawing to the next one, for example when a lamp is turned on. */
function Turning({ state, children }: { state: string; children: ReactNode }) {
  const drawn = useRef({ state, now: children, before: null as ReactNode, turned: new Animated.Value(1) });
  const last = drawn.current;
  drawn.current =
    state === last.state
      ? { ...last, now: children }
      : { state, now: children, before: last.now, turned: new Animated.Value(isMotionReduced() ? 1 : 0) };
  const { before, turned } = drawn.current;
  useEffect(() => {
    Animated.timing(turned, { toValue: 1, duration: CHANGE_MS, useNativeDriver: NATIVE_DRIVER }).start();
  }, [turned]);
  const fading = turned.interpolate({ inputRange: [0, 1], outputRange: [1, 0] });
  return (
    <>
      {before && <Animated.View style={[styles.drawing, { opacity: fading }]}>{before}</Animated.View>}
      <Animated.View style={[styles.drawing, { opacity: turned }]}>{children}</Animated.View>
    </>
  );
}

/**
 * A drawing on the hill below it. It is 412 wide and centred in wide windows. `from` and `to` limit the visible part,
 * measured from the top of the window.
 */
export function Scene({
  from = 102,
  to,
  label,
  state = '',
  children,
  over,
}: {
  from?: number;
  to: number;
  /** A description for screen readers. Leave it out if the text over the drawing says the same. */
  label?: string;
  /** Identifies what the drawing shows. When it changes, the old drawing fades into the new one. */
  state?: string;
  children: ReactNode;
  /** Text and buttons over the drawing. `place` returns the style of a box, from its centre and its top. */
  over?: (place: (x: number, y: number, wide: number) => object, scale: number) => ReactNode;
}) {
  const { width, scale, left, box } = useScene();
  const { gutter } = useFrame();
  const height = to - from;
  const side = left / scale;
  return (
    <View
      {...(label ? { accessible: true, role: 'img', 'aria-label': label } : {})}
      style={{ height: height * scale, marginHorizontal: -gutter }}
    >
      <Turning state={state}>
        <Svg
          width={width}
          height={(height + BEHIND) * scale}
          viewBox={`${-side} ${from} ${DRAWN_WIDTH + 2 * side} ${height + BEHIND}`}
          style={styles.drawing}
          aria-hidden
        >
          {children}
        </Svg>
      </Turning>
      {over?.((x, y, wide) => box(x, y - from, wide), scale)}
    </View>
  );
}

const styles = StyleSheet.create({
  drawing: { position: 'absolute', left: 0, top: 0, pointerEvents: 'none' },
});
