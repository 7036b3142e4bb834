import { StyleSheet, View } from 'react-native';
import { addDays, mondayOf, parseDay } from '#/core/days';
import { type CalendarPhase, calendarOf } from '#/rules/health/cycleCalendar';
import { cycleToday } from '#/rules/health/cycleToday';
import { useApp } from '#/state/app';
import { useAccentColours } from '#/ui/accent';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useToday } from '#/ui/useToday';

const DAYS = 35;
const SIDE = 30;

/** The next five weeks, beginning on Monday, with the expected phase of each day. */
export function CycleWeeks() {
  const { cycle, limits, activeDays } = useApp();
  const today = useToday();
  const { dangerLight, infoLight, successLight, text } = useColors();
  const { soft } = useAccentColours();
  const phaseOf = calendarOf(cycle, cycleToday(cycle, today, limits, activeDays));
  const colours: Record<CalendarPhase, string> = {
    menstrual: dangerLight,
    fertile: successLight,
    ovulation: infoLight,
    pms: soft,
  };
  const monday = mondayOf(today);
  return (
    <View style={styles.weeks} aria-hidden>
      {Array.from({ length: DAYS }, (_, at) => addDays(monday, at)).map((day) => {
        const phase = phaseOf(day)?.phase;
        return (
          <View key={day} style={styles.day}>
            <View
              style={[
                styles.mark,
                phase && { backgroundColor: colours[phase] },
                day === today && { borderWidth: 1.5, borderColor: text },
              ]}
            >
              <Words as="caption" tone={day < today ? 'tertiary' : 'text'} maxFontSizeMultiplier={1.1}>
                {parseDay(day)!.getDate()}
              </Words>
            </View>
          </View>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  weeks: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 4 },
  day: { width: `${100 / 7}%`, alignItems: 'center' },
  mark: { width: SIDE, height: SIDE, borderRadius: SIDE / 2, alignItems: 'center', justifyContent: 'center' },
});
