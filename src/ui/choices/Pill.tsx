/*
 * Draws a rounded label with an optional icon, which becomes a button only if `onPress` is given.
 * Tone, tint and selection are first resolved to one `Look`, whose colours the background, the
 * icon, the text and the ripple then use. A tinted pill is resolved in the component, because it
 * depends on the caller's colour, and the other tones go through `lookOf`. The pill keeps no
 * state, so the parent must pass `selected` again after a tap.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { type GestureResponderEvent, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { darker, withAlpha } from '#/theme/colour';
import { dimensions, gradientStops, radius } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { FILL } from '#/ui/screen/layout';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { type PublishedTheme, useTheme } from '#/ui/theme';

export type PillTone =
  'default' | 'tinted' | 'gradient' | 'solid' | 'brand' | 'success' | 'warning' | 'danger';

type Props = {
  label?: string;
  icon?: string;
  tone?: PillTone;
  /** The colour for the tone "tinted". */
  tint?: string | null;
  /** Whether it is selected. Leave it out if the pill isn't a choice. */
  selected?: boolean;
  onPress?: (event: GestureResponderEvent) => void;
  /**
   * Has no effect without `onPress`, because the pill is then a plain view.
   */
  onLongPress?: () => void;
  size?: 'sm' | 'md' | 'lg';
  haptic?: boolean;
  accessibilityLabel?: string;
  style?: StyleProp<ViewStyle>;
};

/**
 * `Pill` takes `font` and `icon` out and uses the rest directly as the style of the box, so a
 * further key must be a valid view style or be taken out there, too.
 */
const SIZES = {
  sm: { paddingVertical: 5, paddingHorizontal: 10, minHeight: 26, font: 11, icon: 12 },
  md: { paddingVertical: 6, paddingHorizontal: 11, minHeight: 28, font: 11.5, icon: 14 },
  lg: { paddingVertical: 14, paddingHorizontal: 20, minHeight: 54, font: 16, icon: 22 },
};

const WHITE = '#FFFFFF';
const ON_DARK = 'rgba(255,255,255,0.20)';

type Look = { face: string; words: string; ripple: string };

function lookOf({ colors }: PublishedTheme, tone: PillTone, selected?: boolean): Look {
  // For tones that swap their colours: unselected they show `ink` on `light`, selected they show
  // white on `full`. The ripple is `light` in both cases.
  const state = (light: string, ink: string, full: string): Look =>
    selected ? { face: full, words: WHITE, ripple: light } : { face: light, words: ink, ripple: light };
  switch (tone) {
    case 'gradient':
      // `Pill` draws the gradient over this face, so `selected` doesn't change the colours here.
      return { face: colors.primary, words: WHITE, ripple: ON_DARK };
    case 'solid':
    case 'brand':
      // The words are white in both states, so a darker face marks the selection.
      return {
        face: selected ? darker(colors.primary, 0.24) : colors.primary,
        words: WHITE,
        ripple: ON_DARK,
      };
    case 'success':
      return state(colors.successLight, colors.successInk, colors.success);
    case 'warning':
      // The colours stay the same when selected, and only the shadow from `Pill` is added.
      return { face: colors.warningLight, words: colors.warningInk, ripple: colors.warningLight };
    case 'danger':
      return state(colors.dangerLight, colors.dangerInk, colors.danger);
    // A pill with the tone "tinted" but no tint also ends up here and looks like a default one.
    default:
      return selected
        ? { face: colors.text, words: colors.background, ripple: colors.divider }
        : { face: colors.surfaceMuted, words: colors.text, ripple: colors.divider };
  }
}

/** A small label: a tag, a state or a filter. With `onPress` it is a button. */
export function Pill({
  label,
  icon,
  tone = 'default',
  tint,
  selected,
  onPress,
  onLongPress,
  size = 'md',
  haptic = true,
  accessibilityLabel = label,
  style,
}: Props) {
  const theme = useTheme();
  // Called for every tone, because hooks must run in the same order on each render. The result is
  // used only for a tinted pill.
  const { ink, fill } = useAccentColours(tint);
  // A size that isn't in the table falls back to `md`.
  const { font, icon: glyph, ...box } = SIZES[size] ?? SIZES.md;
  const look =
    tone === 'tinted' && tint
      ? {
          face: selected ? fill : withAlpha(tint, 0.14),
          words: selected ? WHITE : ink,
          ripple: withAlpha(tint, 0.22),
        }
      : lookOf(theme, tone, selected);

  // Later entries win, so the caller's `style` can replace the padding, the face and the shadow.
  const face = [styles.pill, box, { backgroundColor: look.face }, selected && theme.shadows.crisp, style];
  const content = (
    <>
      {tone === 'gradient' ? (
        <LinearGradient
          colors={gradientStops(theme.gradients.brand2, 2)}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 1 }}
          style={[FILL, styles.untouched]}
        />
      ) : null}
      {icon ? <Icon name={icon} size={glyph} color={look.words} /> : null}
      {label ? (
        <Words
          as="pill"
          lines={2}
          color={look.words}
          style={[styles.label, { fontSize: font, lineHeight: font + 4 }]}
        >
          {label}
        </Words>
      ) : null}
    </>
  );

  // Without a handler the whole pill is one text element for screen readers, and `haptic` and the
  // ripple are unused.
  if (!onPress) {
    return (
      <View accessible accessibilityRole="text" accessibilityLabel={accessibilityLabel} style={face}>
        {content}
      </View>
    );
  }
  return (
    <ScalePressable
      aria-label={accessibilityLabel}
      aria-selected={selected}
      hitSlop={dimensions.hitSlop}
      ripple={look.ripple}
      dim={0.85}
      haptic={haptic ? 8 : 0}
      onPress={onPress}
      onLongPress={onLongPress}
      style={face}
    >
      {content}
    </ScalePressable>
  );
}

/**
 * `overflow: 'hidden'` cuts the gradient off at the round corners, and `untouched` lets touches
 * pass through it to the pill.
 */
const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    alignSelf: 'flex-start',
    gap: 6,
    borderRadius: radius.pill,
    overflow: 'hidden',
  },
  label: { flexShrink: 1, letterSpacing: 0.3 },
  untouched: { pointerEvents: 'none' },
});
