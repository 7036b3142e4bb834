import { LinearGradient } from 'expo-linear-gradient';
import { useRef, useState } from 'react';
import { Animated, Easing, Modal, Pressable, StyleSheet, Text, View } from 'react-native';
import { type FanAction, fanActions, fanPositions } from '#/data/fan';
import { pick, pickText } from '#/i18n/pick';
import { impact } from '#/platform/haptics';
import { isMotionReduced } from '#/platform/reducedMotion';
import { routeVisible } from '#/services/modules';
import { navigate, open as openRoute } from '#/services/navigation';
import { useApp } from '#/state/app';
import { fontFamilyForWeight } from '#/theme/fonts';
import { NATIVE_DRIVER } from '#/ui/motion';
import { FILL } from '#/ui/screen/layout';
import { Icon } from '#/ui/text/Icon';
import { useTheme } from '#/ui/theme';
import { FirstTour } from '#/ui/tour/FirstTour';
import { Motes } from './Motes';

const MOST_ACTIONS = 6;
const AMBER = '#FCD34D';

type Frame = { x: number; y: number; width: number; height: number };
/** Where the button is, what is spread above it, and whether it has been seen spreading. */
type Fan = { frame: Frame | null; actions: FanAction[]; isSpread: boolean };
const FOLDED: Fan = { frame: null, actions: [], isSpread: false };

/** One value for the whole fan and one for each action, made once for the life of the button. */
const makeProgress = () => ({
  open: new Animated.Value(0),
  actions: Array.from({ length: MOST_ACTIONS }, () => new Animated.Value(0)),
});

type Progress = ReturnType<typeof makeProgress>;

function spread({ open, actions }: Progress, count: number, then: () => void): void {
  if (isMotionReduced()) {
    for (const value of [open, ...actions]) value.setValue(1);
    then();
    return;
  }
  const unfold = { toValue: 1, tension: 72, friction: 7, useNativeDriver: NATIVE_DRIVER };
  const rise = {
    toValue: 1,
    duration: 340,
    easing: Easing.out(Easing.cubic),
    useNativeDriver: NATIVE_DRIVER,
  };
  Animated.timing(open, rise).start(({ finished }) => finished && then());
  Animated.stagger(
    50,
    actions.slice(0, count).map((action) => Animated.spring(action, unfold)),
  ).start();
}

function fold({ open, actions }: Progress, count: number, then: () => void): void {
  if (isMotionReduced()) {
    for (const value of [open, ...actions]) value.setValue(0);
    then();
    return;
  }
  const sink = { toValue: 0, duration: 220, easing: Easing.in(Easing.cubic), useNativeDriver: NATIVE_DRIVER };
  const shrink = {
    toValue: 0,
    duration: 160,
    easing: Easing.in(Easing.quad),
    useNativeDriver: NATIVE_DRIVER,
  };
  Animated.timing(open, sink).start();
  const inward = actions.slice(0, count).reverse();
  Animated.stagger(
    28,
    inward.map((action) => Animated.timing(action, shrink)),
  ).start(({ finished }) => finished && then());
}

/** The bar's centre button: a tap spreads the user's quick actions above it, a long press leads to their choice. */
export function SpeedDialFab() {
  const { personalization } = useApp();
  const { isDark } = useTheme();
  const trigger = useRef<View>(null);
  const [progress] = useState(makeProgress);
  const [{ frame, actions, isSpread }, setFan] = useState<Fan>(FOLDED);
  const isFolding = useRef(false);

  const open = () => {
    const actions = fanActions(personalization?.fanSlots, routeVisible);
    impact('medium');
    for (const at of actions.keys()) setTimeout(() => impact('light'), 90 + 50 * at);
    trigger.current?.measureInWindow((x, y, width, height) => {
      setFan({ frame: { x, y, width, height }, actions, isSpread: false });
      requestAnimationFrame(() =>
        spread(progress, actions.length, () => setFan((fan) => ({ ...fan, isSpread: true }))),
      );
    });
  };
  const close = (then?: () => void) => {
    // The first tap counts: a second one on a fan that is going would open another screen on top.
    if (isFolding.current) return;
    isFolding.current = true;
    setFan((fan) => ({ ...fan, isSpread: false }));
    fold(progress, actions.length, () => {
      isFolding.current = false;
      setFan(FOLDED);
      then?.();
    });
  };
  const choose = ({ route }: FanAction) => {
    impact('light');
    close(() => openRoute(route));
  };

  return (
    <View style={styles.slot}>
      <Pressable
        ref={trigger}
        collapsable={false}
        role="button"
        aria-label={pick('Acciones rápidas', 'Quick actions')}
        accessibilityHint={pick('Mantén pulsado para personalizar', 'Long-press to customize')}
        delayLongPress={400}
        onPress={open}
        onLongPress={() => {
          impact('medium');
          navigate('CustomizeFan');
        }}
        style={[styles.trigger, styles.glow]}
      >
        <FabFace dark={isDark} iconColor="#FFFFFF" />
      </Pressable>
      <Modal
        visible={frame !== null}
        transparent
        statusBarTranslucent
        navigationBarTranslucent
        animationType="fade"
        onRequestClose={() => close()}
      >
        <Pressable
          aria-hidden
          importantForAccessibility="no"
          tabIndex={-1}
          style={styles.backdrop}
          onPress={() => close()}
        />
        {!isMotionReduced() && <Motes />}
        {frame && (
          <>
            <Arc frame={frame} actions={actions} progress={progress.actions} onChoose={choose} />
            <Copy frame={frame} dark={isDark} turn={progress.open} onPress={() => close()} />
          </>
        )}
      </Modal>
      <FirstTour tour="fan" isDue={isSpread} />
    </View>
  );
}

