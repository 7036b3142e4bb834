/*
 * Shows done and missed days as rows of small dots. `Streak` is a pill with a flame, a sentence
 * and the current week above its letters; `DayDots` is a bare row for a run of days. Neither works
 * out dates or streaks: the caller passes finished flags. Colours come from the accent, or from
 * the hill palette if the pill stands on a hill.
 */
import { StyleSheet, View } from 'react-native';
import { tList } from '#/i18n/t';
import { withAlpha } from '#/theme/colour';
import { radius, onHill as white } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { Tappable } from '#/ui/buttons/ScalePressable';
import { useOnHill } from '#/ui/surfaces/hillContext';
import { Icon } from '#/ui/text/Icon';
import { useIsTextLarge } from '#/ui/text/textGrowth';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

/** The initials of the days from Monday on. The translated list begins with Sunday. */
export const weekLetters = () => [1, 2, 3, 4, 5, 6, 0].map((day) => tList('date.weekdays.narrow')[day] ?? '');

/** A sentence about a streak, with the days of this week. Today is amber on a hill. */
export function Streak({
  children,
  week,
  today,
  onPress,
}: {
  /**
   * Also used as the accessibility label, so it has to be plain text; the week itself is hidden
   * from screen readers.
   */
  children: string;
  /** Whether each day of the week is done, from Monday on. */
  week: readonly boolean[];
  /**
   * An index into `week`, so Monday is 0 and Sunday 6. `Date.getDay()` starts with Sunday and
   * needs (day + 6) % 7 first.
   */
  today: number;
  onPress?: () => void;
}) {
  const onHill = useOnHill();
  const colors = useColors();
  const { accent, soft, track } = useAccentColours();
  const isLarge = useIsTextLarge();
  // Fills done days and also today, done or not; the border in `now` is what sets today apart.
  const lit = onHill ? white.text : accent;
  const now = onHill ? white.now : colors.warning;
  return (
    <Tappable
      onPress={onPress}
      accessibilityLabel={children}
      hitSlop={4}
      style={[styles.pill, isLarge && styles.wrapping, { backgroundColor: onHill ? white.pill : soft }]}
    >
      <Icon name="flame" size={18} color={now} />
      <Words as="h4" lines={2} style={[styles.words, isLarge && styles.most]}>
        {children}
      </Words>
      <View style={styles.week} aria-hidden>
        {weekLetters().map((letter, day) => (
          <View key={day} style={styles.day}>
            <View
              style={[
                styles.dot,
                { backgroundColor: week[day] || day === today ? lit : onHill ? white.pill : track },
                day === today && [styles.today, { borderColor: now }],
              ]}
            />
            <Words
              as="overline"
              color={onHill ? white.text : undefined}
              maxFontSizeMultiplier={1.1}
              style={styles.letter}
            >
              {letter}
            </Words>
          </View>
        ))}
      </View>
    </Tappable>
  );
}

/** The last days as dots: true for done, false for missed, null for not due. */
export function DayDots({ days, color }: { days: readonly (boolean | null)[]; color?: string }) {
  const { accent } = useAccentColours(color);
  // A missed day is a faint accent, while null becomes transparent but keeps its 7 of width, so
  // later dots don't move up.
  const missed = withAlpha(accent, 0.22);
  return (
    <View style={styles.dots} aria-hidden>
      {days.map((done, day) => (
        <View
          key={day}
          style={[styles.dot, { backgroundColor: done === null ? 'transparent' : done ? accent : missed }]}
        />
      ))}
    </View>
  );
}

/**
 * Today's dot is 9 wide with a margin of -1, so it takes up 7 like the others and the letters stay
 * in line.
 */
const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 36,
    borderRadius: radius.pill,
    paddingLeft: 14,
    paddingRight: 10,
    paddingVertical: 5,
  },
  /** The days stand below very large text. */
  wrapping: { flexWrap: 'wrap', borderRadius: radius.xl },
  most: { flexBasis: '80%' },
  words: { flex: 1 },
  week: { flexDirection: 'row' },
  day: { width: 17, alignItems: 'center', gap: 2 },
  dot: { width: 7, height: 7, borderRadius: 4 },
  today: { width: 9, height: 9, margin: -1, borderWidth: 1, borderRadius: 5 },
  letter: { fontSize: 7, lineHeight: 10, letterSpacing: 0.4 },
  dots: { flexDirection: 'row', gap: 4 },
});
