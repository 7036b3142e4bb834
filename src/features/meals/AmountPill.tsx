import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { radius, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';

/** The amount of a product. A tap opens buttons that change it. */
export function AmountPill({
  text,
  name,
  onStep,
  quiet = false,
}: {
  /** Empty if the amount is unknown; then there is only a plus button. */
  text: string;
  name: string;
  onStep: (steps: number) => void;
  quiet?: boolean;
}) {
  const [isOpen, setOpen] = useState(false);
  const { soft, ink } = useAccentColours();
  if (quiet) {
    return text ? (
      <Words as="h4" tone="secondary" style={styles.quiet}>
        {text}
      </Words>
    ) : null;
  }
  const step = (icon: 'add' | 'remove', by: number) => (
    <ScalePressable
      accessibilityLabel={`${name} ${by > 0 ? '+' : '−'}`}
      haptic={8}
      hitSlop={6}
      onPress={() => {
        setOpen(true);
        onStep(by);
      }}
      style={styles.step}
    >
      <Icon name={icon} size={20} color={ink} />
    </ScalePressable>
  );
  if (!text) return <View style={[styles.pill, { backgroundColor: soft }]}>{step('add', 1)}</View>;
  if (!isOpen) {
    return (
      <ScalePressable
        accessibilityLabel={`${name}, ${text}`}
        hitSlop={6}
        onPress={() => setOpen(true)}
        style={[styles.pill, { backgroundColor: soft }]}
      >
        <Words as="h4" color={ink}>
          {text}
        </Words>
      </ScalePressable>
    );
  }
  return (
    <View style={[styles.pill, styles.open, { backgroundColor: soft }]}>
      {step('remove', -1)}
      <Words as="h4" color={ink}>
        {text}
      </Words>
      {step('add', 1)}
    </View>
  );
}

const styles = StyleSheet.create({
  pill: {
    minWidth: 68,
    minHeight: 36,
    paddingHorizontal: spacing.md,
    borderRadius: radius.full,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
  },
  open: { paddingHorizontal: 2, gap: 2 },
  step: { width: 36, height: 36, alignItems: 'center', justifyContent: 'center' },
  quiet: { minWidth: 68, textAlign: 'center' },
});
