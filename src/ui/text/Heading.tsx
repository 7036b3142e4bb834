import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { dimensions, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Icon, type IconName } from './Icon';
import { useIsTextLarge } from './textGrowth';
import { Words } from './Words';

/**
 * The heading of a group. `right` is a short text ("3 de 3"), which can be tapped if there is `onPress`, or a control.
 */
export function Heading({
  children,
  icon,
  note,
  right,
  onPress,
  accent,
}: {
  children: ReactNode;
  icon?: IconName | (string & {});
  note?: string;
  right?: ReactNode;
  /** Called by a tap on the text at the right. */
  onPress?: () => void;
  accent?: string;
}) {
  const colours = useAccentColours(accent);
  const mayWrap = useIsTextLarge();
  const word =
    typeof right === 'string' ? (
      <Words as="caption" color={colours.ink}>
        {right}
      </Words>
    ) : (
      right
    );
  return (
    <View style={[styles.row, mayWrap && styles.wrapping]}>
      {icon && <Icon name={icon} size={18} color={colours.accent} />}
      <View style={[styles.title, mayWrap && styles.asNeeded]}>
        <Words as="h3" role="heading" aria-level={2} style={styles.words}>
          {children}
        </Words>
        {note ? (
          <Words as="bodySmall" tone="secondary">
            {note}
          </Words>
        ) : null}
      </View>
      {onPress && word ? (
        <ScalePressable onPress={onPress} hitSlop={dimensions.hitSlopLarge} dim={0.6}>
          {word}
        </ScalePressable>
      ) : (
        word
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  /** The distance above is larger than the distance below. */
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    paddingHorizontal: spacing.cardPad,
    marginTop: 8,
    marginBottom: -4,
  },
  /** What stands at the right goes below very large text. */
  wrapping: { flexWrap: 'wrap' },
  asNeeded: { flexBasis: 'auto', maxWidth: '90%' },
  /** A long word breaks at the edge. */
  words: { flexShrink: 1 },
  title: { flex: 1, flexDirection: 'row', alignItems: 'baseline', flexWrap: 'wrap', columnGap: 6 },
});
