import { StyleSheet, View } from 'react-native';
import { addMonths, type DayKey, monthOf, parseDay } from '#/core/days';
import { capitalise } from '#/core/text';
import { months, t } from '#/i18n/t';
import { writeDate } from '#/i18n/time';
import { dimensions, onHill, radius, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable, Tappable } from '#/ui/buttons/ScalePressable';
import { useOnHill } from '#/ui/surfaces/hillContext';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useToday } from '#/ui/useToday';
import { MonthGrid } from './MonthGrid';
import { spoken } from './marks';

export type DayMark = {
  /** Full for the most important marks, soft for others, dashed for predictions. */
  look?: 'full' | 'soft' | 'dashed';
  color?: string;
  /** What a screen reader says after the date. */
  label?: string;
};

type Props = {
  /** Any day of the month that is shown. */
  month: DayKey;
  onMonth?: (month: DayKey) => void;
  /** Days that limit which months can be shown. */
  earliest?: DayKey;
  latest?: DayKey;
  markOf: (day: DayKey) => DayMark | null | undefined;
  onPress?: (day: DayKey) => void;
  accent?: string;
};

/** A month with a mark for each day: what was done, is due, or is expected. Today has a ring. */
export function MonthMarks({ month, onMonth, earliest, latest, markOf, onPress, accent }: Props) {
  const { textSecondary, disabledText } = useColors();
  const today = useToday();
  const date = parseDay(month) ?? new Date();
  const year = date.getFullYear() === Number(today.slice(0, 4)) ? '' : ` ${date.getFullYear()}`;
  const isFirst = earliest !== undefined && monthOf(month) <= monthOf(earliest);
  const isLast = latest !== undefined && monthOf(month) >= monthOf(latest);
  const arrow = (by: number, icon: string, label: string, disabled = false) => (
    <ScalePressable
      accessibilityLabel={label}
      disabled={disabled}
      haptic={8}
      onPress={() => onMonth?.(addMonths(month, by))}
      style={styles.arrow}
    >
      <Icon name={icon} size={20} color={disabled ? disabledText : textSecondary} />
    </ScalePressable>
  );
  return (
    <View style={styles.month}>
      <View style={styles.head}>
        <Words as="h3" role="heading" aria-level={2} aria-live="polite" style={styles.name}>
          {capitalise(months('long')[date.getMonth()] ?? '') + year}
        </Words>
        {onMonth ? (
          <>
            {arrow(-1, 'chevron-back', t('dateField.previousMonth'), isFirst)}
            {arrow(1, 'chevron-forward', t('dateField.nextMonth'), isLast)}
          </>
        ) : null}
      </View>
      <MonthGrid month={month}>
        {(day) => (
          <Day day={day} mark={markOf(day)} isToday={day === today} onPress={onPress} accent={accent} />
        )}
      </MonthGrid>
    </View>
  );
}

/** The colours of a mark, on a card or on a hill. */
function useLook({ look = 'soft', color }: DayMark, accent?: string) {
  const white = useOnHill();
  const { fill, soft, track, ink, accent: shape } = useAccentColours(color ?? accent);
  if (white) {
    return look === 'full'
      ? { face: { backgroundColor: onHill.text }, ink: fill }
      : look === 'dashed'
        ? { face: { ...styles.dashed, borderColor: onHill.outline }, ink: onHill.text }
        : { face: { backgroundColor: onHill.track }, ink: onHill.text };
  }
  return look === 'full'
    ? { face: { backgroundColor: fill }, ink: '#FFFFFF' }
    : look === 'dashed'
      ? { face: { ...styles.dashed, backgroundColor: soft, borderColor: shape }, ink }
      : { face: { backgroundColor: track }, ink };
}

function Day({
  day,
  mark,
  isToday,
  onPress,
  accent,
}: {
  day: DayKey;
  mark?: DayMark | null;
  isToday: boolean;
  onPress?: (day: DayKey) => void;
  accent?: string;
}) {
  const white = useOnHill();
  const { accent: ring, ink } = useAccentColours(accent);
  const look = useLook(mark ?? {}, accent);
  const date = writeDate(parseDay(day)!, { weekday: 'long', day: 'numeric', month: 'long' });
  const name = [date, mark?.label].filter(Boolean).join(', ');
  const now = white ? onHill.now : ring;
  return (
    <Tappable
      {...(onPress ? { accessibilityLabel: name } : spoken(name))}
      onPress={onPress && (() => onPress(day))}
      style={styles.place}
    >
      <View
        style={[
          styles.day,
          mark ? look.face : null,
          isToday && [styles.today, mark ? { outlineColor: now } : { borderWidth: 2, borderColor: now }],
        ]}
      >
        <Words
          as="h4"
          maxFontSizeMultiplier={1.15}
          color={mark ? look.ink : isToday ? (white ? onHill.now : ink) : undefined}
        >
          {Number(day.slice(8))}
        </Words>
      </View>
    </Tappable>
  );
}

/** Explains the marks, below the month. A mark explained in the heading doesn't need it. */
export function Legend({ items }: { items: readonly (DayMark & { label: string })[] }) {
  return (
    <View style={styles.legend}>
      {items.map((item) => (
        <LegendItem key={item.label} {...item} />
      ))}
    </View>
  );
}

function LegendItem(item: DayMark) {
  const { face } = useLook(item);
  return (
    <View style={styles.meaning}>
      <View style={[styles.sample, face]} />
      <Words as="caption" tone="secondary">
        {item.label}
      </Words>
    </View>
  );
}

const SIDE = 36;

const styles = StyleSheet.create({
  month: { paddingHorizontal: spacing.cardPad },
  head: { flexDirection: 'row', alignItems: 'center', minHeight: dimensions.touchMin },
  name: { flex: 1 },
  arrow: {
    width: dimensions.touchMin,
    height: dimensions.touchMin,
    alignItems: 'center',
    justifyContent: 'center',
    marginRight: -10,
    marginLeft: 10,
  },
  place: { minHeight: dimensions.touchMin, alignItems: 'center', justifyContent: 'center' },
  day: {
    minWidth: SIDE,
    height: SIDE,
    borderRadius: radius.full,
    alignItems: 'center',
    justifyContent: 'center',
  },
  today: { outlineWidth: 2, outlineStyle: 'solid', outlineOffset: 1.5, outlineColor: 'transparent' },
  dashed: { borderWidth: 1.5, borderStyle: 'dashed' },
  legend: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    columnGap: spacing.md,
    rowGap: 4,
    paddingHorizontal: spacing.cardPad,
  },
  meaning: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  sample: { width: 14, height: 14, borderRadius: 7 },
});
