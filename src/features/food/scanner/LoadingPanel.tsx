/*
 * Draws a placeholder for a result that is still awaited: a pulsing spinner with a line of text,
 * above grey bars. The caller may replace the standard text through label, and may pass the code
 * or name being looked up.
 */
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { Pulse } from '#/ui/motion';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { Skeleton } from '#/ui/surfaces/Skeleton';
import { Words } from '#/ui/text/Words';

/** Shown while a food is being identified. */
export function LoadingPanel({ code, label }: { code?: string; label?: string }) {
  const { accent } = useAccentColours();
  // The head is a polite live region, so a screen reader announces its text without interrupting.
  // An empty code is treated like a missing one and leaves out the second line.
  return (
    <Panel>
      <Inset style={styles.panel}>
        <View style={styles.head} aria-live="polite">
          <Pulse duration={950}>
            <ActivityIndicator color={accent} />
          </Pulse>
          <View>
            <Words as="h4">{label ?? t('food.scanner.loading.identifying')}</Words>
            {code ? (
              <Words as="bodySmall" tone="secondary">
                {code}
              </Words>
            ) : null}
          </View>
        </View>
        <Skeleton width="80%" />
        <Skeleton width="60%" />
        <Skeleton width="40%" />
        <Skeleton />
      </Inset>
    </Panel>
  );
}

const styles = StyleSheet.create({
  panel: { gap: spacing.sm, paddingVertical: spacing.lg },
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, marginBottom: spacing.sm },
});
