import { StyleSheet } from 'react-native';
import { dimensions } from '#/theme/tokens';
import { Icon } from '#/ui/text/Icon';
import { useColors } from '#/ui/theme';
import { ScalePressable } from './ScalePressable';

const SIGN = 18;
const WIDE = 40;

/** The three dots at the end of a row, for what else can be done with it. They take no more room than they show. */
export function MoreButton({
  label,
  color,
  onPress,
}: {
  label: string;
  color?: string;
  onPress: () => void;
}) {
  const { textTertiary } = useColors();
  return (
    <ScalePressable accessibilityLabel={label} dim={0.6} onPress={onPress} style={styles.area}>
      <Icon name="ellipsis-vertical" size={SIGN} color={color ?? textTertiary} />
    </ScalePressable>
  );
}

const styles = StyleSheet.create({
  area: {
    width: WIDE,
    height: dimensions.touchMin,
    alignItems: 'center',
    justifyContent: 'center',
    marginHorizontal: (SIGN - WIDE) / 2,
    marginVertical: (SIGN - dimensions.touchMin) / 2,
  },
});
