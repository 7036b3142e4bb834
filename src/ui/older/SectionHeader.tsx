import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { dimensions, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Icon, type IconName } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

export type HeaderAction = { label: string; onPress?: () => void; icon?: IconName | (string & {}) };

/** A quiet line of capitals above a group, with its count and where all of it is. */
export function SectionHeader({
  title,
  caption,
  action,
  accent,
  sticky = false,
  style,
}: {
  title?: string;
  caption?: string | number;
  action?: HeaderAction;
  accent?: string;
  sticky?: boolean;
  style?: StyleProp<ViewStyle>;
}) {
  const colors = useColors();
  const { ink } = useAccentColours(accent);
  const stuck = sticky && {
    backgroundColor: colors.background,
    borderBottomColor: colors.divider,
    ...styles.stuck,
  };
  return (
    <View style={[styles.row, stuck, style]}>
      <View style={styles.words}>
        {title ? (
          <Words as="label" lines={1} role="heading" aria-level={2}>
            {title}
          </Words>
        ) : null}
        {caption !== undefined && caption !== '' ? (
          <Words as="caption" tone="tertiary" lines={1}>
            {caption}
          </Words>
        ) : null}
      </View>
      {action && (
        <ScalePressable
          accessibilityLabel={action.label}
          onPress={action.onPress}
          hitSlop={dimensions.hitSlopLarge}
          dim={0.6}
          style={styles.action}
        >
          <Words as="caption" color={ink} style={styles.link}>
            {action.label}
          </Words>
          <Icon name={action.icon ?? 'chevron-forward'} size={14} color={ink} />
        </ScalePressable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    paddingHorizontal: spacing.cardPad,
    paddingVertical: spacing.xs,
  },
  stuck: { borderBottomWidth: StyleSheet.hairlineWidth },
  words: { flex: 1, flexDirection: 'row', alignItems: 'baseline', gap: spacing.sm },
  action: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
  link: { fontSize: 13 },
});
