import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import type { HeroLine, HeroTone, SectionCta } from '#/rules/profile/section';
import { dimensions, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable, Tappable } from '#/ui/buttons/ScalePressable';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

const SIGNS: Record<HeroTone, string> = {
  good: 'checkmark-circle-outline',
  warn: 'alert-circle-outline',
  bad: 'warning-outline',
  info: 'information-circle-outline',
  neutral: 'ellipse-outline',
};

/** The colour of a line's icon: the section's own, except for warnings. */
function useToneColour(): (tone: HeroTone) => string {
  const colors = useColors();
  const { ink } = useAccentColours();
  return (tone) => (tone === 'bad' ? colors.dangerInk : tone === 'warn' ? colors.warningInk : ink);
}

/** What else the section has to say now, on open ground. A line that leads somewhere can be tapped. */
export function HeroBand({
  lines,
  onCta,
  onSnooze,
}: {
  lines: readonly HeroLine[];
  onCta?: (cta: SectionCta) => void;
  /** Puts a line off until tomorrow. */
  onSnooze?: (key: string) => void;
}) {
  const colors = useColors();
  const colourOf = useToneColour();
  if (!lines.length) return null;
  return (
    <View>
      {lines.map(({ key, text, tone, icon, cta }) => (
        <View key={key} style={styles.line}>
          <Tappable
            onPress={cta?.route && onCta ? () => onCta(cta) : undefined}
            accessibilityLabel={cta?.label ? `${text}. ${cta.label}` : text}
            ripple={colors.divider}
            style={styles.told}
          >
            <Icon name={icon ?? SIGNS[tone]} size={22} color={colourOf(tone)} style={styles.sign} />
            <Words lines={2} style={styles.words}>
              {text}
            </Words>
            {cta?.route && onCta ? (
              <Icon name="chevron-forward" size={18} color={colors.textTertiary} />
            ) : null}
          </Tappable>
          {onSnooze && (
            <ScalePressable
              accessibilityLabel={`${t('sections.notToday')}: ${text}`}
              hitSlop={dimensions.hitSlop}
              haptic={10}
              onPress={() => onSnooze(key)}
            >
              <Icon name="close" size={18} color={colors.textTertiary} />
            </ScalePressable>
          )}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, paddingHorizontal: spacing.cardPad },
  told: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    minHeight: 44,
    paddingVertical: 6,
  },
  sign: { width: 24, textAlign: 'center' },
  words: { flex: 1 },
});
