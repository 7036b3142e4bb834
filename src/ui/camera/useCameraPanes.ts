import { useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { spacing } from '#/theme/tokens';
import { useIsLow } from '#/ui/screen/frame';

/**
 * Places the title and the controls of a camera that fills the window. The controls are below the picture, and beside it
 * on a phone on its side. `beside` is their width there, otherwise 0.
 */
export function useCameraPanes() {
  const { width } = useWindowDimensions();
  const insets = useSafeAreaInsets();
  const beside = useIsLow() ? Math.round(0.46 * width) : 0;
  return {
    beside,
    head: {
      paddingTop: Math.max(insets.top, spacing.md),
      paddingLeft: spacing.xl + insets.left,
      paddingRight: spacing.md + (beside || insets.right),
    },
    controls: {
      paddingBottom: Math.max(insets.bottom, spacing.lg),
      ...(beside > 0 && {
        position: 'absolute' as const,
        top: 0,
        right: 0,
        bottom: 0,
        width: beside,
        justifyContent: 'center' as const,
        paddingRight: spacing.md + insets.right,
        borderTopRightRadius: 0,
      }),
    },
  };
}