/** Signs that lie higher than this are named above them: below, the names would cover their neighbours. */
const UPPER = -120;
/** Their names lean outwards, away from the signs that stand higher; the lower ones keep off the window's edge. */
const LEAN = { upper: 0.22, lower: -0.05 };

function Arc({
  frame,
  actions,
  progress,
  onChoose,
}: {
  frame: Frame;
  actions: FanAction[];
  progress: Animated.Value[];
  onChoose: (action: FanAction) => void;
}) {
  const places = fanPositions(actions.length);
  const centre = { x: frame.x + frame.width / 2, y: frame.y + frame.height / 2 };
  return actions.map((action, at) => {
    const [value, place] = [progress[at], places[at]];
    if (!value || !place) return null;
    const reach = (distance: number) => value.interpolate({ inputRange: [0, 1], outputRange: [0, distance] });
    const transform = [{ translateX: reach(place.dx) }, { translateY: reach(place.dy) }, { scale: value }];
    const label = pickText(action);
    const isUpper = place.dy < UPPER;
    const lean = place.dx * (isUpper ? LEAN.upper : LEAN.lower);
    return (
      <Animated.View
        key={action.key}
        style={[styles.action, { left: centre.x - 40, top: centre.y - 25, opacity: value, transform }]}
      >
        <Pressable
          role="button"
          aria-label={label}
          hitSlop={6}
          onPress={() => onChoose(action)}
          style={[styles.circle, { backgroundColor: action.color }]}
        >
          <Icon name={action.icon} size={23} color="#FFFFFF" />
        </Pressable>
        <View
          style={[styles.name, isUpper ? styles.above : styles.below, { transform: [{ translateX: lean }] }]}
        >
          <Text numberOfLines={1} maxFontSizeMultiplier={1.1} style={styles.label} aria-hidden>
            {label}
          </Text>
        </View>
      </Animated.View>
    );
  });
}

/** Lies exactly on the button, which the layer covers. It turns while the bolt in it stays upright. */
function Copy({
  frame,
  dark,
  turn,
  onPress,
}: {
  frame: Frame;
  dark: boolean;
  turn: Animated.Value;
  onPress: () => void;
}) {
  const by = (degrees: number) =>
    turn.interpolate({ inputRange: [0, 1], outputRange: ['0deg', `${degrees}deg`] });
  return (
    <Animated.View
      style={[
        styles.copy,
        styles.glow,
        { left: frame.x, top: frame.y, width: frame.width, height: frame.height },
        { transform: [{ rotate: by(135) }] },
      ]}
    >
      <Pressable role="button" aria-label={pick('Cerrar', 'Close')} onPress={onPress}>
        <FabFace dark={dark} iconColor={AMBER} iconRotate={by(-135)} />
      </Pressable>
    </Animated.View>
  );
}

const LIGHT = ['#3BBBA9', '#14998A', '#0F766E', '#0A5A53'] as const;
const DARK = ['#3FD6C3', '#17A998', '#0F8074', '#0B5A53'] as const;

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
  slot: { flex: 1, alignItems: 'center' },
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
  backdrop: { ...FILL, backgroundColor: 'rgba(8,12,17,0.6)' },
  copy: { position: 'absolute', borderRadius: 21 },
  action: { position: 'absolute', width: 80, alignItems: 'center' },
  name: { position: 'absolute', left: -23, right: -23, alignItems: 'center', pointerEvents: 'none' },
  above: { bottom: 56 },
  below: { top: 56 },
  circle: {
    width: 50,
    height: 50,
    borderRadius: 25,
    alignItems: 'center',
    justifyContent: 'center',
    shadowColor: '#000',
    shadowOffset: { width: 0, height: 4 },
    shadowOpacity: 0.3,
    shadowRadius: 8,
    elevation: 6,
  },
  label: {
    overflow: 'hidden',
    paddingHorizontal: 6,
    paddingVertical: 3,
    borderRadius: 9,
    fontSize: 10.5,
    fontFamily: fontFamilyForWeight(600),
    color: '#FFFFFF',
    backgroundColor: 'rgba(8,12,17,0.82)',
  },
});
