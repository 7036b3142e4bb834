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

/** The position of a sound, and the function that changes it. */
export type Seeking = {
  position: number;
  duration: number;
  isPlaying: boolean;
  onSeek: (ms: number) => void;
};

/** How often the player reports its position. */
const STATUS_MS = 500;

/** The played share, animated between two reports of the player. After a jump in the sound it jumps too. */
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

/** The position to which the user drags, in milliseconds, or null. */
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
      // The page doesn't scroll while the user drags.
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

/** How far one step with the keyboard or a screen reader moves. */
const STEP_MS = 10_000;

/** The arrow keys change the position. */
const byKeyboard = (step: (by: number) => void) => ({
  onKeyDown(event: { key?: string; preventDefault: () => void }) {
    const by = event.key === 'ArrowRight' ? STEP_MS : event.key === 'ArrowLeft' ? -STEP_MS : 0;
    if (!by) return;
    event.preventDefault();
    step(by);
  },
});

/**
 * Follows a sound, and changes its position when the user taps or drags. The children get the played share and the
 * width, to draw it.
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
    // Without this the browser would scroll the page.
    touchAction: 'none',
  } as ViewStyle,
  /** Touches are measured relative to the whole area, so they must not hit the drawing inside it. */
  drawing: { pointerEvents: 'none' },
});
