/*
 * Lays out example components under a heading with an optional rule, in a wrapping row, or above a
 * caption. The three wrappers nest through their children and share one style sheet, so a gap
 * changed there moves each example that uses it. None of them holds state.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { spacing } from '#/theme/tokens';
import { Words } from '#/ui/text/Words';

/** A group of examples, with the rule for using them. */
export function Sample({ title, rule, children }: { title: string; rule?: string; children?: ReactNode }) {
  // An empty rule counts as no rule, so no blank line of text is drawn under the title.
  return (
    <View style={styles.sample}>
      <View>
        <Words as="h2" role="heading" aria-level={2}>
          {title}
        </Words>
        {rule ? (
          <Words as="bodySmall" tone="secondary">
            {rule}
          </Words>
        ) : null}
      </View>
      {children}
    </View>
  );
}

/** Examples side by side. */
export const Row = ({ children }: { children?: ReactNode }) => <View style={styles.row}>{children}</View>;

/** An example with its name below it. */
export const Named = ({ name, children }: { name: string; children?: ReactNode }) => (
  <View style={styles.named}>
    {children}
    <Words as="caption" tone="secondary">
      {name}
    </Words>
  </View>
);

const styles = StyleSheet.create({
  sample: { gap: spacing.md, marginTop: spacing.lg },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacing.sm },
  named: { alignItems: 'center', gap: spacing.xs },
});
