import { Animated, Easing, StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { radius, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { Pulse, useLoop } from '#/ui/motion';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

const FILL_WIDTH = 120;

/** Shown while the AI works on something that takes longer. */
export function GeneratingBar({ label, hint }: { label: string; hint?: string }) {
  const { ink, accent } = useAccentColours();
  const { surfaceMuted } = useColors();
  const slide = useLoop(-FILL_WIDTH, [{ to: 320, ms: 2400, easing: Easing.inOut(Easing.cubic) }], {
    still: 60,
  });
  const title = t('generating.title', { what: label });
  return (
    <View role="progressbar" aria-label={title} accessible aria-busy>
      <Panel>
        <Inset style={styles.card}>
          <View style={styles.head}>
            <Pulse>
              <Icon name="sparkles" size={20} color={ink} />
            </Pulse>
            <Words as="h4" style={styles.words}>
              {title}
            </Words>
          </View>
          <View style={[styles.track, { backgroundColor: surfaceMuted }]}>
            <Animated.View
              style={[styles.fill, { backgroundColor: accent, transform: [{ translateX: slide }] }]}
            />
          </View>
          <Words as="bodySmall" tone="secondary" aria-live="polite">
            {hint || t('generating.hint')}
          </Words>
        </Inset>
      </Panel>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: spacing.md },
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  words: { flex: 1 },
  track: { height: 4, borderRadius: radius.full, overflow: 'hidden' },
  fill: { width: FILL_WIDTH, height: 4, borderRadius: radius.full },
});
