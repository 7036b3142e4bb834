import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { spacing } from '#/theme/tokens';
import { Thing } from '#/ui/surfaces/Thing';

type Props = ComponentProps<typeof Thing> & {
  tick?: ReactNode;
  action?: ReactNode;
};

/**
 * A row with a checkbox before it and a button after it. They are siblings, because a button must not contain another
 * one.
 */
export function TickedThing({ tick, action, ...thing }: Props) {
  return (
    <View style={styles.row}>
      {tick ? <View style={styles.tick}>{tick}</View> : null}
      <Thing
        {...thing}
        style={[styles.thing, tick ? styles.afterTick : null, action ? styles.beforeAction : null]}
      />
      {action ? <View style={styles.action}>{action}</View> : null}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  tick: { paddingLeft: spacing.cardPad },
  thing: { flex: 1 },
  afterTick: { paddingLeft: spacing.md },
  beforeAction: { paddingRight: spacing.sm },
  action: { paddingRight: spacing.cardPad },
});
