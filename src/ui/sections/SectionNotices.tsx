import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import type { HeroLine, HeroTone } from '#/rules/profile/section';
import { useAppNow } from '#/state/app';
import { dimensions, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable, Tappable } from '#/ui/buttons/ScalePressable';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useNotices, useSnooze } from './notices';
import { openAndActivate } from './openAndActivate';
import { useSectionPage } from './page';

const SIGNS: Record<HeroTone, string> = {
  good: 'checkmark-circle-outline',
  warn: 'alert-circle-outline',
  bad: 'warning-outline',
  info: 'information-circle-outline',
  neutral: 'ellipse-outline',
};

/** The colour of a notice's icon: that of the section, except for warnings. */
function useToneColour(): (tone: HeroTone) => string {
  const colors = useColors();
  const { ink } = useAccentColours();
  return (tone) => (tone === 'bad' ? colors.dangerInk : tone === 'warn' ? colors.warningInk : ink);
}

/** A notice without a card. If it opens something, it can be tapped. */
function Notice({ line, onSnooze }: { line: HeroLine; onSnooze?: () => void }) {
  const app = useAppNow();
  const colors = useColors();
  const colourOf = useToneColour();
  const { text, tone, icon, cta } = line;
  return (
    <View style={styles.line}>
      <Tappable
        onPress={cta?.route ? () => openAndActivate(app, cta) : undefined}
        accessibilityLabel={cta?.label ? `${text.replace(/\.$/, '')}. ${cta.label}` : text}
        ripple={colors.divider}
        style={styles.told}
      >
        <Icon name={icon ?? SIGNS[tone]} size={22} color={colourOf(tone)} style={styles.sign} />
        <Words lines={3} style={styles.words}>
          {text}
        </Words>
        {cta?.route ? <Icon name="chevron-forward" size={18} color={colors.textTertiary} /> : null}
      </Tappable>
      {onSnooze && (
        <ScalePressable
          accessibilityLabel={`${t('sections.notToday')}: ${text}`}
          hitSlop={dimensions.hitSlopLarge}
          haptic={10}
          onPress={onSnooze}
        >
          <Icon name="close" size={18} color={colors.textTertiary} />
        </ScalePressable>
      )}
    </View>
  );
}

/**
 * The other notices of a section, below its hill. After the section's questions, this also shows what the answers have
 * changed.
 */
export function SectionNotices({
  lines = [],
  canSnooze = false,
}: {
  lines?: readonly HeroLine[];
  /** Whether notices can be hidden until tomorrow. */
  canSnooze?: boolean;
}) {
  const due = useNotices(lines);
  const shown = canSnooze ? due : lines;
  const snooze = useSnooze();
  return (
    <>
      {shown.length > 0 && (
        <View>
          {shown.map((line) => (
            <Notice key={line.key} line={line} onSnooze={canSnooze ? () => snooze(line.key) : undefined} />
          ))}
        </View>
      )}
      <Tuned />
    </>
  );
}

/** Explains what the answers have changed. Shown until the user closes it. */
function Tuned() {
  const { note, closeNote, customize } = useSectionPage();
  const { textSecondary } = useColors();
  const { ink } = useAccentColours();
  if (!note) return null;
  return (
    <Panel>
      <Inset style={styles.note}>
        <View style={styles.grow}>
          <Words as="h4">{note.title}</Words>
          <Words as="bodySmall" tone="secondary">
            {note.text}
          </Words>
          {note.isArranged ? (
            <ScalePressable
              haptic={10}
              onPress={() => {
                closeNote();
                customize();
              }}
              style={styles.link}
            >
              <Words as="pill" color={ink}>
                {t('sections.openCustomize')}
              </Words>
            </ScalePressable>
          ) : null}
        </View>
        <ScalePressable accessibilityLabel={t('sections.dismiss')} hitSlop={12} onPress={closeNote}>
          <Icon name="close" size={18} color={textSecondary} />
        </ScalePressable>
      </Inset>
    </Panel>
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
  note: { flexDirection: 'row', gap: spacing.md },
  grow: { flex: 1 },
  link: { alignSelf: 'flex-start', justifyContent: 'center', minHeight: 44 },
});
