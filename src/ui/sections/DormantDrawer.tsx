import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { spacing } from '#/theme/tokens';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { FadeInUp } from '#/ui/motion';
import { Dashed } from '#/ui/surfaces/Panel';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

/** Contains the cards that the user hasn't opened for weeks. Closed by default. */
export function DormantDrawer({
  title,
  note,
  children,
}: {
  title: string;
  note?: string;
  children?: ReactNode;
}) {
  const { textTertiary } = useColors();
  const [isOpen, setOpen] = useState(false);
  return (
    <>
      <Dashed>
        <ScalePressable
          aria-expanded={isOpen}
          scaleTo={0.98}
          haptic={10}
          onPress={() => setOpen(!isOpen)}
          style={styles.head}
        >
          <View style={styles.grow}>
            <Words as="h4" lines={2}>
              {title}
            </Words>
            {note ? (
              <Words as="bodySmall" tone="secondary">
                {note}
              </Words>
            ) : null}
          </View>
          <Icon name={isOpen ? 'chevron-up' : 'chevron-down'} size={18} color={textTertiary} />
        </ScalePressable>
      </Dashed>
      {isOpen && <FadeInUp style={styles.cards}>{children}</FadeInUp>}
    </>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  grow: { flex: 1 },
  cards: { gap: spacing.md },
});
