import { isValidElement, type ReactNode, useContext } from 'react';
import { type GestureResponderEvent, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { spokenParts, Tappable } from '#/ui/buttons/ScalePressable';
import { Beside } from '#/ui/text/Beside';
import { Icon, type IconName } from '#/ui/text/Icon';
import { useIsTextLarge } from '#/ui/text/textGrowth';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { PanelContext } from './Panel';

const isHandler = ([name, value]: [string, unknown]) => typeof value === 'function' && /^on[A-Z]/.test(name);

/** Whether an element contains a control. It looks for functions such as `onPress` among the properties. */
const hasControl = (node: ReactNode): boolean =>
  Array.isArray(node)
    ? node.some(hasControl)
    : isValidElement<{ children?: ReactNode }>(node) &&
      (Object.entries(node.props).some(isHandler) || hasControl(node.props.children));

/**
 * A row in a panel, with an icon, a title, an explanation and an optional action. Anything more complex is passed as
 * children and shown below the explanation.
 */
export function Thing({
  leading,
  isTime = false,
  icon,
  color,
  title,
  note,
  children,
  trailing,
  action,
  onPress,
  onLongPress,
  done = false,
  label,
  role,
  expanded,
  style,
}: {
  leading?: ReactNode;
  /** Whether `leading` is a time. With very large text it stands above the title. */
  isTime?: boolean;
  icon?: IconName | (string & {});
  color?: string;
  title: ReactNode;
  note?: ReactNode;
  children?: ReactNode;
  /** Shown at the end of the row. Without it, a row that opens something has an arrow. */
  trailing?: ReactNode;
  /** A button beside the row, which doesn't shrink with it. */
  action?: ReactNode;
  onPress?: (event: GestureResponderEvent) => void;
  onLongPress?: (event: GestureResponderEvent) => void;
  /** Completed items have paler text, not a lower opacity. */
  done?: boolean;
  label?: string;
  /** "link" if it leaves the app. */
  role?: 'link';
  /** For a row that expands what is below it. */
  expanded?: boolean;
  style?: StyleProp<ViewStyle>;
}) {
  const colors = useColors();
  const { ink } = useAccentColours(color);
  const isAbove = useIsTextLarge() && isTime;
  const sign = isAbove
    ? null
    : (leading ?? (icon ? <Icon name={icon} size={20} color={ink} style={styles.icon} /> : null));
  const chevron = onPress ? <Icon name="chevron-forward" size={18} color={colors.textTertiary} /> : null;
  const isBusyBelow = Boolean(onPress) && hasControl(children);
  const parts = spokenParts(
    { accessibilityLabel: label, role: onPress && role, 'aria-expanded': expanded },
    isBusyBelow || (Boolean(onPress) && (hasControl(leading) || hasControl(trailing))),
  );
  const row = (
    <Tappable
      {...parts.row}
      onPress={onPress}
      onLongPress={onLongPress}
      scaleTo={0.98}
      ripple={colors.divider}
      style={[
        styles.row,
        useContext(PanelContext) === 'flat' && styles.close,
        action ? styles.beside : null,
        style,
      ]}
    >
      {sign}
      <Beside {...(isBusyBelow ? null : parts.words)} end={trailing === undefined ? chevron : trailing}>
        {isAbove ? leading : null}
        <Words {...(isBusyBelow ? parts.words : null)} as="h4" tone={done ? 'secondary' : undefined}>
          {title}
        </Words>
        {typeof note === 'string' ? (
          <Words as="bodySmall" tone="secondary">
            {note}
          </Words>
        ) : (
          note
        )}
        {children}
      </Beside>
    </Tappable>
  );
  return action ? (
    <View style={styles.both}>
      {row}
      {action}
    </View>
  ) : (
    row
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    paddingHorizontal: spacing.cardPad,
    paddingVertical: spacing.md,
  },
  close: { paddingVertical: spacing.sm },
  both: { flexDirection: 'row', alignItems: 'center', paddingRight: spacing.cardPad },
  beside: { flex: 1, paddingRight: spacing.md },
  icon: { width: 24 },
});
