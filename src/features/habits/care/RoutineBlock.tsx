import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { routineName } from '#/rules/habits/selfCare';
import { routeVisible } from '#/services/modules';
import { open } from '#/services/navigation';
import { toggleEntry } from '#/state/actions/today';
import { useApp, useAppNow } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { Tick } from '#/ui/choices/Tick';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';

/** Today's care of skin, hair and body, on the home. */
export function RoutineBlock() {
  const app = useAppNow();
  const { selfcareToday: selfcare } = useApp();
  if (!selfcare.length || !routeVisible('SelfCare')) return null;
  return (
    <>
      <Heading
        right={t('selfCare.homeDone', {
          done: selfcare.filter(({ done }) => done).length,
          total: selfcare.length,
        })}
        onPress={() => open('SelfCare')}
      >
        {t('selfCare.home')}
      </Heading>
      <Panel>
        {selfcare.map((entry) => (
          <View key={entry.id} style={styles.row}>
            <Thing
              title={entry.name}
              note={routineName(entry.routine)}
              done={entry.done}
              trailing={null}
              style={styles.name}
            />
            <Tick done={entry.done} label={entry.name} onPress={() => toggleEntry(app, entry)} />
          </View>
        ))}
      </Panel>
    </>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingRight: spacing.cardPad },
  name: { flex: 1 },
});
