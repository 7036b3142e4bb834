import { Image, StyleSheet, View } from 'react-native';
import { radius } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { Icon } from '#/ui/text/Icon';
import { useColors } from '#/ui/theme';

/**
 * A food's picture, or else an icon: grey for logged food, coloured for a planned dish that was eaten, and only a
 * dashed outline for one that wasn't yet.
 */
export function FoodSign({
  icon,
  image,
  kind = 'logged',
  size = 34,
}: {
  icon: string;
  image?: string | null;
  kind?: 'logged' | 'eaten' | 'planned';
  size?: number;
}) {
  const colors = useColors();
  const { soft, accent } = useAccentColours();
  const square = { width: size, height: size };
  if (image) return <Image source={{ uri: image }} style={[styles.sign, square]} aria-hidden />;
  const face =
    kind === 'planned'
      ? [styles.planned, { borderColor: colors.borderStrong }]
      : { backgroundColor: kind === 'eaten' ? soft : colors.surfaceMuted };
  return (
    <View style={[styles.sign, square, face]}>
      <Icon
        name={icon}
        size={Math.round(size / 2)}
        color={kind === 'eaten' ? accent : colors.textSecondary}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  sign: { borderRadius: radius.sm, alignItems: 'center', justifyContent: 'center' },
  planned: { borderWidth: 1, borderStyle: 'dashed' },
});
