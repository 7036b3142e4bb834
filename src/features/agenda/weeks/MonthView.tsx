import { useMemo } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Svg, { Circle, Defs, LinearGradient, Path, RadialGradient, Stop } from 'react-native-svg';
import { type DayKey, monthOf, parseDay } from '#/core/days';
import { capitalise } from '#/core/text';
import { months, t, weekdays } from '#/i18n/t';
import { longDate, weekdayAndDay } from '#/i18n/time';
import { saidHour } from '#/rules/agenda/filed';
import type { AgendaEvent } from '#/rules/agenda/record';
import { eventBlocks } from '#/rules/agenda/timeline';
import {
  bookedHours,
  countInMonth,
  fullestDay,
  heldOn,
  monthWeeks,
  nextEvents,
  type WeekDay,
} from '#/rules/agenda/weeks';
import { agendaOn } from '#/rules/travel/away';
import { useApp } from '#/state/app';
import { mix } from '#/theme/colour';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { useFrame } from '#/ui/screen/frame';
import { InColumn } from '#/ui/screen/Screen';
import { Heading } from '#/ui/text/Heading';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useNow } from '#/ui/useNow';
import { useToday } from '#/ui/useToday';
import { heldInWords, lookOf, nameOf, useCategoryColour } from '../looks';

const ROW = 66;
/** The maximum height of a week's hills, reached on a day with six hours of appointments. */
const HEIGHT = 36;
const FULL_HOURS = 6;
/** The height of the land below the last week. */
const FOOT = 60;
const BELOW_RIDGE = 18;
const MOST_DOTS = 4;
const MOST_NEXT = 6;

/** The exponent lets a single appointment be seen as a hill of its own. */
const heightOf = (day: WeekDay): number => Math.min(HEIGHT, HEIGHT * (bookedHours(day) / FULL_HOURS) ** 0.8);

type Point = readonly [x: number, y: number];

/** A line of hills through the given points. */
function ridge(points: readonly Point[], width: number, foot: number): string {
  const all: Point[] = [[0, points[0]![1]], ...points, [width, points.at(-1)![1]]];
  const curves = all.slice(1).map(([x, y], at) => {
    const [fromX, fromY] = all[at]!;
    const half = (fromX + x) / 2;
    return `C${half} ${fromY} ${half} ${y} ${x} ${y}`;
  });
  return `M0 ${all[0]![1]}${curves.join('')}V${foot}H0Z`;
}

/** A month as a landscape: each week is a row of hills, higher on busy days, with the days standing on them. */
export function MonthView({
  month,
  chosen,
  onChoose,
  onDay,
}: {
  /** Any day of the month. */
  month: DayKey;
  chosen: DayKey | null;
  onChoose: (day: DayKey | null) => void;
  onDay: (day: DayKey) => void;
}) {
  const { agenda, trips } = useApp();
  const today = useToday();
  const weeks = useMemo(() => monthWeeks(agenda, month, trips), [agenda, month, trips]);
  const fullest = useMemo(() => fullestDay(agenda, month, trips, today), [agenda, month, trips, today]);
  const name = capitalise(months('long')[parseDay(month)!.getMonth()]!);
  const things = countInMonth(weeks, month);
  return (
    <>
      <InColumn>
        <Words as="displayMedium" role="heading" aria-level={2}>
          {fullest
            ? t('agendaViews.month.full', {
                day: weekdayAndDay(parseDay(fullest)!),
              })
            : monthOf(month) < monthOf(today)
              ? t(`agendaViews.month.${things ? 'past' : 'nothing'}`, { count: things })
              : t('agendaViews.month.calm', { month: name })}
        </Words>
      </InColumn>
      <Land weeks={weeks} month={month} today={today} chosen={chosen} onChoose={onChoose} />
      {chosen ? <DayList day={chosen} onDay={onDay} /> : <Next onDay={onDay} />}
    </>
  );
}

