import { StyleSheet, View } from 'react-native';
import { dimensions, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Icon, type IconName } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

export type RowAction = {
  title: string;
  icon: IconName | (string & {});
  onPress: () => void;
  /** For an action that deletes something. */
  danger?: boolean;
};

/** Up to four buttons for an expanded row, each with an icon above its label. */
export function RowActions({ actions }: { actions: readonly RowAction[] }) {
  const { dangerInk } = useColors();
  const { ink } = useAccentColours();
  return (
    <View style={styles.row}>
      {actions.map(({ title, icon, onPress, danger }, at) => {
        const color = danger ? dangerInk : ink;
        return (
          <ScalePressable
            // By its place: "Done" becomes "Not done", and keeps the focus.
            key={at}
            accessibilityLabel={title}
            haptic={10}
            dim={0.6}
            onPress={onPress}
            style={styles.action}
          >
            <Icon name={icon} size={20} color={color} />
            <Words as="caption" center color={color}>
              {title}
            </Words>
          </ScalePressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', paddingVertical: spacing.xs },
  action: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 3,
    minHeight: dimensions.touchMin + spacing.sm,
  },
});
