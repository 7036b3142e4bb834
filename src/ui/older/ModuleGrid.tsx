import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { radius, spacing } from '#/theme/tokens';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { IconBadge } from '#/ui/text/IconBadge';
import { Words } from '#/ui/text/Words';
import { useTheme } from '#/ui/theme';

export type ModuleTile = {
  key?: string;
  route?: string;
  title: string;
  desc?: string;
  icon: string;
  from: string;
  to: string;
};

/** The areas of the app, two to a row. */
export function ModuleGrid({
  items = [],
  onPressItem,
}: {
  items?: readonly ModuleTile[];
  onPressItem?: (item: ModuleTile) => void;
}) {
  const { shadows } = useTheme();
  return (
    <View style={styles.grid}>
      {items.map((item) => (
        <ScalePressable
          key={item.key ?? item.route}
          aria-label={t('cmpList.opens', { title: item.title })}
          accessibilityHint={item.desc}
          haptic={10}
          onPress={() => onPressItem?.(item)}
          style={[styles.cell, shadows.md]}
        >
          <LinearGradient
            colors={[item.from, item.to]}
            start={{ x: 0, y: 0 }}
            end={{ x: 1, y: 1 }}
            style={styles.card}
          >
            <IconBadge name={item.icon} color={item.from} bg="#FFFFFF" />
            <View>
              <Words as="h4" lines={1} color="#FFFFFF">
                {item.title}
              </Words>
              {item.desc ? (
                <Words as="caption" lines={2} color="rgba(255,255,255,0.92)">
                  {item.desc}
                </Words>
              ) : null}
            </View>
          </LinearGradient>
        </ScalePressable>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  grid: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    rowGap: spacing.sm + 2,
  },
  cell: { width: '48.5%', borderRadius: radius.xl },
  card: {
    flexGrow: 1,
    justifyContent: 'space-between',
    gap: spacing.md,
    minHeight: 138,
    padding: spacing.cardPad,
    borderRadius: radius.xl,
  },
});
