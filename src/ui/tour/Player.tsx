import { type ReactNode, useMemo, useRef, useState } from 'react';
import { Animated, PanResponder, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { SafeAreaInsetsContext, useSafeAreaInsets } from 'react-native-safe-area-context';
import type { DemoStep } from '#/data/tours';
import { pick, pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { vibrate } from '#/platform/haptics';
import { dimensions, radius, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { NATIVE_DRIVER, useAnimatedValue, useEnter } from '#/ui/motion';
import { MorningGround, SunProgress, useCalmPage, useSunLine } from '#/ui/questions/QuestionPage';
import { useIsLow } from '#/ui/screen/frame';
import { SheetLayer } from '#/ui/sheets/SheetLayer';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useTheme } from '#/ui/theme';
import { DemoIllo } from './DemoIllo';
import { AmbientGlow, FloatingSparks } from './Glow';
import type { SectionDemoProps } from './SectionDemo';

const MOST_HEIGHT = 680;
/** The height of the text below the picture, if there are bullet points or a tip, or a second button. */
const WITH_POINTS = 475;
const WITH_ACTION = 395;
/** The picture's maximum height as a share of its width. */
const MOST_OF_WIDTH = 0.58;

/** One step forward or back. */
type Way = 1 | -1;

/** How far the finger has to move sideways. */
const MIN_DISTANCE = 55;
/** How far the first page follows a swipe to the right, where nothing comes before it. */
const RESISTANCE = 0.35;

/** The page follows the finger. When it is released, the tour moves to the next or previous step. */
function useSwipe(isFirst: boolean, go: (way: Way) => void) {
  const drag = useAnimatedValue(0);
  const latest = useRef({ isFirst, go });
  latest.current = { isFirst, go };
  const [swipe] = useState(() => {
    const settle = () =>
      Animated.spring(drag, {
        toValue: 0,
        tension: 140,
        friction: 16,
        useNativeDriver: NATIVE_DRIVER,
      }).start();
    return PanResponder.create({
      onMoveShouldSetPanResponder: (_, { dx, dy }) => Math.abs(dx) > 12 && Math.abs(dx) > 1.4 * Math.abs(dy),
      onPanResponderMove: (_, { dx }) =>
        drag.setValue(latest.current.isFirst && dx > 0 ? RESISTANCE * dx : dx),
      onPanResponderRelease: (_, { dx }) => {
        settle();
        if (Math.abs(dx) > MIN_DISTANCE) latest.current.go(dx < 0 ? 1 : -1);
      },
      onPanResponderTerminate: settle,
    }).panHandlers;
  });
  return { drag, swipe };
}

/** Moves its children in from the side from which the new step comes. */
function Arriving({
  way,
  distance,
  from = 1,
  children,
}: {
  way: Way;
  distance: number;
  /** The scale at the beginning. */
  from?: number;
  children: ReactNode;
}) {
  const there = useEnter(0);
  const reach = (start: number, end: number) =>
    there.interpolate({ inputRange: [0, 1], outputRange: [start, end] });
  const transform = [{ translateX: reach(way * distance, 0) }, { scale: reach(from, 1) }];
  return <Animated.View style={{ opacity: there, transform }}>{children}</Animated.View>;
}

function Said({ step, place, accent }: { step: DemoStep; place: string; accent?: string }) {
  const colours = useAccentColours(accent);
  const { t: title, d: text } = pick(step.es, step.en);
  return (
    <View style={styles.said}>
      {place ? (
        <Words as="label" color={colours.ink}>
          {place}
        </Words>
      ) : null}
      <Words as="displayMedium" role="heading">
        {title}
      </Words>
      <Words as="bodyLarge" tone="secondary">
        {text}
      </Words>
      {step.bullets?.slice(0, 3).map((bullet) => (
        <View key={bullet.es} style={styles.point}>
          <Icon name="checkmark-circle" size={18} color={colours.accent} style={styles.sign} />
          <Words style={styles.grow}>{pickText(bullet)}</Words>
        </View>
      ))}
      {step.tip ? (
        <View style={[styles.point, styles.tip, { backgroundColor: colours.soft }]}>
          <Icon name="bulb" size={18} color={colours.accent} style={styles.sign} />
          <Words as="bodySmall" style={styles.grow}>
            {pickText(step.tip)}
          </Words>
        </View>
      ) : null}
    </View>
  );
}

/** Shows the steps one after the other, each with an animated picture and some text. */
export function Player({ visible, steps, accent, eyebrow, onDone, onAction }: SectionDemoProps) {
  const { colors, mode } = useTheme();
  const { ink } = useAccentColours(accent);
  const window = useWindowDimensions();
  const { bottom } = useSafeAreaInsets();
  const [{ at: wanted, way }, setPlace] = useState<{ at: number; way: Way }>({ at: 0, way: 1 });
  const [end, setEnd] = useState<'finished' | 'left' | null>(null);
  const at = Math.min(wanted, steps.length - 1);
  const step = steps[at]!;
  const isLast = at === steps.length - 1;
  const share = (at + 1) / steps.length;
  const { sun, onSun } = useSunLine(share);
  const untouched = useCalmPage(at);

  const go = (by: Way) => {
    if (at + by < 0) return;
    if (by === 1 && isLast) return setEnd('finished');
    vibrate(8);
    setPlace({ at: at + by, way: by });
  };
  const { drag, swipe } = useSwipe(at === 0, go);

  /** Resets the tour when it has disappeared, so that it starts from the beginning the next time. */
  const gone = () => {
    setPlace({ at: 0, way: 1 });
    setEnd(null);
    if (end) onDone(end === 'finished');
  };

  const height = Math.min(Math.round(window.height * 0.9), MOST_HEIGHT);
  const width = Math.min(window.width, dimensions.columnMax);
  const isLow = useIsLow();
  const action = onAction && step.action;
  const needs = step.bullets?.length || step.tip ? WITH_POINTS : action ? WITH_ACTION : 0;
  const stage = Math.max(130, Math.min(height * 0.42, height - needs));
  const count = t('tour.step', { current: at + 1, total: steps.length });
  const place = [eyebrow && pickText(eyebrow), steps.length > 1 && count].filter(Boolean).join(' · ');
  // The sheet doesn't reach the status bar, so there is no safe area at its top.
  const inside = useMemo(() => ({ top: 0, right: 0, left: 0, bottom }), [bottom]);

  return (
    <SheetLayer
      visible={visible && !end}
      onClose={() => setEnd('left')}
      onGone={gone}
      travel={height}
      label={eyebrow && pickText(eyebrow)}
    >
      {({ shift, pull, onLayout }) => (
        <Animated.View
          onLayout={onLayout}
          style={[
            styles.sheet,
            { height, width, backgroundColor: colors.background, transform: [{ translateY: shift }] },
          ]}
        >
          <SafeAreaInsetsContext.Provider value={inside}>
            <MorningGround share={share} accent={accent} width={width} sun={sun} />
            <View style={[styles.handle, { backgroundColor: colors.borderStrong }]} />
            <View {...pull} style={[styles.header, untouched]}>
              {at > 0 ? (
                <RoundButton
                  icon="chevron-back"
                  size={22}
                  color={ink}
                  label={t('common.back')}
                  onPress={() => go(-1)}
                />
              ) : (
                <View style={styles.noBack} />
              )}
              <SunProgress share={share} label={count} accent={accent} onSun={onSun} />
              <ScalePressable haptic={10} dim={0.6} onPress={() => setEnd('left')} style={styles.skip}>
                <Words as="h4" color={ink}>
                  {t('common.skip')}
                </Words>
              </ScalePressable>
            </View>
            <Animated.View style={[styles.grow, { transform: [{ translateX: drag }] }]} {...swipe}>
              <ScrollView bounces={false} showsVerticalScrollIndicator={false}>
                {/* In a low window there is only room for the words. */}
                {isLow ? null : (
                  <View style={[styles.stage, { height: stage }]}>
                    <AmbientGlow accent={accent} mode={mode} height={stage} />
                    <FloatingSparks accent={accent} />
                    <Arriving key={step.illo ?? step.icon} way={way} distance={70} from={0.9}>
                      <DemoIllo
                        name={step.illo}
                        icon={step.icon}
                        highlight={step.highlight}
                        accent={accent ?? colors.primary}
                        height={Math.min(stage, width * MOST_OF_WIDTH)}
                      />
                    </Arriving>
                  </View>
                )}
                {/* Read by screen readers whenever the step changes. */}
                <View aria-live="polite">
                  <Arriving key={at} way={way} distance={34}>
                    <Said step={step} place={place} accent={accent} />
                  </Arriving>
                </View>
              </ScrollView>
            </Animated.View>
            <View style={[styles.footer, untouched, { paddingBottom: Math.max(bottom, spacing.lg) }]}>
              {action ? (
                <PrimaryButton
                  variant="outline"
                  fullWidth
                  tint={accent}
                  leadingIcon="open-outline"
                  title={pickText(action)}
                  onPress={() => {
                    onAction(action.route);
                    setEnd('left');
                  }}
                />
              ) : null}
              <PrimaryButton
                size="lg"
                fullWidth
                haptic={false}
                tint={accent}
                title={t(isLast ? 'tour.start' : 'common.next')}
                leadingIcon={isLast ? 'checkmark' : undefined}
                trailingIcon={isLast ? undefined : 'arrow-forward'}
                onPress={() => go(1)}
              />
            </View>
          </SafeAreaInsetsContext.Provider>
        </Animated.View>
      )}
    </SheetLayer>
  );
}

const styles = StyleSheet.create({
  sheet: {
    borderTopLeftRadius: radius.xl,
    borderTopRightRadius: radius.xl,
    overflow: 'hidden',
  },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    minHeight: 78,
    paddingTop: 30,
    paddingHorizontal: spacing.screenPad,
  },
  handle: {
    position: 'absolute',
    top: 12,
    alignSelf: 'center',
    width: 44,
    height: 5,
    borderRadius: radius.pill,
  },
  noBack: { width: 40 },
  skip: { justifyContent: 'center', minHeight: dimensions.touchMin, paddingHorizontal: spacing.sm },
  stage: { alignItems: 'center', justifyContent: 'center', overflow: 'visible' },
  said: { gap: spacing.sm, paddingHorizontal: spacing.xl, paddingTop: spacing.sm, paddingBottom: spacing.lg },
  point: { flexDirection: 'row', gap: spacing.sm },
  /** Aligns the icon with the first line. */
  sign: { marginTop: 1 },
  tip: { marginTop: spacing.xs, paddingVertical: 10, paddingHorizontal: spacing.md, borderRadius: radius.lg },
  grow: { flex: 1 },
  footer: { gap: spacing.sm, paddingTop: spacing.sm, paddingHorizontal: spacing.screenPad },
});
