import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Dashed } from '#/ui/surfaces/Panel';
import { type Bead, SunriseWindow } from '#/ui/surfaces/SunriseWindow';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';

/** Another area of the section, with a button for its first entry. */
export type Later = { icon: string; label: string; onPress: () => void };

/** Shown in a section without data: one question, whose answer is the first entry. */
export function SectionStart({
  icon,
  isLit = false,
  beads,
  title,
  text,
  children,
  later = [],
}: {
  icon: string;
  /** Whether the first entry was just made. */
  isLit?: boolean;
  /** The last days, today first, for sections that count days. They are drawn around the picture. */
  beads?: readonly Bead[];
  title: string;
  text: string;
  /** The controls for the answer: faces, amounts or a button. */
  children?: ReactNode;
  /** At most four are shown. */
  later?: readonly Later[];
}) {
  const { ink } = useAccentColours();
  return (
    <View style={styles.start}>
      <SunriseWindow icon={icon} isLit={isLit} beads={beads} />
      <View aria-live="polite" style={styles.words}>
        <Words as="displayMedium" center role="heading" aria-level={2}>
          {title}
        </Words>
        <Words as="bodyLarge" tone="secondary" center>
          {text}
        </Words>
      </View>
      {children}
      {later.length > 0 && (
        <Dashed style={styles.later}>
          <Words as="bodySmall" tone="secondary" center>
            {t('sections.next')}
          </Words>
          <View style={styles.signs}>
            {later.slice(0, 4).map(({ icon: sign, label, onPress }) => (
              <ScalePressable
                key={label}
                accessibilityLabel={label}
                haptic={10}
                onPress={onPress}
                style={styles.sign}
              >
                <Icon name={sign} size={22} color={ink} />
                <Words as="caption" tone="text" center lines={2}>
                  {label}
                </Words>
              </ScalePressable>
            ))}
          </View>
        </Dashed>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  start: { gap: spacing.lg, paddingTop: spacing.lg },
  words: { gap: spacing.xs, paddingHorizontal: spacing.cardPad },
  later: { gap: spacing.sm, paddingVertical: spacing.cardPad, marginTop: spacing.sm },
  signs: { flexDirection: 'row' },
  sign: { flex: 1, alignItems: 'center', gap: 6, minHeight: 44 },
});
