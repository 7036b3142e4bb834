import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { dimensions, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Breathe } from '#/ui/motion';
import { Icon, type IconName } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useOnHill } from './hillContext';
import { Inset, Panel } from './Panel';

/**
 * The card for now: the largest sentence of the screen and its only filled button. Its children are the parts below
 * the sentence, each behind a wall. `actions` stand under the sentence itself.
 */
export function Letter({
  icon = 'sparkles',
  eyebrow,
  note,
  feast = false,
  sentence,
  text,
  actions,
  onClose,
  children,
}: {
  icon?: IconName | (string & {});
  /** A kicker in capitals … */
  eyebrow?: string;
  /** … or a short text. */
  note?: string;
  /** For good news: the sign glows and moves. */
  feast?: boolean;
  sentence: string;
  /** What explains the sentence. */
  text?: string;
  actions?: ReactNode;
  onClose?: () => void;
  children?: ReactNode;
}) {
  const { ink } = useAccentColours();
  const { textSecondary, warning } = useColors();
  return (
    <Panel>
      <Inset style={styles.letter}>
        <View style={styles.top}>
          {feast ? (
            <Breathe scaleTo={1.3} duration={900}>
              <Icon name={icon} size={20} color={warning} />
            </Breathe>
          ) : (
            <Icon name={icon} size={16} color={ink} />
          )}
          {eyebrow ? <Words as="eyebrow">{eyebrow}</Words> : null}
          {note ? <Words as="bodySmall">{note}</Words> : null}
          {onClose && (
            <ScalePressable
              accessibilityLabel={t('common.close')}
              onPress={onClose}
              hitSlop={dimensions.hitSlopLarge}
              style={styles.close}
            >
              <Icon name="close" size={18} color={textSecondary} />
            </ScalePressable>
          )}
        </View>
        <Words as="displayMedium" role="heading" aria-level={1}>
          {sentence}
        </Words>
        {text ? <Words tone="secondary">{text}</Words> : null}
        {actions ? <Actions>{actions}</Actions> : null}
      </Inset>
      {children}
    </Panel>
  );
}

/** Buttons side by side, the filled one first. */
export const Actions = ({ children }: { children?: ReactNode }) => (
  <View style={[styles.actions, !useOnHill() && styles.apart]}>{children}</View>
);

const styles = StyleSheet.create({
  letter: { paddingTop: spacing.cardPad, paddingBottom: 14 },
  top: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm, minHeight: 18, marginBottom: 6 },
  close: { marginLeft: 'auto' },
  actions: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: spacing.sm,
  },
  apart: { marginTop: spacing.md },
});
