import { StyleSheet, View } from 'react-native';
import { addDays, type DayKey, dayKey, parseDay } from '#/core/days';
import { t, weekdays } from '#/i18n/t';
import type { PantryItem } from '#/rules/meals/record';
import { onHill } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { Pack } from '#/ui/food/Pack';
import { Words } from '#/ui/text/Words';

const DAYS = 6;

const letters = (day: DayKey) => weekdays('short')[parseDay(day)!.getDay()] ?? '';

/** About as many letters as there is room for below a food. */
const ROOM = 9;

/** "Pan integral" is "Pan" here, and how many others expire on that day is only told where it fits. */
function shortName([first, ...others]: readonly PantryItem[]): string {
  const name = (first && (first.name.length > ROOM ? first.name.split(' ')[0] : first.name)) ?? '';
  const more = others.length ? `${name} +${others.length}` : name;
  return more.length > ROOM ? name : more;
}

/** The next days as a shelf: each food stands on the day it expires, and what expires today tips over the edge. */
export function PantryEdge({ items, today = dayKey() }: { items: readonly PantryItem[]; today?: DayKey }) {
  const { hill } = useAccentColours();
  const days = Array.from({ length: DAYS }, (_, at) => {
    const day = addDays(today, at);
    const here = items.filter(({ expiresISO }) =>
      at === 0 ? expiresISO !== undefined && expiresISO <= day : expiresISO === day,
    );
    return { day, here, isNow: at === 0 };
  });
  return (
    <View style={styles.edge} aria-hidden>
      <View style={styles.food}>
        {days.map(({ day, here: [first], isNow }) => (
          <View key={day} style={[styles.day, isNow && styles.tipping]}>
            {first && <Pack kind={first.category} color="#FFFFFF" line={hill} />}
          </View>
        ))}
      </View>
      <View style={styles.board} />
      <View style={styles.names}>
        {days.map(({ day, here, isNow }) => (
          <View key={day} style={styles.day}>
            <Words as="caption" maxFontSizeMultiplier={1.1} color={isNow ? onHill.now : onHill.text}>
              {isNow ? t('common.today').toLowerCase() : letters(day)}
            </Words>
            <Words
              as="caption"
              maxFontSizeMultiplier={1.1}
              color={onHill.textSoft}
              lines={1}
              style={styles.name}
            >
              {shortName(here)}
            </Words>
          </View>
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  edge: { marginTop: 4, marginBottom: 8 },
  food: { flexDirection: 'row', height: 62, alignItems: 'flex-end' },
  day: { flex: 1, alignItems: 'center' },
  tipping: { transform: [{ translateX: -3 }, { translateY: 2 }, { rotate: '-11deg' }] },
  board: {
    height: 7,
    backgroundColor: onHill.outline,
    borderTopLeftRadius: 4,
    borderBottomLeftRadius: 4,
    marginLeft: 27,
    marginRight: -28,
  },
  names: { flexDirection: 'row', marginTop: 8 },
  name: { fontSize: 11, marginHorizontal: -6 },
});
