import { StyleSheet, View } from 'react-native';
import { type DayKey, parseDay } from '#/core/days';
import { weekdays } from '#/i18n/t';
import { writeDate } from '#/i18n/time';
import { radius } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { HillContext } from '#/ui/surfaces/hillContext';
import { Words } from '#/ui/text/Words';

const MOST_DOTS = 3;

const SPOKEN = { weekday: 'long', day: 'numeric', month: 'long' } as const;

/** The days of a week, one of which is selected. `marks` returns how many dots a day has. */
export function DayStrip({
  days,
  value,
  onChange,
  marks,
  accent,
}: {
  days: readonly DayKey[];
  value: DayKey;
  onChange: (day: DayKey) => void;
  marks?: (day: DayKey) => number;
  accent?: string;
}) {
  const colours = useAccentColours(accent);
  return (
    <View role="tablist" style={styles.strip}>
      {days.map((day) => {
        const date = parseDay(day);
        if (!date) return null;
        const chosen = day === value;
        return (
          <ScalePressable
            key={day}
            role="tab"
            aria-selected={chosen}
            accessibilityLabel={writeDate(date, SPOKEN)}
            haptic={chosen ? 0 : 8}
            onPress={() => onChange(day)}
            style={[styles.day, chosen && { backgroundColor: colours.fill }]}
          >
            <HillContext.Provider value={chosen}>
              <Words as="caption" tone="secondary" lines={1} maxFontSizeMultiplier={1.1}>
                {weekdays('narrow')[date.getDay()]}
              </Words>
              <Words as="h3" lines={1}>
                {date.getDate()}
              </Words>
              <View style={styles.dots}>
                {Array.from({ length: Math.min(MOST_DOTS, marks?.(day) ?? 0) }, (_, at) => (
                  <View
                    key={at}
                    style={[styles.dot, { backgroundColor: chosen ? '#FFFFFF' : colours.accent }]}
                  />
                ))}
              </View>
            </HillContext.Provider>
          </ScalePressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  strip: { flexDirection: 'row', justifyContent: 'space-between', paddingHorizontal: 4 },
  day: { width: 46, minHeight: 58, alignItems: 'center', paddingVertical: 6, borderRadius: radius.lg },
  dots: { flexDirection: 'row', gap: 2, height: 4, marginTop: 3 },
  dot: { width: 4, height: 4, borderRadius: 2 },
});
