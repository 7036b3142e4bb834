import { useEffect, useMemo } from 'react';
import { Animated, Dimensions, Modal, ScrollView, StyleSheet, Text, View } from 'react-native';
import { textList } from '#/core/read';
import { t } from '#/i18n/t';
import { vibrate } from '#/platform/haptics';
import { isMotionReduced } from '#/platform/reducedMotion';
import { fontFamilyForWeight } from '#/theme/fonts';
import { radius, spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { NATIVE_DRIVER, useAnimatedValue, useLoop, useReducedMotion } from '#/ui/motion';
import { FILL } from '#/ui/screen/layout';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

const { width: WIDTH, height: HEIGHT } = Dimensions.get('window');
const COUNT = 18;
const OUTSIDE = 60;

export type Particle = { emoji: string; delay: number; x: number; drift: number; duration: number };

/** Scattered by arithmetic, not by chance, so that praise looks the same whenever it is given. */
const particlesOf = (emojis: readonly string[], width = WIDTH): Particle[] =>
  Array.from({ length: COUNT }, (_, k) => ({
    emoji: emojis[k % emojis.length]!,
    delay: (k * 137) % 1400,
    x: (((k * 79) % 100) / 100) * (width - 40) + 8,
    drift: ((k * 53) % 120) - 60,
    duration: 3000 + ((k * 211) % 1800),
  }));

function Falling({ emoji, delay, x, drift, duration }: Particle) {
  const fall = useLoop(0, [
    { to: 1, ms: duration, wait: delay },
    { to: 0, ms: 0 },
  ]);
  const along = <Out extends string | number>(from: Out, to: Out) =>
    fall.interpolate({ inputRange: [0, 1], outputRange: [from, to] as string[] | number[] });
  const transform = [
    { translateY: along(-OUTSIDE, HEIGHT + OUTSIDE) },
    { translateX: along(0, drift) },
    { rotate: along('0deg', drift > 0 ? '360deg' : '-360deg') },
  ];
  return (
    <Animated.View style={[styles.particle, { left: x, transform }]}>
      <Text allowFontScaling={false} style={styles.particleText}>
        {emoji}
      </Text>
    </Animated.View>
  );
}

type Props = {
  visible: boolean;
  /** The owner clears `visible`. */
  onClose?: () => void;
  emoji?: string;
  /** What falls. */
  emojis?: readonly string[];
  title?: string;
  message?: string;
  details?: readonly string[];
  ctaLabel?: string;
};

/** A moment of praise for something that mattered. */
export function CelebrationOverlay({ visible, onClose, ...praise }: Props) {
  if (!visible) return null;
  return (
    <Modal
      visible
      transparent
      animationType="fade"
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={onClose}
    >
      <Praise {...praise} onClose={onClose} />
    </Modal>
  );
}

function Praise({
  onClose,
  emoji = '🎉',
  emojis,
  title,
  message,
  details,
  ctaLabel,
}: Omit<Props, 'visible'>) {
  const colors = useColors();
  const isStill = useReducedMotion();
  const scale = useAnimatedValue(isMotionReduced() ? 1 : 0.8);
  const falling = (emojis?.length ? emojis : [emoji, '✨', '🎊', '⭐']).join(' ');
  const particles = useMemo(() => particlesOf(falling.split(' ')), [falling]);
  const chips = textList(details);
  const label = ctaLabel || t('celebration.continue');

  useEffect(() => {
    vibrate([0, 35, 60, 35]);
    if (isMotionReduced()) return;
    Animated.spring(scale, { toValue: 1, friction: 5, tension: 90, useNativeDriver: NATIVE_DRIVER }).start();
  }, [scale]);

  return (
    <View style={[FILL, { backgroundColor: colors.overlay }]} accessibilityViewIsModal>
      <View aria-hidden style={[FILL, styles.sky]}>
        {isStill ? null : particles.map((particle, at) => <Falling key={at} {...particle} />)}
      </View>
      <ScrollView contentContainerStyle={styles.centre} bounces={false}>
        <Animated.View
          style={[
            styles.card,
            { backgroundColor: colors.surface, borderColor: colors.border, transform: [{ scale }] },
          ]}
        >
          <Text allowFontScaling={false} aria-hidden style={styles.emoji}>
            {emoji}
          </Text>
          <Words as="h1" role="heading" center>
            {title || t('celebration.defaultTitle')}
          </Words>
          {chips.length > 0 ? (
            <View style={styles.chips}>
              {chips.map((chip) => (
                <View key={chip} style={[styles.chip, { backgroundColor: colors.primarySoft }]}>
                  <Words as="caption" center tone="primary" style={styles.chipText}>
                    {chip}
                  </Words>
                </View>
              ))}
            </View>
          ) : null}
          {message ? (
            <Words tone="secondary" center>
              {message}
            </Words>
          ) : null}
          <PrimaryButton title={label} size="lg" fullWidth onPress={onClose} style={styles.button} />
        </Animated.View>
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  sky: { overflow: 'hidden', pointerEvents: 'none' },
  particle: { position: 'absolute', top: 0 },
  particleText: { fontSize: 26 },
  centre: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', padding: spacing.lg },
  card: {
    width: '100%',
    maxWidth: 360,
    alignItems: 'center',
    gap: spacing.md,
    padding: spacing.xl,
    borderWidth: 1,
    borderRadius: radius.xxxl,
  },
  emoji: { fontSize: 56, lineHeight: 64 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: spacing.sm },
  chip: { paddingVertical: 6, paddingHorizontal: 12, borderRadius: radius.pill },
  chipText: { fontFamily: fontFamilyForWeight(800) },
  button: { marginTop: spacing.sm },
});
