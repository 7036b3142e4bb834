import { type ReactNode, useContext } from 'react';
import { type GestureResponderEvent, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { hexAlpha } from '#/theme/colour';
import { fontFamilyForWeight } from '#/theme/fonts';
import { dimensions, radius, spacing, type Theme } from '#/theme/tokens';
import { Tappable } from '#/ui/buttons/ScalePressable';
import { Toggle } from '#/ui/fields/Toggle';
import { PanelContext } from '#/ui/surfaces/Panel';
import { Icon, type IconName } from '#/ui/text/Icon';
import { type BadgeSize, IconBadge } from '#/ui/text/IconBadge';
import { Words } from '#/ui/text/Words';
import { useTheme } from '#/ui/theme';

export type RowTone = 'default' | 'cream' | 'tinted' | 'flat';

const SIZES = {
  md: {
    minHeight: 60,
    title: { fontSize: 13.5, letterSpacing: -0.2, fontFamily: fontFamilyForWeight(700) },
    subtitle: { fontSize: 11, lineHeight: 16, fontFamily: fontFamilyForWeight(600) },
  },
  lg: {
    minHeight: 76,
    title: { fontSize: 17, lineHeight: 22, letterSpacing: -0.3, fontFamily: fontFamilyForWeight(800) },
    subtitle: { fontSize: 13, lineHeight: 18 },
  },
};

export function makeToneStyle(tone: string, tint: string | undefined, { colors, shadows }: Theme): ViewStyle {
  if (tone === 'tinted') {
    return { backgroundColor: tint ? hexAlpha(tint, 0.14) : colors.surfaceMuted, borderRadius: radius.lg };
  }
  if (tone === 'flat') {
    return { borderBottomWidth: StyleSheet.hairlineWidth, borderBottomColor: colors.divider };
  }
  return { backgroundColor: colors.surface, borderRadius: radius.xl, ...shadows.crisp };
}

export type ListRowProps = {
  leading?: ReactNode;
  icon?: IconName | (string & {});
  iconColor?: string;
  iconBg?: string;
  iconSize?: BadgeSize;
  size?: 'md' | 'lg';
  title?: string;
  subtitle?: string;
  meta?: string;
  trailing?: ReactNode;
  switchValue?: boolean;
  onSwitchChange?: (value: boolean) => void;
  trailingValue?: string;
  showChevron?: boolean;
  onPress?: (event: GestureResponderEvent) => void;
  onLongPress?: (event: GestureResponderEvent) => void;
  tone?: RowTone;
  tint?: string;
  accent?: string;
  destructive?: boolean;
  disabled?: boolean;
  accessibilityLabel?: string;
  accessibilityHint?: string;
  style?: StyleProp<ViewStyle>;
};

/** What stands at the end: what the caller brings, else a switch, else a value, else the way on. */
function Trailing({
  trailing,
  switchValue,
  onSwitchChange,
  trailingValue,
  showChevron,
  accent,
  title,
  disabled,
  pressable,
}: ListRowProps & { pressable: boolean }) {
  const { colors } = useTheme();
  const chevron = (size: number, color = colors.textTertiary) => (
    <Icon name="chevron-forward" size={size} color={color} />
  );
  if (trailing) return trailing;
  if (switchValue !== undefined) {
    return <Toggle value={Boolean(switchValue)} onChange={onSwitchChange} label={title} color={accent} />;
  }
  if (trailingValue !== undefined) {
    return (
      <View style={styles.value}>
        <Words as="bodySmall" tone="secondary" lines={1} style={styles.shrink}>
          {trailingValue}
        </Words>
        {chevron(16)}
      </View>
    );
  }
  return (showChevron ?? (pressable && !disabled)) ? chevron(18, accent) : null;
}

/** A row of settings: its sign, its name, and a switch, a value or the way on. */
export function ListRow(props: ListRowProps) {
  const {
    leading,
    icon,
    iconColor,
    iconBg,
    size = 'md',
    iconSize = size === 'lg' ? 'lg' : 'md',
    title,
    subtitle,
    meta,
    trailingValue,
    onPress,
    onLongPress,
    tone = 'default',
    tint,
    destructive = false,
    disabled = false,
    accessibilityLabel,
    accessibilityHint,
    style,
  } = props;
  const theme = useTheme();
  const { colors } = theme;
  const metrics = SIZES[size] ?? SIZES.md;
  const pressable = Boolean(onPress) && !disabled;
  const inPanel = useContext(PanelContext);
  const look = [
    styles.row,
    { minHeight: metrics.minHeight },
    inPanel && tone !== 'tinted' ? null : makeToneStyle(tone, tint, theme),
    disabled && styles.off,
    style,
  ];

  return (
    <Tappable
      accessibilityLabel={accessibilityLabel ?? [title, subtitle].filter(Boolean).join(', ')}
      accessibilityHint={accessibilityHint}
      aria-valuetext={trailingValue ?? meta}
      onPress={pressable ? onPress : undefined}
      onLongPress={pressable ? onLongPress : undefined}
      scaleTo={0.98}
      ripple={colors.divider}
      hitSlop={dimensions.hitSlop}
      style={look}
    >
      {leading ??
        (icon ? (
          <IconBadge
            name={icon}
            size={iconSize}
            color={iconColor ?? (destructive ? colors.danger : undefined)}
            bg={iconBg ?? (destructive ? colors.dangerLight : undefined)}
          />
        ) : null)}
      <View style={styles.words}>
        {title ? (
          <Words as="h4" lines={1} tone={destructive ? 'danger' : undefined} style={metrics.title}>
            {title}
          </Words>
        ) : null}
        {subtitle ? (
          <Words as="bodySmall" tone="tertiary" lines={2} style={metrics.subtitle}>
            {subtitle}
          </Words>
        ) : null}
      </View>
      {meta ? (
        <Words as="bodySmall" tone="tertiary" lines={1} style={[SIZES.md.subtitle, styles.meta]}>
          {meta}
        </Words>
      ) : null}
      <Trailing {...props} pressable={pressable} />
    </Tappable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    paddingHorizontal: spacing.cardPad,
    paddingVertical: spacing.sm,
  },
  off: { opacity: 0.5 },
  words: { flex: 1 },
  meta: { maxWidth: '45%', textAlign: 'right' },
  value: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs, maxWidth: 150 },
  shrink: { flexShrink: 1 },
});
