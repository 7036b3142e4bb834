import { type ReactNode, useEffect, useRef, useState } from 'react';
import {
  Animated,
  Easing,
  PanResponder,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { clamp } from '#/core/read';
import { t } from '#/i18n/t';
import { isMotionReduced } from '#/platform/reducedMotion';
import { dimensions, radius } from '#/theme/tokens';
import { useFocusRing } from '#/ui/buttons/ScalePressable';
import { NATIVE_DRIVER, useAnimatedValue } from '#/ui/motion';
import { playTime } from './playTime';

/** How far a sound is, and how it is moved. */
export type Seeking = {
  position: number;
  duration: number;
  isPlaying: boolean;
  onSeek: (ms: number) => void;
};

/** How often a player reports where it is. */
const STATUS_MS = 500;

/** The share that has been heard. It glides from one report to the next, and jumps where the sound does. */
function useGlide({ position, duration, isPlaying }: Omit<Seeking, 'onSeek'>): Animated.Value {
  const share = duration ? clamp(position / duration, 0, 1) : 0;
  const heard = useAnimatedValue(share);
  const last = useRef(share);
  useEffect(() => {
    const isJump = Math.abs(share - last.current) * duration > 2 * STATUS_MS;
    last.current = share;
    const glides = isPlaying && !isMotionReduced();
    if (isJump || !glides) heard.setValue(share);
    if (!glides) return;
    const glide = Animated.timing(heard, {
      toValue: Math.min(1, share + STATUS_MS / (duration || 1)),
      duration: STATUS_MS,
      easing: Easing.linear,
      useNativeDriver: NATIVE_DRIVER,
    });
    glide.start();
    return () => glide.stop();
  }, [heard, share, duration, isPlaying]);
  return heard;
}

/** Where the finger is, in milliseconds; null while there is none. */
function useDrag(latest: { width: number; duration: number; onSeek: (ms: number) => void }) {
  const [drag, setDrag] = useState<number | null>(null);
  const known = useRef({ ...latest, left: 0, at: 0 });
  Object.assign(known.current, latest);
  const [responder] = useState(() => {
    const follow = (pageX: number) => {
      const { left, width, duration } = known.current;
      known.current.at = Math.round(clamp((pageX - left) / width, 0, 1) * duration);
      setDrag(known.current.at);
    };
    const canSeek = () => known.current.duration > 0 && known.current.width > 0;
    return PanResponder.create({
      onStartShouldSetPanResponder: canSeek,
      onMoveShouldSetPanResponder: canSeek,
      // The page stays where it is until the finger lets go.
      onPanResponderTerminationRequest: () => false,
      onPanResponderGrant({ nativeEvent }) {
        known.current.left = nativeEvent.pageX - nativeEvent.locationX;
        follow(nativeEvent.pageX);
      },
      onPanResponderMove: ({ nativeEvent }) => follow(nativeEvent.pageX),
      onPanResponderRelease() {
        known.current.onSeek(known.current.at);
        setDrag(null);
      },
      onPanResponderTerminate: () => setDrag(null),
    });
  });
  return { drag, handlers: responder.panHandlers };
}

/** How far one step of a keyboard or a screen reader goes. */
const STEP_MS = 10_000;

/** The arrows of a keyboard do what a finger does. A phone has none. */
const byKeyboard = (step: (by: number) => void) => ({
  onKeyDown(event: { key?: string; preventDefault: () => void }) {
    const by = event.key === 'ArrowRight' ? STEP_MS : event.key === 'ArrowLeft' ? -STEP_MS : 0;
    if (!by) return;
    event.preventDefault();
    step(by);
  },
});

/**
 * Where a sound is followed and moved: a finger anywhere along it takes the sound along, and lets it go on there. What
 * is drawn in it, wave or wood, gets the share that was heard and the width it has.
 */
export function SeekArea({
  position,
  duration,
  isPlaying,
  onSeek,
  style,
  children,
}: Seeking & {
  style?: StyleProp<ViewStyle>;
  children: (heard: Animated.Value, width: number) => ReactNode;
}) {
  const [width, setWidth] = useState(0);
  const { drag, handlers } = useDrag({ width, duration, onSeek });
  const shown = drag ?? position;
  const heard = useGlide({ position: shown, duration, isPlaying: isPlaying && drag === null });
  const { ring, look, leave } = useFocusRing();
  const step = (by: number) => onSeek(clamp(position + by, 0, duration));
  return (
    <View
      style={[styles.area, style, ring]}
      onFocus={look}
      onBlur={leave}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      accessible
      role="slider"
      tabIndex={0}
      aria-label={t('sound.seek')}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={duration ? Math.round((100 * shown) / duration) : 0}
      aria-valuetext={t('sound.at', { time: playTime(shown), all: playTime(duration) })}
      accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
      onAccessibilityAction={({ nativeEvent }) =>
        step(nativeEvent.actionName === 'increment' ? STEP_MS : -STEP_MS)
      }
      {...byKeyboard(step)}
      {...handlers}
    >
      {width > 0 && <View style={styles.drawing}>{children(heard, width)}</View>}
    </View>
  );
}

const styles = StyleSheet.create({
  area: {
    minHeight: dimensions.touchMin,
    justifyContent: 'center',
    borderRadius: radius.sm,
    cursor: 'pointer',
    // A browser would scroll the page under the finger.
    touchAction: 'none',
  } as ViewStyle,
  /** A touch is measured from the edge of the whole area, not of what is drawn in it. */
  drawing: { pointerEvents: 'none' },
});
