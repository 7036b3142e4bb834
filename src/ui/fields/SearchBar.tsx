import { type GestureResponderEvent, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { t } from '#/i18n/t';
import { fontFamilyForWeight } from '#/theme/fonts';
import { dimensions, radius } from '#/theme/tokens';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

type Props = {
  placeholder?: string;
  onPress?: (event: GestureResponderEvent) => void;
  /** A short text at the end, for example a count. */
  rightLabel?: string;
  leadingIcon?: string;
  value?: string;
  style?: StyleProp<ViewStyle>;
  accessibilityLabel?: string;
};

/** Looks like a search field but is a button that opens the search. */
export function SearchBar({
  placeholder = t('searchBar.placeholder'),
  onPress,
  rightLabel,
  leadingIcon = 'search',
  value,
  style,
  accessibilityLabel = placeholder,
}: Props) {
  const colors = useColors();
  return (
    <ScalePressable
      role="searchbox"
      aria-label={accessibilityLabel}
      hitSlop={dimensions.hitSlop}
      ripple={colors.divider}
      dim={0.85}
      onPress={onPress}
      style={[styles.bar, { backgroundColor: colors.surfaceMuted }, style]}
    >
      <Icon name={leadingIcon} size={16} color={value ? colors.text : colors.textTertiary} />
      <Words lines={1} tone={value ? 'text' : 'tertiary'} style={[styles.text, value ? styles.typed : null]}>
        {value || placeholder}
      </Words>
      {rightLabel ? (
        <View style={[styles.note, { backgroundColor: colors.surface, borderColor: colors.border }]}>
          <Words lines={1} tone="secondary" style={styles.noteText}>
            {rightLabel}
          </Words>
        </View>
      ) : null}
    </ScalePressable>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 46,
    paddingHorizontal: 16,
    borderRadius: radius.pill,
  },
  text: { flex: 1, fontSize: 13.5 },
  typed: { fontFamily: fontFamilyForWeight(600) },
  note: { paddingVertical: 3, paddingHorizontal: 7, borderWidth: StyleSheet.hairlineWidth, borderRadius: 6 },
  noteText: { fontFamily: fontFamilyForWeight(700), fontSize: 10, lineHeight: 13, letterSpacing: 0.5 },
});
