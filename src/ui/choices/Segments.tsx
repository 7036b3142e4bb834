/*
 * Draws a track of tabs and reports taps through `onChange`, while the parent keeps the selected
 * key and passes it back as `value`. The layout follows the text: large text lets the segments
 * wrap onto several lines at their own widths. Otherwise they share one line equally, with less
 * padding if there are many or a label has a long word.
 */
import { StyleSheet, View } from 'react-native';
import { fontFamilyForWeight } from '#/theme/fonts';
import { radius, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Icon } from '#/ui/text/Icon';
import { useIsTextLarge } from '#/ui/text/textGrowth';
import { Words } from '#/ui/text/Words';
import { useTheme } from '#/ui/theme';

export type Segment<Key extends string> = {
  /**
   * Must be unique among the segments, as it identifies the tab for React and is compared with
   * `value`.
   */
  key: Key;
  label: string;
  icon?: string;
  /** A number after the label; hidden if it is 0. */
  count?: number;
};

/** Switches between a few views of the same thing. One is always selected. */
export function Segments<Key extends string>({
  segments,
  value,
  onChange,
  accent,
}: {
  segments: readonly Segment<Key>[];
  /**
   * If it matches no segment, none is highlighted.
   */
  value: Key;
  /**
   * Also called for the tab that is already selected, so it must cope with an unchanged key.
   */
  onChange: (key: Key) => void;
  accent?: string;
}) {
  const { colors, shadows } = useTheme();
  const { ink } = useAccentColours(accent);
  // Many have little room each, and so has a long word: larger text would break it.
  const mayWrap = useIsTextLarge();
  // Ten characters in a row without a space count as a long word. Three segments with short words
  // keep their normal padding, as 3 > 3 is false, but if one of them is "Statistics" the limit is
  // 2 and all three become tight.
  const isTight = !mayWrap && segments.length > (segments.some(({ label }) => /\S{10}/.test(label)) ? 2 : 3);
  return (
    <View
      role="tablist"
      style={[styles.track, mayWrap && styles.wrapping, { backgroundColor: colors.surfaceMuted }]}
    >
      {segments.map(({ key, label, icon, count }) => {
        const selected = key === value;
        // In a dark theme the selected label takes the normal text colour instead, while its icon
        // and count keep this one.
        const color = selected ? ink : colors.textSecondary;
        return (
          <ScalePressable
            key={key}
            role="tab"
            aria-label={label}
            aria-selected={selected}
            haptic={selected ? 0 : 8}
            onPress={() => onChange(key)}
            style={[
              styles.segment,
              isTight && styles.tight,
              mayWrap && styles.asNeeded,
              selected && [
                shadows.crisp,
                { backgroundColor: colors.isDark ? colors.borderStrong : colors.surface },
              ],
            ]}
          >
            {icon ? <Icon name={icon} size={18} color={color} /> : null}
            <Words
              as="h4"
              center
              lines={2}
              maxFontSizeMultiplier={isTight ? 1.1 : undefined}
              color={selected && colors.isDark ? colors.text : color}
              style={styles.label}
            >
              {label}
            </Words>
            {count ? (
              <Words as="caption" color={color} style={styles.count}>
                {count}
              </Words>
            ) : null}
          </ScalePressable>
        );
      })}
    </View>
  );
}

/**
 * `asNeeded` comes after `segment` in the style list, so its automatic basis replaces the one set
 * by `flex: 1`. Without that the segments would ignore the width of their text when they wrap.
 */
const styles = StyleSheet.create({
  track: { flexDirection: 'row', padding: 4, borderRadius: radius.pill },
  segment: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    minHeight: 40,
    paddingHorizontal: spacing.sm,
    borderRadius: radius.pill,
  },
  /** With very large text there are as many on a line as fit. */
  wrapping: { flexWrap: 'wrap', borderRadius: radius.xl },
  asNeeded: { flexBasis: 'auto', maxWidth: '100%' },
  tight: { paddingHorizontal: 2 },
  label: { flexShrink: 1 },
  count: { fontFamily: fontFamilyForWeight(800) },
});