function Land({
  weeks,
  month,
  today,
  chosen,
  onChoose,
}: {
  weeks: readonly (readonly WeekDay[])[];
  month: DayKey;
  today: DayKey;
  chosen: DayKey | null;
  onChoose: (day: DayKey | null) => void;
}) {
  const { width } = useWindowDimensions();
  const { gutter } = useFrame();
  const colors = useColors();
  const { accent, fill } = useAccentColours();
  const colourOf = useCategoryColour();
  // The columns are aligned with those of the strip of days in the day view.
  const [first, last] = [gutter + 27, width - gutter - 27];
  const xOf = (at: number) => first + ((last - first) * at) / 6;
  const baseOf = (row: number) => row * ROW + HEIGHT;
  const height = weeks.length * ROW + FOOT;
  const cell = (last - first) / 6;
  return (
    <View style={{ marginHorizontal: -gutter }}>
      <View style={styles.letters} aria-hidden>
        {[1, 2, 3, 4, 5, 6, 0].map((day, at) => (
          <Words
            key={day}
            as="caption"
            tone="secondary"
            center
            maxFontSizeMultiplier={1.1}
            style={[styles.letter, { left: xOf(at) - cell / 2, width: cell }]}
          >
            {weekdays('narrow')[day]}
          </Words>
        ))}
      </View>
      <View style={{ height }}>
        <Svg width={width} height={height} style={styles.land} aria-hidden>
          <Defs>
            {weeks.map((week, row) => (
              <LinearGradient key={week[0]!.day} id={`ridge${row}`} x1="0" y1="0" x2="0" y2="1">
                <Stop
                  offset="0"
                  stopColor={mix(colors.background, accent, (colors.isDark ? 0.2 : 0.14) + 0.035 * row)}
                  stopOpacity={0.95}
                />
                <Stop
                  offset="1"
                  stopColor={colors.background}
                  stopOpacity={row === weeks.length - 1 ? 1 : 0.55}
                />
              </LinearGradient>
            ))}
            <RadialGradient id="glow">
              <Stop offset="0.3" stopColor="#FFC545" stopOpacity={0.7} />
              <Stop offset="1" stopColor="#FFC545" stopOpacity={0} />
            </RadialGradient>
          </Defs>
          {weeks.map((week, row) => (
            <Path
              key={week[0]!.day}
              fill={`url(#ridge${row})`}
              d={ridge(
                week.map((day, at) => [xOf(at), baseOf(row) - heightOf(day)]),
                width,
                Math.min(height, baseOf(row) + ROW + HEIGHT + 24),
              )}
            />
          ))}
          {weeks.flatMap((week, row) =>
            week.map((one, at) => {
              if (one.day !== today) return null;
              const y = baseOf(row) - heightOf(one) + BELOW_RIDGE;
              return <Circle key={one.day} cx={xOf(at)} cy={y} r={40} fill="url(#glow)" />;
            }),
          )}
        </Svg>
        {weeks.flatMap((week, row) =>
          week.map((one, at) => {
            const { day, blocks } = one;
            const high = heightOf(one);
            const [isToday, isChosen] = [day === today, day === chosen];
            const isHere = monthOf(day) === monthOf(month);
            const face = isChosen ? fill : isToday ? '#FFC545' : undefined;
            const ink = isChosen ? '#FFFFFF' : isToday ? '#10231F' : undefined;
            const kinds = blocks.slice(0, MOST_DOTS).map(({ e }) => e.category);
            return (
              <ScalePressable
                key={day}
                accessibilityLabel={t('agendaViews.a11y.day', {
                  date: capitalise(longDate(parseDay(day)!)),
                  count: blocks.length,
                })}
                aria-selected={isChosen}
                haptic={8}
                onPress={() => onChoose(isChosen ? null : day)}
                style={[styles.cell, { left: xOf(at) - cell / 2, width: cell, top: baseOf(row) - HEIGHT }]}
              >
                <View
                  style={[
                    styles.number,
                    { top: HEIGHT - high + BELOW_RIDGE - 16 },
                    { backgroundColor: face },
                  ]}
                >
                  <Words
                    as="h3"
                    color={ink}
                    tone={!isHere || day < today ? 'secondary' : undefined}
                    maxFontSizeMultiplier={1.1}
                    style={!isHere && styles.faint}
                  >
                    {parseDay(day)!.getDate()}
                  </Words>
                </View>
                <View style={[styles.dots, { top: HEIGHT - high + BELOW_RIDGE + 18 }]}>
                  {kinds.map((kind, place) => (
                    <View key={place} style={[styles.dot, { backgroundColor: colourOf(kind) }]} />
                  ))}
                </View>
              </ScalePressable>
            );
          }),
        )}
      </View>
    </View>
  );
}

