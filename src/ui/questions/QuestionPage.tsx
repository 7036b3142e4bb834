import { type ReactNode, useEffect, useRef, useState } from 'react';
import { Animated, Easing, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { clamp } from '#/core/read';
import { t } from '#/i18n/t';
import { DRAWN_STATUS_BAR, skyAt } from '#/theme/ground';
import { dimensions, motion, radius, spacing } from '#/theme/tokens';
import { useAccent, useAccentColours } from '#/ui/accent';
import { PrimaryButton, type PrimaryButtonProps } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { FadeInUp, useFollowing } from '#/ui/motion';
import { useBackHandler } from '#/ui/screen/backHandler';
import { FrameContext, frameOf, useIsLow } from '#/ui/screen/frame';
import { Land, Sky } from '#/ui/screen/Ground';
import { KeyboardRoom } from '#/ui/screen/KeyboardRoom';
import { usePageHeading } from '#/ui/screen/pageHeading';
import { useSettled } from '#/ui/secondTap';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { Village } from './Village';

const SUN = 30;
const TRACK = 6;
const HEADER = 48;
/** The height of the progress bar in the drawing of the sky. */
const SUN_HEIGHT = DRAWN_STATUS_BAR + 10 + HEADER / 2;

/** The sky of the first question shows the sunrise, that of the last one full daylight. */
const hourAt = (share: number) => 7 + 3 * share;

/** A progress bar with a sun that moves along it. */
export function SunProgress({
  share,
  label,
  accent,
  onSun,
}: {
  share: number;
  label: string;
  accent?: string;
  /** Called with the position of the bar in the window. */
  onSun: (line: { x: number; width: number }) => void;
}) {
  const colors = useColors();
  const colours = useAccentColours(accent || colors.primary);
  const [width, setWidth] = useState(0);
  const walked = useFollowing(share, motion.duration.base, Easing.out(Easing.cubic));
  const along = (from: number, to: number) =>
    walked.interpolate({ inputRange: [0, 1], outputRange: [from, to] });
  const { sun } = skyAt(hourAt(share), colors.isDark);

  return (
    <View
      role="progressbar"
      aria-label={label}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={Math.round(share * 100)}
      style={styles.progress}
      onLayout={({ nativeEvent: { layout } }) => {
        setWidth(layout.width);
        onSun({ x: layout.x, width: layout.width });
      }}
    >
      <View style={[styles.track, { backgroundColor: colors.surface }]}>
        {width > 0 && (
          <Animated.View
            style={[
              styles.walked,
              { backgroundColor: colours.accent, transform: [{ translateX: along(-width, 0) }] },
            ]}
          />
        )}
      </View>
      {width > 0 && (
        <Animated.View
          style={[
            styles.sun,
            { backgroundColor: sun, transform: [{ translateX: along(-SUN / 2, width - SUN / 2) }] },
          ]}
        />
      )}
    </View>
  );
}

/** The position of the sun on the progress bar, from which the sky gets its light. */
export function useSunLine(share: number) {
  const [line, setLine] = useState({ x: 0, width: 0 });
  return { sun: { x: line.x + line.width * share, y: SUN_HEIGHT }, onSun: setLine };
}

/**
 * Ignores taps for a moment after each change of page, so that a double tap doesn't skip a question or leave the
 * questionnaire.
 */
export const useCalmPage = (at: number) => (useSettled(at) ? null : styles.untouched);

/** The morning sky and the hills behind the questions. */
export function MorningGround({
  share,
  accent,
  width,
  sun,
  village,
}: {
  /** The share of the questions that are answered, from 0 to 1. */
  share: number;
  accent?: string;
  width: number;
  /** The position of the sun, if it is drawn elsewhere. */
  sun?: { x: number; y: number };
  /**
   * Houses in place of the hills: `top` is the height in the window where they begin, `ends` where the ground fades
   * out, `lit` how many have light.
   */
  village?: { top: number; ends: number; lit: number } | null;
}) {
  const colors = useColors();
  const { section } = useAccent();
  const colours = useAccentColours(accent || colors.primary);
  const insets = useSafeAreaInsets();
  const shift = Math.max(insets.top, spacing.lg) - DRAWN_STATUS_BAR;
  if (village)
    return (
      <>
        <View style={[styles.ground, { top: shift }]}>
          <Sky
            hour={hourAt(share)}
            colours={colours}
            land={section}
            width={width}
            sun={sun}
            lower={village.top - shift - HORIZON}
          />
        </View>
        <View style={[styles.ground, { top: village.top }]}>
          <Village lit={village.lit} width={width} ends={village.ends} />
        </View>
      </>
    );
  return (
    <View style={[styles.ground, { top: shift }]}>
      <Sky hour={hourAt(share)} colours={colours} land={section} width={width} sun={sun} />
      <View style={styles.land}>
        <Land colours={colours} width={width} />
      </View>
    </View>
  );
}

/** How far the sky extends below the top of the village. */
const HORIZON = 60;
/** How many houses can have light in their windows. The user's own always has it. */
const HOUSES = 5;
/** The distance between the text and the village. It is larger if there are no answers between them. */
const ABOVE_LAND = 18;
const ABOVE_LAND_ALONE = 64;
const LEAST_LAND = 200;
/** On a shorter phone the village moves closer to the text, so that it keeps this height. */
const GOOD_LAND = 330;

/**
 * The position of the village, between the answers and the button. Null if the answers take more than half of the page.
 */
function useVillage(isWanted: boolean, begin: number, most: number, at: number, count: number) {
  const { height } = useWindowDimensions();
  const [words, setWords] = useState(0);
  const [foot, setFoot] = useState(0);
  const free = height - foot - begin - words;
  const gap = clamp(free - GOOD_LAND, ABOVE_LAND, most);
  const top = begin + words + gap;
  const room = free - gap;
  const isThere = isWanted && words > 0 && foot > 0 && top < height * 0.56 && room > LEAST_LAND;
  const lit = 1 + Math.round(((HOUSES - 1) * at) / Math.max(1, count - 1));
  return { village: isThere ? { top, ends: Math.min(400, room), lit } : null, setWords, setFoot };
}

type Props = {
  /** The current page, from 0, and the number of pages. */
  at: number;
  count: number;
  /** The progress from 0 to 1. If it is given, there is only the progress bar and no number. */
  share?: number;
  onBack?: () => void;
  /** Set if the first page follows other questions. The phone's back button then returns to them. */
  isContinued?: boolean;
  /** Who asks and why, shown above the question. */
  title?: string;
  subtitle?: string;
  question?: string;
  help?: string;
  accent?: string;
  /** The button that continues; `disabled` until the question is answered. */
  next: Pick<
    PrimaryButtonProps,
    | 'title'
    | 'onPress'
    | 'disabled'
    | 'loading'
    | 'leadingIcon'
    | 'trailingIcon'
    | 'tone'
    | 'accessibilityLabel'
  >;
  /**
   * Continues without an answer. Null if there is an answer: the space for the button stays, so that the one above it
   * doesn't move.
   */
  onSkip?: (() => void) | null;
  /** Closes the questionnaire. */
  onClose?: () => void;
  /** Shown above the question, for example a preview of the result. */
  above?: ReactNode;
  /** Shows a village below the question, in which each answer lights a house. */
  hasVillage?: boolean;
  /** The field for a short answer, directly above the button. */
  field?: ReactNode;
  /** The controls for the answer. */
  children?: ReactNode;
};

/** The layout of all questionnaires, with one question per page. It fills its parent. */
export function QuestionPage({
  at,
  count,
  share: given,
  onBack,
  isContinued = false,
  title,
  subtitle,
  question,
  help,
  accent,
  next,
  onSkip,
  onClose,
  above,
  hasVillage = false,
  field,
  children,
}: Props) {
  const colors = useColors();
  const colours = useAccentColours(accent || colors.primary);
  const insets = useSafeAreaInsets();
  const window = useWindowDimensions();
  const [width, setWidth] = useState(window.width);
  const page = useRef<ScrollView>(null);
  const heading = usePageHeading(at);
  const untouched = useCalmPage(at);
  const frame = frameOf(width, true, Math.max(insets.left, insets.right));
  const isLow = useIsLow();
  const top = Math.max(insets.top, spacing.lg);
  const share = given ?? (count > 0 ? (at + 1) / count : 1);
  const { sun, onSun } = useSunLine(share);
  useBackHandler(at > 0 || isContinued ? onBack : undefined);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each page starts at the top
  useEffect(() => page.current?.scrollTo({ y: 0, animated: false }), [at]);

  const begin = top + 10 + HEADER + spacing.xxl;
  const gap = field ? ABOVE_LAND_ALONE : ABOVE_LAND;
  const { village, setWords, setFoot } = useVillage(hasVillage, begin, gap, at, count);

  const counted = t('questionProgress.stepCount', { current: at + 1, total: count });
  return (
    <FrameContext.Provider value={frame}>
      <View
        style={[styles.fill, { backgroundColor: colors.background }]}
        onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      >
        <MorningGround share={share} accent={accent} width={width} sun={sun} village={village} />
        <KeyboardRoom role="main" style={styles.fill}>
          <View style={[styles.header, untouched, { marginTop: top + 10, paddingHorizontal: frame.gutter }]}>
            {onBack ? (
              <RoundButton
                icon="chevron-back"
                size={22}
                color={colours.ink}
                label={t(at > 0 ? 'common.back' : 'common.cancel')}
                onPress={onBack}
              />
            ) : (
              <View style={styles.noBack} />
            )}
            <SunProgress
              share={share}
              label={given === undefined ? counted : t('questionProgress.progress')}
              accent={accent}
              onSun={onSun}
            />
            <Words
              as="caption"
              aria-hidden
              color={colours.ink}
              style={onClose ? styles.beside : styles.count}
            >
              {given === undefined ? counted : ''}
            </Words>
            {onClose ? <RoundButton icon="close" label={t('common.close')} onPress={onClose} /> : null}
          </View>
          <ScrollView
            ref={page}
            style={styles.fill}
            contentContainerStyle={[styles.page, { paddingHorizontal: frame.gutter }]}
            showsVerticalScrollIndicator={false}
            keyboardShouldPersistTaps="handled"
          >
            {above}
            <View onLayout={({ nativeEvent }) => setWords(nativeEvent.layout.height)}>
              <FadeInUp key={`question ${at}`} delay={20} style={styles.words}>
                {title ? (
                  <Words as="h4" color={colours.ink}>
                    {title}
                  </Words>
                ) : null}
                {subtitle ? (
                  <Words as="bodySmall" tone="secondary" style={styles.subtitle}>
                    {subtitle}
                  </Words>
                ) : null}
                {question ? (
                  <Words ref={heading} as={field ? 'displayLarge' : 'displayMedium'} role="heading">
                    {question}
                  </Words>
                ) : null}
                {help ? (
                  <Words tone="secondary" style={styles.help}>
                    {help}
                  </Words>
                ) : null}
              </FadeInUp>
              <FadeInUp key={`answers ${at}`} delay={80} style={styles.answers}>
                {children}
              </FadeInUp>
            </View>
          </ScrollView>
          <View
            onLayout={({ nativeEvent }) => setFoot(nativeEvent.layout.height)}
            style={[
              styles.footer,
              isLow && styles.lowFooter,
              untouched,
              { paddingHorizontal: frame.gutter, paddingBottom: Math.max(insets.bottom, spacing.lg) },
            ]}
          >
            {field ? <View style={isLow && styles.fill}>{field}</View> : null}
            <View style={isLow && !field && styles.fill}>
              <PrimaryButton
                size="lg"
                fullWidth
                tint={accent}
                {...next}
                variant={next.disabled && !next.loading ? 'resting' : undefined}
              />
            </View>
            {onSkip ? (
              <ScalePressable
                aria-label={t('questionProgress.skipStep')}
                dim={0.6}
                onPress={onSkip}
                style={[styles.skip, isLow && styles.lowSkip]}
              >
                <Words tone="secondary">{t('common.skip')}</Words>
              </ScalePressable>
            ) : onSkip === null ? (
              isLow ? null : (
                <View style={styles.skip} />
              )
            ) : null}
          </View>
        </KeyboardRoom>
      </View>
    </FrameContext.Provider>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  untouched: { pointerEvents: 'none' },
  ground: { position: 'absolute', left: 0, right: 0, pointerEvents: 'none' },
  land: { position: 'absolute', top: 0, left: 0 },
  header: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, minHeight: HEADER },
  progress: { flex: 1, height: SUN, justifyContent: 'center', marginRight: spacing.md },
  track: { height: TRACK, borderRadius: radius.pill, overflow: 'hidden' },
  walked: { height: TRACK, borderRadius: radius.pill },
  sun: { position: 'absolute', left: 0, width: SUN, height: SUN, borderRadius: SUN / 2 },
  /** Without a back button, the progress bar begins at the left edge of the text. */
  noBack: { width: SUN / 2 },
  count: { paddingRight: spacing.cardPad, fontSize: 13 },
  beside: { fontSize: 13 },
  page: { flexGrow: 1, paddingTop: spacing.xxl, paddingBottom: spacing.lg },
  words: { paddingHorizontal: spacing.cardPad, gap: spacing.xs },
  subtitle: { marginBottom: spacing.xs },
  help: { fontSize: 15 },
  answers: { gap: spacing.sm, marginTop: spacing.lg },
  footer: { paddingTop: spacing.sm, gap: spacing.md },
  /** A low window has no room for three rows below the question. */
  lowFooter: { flexDirection: 'row', alignItems: 'center' },
  lowSkip: { marginTop: 0, paddingHorizontal: spacing.sm },
  skip: {
    alignSelf: 'center',
    justifyContent: 'center',
    minHeight: dimensions.touchMin,
    marginTop: -spacing.sm,
    paddingHorizontal: 20,
  },
});
