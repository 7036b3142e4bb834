/*
 * Shows where a quickly added event falls, in a row of seven days and on a board with a few hours.
 * Both read the shared quick object and write the chosen day or hour back to it, so they keep no
 * state of their own. Hours picks its first hour from the event's start, drops what begins out of
 * sight, and places every block with the same scale. Events that would cover the new one share the
 * width with it.
 */
import { StyleSheet, View } from 'react-native';
import { addDays, type DayKey, mondayOf, parseDay, readClock } from '#/core/days';
import { clamp } from '#/core/read';
import { capitalise } from '#/core/text';
import { dayName } from '#/i18n/dayName';
import { t, weekdays } from '#/i18n/t';
import { fmtHM, fmtHour, formatTime } from '#/i18n/time';
import { liveEventsOn, minutesOfDay } from '#/rules/agenda/day';
import { isHourOpen } from '#/rules/agenda/filed';
import { agendaOn } from '#/rules/travel/away';
import { useApp } from '#/state/app';
import { onHill } from '#/theme/tokens';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { useTextGrowth } from '#/ui/text/textGrowth';
import { Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';
import { BOARD, INK, PAPER, SOFT } from './board';
import type { QuickAdd } from './useQuickAdd';

/** Wide enough for "11 a. m.". */
export const HOURS_WIDTH = 62;
/**
 * Height of one hour. The rows, the blocks and topOf all use it as their scale.
 */
const HOUR = 50;
/**
 * Hours between the first and the last line, so five lines are drawn.
 */
const HOURS = 4;

/** The week of the selected day. */
export function Week({ quick }: { quick: QuickAdd }) {
  const today = useToday();
  // Without a chosen day the current week is shown. A day in another week moves the whole row to
  // that week.
  const monday = mondayOf(quick.day ?? today);
  return (
    <View style={styles.week}>
      {Array.from({ length: 7 }, (_, at) => addDays(monday, at)).map((day) => {
        // The key comes from addDays, so it is taken to be a valid day.
        const date = parseDay(day)!;
        const isChosen = day === quick.day;
        const color = isChosen ? INK : '#FFFFFF';
        // A tap on the chosen day clears it, which leaves the event without a day. The narrow
        // names are looked up with getDay, where 0 is Sunday, although the row starts on Monday.
        return (
          <ScalePressable
            key={day}
            accessibilityLabel={dayName(day, today)}
            aria-selected={isChosen}
            haptic={8}
            onPress={() => quick.setDay(isChosen ? null : day)}
            style={[styles.day, isChosen && styles.chosen]}
          >
            <Words as="caption" color={color} maxFontSizeMultiplier={1.1}>
              {capitalise(weekdays('narrow')[date.getDay()] ?? '')}
            </Words>
            <Words as="h3" color={color} maxFontSizeMultiplier={1.1}>
              {date.getDate()}
            </Words>
          </ScalePressable>
        );
      })}
    </View>
  );
}

/** The first hour shown, chosen so that the event is in the upper half. */
const firstHour = (minutes: number): number =>
  Math.min(24 - HOURS, Math.max(0, Math.floor((minutes - 60) / 60)));

/** The vertical position of the new event. */
export const topOf = (minutes: number): number => 17 + ((minutes - firstHour(minutes) * 60) / 60) * HOUR;

function Block({
  from,
  length,
  title,
  time,
  isNew = false,
  isHalf = false,
}: {
  from: number;
  length: number;
  title: string;
  time: string;
  isNew?: boolean;
  /** Leaves the other half of the width to what takes place at the same time. */
  isHalf?: boolean;
}) {
  const color = isNew ? '#FFFFFF' : INK;
  // An hour is 50 high, so 60 minutes give 47. The 3 taken off, with the 1.5 added to the top,
  // leave a small gap between blocks that follow each other.
  const height = (drawnLength(length) / 60) * HOUR - 3;
  // At half width the title and the time stand one above the other, and a low block has no room
  // for both. At normal text size 60 minutes (47) keep the time, while 45 minutes (34.5) lose it.
  const isLow = height < 44 * useTextGrowth();
  return (
    <View
      style={[
        styles.block,
        { top: from + 1.5, height, backgroundColor: isNew ? PAPER.fresh : PAPER.old },
        isHalf && styles.half,
        isHalf && !isNew && styles.beside,
      ]}
    >
      <Words as="h4" lines={1} color={color} style={isHalf ? undefined : styles.words}>
        {title}
      </Words>
      {isHalf && isLow ? null : (
        <Words as="bodySmall" color={isNew ? '#FFFFFF' : SOFT}>
          {time}
        </Words>
      )}
    </View>
  );
}

/** How long an event is drawn at least and at most, in minutes. */
const drawnLength = (length: number): number => clamp(length, 32, 120);

/** The hours around the event, with existing events. A tap on an hour moves the new one there. */
export function Hours({ quick }: { quick: QuickAdd }) {
  const { agenda, trips } = useApp();
  const today = useToday();
  // Without a readable time the board is set around 540 minutes, which is 9:00.
  const start = readClock(quick.time) ?? 540;
  // Starts about an hour earlier, within 0 and 20: 9:30 gives 8, and 23:30 gives 22, lowered to 20
  // so that the board ends at 24.
  const first = firstHour(start);
  // Must agree with topOf, which places the end of the connecting line. It keeps one first hour
  // for all blocks, while topOf derives it from its own argument. With first at 8, 9:00 lies at 17
  // + 50 = 67.
  const top = (minutes: number) => 17 + ((minutes - first * 60) / 60) * HOUR;
  const day: DayKey = quick.day ?? today;
  // The new block needs a sentence that has been read and a chosen day. Without it nothing counts
  // as a clash.
  const isPlaced = quick.isRead && quick.day !== null;
  const newLength = quick.event.durationMin ?? 60;
  const others = liveEventsOn(agendaOn(agenda, trips, day), day).flatMap((event) => {
    const begin = minutesOfDay(event.date);
    // Looks at the start alone, with some margin: from 8 the board takes events that begin from
    // 7:30 up to, but not including, 12:15. An event without an hour is left out.
    const isInSight = begin !== null && begin >= first * 60 - 30 && begin < (first + HOURS) * 60 + 15;
    if (!isInSight) return [];
    const length = event.durationMin ?? 60;
    // Compares the drawn lengths, not the real ones, because the blocks must not cover each other.
    // A new event of 10 minutes at 9:00 is drawn until 9:32, so one at 9:30 is a clash.
    const isClash = isPlaced && begin < start + drawnLength(newLength) && start < begin + drawnLength(length);
    return [{ event, begin, length, isClash }];
  });
  // Each row is centred on its line, hence the half hour taken off its top. The blocks lie above
  // the rows but let touches through, so an hour under a block can still be tapped. The label of
  // hour 24 is wrapped to 0.
  return (
    <View style={BOARD}>
      {Array.from({ length: HOURS + 1 }, (_, at) => first + at).map((hour) => (
        <ScalePressable
          key={hour}
          accessibilityLabel={t('quickAdd.moveTo', { time: fmtHM(hour % 24, 0) })}
          disabled={!quick.text.trim()}
          onPress={() => quick.setHour(hour * 60)}
          style={[styles.hour, { top: top(hour * 60) - HOUR / 2 }]}
        >
          <Words as="caption" lines={1} color={SOFT} maxFontSizeMultiplier={1.1} style={styles.time}>
            {fmtHour(hour)}
          </Words>
          <View style={styles.line} />
        </ScalePressable>
      ))}
      <View style={styles.blocks}>
        {others.map(({ event, begin, length, isClash }) => (
          <Block
            key={event.id}
            isHalf={isClash}
            from={top(begin)}
            length={length}
            title={event.title}
            time={formatTime(event.date)}
          />
        ))}
        {isPlaced ? (
          <Block
            isNew
            isHalf={others.some(({ isClash }) => isClash)}
            from={top(start)}
            length={newLength}
            title={quick.event.title}
            time={isHourOpen(quick.event) ? t('agenda.hourOpen') : formatTime(quick.event.date)}
          />
        ) : null}
      </View>
    </View>
  );
}

/**
 * The style beside must come after half in the list, since it overrides its right edge to move an
 * existing event to the other side.
 */
const styles = StyleSheet.create({
  week: { flexDirection: 'row' },
  day: { flex: 1, height: 58, borderRadius: 18, alignItems: 'center', justifyContent: 'center' },
  chosen: { backgroundColor: onHill.now },
  hour: {
    position: 'absolute',
    left: 16,
    right: 12,
    height: HOUR,
    flexDirection: 'row',
    alignItems: 'center',
  },
  time: { width: HOURS_WIDTH },
  line: { flex: 1, height: 1, backgroundColor: '#EDE6D7' },
  blocks: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    left: 16 + HOURS_WIDTH,
    right: 12,
    pointerEvents: 'none',
  },
  block: {
    position: 'absolute',
    left: 0,
    right: 0,
    borderRadius: 12,
    paddingHorizontal: 14,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
  },
  /** What takes place at the same time stands side by side, the new event at the left. */
  half: {
    right: '50.5%',
    flexDirection: 'column',
    alignItems: 'flex-start',
    justifyContent: 'center',
    gap: 0,
  },
  beside: { left: '50.5%', right: 0 },
  words: { flex: 1 },
});
