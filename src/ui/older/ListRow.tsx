import { type ReactNode, useContext } from 'react';
import { type GestureResponderEvent, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { radius, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { Toggle } from '#/ui/fields/Toggle';
import { Panel, PanelContext } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Icon, type IconName } from '#/ui/text/Icon';
import { type BadgeSize, IconBadge } from '#/ui/text/IconBadge';
import { Strong, Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

export type RowTone = 'default' | 'cream' | 'tinted' | 'flat';

export type ListRowProps = {
  leading?: ReactNode;
  icon?: IconName | (string & {});
  iconColor?: string;
  /** A background colour turns the icon into a badge. */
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

/** The end of the row: the caller's own element, a switch, a value or an arrow. */
function Trailing(row: ListRowProps) {
  const { trailing, switchValue, onSwitchChange, trailingValue, showChevron, accent, title } = row;
  const { textTertiary } = useColors();
  const { ink } = useAccentColours(accent);
  const leadsOn = Boolean(row.onPress) && !row.disabled;
  if (trailing) return trailing;
  if (switchValue !== undefined) {
    return <Toggle value={Boolean(switchValue)} onChange={onSwitchChange} label={title} color={accent} />;
  }
  return (
    <>
      {trailingValue === undefined ? null : (
        <Words as="h4" color={ink} lines={1} style={styles.value}>
          {trailingValue}
        </Words>
      )}
      {(showChevron ?? (leadsOn || trailingValue !== undefined)) ? (
        <Icon name="chevron-forward" size={18} color={textTertiary} />
      ) : null}
    </>
  );
}

/** A row for many purposes. New screens use `SettingRow` for settings and `Thing` for everything else. */
export function ListRow(props: ListRowProps) {
  const { icon, iconColor, iconBg, iconSize = 'md', title, subtitle, meta, disabled = false } = props;
  const { danger, dangerInk } = useColors();
  const { soft } = useAccentColours(props.tint);
  const inPanel = useContext(PanelContext) !== null;
  const color = props.destructive ? danger : iconColor;
  const row = (
    <Thing
      leading={
        props.leading ??
        (icon && iconBg ? <IconBadge name={icon} size={iconSize} color={color} bg={iconBg} /> : undefined)
      }
      icon={icon}
      color={color}
      title={props.destructive ? <Strong color={dangerInk}>{title}</Strong> : title}
      note={subtitle}
      done={disabled}
      label={props.accessibilityLabel ?? [title, subtitle].filter(Boolean).join(', ')}
      onPress={disabled ? undefined : props.onPress}
      onLongPress={disabled || !props.onPress ? undefined : props.onLongPress}
      trailing={
        <View style={styles.end}>
          {meta ? (
            <Words as="bodySmall" tone="secondary" lines={1}>
              {meta}
            </Words>
          ) : null}
          <Trailing {...props} />
        </View>
      }
      style={[props.tone === 'tinted' && { backgroundColor: soft, borderRadius: radius.lg }, props.style]}
    />
  );
  return inPanel || props.tone === 'tinted' || props.tone === 'flat' ? row : <Panel plain>{row}</Panel>;
}

const styles = StyleSheet.create({
  end: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm, maxWidth: '48%' },
  value: { flexShrink: 1 },
});
