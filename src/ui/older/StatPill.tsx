import { type StyleProp, View, type ViewStyle } from 'react-native';
import { useAccentColours } from '#/ui/accent';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { BigNumber } from '#/ui/text/BigNumber';
import { Icon, type IconName } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';

/** A value with its name and icon. For several values of one subject use `Readings`. */
export function StatPill({
  icon,
  label,
  value = '–',
  color,
  tone = 'card',
  accessibilityLabel = `${value} ${label}`,
  style,
}: {
  icon?: IconName | (string & {});
  label?: string;
  value?: string | number;
  color?: string;
  /** Ignored. Some older callers still pass it. */
  bg?: string;
  tone?: 'card' | (string & {});
  accessibilityLabel?: string;
  style?: StyleProp<ViewStyle>;
}) {
  const { ink } = useAccentColours(color);
  const content = (
    <Inset>
      {icon ? <Icon name={icon} size={18} color={ink} /> : null}
      <BigNumber size="numericLarge">{value}</BigNumber>
      <Words as="caption" tone="secondary">
        {label}
      </Words>
    </Inset>
  );
  return (
    <View accessible aria-label={accessibilityLabel} style={style}>
      {tone === 'card' ? <Panel plain>{content}</Panel> : content}
    </View>
  );
}
