import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import type { SectionPanel } from '#/rules/profile/section';
import { useAppNow } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { Tappable } from '#/ui/buttons/ScalePressable';
import { FadeInUp } from '#/ui/motion';
import { Beside } from '#/ui/text/Beside';
import { BigNumber } from '#/ui/text/BigNumber';
import { Icon } from '#/ui/text/Icon';
import { useIsTextLarge } from '#/ui/text/textGrowth';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { openAndActivate } from './openAndActivate';

/** A summary longer than this gets its own line below the name; in large text each does. */
const BESIDE = 22;

export type PanelLook = {
  /** The content that appears when the row is expanded. */
  renderPanel?: (panel: SectionPanel) => ReactNode;
  /** A small drawing that is always visible. The row then opens the area's screen. */
  drawPanel?: (panel: SectionPanel) => ReactNode;
  /** The colour of the icon, if the area has its own. */
  colourOf?: (panel: SectionPanel) => string | undefined;
};

/**
 * An area of a section as a row: its icon, its name and today's summary. The row expands if there is more to see,
 * otherwise it opens the area's screen.
 */
export function PanelCard({
  panel,
  accent,
  renderPanel,
  drawPanel,
  colourOf,
}: PanelLook & { panel: SectionPanel; accent?: string }) {
  const app = useAppNow();
  const colors = useColors();
  const { ink } = useAccentColours(colourOf?.(panel) ?? accent);
  const [isOpen, setOpen] = useState(panel.visible);
  const { title, figure, summary, note, icon, cta } = panel;
  const content = renderPanel?.(panel);
  const drawing = drawPanel?.(panel);
  const leads = Boolean(cta?.route);
  const folds = Boolean(content);
  const isLarge = useIsTextLarge();
  const isBeside = figure !== undefined || (!isLarge && summary.length <= BESIDE);
  const press = folds ? () => setOpen(!isOpen) : leads ? () => openAndActivate(app, cta!) : undefined;
  const chevron = folds ? (isOpen ? 'chevron-up' : 'chevron-down') : leads ? 'chevron-forward' : null;

  return (
    <View>
      <Tappable
        onPress={press}
        accessibilityLabel={[title, note, [figure, summary].filter(Boolean).join(' ')]
          .filter(Boolean)
          .join(', ')}
        aria-expanded={folds ? isOpen : undefined}
        haptic={10}
        ripple={colors.divider}
        style={styles.head}
      >
        {icon ? <Icon name={icon} size={20} color={ink} style={styles.sign} /> : null}
        <Beside
          end={
            figure ? (
              <BigNumber size="numeric" unit={summary} style={styles.figure}>
                {figure}
              </BigNumber>
            ) : summary && isBeside ? (
              <Words as="bodySmall" tone="secondary" lines={1}>
                {summary}
              </Words>
            ) : null
          }
        >
          <Words as="h4" lines={2}>
            {title}
          </Words>
          {note ? (
            <Words as="bodySmall" tone="secondary" lines={2}>
              {note}
            </Words>
          ) : null}
          {summary && !isBeside ? (
            <Words as="bodySmall" tone="secondary" lines={isOpen ? undefined : 2}>
              {summary}
            </Words>
          ) : null}
        </Beside>
        {chevron && <Icon name={chevron} size={18} color={colors.textTertiary} />}
      </Tappable>
      {drawing ? <View style={styles.body}>{drawing}</View> : null}
      {folds && isOpen ? (
        <FadeInUp distance={6} style={styles.body}>
          {content}
          {leads ? (
            <Tappable
              onPress={() => openAndActivate(app, cta!)}
              accessibilityLabel={cta!.label ?? title}
              haptic={10}
              style={styles.cta}
            >
              <Words as="pill" color={ink}>
                {cta!.label || t('sections.open')}
              </Words>
              <Icon name="chevron-forward" size={16} color={ink} />
            </Tappable>
          ) : null}
        </FadeInUp>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    minHeight: 52,
    paddingHorizontal: spacing.cardPad,
    paddingVertical: spacing.md,
  },
  sign: { width: 24 },
  /** A long unit goes below its number, so that there is enough room for the name. */
  figure: { maxWidth: '50%', flexWrap: 'wrap', justifyContent: 'flex-end' },
  body: { gap: spacing.sm, paddingHorizontal: spacing.cardPad, paddingBottom: spacing.md },
  cta: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: spacing.xs,
    minHeight: 44,
  },
});
