import { Children, cloneElement, isValidElement, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { spacing } from '#/theme/tokens';
import { useIsTextLarge } from '#/ui/text/textGrowth';

type Styled = { style?: StyleProp<ViewStyle> };

/** Buttons that share a line. With very large text each has one of its own. */
export function SideBySide({ children, style }: Styled & { children?: ReactNode }) {
  const isLarge = useIsTextLarge();
  return (
    <View style={[styles.line, style, isLarge && styles.column]}>
      {isLarge
        ? Children.map(children, (button) =>
            isValidElement<Styled>(button)
              ? cloneElement(button, { style: [button.props.style, styles.whole] })
              : button,
          )
        : children}
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', gap: spacing.sm },
  column: { flexDirection: 'column' },
  whole: { flexGrow: 0, flexShrink: 0, flexBasis: 'auto' },
});
