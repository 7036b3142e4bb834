import { Animated, StyleSheet, View } from 'react-native';
import { type DayKey, lastDays, parseDay } from '#/core/days';
import { dayName } from '#/i18n/dayName';
import { t } from '#/i18n/t';
import { hasContent, pageOn } from '#/rules/mood/journal';
import { useApp } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { useFollowing } from '#/ui/motion';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

const DAYS = 14;
/** How far the rings extend above the edge of the paper. */
export const OVER = 12;
const RAISED = -26;

/** The ring of a day with an entry. Today's ring slides into its hole when the page is saved. */
function Ring({ isIn, color }: { isIn: boolean; color: string }) {
  const place = useFollowing(isIn ? 1 : 0);
  const translateY = place.interpolate({ inputRange: [0, 1], outputRange: [RAISED, 0] });
  return (
    <Animated.View
      style={[styles.ring, { backgroundColor: color, opacity: place, transform: [{ translateY }] }]}
    />
  );
}

/** The last fourteen days as the punched holes of the page. */
export function Rings({ today }: { today: DayKey }) {
  const { journal } = useApp();
  const { text } = useColors();
  const { accent, rim } = useAccentColours();
  return (
    <View style={styles.rings}>
      {lastDays(today, DAYS).map((day) => {
        const page = pageOn(journal, day);
        const isWritten = page !== null && hasContent(page);
        const isToday = day === today;
        return (
          <View
            key={day}
            accessible
            role="img"
            aria-label={t(isWritten ? 'journal.written' : 'journal.blank', { day: dayName(day, today) })}
            style={styles.day}
          >
            <View style={[styles.hole, { backgroundColor: rim }]} />
            <Ring isIn={isWritten} color={isToday ? text : accent} />
            <Words
              as="caption"
              tone={isToday ? 'text' : 'secondary'}
              maxFontSizeMultiplier={1.1}
              style={styles.number}
            >
              {parseDay(day)!.getDate()}
            </Words>
          </View>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  rings: { flexDirection: 'row', marginTop: -OVER, marginHorizontal: -2, marginBottom: spacing.xs },
  day: { flex: 1, alignItems: 'center' },
  hole: { position: 'absolute', top: 18, width: 10, height: 10, borderRadius: 5 },
  ring: { width: 5, height: 24, borderRadius: 2.5 },
  number: { marginTop: 8 },
});
