import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { dimensions, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { FadeInUp } from '#/ui/motion';
import { Beside } from '#/ui/text/Beside';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { FlatPanel } from './Panel';

/**
 * A heading that expands its content, for things that are rarely read. `flat` is for completed items of a list, folded
 * into one line ("5 entregadas").
 */
export function Fold({
  title,
  note,
  flat = false,
  startsOpen = false,
  children,
}: {
  title: string;
  /** A number or an amount beside the title. */
  note?: string;
  flat?: boolean;
  startsOpen?: boolean;
  children?: ReactNode;
}) {
  const [isOpen, setOpen] = useState(startsOpen);
  const { ink } = useAccentColours();
  const head = (
    <ScalePressable
      accessibilityLabel={[title, note].filter(Boolean).join(', ')}
      aria-expanded={isOpen}
      haptic={8}
      scaleTo={0.99}
      dim={0.7}
      onPress={() => setOpen(!isOpen)}
      style={styles.head}
    >
      <Beside
        end={
          note ? (
            <Words as="caption" tone="secondary">
              {note}
            </Words>
          ) : null
        }
      >
        <Words as={flat ? 'h4' : 'h3'} tone={flat ? 'secondary' : undefined}>
          {title}
        </Words>
      </Beside>
      <Icon name={isOpen ? 'chevron-up' : 'chevron-down'} size={18} color={ink} />
    </ScalePressable>
  );
  const content = isOpen ? (
    <FadeInUp distance={6} style={flat ? undefined : styles.content}>
      {children}
    </FadeInUp>
  ) : null;
  return flat ? (
    <FlatPanel>
      {head}
      {content}
    </FlatPanel>
  ) : (
    <View>
      {head}
      {content}
    </View>
  );
}

export type Fact = { label: string; value: string; onPress?: () => void };

/** Pairs of a name and a value, without borders. */
export function Facts({ items }: { items: readonly Fact[] }) {
  return (
    <View style={styles.facts}>
      {items.map(({ label, value, onPress }) => (
        <View key={label} accessible={!onPress} style={styles.fact}>
          <Words tone="secondary">{label}</Words>
          <Words as="h4" selectable={!onPress} onPress={onPress} style={styles.value}>
            {value}
          </Words>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    minHeight: dimensions.touchMin + 4,
    paddingHorizontal: spacing.cardPad,
  },
  content: { gap: spacing.md, paddingTop: spacing.xs },
  facts: { gap: spacing.sm, paddingHorizontal: spacing.cardPad },
  fact: { flexDirection: 'row', alignItems: 'baseline', justifyContent: 'space-between', gap: spacing.md },
  value: { flexShrink: 1, textAlign: 'right' },
});
