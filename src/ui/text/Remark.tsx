import type { ReactNode } from 'react';
import { StyleSheet, Text } from 'react-native';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { Tappable } from '#/ui/buttons/ScalePressable';
import { useColors } from '#/ui/theme';
import { Icon, type IconName } from './Icon';
import { Strong, Words } from './Words';

/** A message to the user, for example from a coach or the assistant: an icon and text without a background. */
export function Remark({
  icon = 'sparkles',
  emoji,
  name,
  lines,
  children,
  onPress,
}: {
  icon?: IconName | (string & {});
  emoji?: string;
  name?: string;
  /** The maximum number of lines, if the full text can be read elsewhere. */
  lines?: number;
  children: ReactNode;
  onPress?: () => void;
}) {
  const { ink } = useAccentColours();
  const { textTertiary } = useColors();
  return (
    <Tappable onPress={onPress} style={styles.row}>
      {emoji ? (
        <Text allowFontScaling={false} style={styles.emoji} aria-hidden>
          {emoji}
        </Text>
      ) : (
        <Icon name={icon} size={22} color={ink} style={styles.icon} />
      )}
      <Words lines={lines} style={styles.words}>
        {name ? <Strong>{`${name}. `}</Strong> : null}
        {children}
      </Words>
      {onPress && <Icon name="chevron-forward" size={18} color={textTertiary} />}
    </Tappable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    paddingHorizontal: spacing.cardPad,
    minHeight: 44,
    paddingVertical: 6,
  },
  icon: { width: 24, textAlign: 'center' },
  emoji: { width: 24, fontSize: 22, lineHeight: 28, textAlign: 'center' },
  words: { flex: 1 },
});
