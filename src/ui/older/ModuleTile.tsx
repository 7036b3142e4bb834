import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { darker } from '#/theme/colour';
import { fontFamilyForWeight } from '#/theme/fonts';
import { radius } from '#/theme/tokens';
import { useSectionGlow } from '#/ui/accent';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { GradientCard } from './GradientCard';

/** Names of icons are plain letters; whatever else comes is an emoji. */
const isEmoji = (icon: string) => [...icon].some((sign) => sign.charCodeAt(0) > 127);

/** One module as a small coloured tile. */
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
  const modules: Record<string, { fill: string }> = useColors().modules;
  const { fill } = modules[moduleKey ?? ''] ?? modules.agenda!;
  const glow = useSectionGlow();
  return (
    <GradientCard
      gradient={[fill, darker(fill, 0.14)]}
      padding={14}
      radius={radius.xl}
      onPress={onPress}
      style={[{ width, height }, styles.clip, glow, style]}
    >
      <View style={styles.tile}>
        {isEmoji(icon) ? (
          <Text allowFontScaling={false} style={styles.emoji}>
            {icon}
          </Text>
        ) : (
          <Icon name={icon} size={32} color="#FFFFFF" />
        )}
        <View style={styles.words}>
          <Words as="h4" lines={1} style={styles.title}>
            {title}
          </Words>
          {meta ? (
            <Words as="caption" lines={1} style={styles.meta}>
              {meta}
            </Words>
          ) : null}
        </View>
      </View>
      {badge !== undefined && badge !== '' && (
        <View style={[styles.badge, { backgroundColor: darker(fill, 0.35) }]}>
          <Words as="pill" lines={1} style={styles.count}>
            {badge}
          </Words>
        </View>
      )}
    </GradientCard>
  );
}

const bold = fontFamilyForWeight(800);

const styles = StyleSheet.create({
  clip: { overflow: 'hidden' },
  tile: { flex: 1, justifyContent: 'space-between', alignItems: 'flex-start' },
  emoji: { fontSize: 30, lineHeight: 32 },
  words: { alignSelf: 'stretch' },
  title: { fontFamily: bold, fontSize: 14, lineHeight: 18, letterSpacing: -0.2 },
  meta: { fontSize: 10.5, lineHeight: 14, marginTop: 2 },
  badge: {
    position: 'absolute',
    top: 12,
    right: 12,
    minWidth: 24,
    alignItems: 'center',
    paddingVertical: 3,
    paddingHorizontal: 8,
    borderRadius: radius.pill,
  },
  count: { fontFamily: bold, fontSize: 10, letterSpacing: 0.2, color: '#FFFFFF' },
});
