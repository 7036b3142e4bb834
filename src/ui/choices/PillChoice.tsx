import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { dimensions, radius, spacing, onHill as white } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { useOnHill } from '#/ui/surfaces/hillContext';
import { Icon, type IconName } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

type PillProps = {
  label: string;
  icon?: IconName | (string & {});
  /** An icon after the text, for example an arrow or a cross. */
  after?: IconName;
  /** Left out for a button that does something, and isn't on or off. */
  chosen?: boolean;
  onPress?: () => void;
  accent?: string;
  /** Shows only its icon until it is selected, for rows with many options. */
  short?: boolean;
  /** For lines with little room: the text grows less with the phone's text size. */
  tight?: boolean;
  /** By default a checkbox. */
  role?: 'radio' | 'button' | 'checkbox';
  /** What a screen reader says, if it is more than the label. */
  spoken?: string;
  style?: StyleProp<ViewStyle>;
};

/** A small option on a line of several. */
export function ChoicePill({
  label,
  icon,
  after,
  chosen,
  onPress,
  accent,
  short = false,
  tight = false,
  role = 'checkbox',
  spoken = label,
  style,
}: PillProps) {
  const colors = useColors();
  const { ink, soft, accent: rim, hillFoot } = useAccentColours(accent);
  const onHill = useOnHill();
  const isShort = short && !chosen && icon !== undefined;
  const rest = onHill ? white.pill : colors.surfaceMuted;
  const face = chosen
    ? { backgroundColor: onHill ? '#FFFFFF' : soft, borderColor: onHill ? '#FFFFFF' : rim }
    : {
        backgroundColor: isShort ? (onHill ? 'transparent' : colors.surface) : rest,
        borderColor: 'transparent',
      };
  const words = chosen ? (onHill ? hillFoot : ink) : onHill ? white.text : undefined;
  const sign = words ?? colors.textSecondary;
  return (
    <ScalePressable
      role={role}
      accessibilityLabel={spoken}
      {...(role === 'button' ? { 'aria-selected': chosen } : { 'aria-checked': Boolean(chosen) })}
      haptic={8}
      onPress={onPress}
      style={[styles.pill, short && styles.mayShrink, isShort && styles.short, face, style]}
    >
      {icon ? <Icon name={icon} size={isShort ? 22 : 18} color={sign} /> : null}
      {isShort || !label ? null : (
        <Words
          as="h4"
          lines={1}
          color={words}
          maxFontSizeMultiplier={tight ? 1.1 : undefined}
          style={styles.mayShrink}
        >
          {label}
        </Words>
      )}
      {after ? <Icon name={after} size={16} color={sign} /> : null}
    </ScalePressable>
  );
}

/** The longest names of weekdays: "Mon". */
const LETTERS = 3;

/** So many icons stay on one line on a narrow phone, too: otherwise the last would stand alone on a second one. */
const ONE_LINE = 6;

export type PillOption<Key> = Pick<PillProps, 'label' | 'icon' | 'accent' | 'spoken'> & { key: Key };

/**
 * A line of short options. If `value` is a list, several can be selected. `spread` fills the line: letters such as those
 * of weekdays get equal shares, longer texts as much as they need.
 */
export function PillChoice<Key extends string | number | boolean | null>({
  options,
  value,
  onChange,
  accent,
  short,
  spread = false,
  label,
}: {
  options: readonly PillOption<Key>[];
  value: Key | undefined | readonly Key[];
  /** Called with the tapped option. */
  onChange: (key: Key) => void;
  accent?: string;
  short?: boolean;
  spread?: boolean;
  /** The question, for screen readers. */
  label?: string;
}) {
  const isList = Array.isArray(value);
  const areLetters = options.every((option) => option.label.length <= LETTERS);
  const areIcons = short && options.every(({ icon }) => icon);
  return (
    <View
      role={isList ? 'group' : 'radiogroup'}
      aria-label={label}
      style={[
        styles.line,
        areIcons && styles.loose,
        areIcons && options.length <= ONE_LINE && styles.oneLine,
        spread && styles.spread,
      ]}
    >
      {options.map(({ key, ...option }) => (
        <ChoicePill
          key={String(key)}
          {...option}
          accent={option.accent ?? accent}
          short={short}
          tight={spread || areIcons}
          role={isList ? 'checkbox' : 'radio'}
          chosen={isList ? value.includes(key) : key === value}
          onPress={() => onChange(key)}
          style={spread && [styles.equal, !areLetters && styles.asNeeded]}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    minWidth: dimensions.touchMin,
    maxWidth: '100%',
    minHeight: dimensions.touchMin,
    paddingHorizontal: 14,
    paddingVertical: spacing.xs,
    borderWidth: 1.5,
    borderRadius: radius.pill,
  },
  /** The icons give way first, then the name of the chosen option. */
  mayShrink: { flexShrink: 1 },
  short: { paddingHorizontal: 0, width: dimensions.touchMin, minWidth: 34, flexShrink: 1000 },
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacing.sm },
  loose: { justifyContent: 'space-between', columnGap: 0 },
  oneLine: { flexWrap: 'nowrap', columnGap: 3 },
  spread: { flexWrap: 'nowrap', gap: 6 },
  /** Seven days fit on a narrow phone, too. */
  equal: { flex: 1, minWidth: 0, paddingHorizontal: 2 },
  asNeeded: { flexBasis: 'auto' },
});
