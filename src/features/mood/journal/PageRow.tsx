import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type DayKey, parseDay } from '#/core/days';
import { capitalise, facts } from '#/core/text';
import { pick } from '#/i18n/pick';
import { months, t, weekdays } from '#/i18n/t';
import { moodOn } from '#/rules/mood/day';
import type { JournalEntry } from '#/rules/mood/record';
import { useApp } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { Tappable } from '#/ui/buttons/ScalePressable';
import { MoodFace } from '#/ui/people/MoodFace';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

/** The text beside the day's number: "Lunes", "Jueves · abril", "Abril de 2025". */
function nameBeside(day: DayKey, today: DayKey): string {
  if (day === today) return t('common.today');
  const date = parseDay(day)!;
  const month = months('long')[date.getMonth()]!;
  const weekday = capitalise(weekdays('long')[date.getDay()]!);
  if (day.slice(0, 4) !== today.slice(0, 4)) {
    return capitalise(pick(`${month} de ${date.getFullYear()}`, `${month} ${date.getFullYear()}`));
  }
  return facts(weekday, day.slice(0, 7) !== today.slice(0, 7) && month);
}

/** An earlier page: its beginning, and the whole text after a tap. */
export function PageRow({ page, today }: { page: JournalEntry; today: DayKey }) {
  const { mood } = useApp();
  const { divider } = useColors();
  const { accent } = useAccentColours();
  const [isOpen, setOpen] = useState(false);
  const good = page.good.filter((line) => line.trim());
  const note = page.note.trim();
  const score = page.mood ?? moodOn(mood, page.dateISO)?.score;
  const name = nameBeside(page.dateISO, today);
  return (
    <Tappable aria-expanded={isOpen} ripple={divider} onPress={() => setOpen(!isOpen)} style={styles.row}>
      <Words as="numericLarge" center maxFontSizeMultiplier={1.1} style={styles.number}>
        {parseDay(page.dateISO)!.getDate()}
      </Words>
      <View style={styles.words}>
        <Words as="h4">{name}</Words>
        {isOpen ? (
          <>
            {good.map((line, at) => (
              <View key={at} style={styles.good}>
                <View style={[styles.dot, { backgroundColor: accent }]} />
                <Words as="bodySmall" style={styles.words}>
                  {line}
                </Words>
              </View>
            ))}
            {note ? <Words as="bodySmall">{note}</Words> : null}
          </>
        ) : (
          <Words as="bodySmall" tone="secondary" lines={1}>
            {note || good.join(' · ')}
          </Words>
        )}
      </View>
      {score ? <MoodFace score={score} size={24} /> : null}
    </Tappable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: spacing.md,
    paddingHorizontal: spacing.cardPad,
    paddingVertical: spacing.sm,
  },
  number: { width: 36, marginTop: 6 },
  words: { flex: 1, gap: 2 },
  good: { flexDirection: 'row', gap: spacing.sm },
  dot: { width: 6, height: 6, borderRadius: 3, marginTop: 8 },
});
