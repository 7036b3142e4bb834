import type { ReactNode } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { spacing } from '#/theme/tokens';
import { BackButton } from '#/ui/buttons/BackButton';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

type Props = {
  title?: string;
  subtitle?: string;
  back?: boolean;
  right?: ReactNode;
  accent?: string;
  /** How far the page has scrolled: the bar folds into one line with it. */
  scrollY?: Animated.Value;
  threshold?: number;
};

/** How the bar folds over a way of `threshold`. */
export function folding(scrollY: Animated.Value, threshold: number) {
  const along = (inputRange: number[], outputRange: number[]) =>
    scrollY.interpolate({
      inputRange: inputRange.map((share) => share * threshold),
      outputRange,
      extrapolate: 'clamp',
    });
  return {
    large: {
      opacity: along([0, 0.6, 1], [1, 0.6, 0]),
      transform: [{ translateY: along([0, 1], [0, -8]) }, { scale: along([0, 1], [1, 0.94]) }],
    },
    compact: { opacity: along([0.6, 1], [0, 1]) },
    shadow: { opacity: along([0.5, 1], [0, 1]) },
  };
}

/** A title over a page that has no sky. */
export function TopBar({ title, subtitle, back = false, right, accent, scrollY, threshold = 64 }: Props) {
  const colors = useColors();
  const fold = scrollY && folding(scrollY, threshold);
  const actions = right ? <View style={styles.right}>{right}</View> : null;

  return (
    <View style={[styles.bar, { backgroundColor: colors.frostedOverlay }]}>
      {fold ? (
        <Animated.View style={[styles.shadow, { backgroundColor: colors.background }, fold.shadow]} />
      ) : null}
      <Animated.View style={[styles.row, fold?.large]}>
        {back ? <BackButton color={accent} /> : null}
        <View style={styles.words}>
          <Words as="displayMedium" role="heading" lines={2}>
            {title}
          </Words>
          {subtitle ? (
            <Words as="bodySmall" tone="secondary" lines={2} style={styles.subtitle}>
              {subtitle}
            </Words>
          ) : null}
        </View>
        {actions}
      </Animated.View>
      {fold ? (
        <Animated.View style={[styles.row, styles.compact, fold.compact]}>
          {back ? <BackButton color={accent} /> : null}
          <Words as="h3" aria-hidden lines={1} style={styles.words}>
            {title}
          </Words>
          {actions}
        </Animated.View>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { paddingVertical: spacing.md, paddingHorizontal: spacing.xl },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  words: { flex: 1 },
  subtitle: { marginTop: 4 },
  right: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  compact: {
    position: 'absolute',
    top: 8,
    left: spacing.xl,
    right: spacing.xl,
    minHeight: 40,
    pointerEvents: 'box-none',
  },
  shadow: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    height: 1,
    pointerEvents: 'none',
    shadowColor: '#17332F',
    shadowOpacity: 0.1,
    shadowRadius: 16,
    shadowOffset: { width: 0, height: 4 },
    elevation: 4,
  },
});
