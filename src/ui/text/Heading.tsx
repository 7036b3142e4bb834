import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { dimensions, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Icon, type IconName } from './Icon';
import { Words } from './Words';

/**
 * Names a group, on the open ground above it. `right` is a word in the colour of the place ("3 de 3"), which can lead
 * somewhere, or a control of its own.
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
  /** Where the word at the right leads. */
  onPress?: () => void;
  accent?: string;
}) {
  const colours = useAccentColours(accent);
  const word =
    typeof right === 'string' ? (
      <Words as="caption" color={colours.ink}>
        {right}
      </Words>
    ) : (
      right
    );
  return (
    <View style={styles.row}>
      {icon && <Icon name={icon} size={18} color={colours.accent} />}
      <View style={styles.title}>
        <Words as="h3" role="heading" aria-level={2}>
          {children}
        </Words>
        {note ? (
          <Words as="bodySmall" tone="secondary">
            {note}
          </Words>
        ) : null}
      </View>
      {onPress ? (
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
  /** Further from what stands above than from what it names. */
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    paddingHorizontal: spacing.cardPad,
    marginTop: 8,
    marginBottom: -4,
  },
  title: { flex: 1, flexDirection: 'row', alignItems: 'baseline', flexWrap: 'wrap', columnGap: 6 },
});
