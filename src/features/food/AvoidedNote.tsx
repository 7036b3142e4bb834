import { StyleSheet, View } from 'react-native';
import { checkProduct } from '#/rules/food/avoided';
import type { ScannedFood } from '#/rules/food/record';
import { useApp } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { inWords } from './scanner/Verdict';

/** A warning about what the user avoids and this food contains. It stands above the buttons that add the food. */
export function AvoidedNote({ food }: { food: ScannedFood }) {
  const { avoidedFood } = useApp();
  const { dangerInk } = useColors();
  const check = checkProduct(avoidedFood, food);
  if (!check.has.length && !check.traces.length) return null;
  return (
    <Panel plain>
      <Inset>
        <View style={styles.line} accessible role="alert">
          <Icon name="hand-left" size={22} color={dangerInk} />
          <Words as="h4" tone="danger" style={styles.words}>
            {inWords(check)}
          </Words>
        </View>
      </Inset>
    </Panel>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  words: { flex: 1 },
});
