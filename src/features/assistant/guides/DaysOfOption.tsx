import { StyleSheet, View } from 'react-native';
import { useAccentColours } from '#/ui/accent';
import { Icon } from '#/ui/text/Icon';

const WEEK = [0, 1, 2, 3, 4, 5, 6];

/** "Twice a week" as a week with two marks in it: drops for washing, dots for anything else. */
export function DaysOfOption({
  days,
  wet,
  accent,
}: {
  days: readonly number[];
  wet: boolean;
  accent: string;
}) {
  const colours = useAccentColours(accent);
  return (
    <View style={styles.week} aria-hidden>
      {WEEK.map((day) => (
        <View key={day} style={styles.day}>
          {days.includes(day) ? (
            <Icon name={wet ? 'water' : 'ellipse'} size={wet ? 17 : 11} color={colours.accent} />
          ) : (
            <View style={[styles.rest, { backgroundColor: colours.rim }]} />
          )}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  week: { flexDirection: 'row' },
  day: { width: 16, alignItems: 'center', justifyContent: 'center' },
  rest: { width: 5, height: 5, borderRadius: 3, opacity: 0.6 },
});
