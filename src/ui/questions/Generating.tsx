/*
 * Draws the full-page states around a request for a result: working, failed and empty.
 * `Generating` picks between the first two by `error` and owns the animated value behind the
 * progress bar, so the bar doesn't start again from the left when a failure gives way to a new
 * attempt, as long as the component stays mounted. `Middle` gives all three states the same ground
 * and centred column. The phase texts and the bar run on time alone and say nothing about how far
 * the work has come.
 */
import { type ReactNode, useEffect, useState } from 'react';
import { Animated, Easing, StyleSheet, useWindowDimensions, View } from 'react-native';
import Svg, { Circle } from 'react-native-svg';
import { listOr } from '#/core/read';
import { t, tx } from '#/i18n/t';
import { isMotionReduced } from '#/platform/reducedMotion';
import { dimensions, radius, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { FadeInUp, NATIVE_DRIVER, useAnimatedValue, useSpin } from '#/ui/motion';
import { MorningGround } from '#/ui/questions/QuestionPage';
import { useBackHandler } from '#/ui/screen/backHandler';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

/**
 * How long each phase text stays. With three phases, the first one returns after 6.6 seconds.
 */
const PHASE_MS = 2200;
/**
 * The time in which the bar reaches `NEARLY`, not the full width.
 */
const FILL_MS = 9000;
/** The bar stops here until the result has arrived. */
const NEARLY = 0.92;

/**
 * The side of the spinner's square and the diameter of its disc. The ring is 6 smaller: its radius
 * is 61 and half of its stroke of 5 lies outside that, so it ends at 63.5 and isn't cut off at the
 * edge of the drawing, at 64.
 */
const ORBIT = 128;

/** The content in the middle of the page. */
function Middle({ accent, children }: { accent: string; children: ReactNode }) {
  const { background } = useColors();
  // The width of the window is only a first value, so that the ground can be drawn at once.
  // `onLayout` replaces it with the width of the view, also when that changes later.
  const [width, setWidth] = useState(useWindowDimensions().width);
  return (
    <View
      style={[styles.page, { backgroundColor: background }]}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
    >
      <MorningGround share={1} accent={accent} width={width} />
      <FadeInUp style={styles.column}>{children}</FadeInUp>
    </View>
  );
}

/** A light that moves around a circle. */
function Spinner({ accent }: { accent: string }) {
  const colours = useAccentColours(accent);
  const rotate = useSpin(1600);
  // The length of the ring's line, about 383. The dash pattern draws 24% of it, about 92, and then
  // a gap as long as the entire ring, so that exactly one arc is visible.
  const around = Math.PI * (ORBIT - 6);
  return (
    <View style={[styles.spinner, { backgroundColor: colours.soft }]}>
      <Icon name="sparkles" size={44} color={colours.ink} />
      <Animated.View style={[styles.orbit, { transform: [{ rotate }] }]}>
        <Svg width={ORBIT} height={ORBIT} aria-hidden>
          <Circle
            cx={ORBIT / 2}
            cy={ORBIT / 2}
            r={(ORBIT - 6) / 2}
            fill="none"
            stroke={colours.accent}
            strokeWidth={5}
            strokeLinecap="round"
            strokeDasharray={[around * 0.24, around]}
          />
        </Svg>
      </Animated.View>
    </View>
  );
}

/** Shows the phases of the work one after the other. Returns the current one. */
function usePhase(count: number): number {
  const [phase, setPhase] = useState(0);
  useEffect(() => {
    // A single phase has nothing to change to, so it needs no timer.
    if (count < 2) return;
    const timer = setInterval(() => setPhase((now) => now + 1), PHASE_MS);
    return () => clearInterval(timer);
  }, [count]);
  // The counter only grows, and the remainder is taken here. If `count` changes, the index
  // therefore fits the new list at once: a counter of 4 gives 1 with three phases and 0 with two.
  // Zero is handled apart, since a remainder by 0 is NaN.
  return count ? phase % count : 0;
}

function FillingBar({ accent, value }: { accent: string; value: Animated.Value }) {
  const colours = useAccentColours(accent);
  const [width, setWidth] = useState(0);
  // The coloured part is as wide as the track and is shifted left by the share that is still open:
  // in a track of 300, a value of 0.92 gives a shift of -24. The native driver can animate a
  // transform but not a width. The track's hidden overflow cuts off the part outside.
  const translateX = value.interpolate({ inputRange: [0, 1], outputRange: [-width, 0] });
  return (
    <View
      aria-hidden
      style={[styles.track, { backgroundColor: colours.track }]}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
    >
      <Animated.View
        style={[styles.filled, { backgroundColor: colours.accent, transform: [{ translateX }] }]}
      />
    </View>
  );
}

type Props = {
  accent: string;
  title?: string;
  /**
   * Plain sentences or keys of translated texts. If there are none, a default text takes their
   * place.
   */
  phases?: readonly string[];
  /** The reason why there is no result. */
  error: string | null;
  /**
   * The working view returns only when the caller sets `error` back to null.
   */
  onRetry: () => void;
  /**
   * Called by the phone's back button, while working as well as after a failure, and by the link
   * below a failure.
   */
  onClose: () => void;
};

/**
 * Shown while the AI makes a result from the answers, and if that fails. The progress bar continues from the last
 * question.
 */
export function Generating({ accent, title, phases, error, onRetry, onClose }: Props) {
  // There is no cancel button. The phone's back button returns to the answers.
  useBackHandler(onClose);
  // With reduced motion the bar starts where it would stop, so the animation below has no distance
  // to cover.
  const filled = useAnimatedValue(isMotionReduced() ? NEARLY : 0);
  useEffect(() => {
    // Fast at first, then ever slower: after half of the time, 4.5 seconds, the bar has covered
    // 87.5% of its way and stands at about 0.8. It isn't tied to `error`, so it runs on during a
    // failure.
    const filling = Animated.timing(filled, {
      toValue: NEARLY,
      duration: FILL_MS,
      easing: Easing.out(Easing.cubic),
      useNativeDriver: NATIVE_DRIVER,
    });
    filling.start();
    return () => filling.stop();
  }, [filled]);

  // An empty `error` counts as none and shows the working view.
  return error ? (
    <Failed accent={accent} reason={error} onRetry={onRetry} onClose={onClose} />
  ) : (
    <Working accent={accent} title={title} phases={phases} filled={filled} />
  );
}

function Working({
  accent,
  title,
  phases,
  filled,
}: Pick<Props, 'accent' | 'title' | 'phases'> & { filled: Animated.Value }) {
  // Never empty, so the index from `usePhase` always hits a line.
  const lines = listOr<string>(phases).length ? listOr<string>(phases) : ['questionnaire.generating.default'];
  const line = lines[usePhase(lines.length)]!;
  return (
    <Middle accent={accent}>
      <Spinner accent={accent} />
      <Words as="displayMedium" center role="heading" style={styles.title}>
        {title || t('questionnaire.generating.title')}
      </Words>
      <View aria-live="polite" style={styles.phase}>
        <Words as="bodyLarge" tone="secondary" center lines={2}>
          {/* A text without spaces is the key of a translated text. */}
          {/\s/.test(line) ? line : tx(line)}
        </Words>
      </View>
      <FillingBar accent={accent} value={filled} />
      <Words as="bodySmall" tone="tertiary" center>
        {t('questionnaire.generating.hint')}
      </Words>
    </Middle>
  );
}

function Failed({
  accent,
  reason,
  onRetry,
  onClose,
}: Pick<Props, 'accent' | 'onRetry' | 'onClose'> & { reason: string }) {
  // The heading and the reason share one view with the role "alert", so that a screen reader
  // announces both when the failure appears.
  const { dangerLight, dangerInk } = useColors();
  return (
    <Middle accent={accent}>
      <View style={[styles.badge, { backgroundColor: dangerLight }]}>
        <Icon name="alert" size={40} color={dangerInk} />
      </View>
      <View role="alert" style={styles.said}>
        <Words as="displayMedium" center role="heading">
          {t('questionnaire.error.title')}
        </Words>
        <Words as="bodyLarge" tone="secondary" center>
          {reason}
        </Words>
      </View>
      <PrimaryButton
        size="lg"
        fullWidth
        title={t('common.retry')}
        trailingIcon="refresh"
        tint={accent}
        onPress={onRetry}
      />
      <ScalePressable dim={0.6} onPress={onClose} style={styles.link}>
        <Words tone="secondary" style={styles.underlined}>
          {t('common.close')}
        </Words>
      </ScalePressable>
    </Middle>
  );
}

/** Shown if the answers lead to no result. */
export function Nothing({ accent }: { accent: string }) {
  const { ink } = useAccentColours(accent);
  return (
    <Middle accent={accent}>
      <Icon name="help-circle-outline" size={48} color={ink} />
      <Words as="bodyLarge" tone="secondary" center>
        {t('questionnaire.empty')}
      </Words>
    </Middle>
  );
}

/**
 * `orbit` covers `spinner` exactly, so that the arc turns about the centre of the disc.
 */
const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: spacing.xl },
  column: { width: '100%', maxWidth: 400, alignItems: 'center', gap: spacing.md },
  spinner: {
    width: ORBIT,
    height: ORBIT,
    borderRadius: ORBIT / 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
  orbit: { position: 'absolute', top: 0, left: 0 },
  title: { marginTop: spacing.lg },
  /** Enough height for two lines, so that nothing moves when the text gets longer. */
  phase: { minHeight: 48, justifyContent: 'center' },
  track: {
    alignSelf: 'stretch',
    height: 8,
    borderRadius: radius.pill,
    overflow: 'hidden',
    marginBottom: spacing.xs,
  },
  filled: { height: 8, borderRadius: radius.pill },
  badge: { width: 88, height: 88, borderRadius: 44, alignItems: 'center', justifyContent: 'center' },
  said: { gap: spacing.sm, marginBottom: spacing.md },
  link: { minHeight: dimensions.touchMin, justifyContent: 'center', paddingHorizontal: 20 },
  underlined: { textDecorationLine: 'underline' },
});
