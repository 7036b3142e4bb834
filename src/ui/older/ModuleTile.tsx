import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { ModuleKey } from '#/theme/tokens';
import { Card } from '#/ui/surfaces/Card';
import { Icon, isEmoji } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

/** A module as a small card with its icon, name and today's value. */
export function ModuleTile({
  moduleKey,
  icon = 'sparkles',
  title,
  meta,
  badge,
  onPress,
  width = 132,
  height = 148,
  style,
}: {
  moduleKey?: string;
  icon?: string;
  title?: string;
  meta?: string;
  badge?: string | number;
  onPress?: () => void;
  width?: number;
  height?: number;
  style?: StyleProp<ViewStyle>;
}) {
  const { modules } = useColors();
  const { ink } = modules[moduleKey as ModuleKey] ?? modules.agenda;
  return (
    <Card
      onPress={onPress}
      accessibilityLabel={[title, meta].filter(Boolean).join(', ')}
      style={[{ width, minHeight: height }, style]}
    >
      <View style={styles.top}>
        {isEmoji(icon) ? <Words as="h1">{icon}</Words> : <Icon name={icon} size={26} color={ink} />}
        {badge === undefined || badge === '' ? null : (
          <Words as="numeric" color={ink}>
            {badge}
          </Words>
        )}
      </View>
      <Words as="h4" lines={2}>
        {title}
      </Words>
      {meta ? (
        <Words as="caption" tone="secondary" lines={1}>
          {meta}
        </Words>
      ) : null}
    </Card>
  );
}

const styles = StyleSheet.create({
  top: { flexGrow: 1, flexDirection: 'row', justifyContent: 'space-between' },
});
