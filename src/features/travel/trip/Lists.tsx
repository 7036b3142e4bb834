import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import type { Trip } from '#/rules/travel/record';
import { addItem, removeItem, type TripList, tickItem } from '#/state/actions/travel';
import { useAppNow } from '#/state/app';
import { withUndo } from '#/state/undo';
import { spacing } from '#/theme/tokens';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { Tick } from '#/ui/choices/Tick';
import { TextField } from '#/ui/fields/TextField';
import { useLine } from '#/ui/forms/useLine';
import { Fold } from '#/ui/surfaces/Fold';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';

/** The packing list or the to-do list of a trip. */
export function TickList({ trip, list, startsOpen }: { trip: Trip; list: TripList; startsOpen?: boolean }) {
  const app = useAppNow();
  const [typed, setTyped] = useLine(`${list} ${trip.id}`);
  const items = trip[list];
  const add = () => {
    if (!typed.trim()) return;
    addItem(app, trip.id, list, typed);
    setTyped('');
  };
  return (
    <Fold
      title={t(`travel.${list}.title`)}
      note={
        items.length
          ? t('travel.list.count', { done: items.filter(({ done }) => done).length, total: items.length })
          : undefined
      }
      startsOpen={startsOpen}
    >
      <Panel>
        {items.map(({ id, label, done }) => {
          const tick = () => tickItem(app, trip.id, list, id);
          return (
            <Thing
              key={id}
              leading={<Tick done={done} size={24} label={label} onPress={tick} />}
              title={label}
              done={done}
              trailing={
                <RoundButton
                  icon="close"
                  label={t('travel.list.remove', { label })}
                  onPress={() =>
                    withUndo(app, t('travel.list.removed', { label }), () =>
                      removeItem(app, trip.id, list, id),
                    )
                  }
                  style={styles.quiet}
                />
              }
              style={styles.row}
            />
          );
        })}
        <Inset>
          <View style={styles.add}>
            <View style={styles.grow}>
              <TextField
                accessibilityLabel={t(`travel.${list}.add`)}
                placeholder={t(`travel.${list}.add`)}
                value={typed}
                onChangeText={setTyped}
                onSubmitEditing={add}
                submitBehavior="submit"
              />
            </View>
            <RoundButton icon="add" label={t('travel.list.add')} disabled={!typed.trim()} onPress={add} />
          </View>
        </Inset>
      </Panel>
    </Fold>
  );
}

const styles = StyleSheet.create({
  row: { paddingVertical: 6, minHeight: 48 },
  quiet: { backgroundColor: 'transparent', borderColor: 'transparent', marginRight: -10 },
  add: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  grow: { flex: 1 },
});
