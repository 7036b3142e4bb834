import { LinearGradient } from 'expo-linear-gradient';
import { useRef, useState } from 'react';
import { Animated, Easing, Pressable, StyleSheet, View } from 'react-native';
import { type FanAction, fanActions } from '#/data/fan';
import { t } from '#/i18n/t';
import { impact } from '#/platform/haptics';
import { isMotionReduced } from '#/platform/reducedMotion';
import { isUsable } from '#/services/ai/hasAI';
import { flagsRead } from '#/services/modules';
import { navigate, open as openRoute } from '#/services/navigation';
import { useApp } from '#/state/app';
import { motion } from '#/theme/tokens';
import { ANIMATION_TIMINGS, NATIVE_DRIVER } from '#/ui/motion';
import { FILL } from '#/ui/screen/layout';
import { Icon } from '#/ui/text/Icon';
import { useTheme } from '#/ui/theme';

const MOST_ACTIONS = 6;
const AMBER = '#FCD34D';

/** How far the hill and each action have moved, from 0 (hidden) to 1 (in place). */
const makeProgress = () => ({
  hill: new Animated.Value(0),
  actions: Array.from({ length: MOST_ACTIONS }, () => new Animated.Value(0)),
});

type Progress = ReturnType<typeof makeProgress>;

const settle = ({ hill, actions }: Progress, to: number) => {
  for (const value of [hill, ...actions]) value.setValue(to);
};

/**
 * Opens the fan: the hill rises, and the icons appear one after the other, from left to right. Returns a function that
 * stops the icons that haven't started yet, for a fan that is closed while it opens.
 */
function rise(progress: Progress, count: number, then: () => void): () => void {
  if (isMotionReduced()) {
    settle(progress, 1);
    then();
    return () => {};
  }
  const { base: duration } = motion.duration;
  const { easing } = ANIMATION_TIMINGS;
  const up = { toValue: 1, duration, easing, useNativeDriver: NATIVE_DRIVER };
  const unfold = { toValue: 1, tension: 72, friction: 9, useNativeDriver: NATIVE_DRIVER };
  Animated.timing(progress.hill, up).start(({ finished }) => finished && then());
  const signs = Animated.stagger(
    50,
    progress.actions.slice(0, count).map((action) => Animated.spring(action, unfold)),
  );
  signs.start();
  return () => signs.stop();
}

/** Closes the fan: the icons move back into the button, and the hill moves down behind the bar. */
function sink(progress: Progress, count: number, then: () => void): void {
  if (isMotionReduced()) {
    settle(progress, 0);
    then();
    return;
  }
  const down = (duration: number, easing: (at: number) => number) => ({
    toValue: 0,
    duration,
    easing,
    useNativeDriver: NATIVE_DRIVER,
  });
  const inward = progress.actions.slice(0, count).reverse();
  Animated.parallel([
    Animated.timing(progress.hill, down(220, Easing.in(Easing.cubic))),
    Animated.stagger(
      20,
      inward.map((action) => Animated.timing(action, down(120, Easing.in(Easing.quad)))),
    ),
  ]).start(({ finished }) => finished && then());
}

/** The state of the fan, its quick actions, and the functions that open and close it. */
export function useFan() {
  const { personalization } = useApp();
  const [progress] = useState(makeProgress);
  const [actions, setActions] = useState<FanAction[] | null>(null);
  const [isOut, setOut] = useState(false);
  const isSinking = useRef(false);
  const stopOpening = useRef(() => {});

  const open = async () => {
    // What the fan leaves out depends on them. Only right after the start they may not be read yet.
    await flagsRead();
    const shown = fanActions(personalization?.fanSlots, isUsable);
    impact('medium');
    for (const at of shown.keys()) setTimeout(() => impact('light'), 90 + 50 * at);
    setActions(shown);
    requestAnimationFrame(() => {
      if (!isSinking.current) stopOpening.current = rise(progress, shown.length, () => setOut(true));
    });
  };
  const close = (then?: () => void) => {
    // A second tap while the fan closes would open a second screen.
    if (isSinking.current || !actions) return;
    isSinking.current = true;
    setOut(false);
    stopOpening.current();
    sink(progress, actions.length, () => {
      isSinking.current = false;
      setActions(null);
      then?.();
    });
  };
  return {
    progress,
    /** Null while the fan is closed. */
    actions,
    /** Whether the opening animation has ended. */
    isOut,
    open,
    close,
    choose({ route }: FanAction) {
      impact('light');
      close(() => openRoute(route));
    },
    customize() {
      impact('medium');
      close();
      navigate('CustomizeFan');
    },
  };
}

export type Fan = ReturnType<typeof useFan>;

/** The bar's centre button: a tap opens and closes the quick actions, a long press leads to their settings. */
export function SpeedDialFab({ fan }: { fan: Fan }) {
  const { isDark } = useTheme();
  const isOpen = fan.actions !== null;
  const turn = (degrees: number) =>
    fan.progress.hill.interpolate({ inputRange: [0, 1], outputRange: ['0deg', `${degrees}deg`] });
  return (
    <View style={styles.slot}>
      <Animated.View style={[styles.trigger, styles.glow, { transform: [{ rotate: turn(135) }] }]}>
        <Pressable
          role="button"
          aria-label={isOpen ? t('common.close') : t('quickActions.title')}
          aria-expanded={isOpen}
          accessibilityHint={t('quickActions.hold')}
          delayLongPress={400}
          onPress={() => (isOpen ? fan.close() : void fan.open())}
          onLongPress={fan.customize}
        >
          <FabFace dark={isDark} iconColor={isOpen ? AMBER : '#FFFFFF'} iconRotate={turn(-135)} />
        </Pressable>
      </Animated.View>
    </View>
  );
}

const LIGHT = ['#3BBBA9', '#14998A', '#0F766E', '#0A5A53'] as const;
const DARK = ['#3FD6C3', '#17A998', '#0F8074', '#0B5A53'] as const;

/** The button turns when the fan opens. `iconRotate` turns the icon back, so that it stays upright. */
export function FabFace({
  dark,
  iconColor,
  iconRotate,
}: {
  dark: boolean;
  iconColor: string;
  iconRotate?: Animated.AnimatedInterpolation<string>;
}) {
  return (
    <View style={[styles.face, { borderColor: dark ? '#131C23' : '#FFFFFF' }]}>
      <LinearGradient
        colors={dark ? DARK : LIGHT}
        start={{ x: 0.2, y: 0 }}
        end={{ x: 0.85, y: 1 }}
        style={FILL}
      />
      <View style={styles.gloss} />
      <Animated.View style={iconRotate && { transform: [{ rotate: iconRotate }] }}>
        <Icon name="flash" size={27} color={iconColor} style={styles.bolt} />
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  slot: { alignItems: 'center', pointerEvents: 'box-none' },
  trigger: { marginTop: -17, width: 62, height: 62, borderRadius: 21 },
  glow: {
    shadowColor: '#0F766E',
    shadowOffset: { width: 0, height: 8 },
    shadowOpacity: 0.5,
    shadowRadius: 12,
    elevation: 10,
  },
  face: {
    width: 62,
    height: 62,
    borderRadius: 21,
    borderWidth: 4,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
  },
  gloss: {
    position: 'absolute',
    top: 2,
    left: 7,
    right: 7,
    height: 20,
    borderRadius: 12,
    backgroundColor: 'rgba(255,255,255,0.38)',
  },
  bolt: {
    textShadowColor: 'rgba(0,0,0,0.28)',
    textShadowOffset: { width: 0, height: 1 },
    textShadowRadius: 2,
  },
});
