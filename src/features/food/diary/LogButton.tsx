import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { t } from '#/i18n/t';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Icon } from '#/ui/text/Icon';
import { useTheme } from '#/ui/theme';

const SIDE = 56;

/** The floating button that logs a meal. */
export function LogButton({ onPress }: { onPress: () => void }) {
  const { shadows } = useTheme();
  const { fill } = useAccentColours();
  const { bottom, right } = useSafeAreaInsets();
  return (
    <View style={[styles.place, { bottom: 24 + bottom, right: 18 + right }]}>
      <ScalePressable
        accessibilityLabel={t('food.diary.logNow')}
        haptic={12}
        onPress={onPress}
        style={[styles.circle, shadows.lg, { backgroundColor: fill }]}
      >
        <Icon name="add" size={30} color="#FFFFFF" />
      </ScalePressable>
    </View>
  );
}

const styles = StyleSheet.create({
  place: { position: 'absolute' },
  circle: {
    width: SIDE,
    height: SIDE,
    borderRadius: SIDE / 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
