/*
 * Lays out a workout in progress as a list of numbered sets, with the pause in a hill as the
 * footer. All of it is fixed sample content: there is no state, the clock text and the bar share
 * are literals, and the buttons get no press handlers.
 */
import { StyleSheet, View } from 'react-native';
import { pick } from '#/i18n/pick';
import { spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { Bar } from '#/ui/charts/Progress';
import { ListScreen } from '#/ui/screen/Screen';
import { Hill } from '#/ui/surfaces/Hill';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Clock } from '#/ui/text/Clock';
import { Words } from '#/ui/text/Words';

/**
 * The index starts at 0, so adding 1 gives 1 to 17. The numbers are unique, which lets String
 * serve as the key extractor.
 */
const SETS = Array.from({ length: 17 }, (_, at) => at + 1);

/**
 * Something that needs attention for a moment, such as a pause, rises from below as a hill. The page behind it can
 * still be used.
 */
export function Rest() {
  // Sets 1 to 3 are drawn flat and done, which agrees with the 3 of 17 in the subtitle. The two
  // are separate literals, so change them together.
  return (
    <ListScreen
      section="miplan"
      hour={18.2}
      compact
      title={pick('Pierna y glúteo', 'Legs and glutes')}
      subtitle={pick('3 de 17 series · 12 min', '3 of 17 sets · 12 min')}
      right={<RoundButton icon="close" label={pick('Terminar', 'Finish')} />}
      data={SETS}
      keyExtractor={String}
      renderItem={({ item }) => (
        <Panel flat={item <= 3}>
          <Thing done={item <= 3} title={`${pick('Serie', 'Set')} ${item}`} note="62.5 kg × 8" />
        </Panel>
      )}
      footer={
        <Hill rising>
          <View style={styles.row}>
            <View style={styles.grow}>
              <Words as="caption">{pick('Descansa', 'Rest')}</Words>
              <Clock>1:24</Clock>
            </View>
            <PrimaryButton variant="secondary" title="+15 s" />
            <PrimaryButton tone="white" title={pick('Saltar', 'Skip')} />
          </View>
          <Bar share={0.7} />
        </Hill>
      }
    />
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  grow: { flex: 1 },
});