function EventLine({ event, date, onPress }: { event: AgendaEvent; date?: string; onPress: () => void }) {
  const colourOf = useCategoryColour();
  const { ink } = useAccentColours(colourOf(event.category));
  return (
    <ScalePressable haptic={8} dim={0.6} scaleTo={0.99} onPress={onPress} style={styles.event}>
      <Words as="numeric" style={date ? styles.date : styles.time}>
        {date ?? saidHour(event)}
      </Words>
      <Icon name={lookOf(event.category).icon} size={20} color={ink} style={styles.icon} />
      <Words as="bodyLarge" lines={2} style={styles.name}>
        {nameOf(event)}
      </Words>
    </ScalePressable>
  );
}

function DayList({ day, onDay }: { day: DayKey; onDay: (day: DayKey) => void }) {
  const app = useApp();
  const blocks = eventBlocks(agendaOn(app.agenda, app.trips, day), day);
  const date = parseDay(day)!;
  return (
    <View style={styles.list}>
      <Heading right={t('agendaViews.month.seeDay')} onPress={() => onDay(day)}>
        {capitalise(weekdayAndDay(date))}
      </Heading>
      <View style={styles.events}>
        {blocks.map(({ e, startMin }) => (
          <EventLine key={`${e.id}${startMin}`} event={e} onPress={() => onDay(day)} />
        ))}
        {blocks.length ? null : (
          <Words tone="secondary">{heldInWords(heldOn(app, day), day) || t('agendaViews.week.free')}</Words>
        )}
      </View>
    </View>
  );
}

/** The next events, shown while no day is selected. */
function Next({ onDay }: { onDay: (day: DayKey) => void }) {
  const { agenda, trips } = useApp();
  const next = nextEvents(agenda, useNow(), { most: MOST_NEXT, trips });
  if (!next.length) return null;
  return (
    <View style={styles.list}>
      <Heading>{t('agendaViews.month.next')}</Heading>
      <View style={styles.events}>
        {next.map(({ day, event }) => (
          <EventLine
            key={`${event.id}${event.date}`}
            event={event}
            date={weekdayAndDay(parseDay(day)!, 'short')}
            onPress={() => onDay(day)}
          />
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  letters: { height: 20 },
  letter: { position: 'absolute' },
  land: { position: 'absolute' },
  cell: { position: 'absolute', height: ROW + 14, alignItems: 'center' },
  number: {
    position: 'absolute',
    width: 32,
    height: 32,
    borderRadius: 16,
    alignItems: 'center',
    justifyContent: 'center',
  },
  faint: { fontWeight: '400', opacity: 0.75 },
  dots: { position: 'absolute', flexDirection: 'row', gap: 5 },
  dot: { width: 6, height: 6, borderRadius: 3 },
  list: { gap: spacing.sm, marginTop: -FOOT + spacing.md },
  events: { paddingHorizontal: spacing.cardPad },
  event: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm, minHeight: 40, paddingVertical: 4 },
  time: { minWidth: 56 },
  date: { minWidth: 64 },
  icon: { width: 22 },
  name: { flex: 1 },
});
