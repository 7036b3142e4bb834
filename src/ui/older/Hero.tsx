import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewProps, type ViewStyle } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { fontFamilyForWeight } from '#/theme/fonts';
import { crest, DRAWN_WIDTH } from '#/theme/ground';
import { dimensions, gradientStops, radius, spacing, type Theme } from '#/theme/tokens';
import { useAccent, useAccentColours } from '#/ui/accent';
import { ScalePressable, Tappable } from '#/ui/buttons/ScalePressable';
import { FILL } from '#/ui/screen/layout';
import { HillContext } from '#/ui/surfaces/hillContext';
import { Icon, type IconName } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useTheme, useThemedStyles } from '#/ui/theme';

const CREST = 57;

/** The hill of a section, small enough for a card: a strip of sky, its crest, and the gradient below. */
export function HeroGradient({ gradient }: { gradient?: { colors?: readonly string[] } }) {
  const { gradients } = useTheme();
  const { section } = useAccent();
  const { soft } = useAccentColours();
  const stops = gradientStops(gradient ?? gradients.hero, 4, ['#06060B', '#15151E', '#1B1B26']);
  return (
    <View style={[styles.backdrop, { backgroundColor: soft }]}>
      <Svg
        width="100%"
        height={CREST}
        viewBox={`0 0 ${DRAWN_WIDTH} ${CREST}`}
        preserveAspectRatio="none"
        aria-hidden
      >
        <Path d={crest(section)} fill={stops[0]} />
      </Svg>
      <LinearGradient colors={stops} style={styles.slope} />
    </View>
  );
}

export type CallToAction = { label: string; icon?: IconName | (string & {}); onPress?: () => void };

const makePill = ({ colors, typography }: Theme) =>
  StyleSheet.create({
    pill: {
      flexDirection: 'row',
      alignItems: 'center',
      alignSelf: 'flex-start',
      gap: 6,
      marginTop: spacing.md,
      paddingVertical: 10,
      paddingHorizontal: spacing.md,
      borderRadius: radius.pill,
      backgroundColor: 'rgba(244,236,221,0.92)',
    },
    label: {
      ...typography.h4,
      fontFamily: fontFamilyForWeight(800),
      fontSize: 14,
      letterSpacing: 0.1,
      color: colors.inkDeep,
    },
  });

export function CTAPill({ label, icon, onPress }: CallToAction) {
  const pill = useThemedStyles(makePill);
  const { colors } = useTheme();
  return (
    <ScalePressable
      accessibilityLabel={label}
      hitSlop={dimensions.hitSlop}
      onPress={onPress}
      dim={0.85}
      style={pill.pill}
    >
      <Words as="h4" lines={1} color={colors.inkDeep} style={pill.label}>
        {label}
      </Words>
      {icon && <Icon name={icon} size={16} color={colors.inkDeep} />}
    </ScalePressable>
  );
}

/** A large card that invites: one sentence, what it costs, one step. */
export function Hero({
  eyebrow,
  title,
  subtitle,
  gradient,
  onPress,
  cta,
  tall = false,
  children,
  style,
  ...rest
}: Omit<ViewProps, 'style' | 'children'> & {
  eyebrow?: string;
  title?: string;
  subtitle?: string;
  gradient?: { colors?: readonly string[] };
  onPress?: () => void;
  cta?: CallToAction;
  tall?: boolean;
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
}) {
  const { colors } = useTheme();
  const look = [styles.card, { minHeight: tall ? 220 : 180 }, style];
  return (
    <Tappable {...rest} accessibilityLabel={title} onPress={onPress} ripple={colors.dark.hover} style={look}>
      <HillContext.Provider value={true}>
        <HeroGradient gradient={gradient} />
        <View style={styles.content}>
          {children ?? (
            <>
              {eyebrow ? (
                <Words as="eyebrow" lines={1} style={styles.eyebrow}>
                  {eyebrow}
                </Words>
              ) : null}
              {title ? (
                <Words as="displayMedium" lines={3} adjustsFontSizeToFit minimumFontScale={0.85}>
                  {title}
                </Words>
              ) : null}
              {subtitle ? (
                <Words as="bodyLarge" tone="secondary" lines={3} style={styles.subtitle}>
                  {subtitle}
                </Words>
              ) : null}
              {cta && <CTAPill {...cta} />}
            </>
          )}
        </View>
      </HillContext.Provider>
    </Tappable>
  );
}

const styles = StyleSheet.create({
  card: { borderRadius: radius.xxxl, overflow: 'hidden', justifyContent: 'flex-end' },
  backdrop: { ...FILL, pointerEvents: 'none' },
  slope: { flex: 1, marginTop: -1 },
  // Words begin below the lowest point of the crest.
  content: { padding: spacing.cardInner + 4, paddingTop: CREST },
  eyebrow: { marginBottom: spacing.sm },
  subtitle: { maxWidth: 540 },
});
