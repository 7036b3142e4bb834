import { StyleSheet, View } from 'react-native';
import { type DayKey, minuteOfDay, parseDay } from '#/core/days';
import { capitalise, facts } from '#/core/text';
import { t, weekdays } from '#/i18n/t';
import { longDate } from '#/i18n/time';
import { saidHour } from '#/rules/agenda/filed';
import type { AgendaEvent } from '#/rules/agenda/record';
import { type Held, type WeekDay, type WeekNews, weekDays, weekNews } from '#/rules/agenda/weeks';
import { useApp } from '#/state/app';
import { radius, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PillButton } from '#/ui/buttons/PillButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { InColumn } from '#/ui/screen/Screen';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { DayRibbon } from '#/ui/time/DayRibbon';
import { useTimeWidth } from '#/ui/time/timeWidth';
import { useNow } from '#/ui/useNow';
import { useToday } from '#/ui/useToday';
import { heldInWords, lookOf, nameOf, useCategoryColour } from '../looks';

const [BEGIN, END] = [8, 22];
const MOST_LINES = 3;

const weekdayName = (day: DayKey) => weekdays('long')[parseDay(day)!.getDay()]!;

function inWords(news: WeekNews, today: DayKey): string {
  switch (news.kind) {
    case 'crossing':
      return t('agendaViews.week.crossing', {
        day: weekdayName(news.day),
        one: nameOf(news.one),
        other: nameOf(news.other),
      });
    case 'free':
      return news.day === today
        ? t('agendaViews.week.freeToday')
        : t('agendaViews.week.freeDay', { day: weekdayName(news.day) });
    case 'empty':
      return t('agendaViews.week.empty');
    default:
      return news.count
        ? t('agendaViews.week.things', { count: news.count })
        : t('agendaViews.week.noEvents');
  }
}

/** The days of a week, each as a bar from morning to night with its events. */
export function WeekView({
  day,
  onDay,
  onMove,
}: {
  /** Any day of the week. */
  day: DayKey;
  onDay: (day: DayKey) => void;
  onMove: (event: AgendaEvent) => void;
}) {
  const app = useApp();
  const today = useToday();
  const week = weekDays(app, day);
  const blocks = week.flatMap((one) => one.blocks);
  const begin = Math.min(BEGIN, ...blocks.map(({ startMin }) => Math.floor(startMin / 60)));
  const end = Math.min(24, Math.max(END, ...blocks.map(({ endMin }) => Math.ceil(endMin / 60))));
  return (
    <>
      <InColumn>
        <Words as="displayMedium" role="heading" aria-level={2}>
          {inWords(weekNews(week, today), today)}
        </Words>
      </InColumn>
      <View style={styles.week}>
        {week.map((one) => (
          <Day key={one.day} {...one} begin={begin} end={end} today={today} onDay={onDay} onMove={onMove} />
        ))}
      </View>
    </>
  );
}

function Day({
  day,
  blocks,
  begin,
  end,
  today,
  onDay,
  onMove,
  ...held
}: WeekDay &
  Held & {
    begin: number;
    end: number;
    today: DayKey;
    onDay: (day: DayKey) => void;
    onMove: (event: AgendaEvent) => void;
  }) {
  const colors = useColors();
  const { ink } = useAccentColours();
  const colourOf = useCategoryColour();
  // The times are written smaller here than elsewhere.
  const timeWidth = useTimeWidth() - 10;
  const now = minuteOfDay(useNow());
  const date = parseDay(day)!;
  const name = heldInWords(held, day);
  const [isToday, isPast] = [day === today, day < today];
  const tone = isPast ? 'secondary' : undefined;
  const isOver = (block: WeekDay['blocks'][number]) =>
    isPast || block.done || (isToday && block.endMin <= now);
  const toMove = isPast ? undefined : blocks.findLast((block) => block.clash)?.e;
  const color = isToday ? ink : undefined;
  const weight = (block: WeekDay['blocks'][number]) => (block.clash ? 0 : isOver(block) ? 2 : 1);
  // If a day has more events than lines, those that overlap are shown first, then those still to come.
  const shown = [...blocks]
    .sort((a, b) => weight(a) - weight(b))
    .slice(0, MOST_LINES)
    .sort((a, b) => a.startMin - b.startMin);
  return (
    <View style={styles.day}>
      <ScalePressable
        accessibilityLabel={facts(
          t('agendaViews.a11y.day', { date: capitalise(longDate(date)), count: blocks.length }),
          name,
        )}
        haptic={8}
        scaleTo={0.98}
        dim={0.7}
        hitSlop={6}
        onPress={() => onDay(day)}
        style={styles.row}
      >
        <View style={styles.date}>
          <Words
            as="caption"
            tone="secondary"
            color={color}
            maxFontSizeMultiplier={1.1}
            style={styles.letter}
          >
            {weekdays('narrow')[date.getDay()]}
          </Words>
          <Words as="h3" tone={tone} color={color} lines={1}>
            {date.getDate()}
          </Words>
        </View>
        <View style={styles.ribbon}>
          {blocks.length || (isToday && !name) ? (
            <DayRibbon
              begin={begin}
              end={end}
              lit={isPast ? 'past' : true}
              now={isToday ? now : undefined}
              pieces={blocks.map((block, at) => ({
                key: `${block.e.id}${at}`,
                from: block.startMin,
                to: block.endMin,
                icon: lookOf(block.e.category).icon,
                color: colourOf(block.e.category),
                look: isOver(block) ? 'soft' : 'full',
                crosses: block.clash && !isPast,
              }))}
            />
          ) : (
            <View style={[styles.free, { borderColor: colors.borderStrong }]}>
              <Words as="bodySmall" tone="secondary" lines={1}>
                {name || t('agendaViews.week.free')}
              </Words>
            </View>
          )}
        </View>
      </ScalePressable>
      {blocks.length > 0 ? (
        <View style={styles.lines}>
          <View style={styles.names}>
            {shown.map((block, at) => {
              const tint = block.clash && !isPast ? 'danger' : isOver(block) ? 'secondary' : undefined;
              return (
                <View key={`${block.e.id}${at}`} style={styles.line}>
                  <Words as="numeric" tone={tint} style={[styles.time, { minWidth: timeWidth }]}>
                    {saidHour(block.e)}
                  </Words>
                  <Words tone={tint} lines={1} style={styles.name}>
                    {nameOf(block.e)}
                  </Words>
                </View>
              );
            })}
            {blocks.length > MOST_LINES ? (
              <Words as="bodySmall" tone="secondary">
                {t('agendaViews.week.more', { count: blocks.length - MOST_LINES })}
              </Words>
            ) : null}
          </View>
          {toMove ? (
            <PillButton
              icon="swap-vertical"
              title={t('dayTimeline.actions.move')}
              label={t('agendaMove.title', { title: nameOf(toMove) })}
              onPress={() => onMove(toMove)}
            />
          ) : null}
        </View>
      ) : null}
    </View>
  );
}

const DATE = 56;

const styles = StyleSheet.create({
  week: { gap: spacing.lg, paddingHorizontal: spacing.cardPad, marginTop: spacing.xs },
  day: { gap: 6 },
  row: { flexDirection: 'row', alignItems: 'center' },
  date: { flexDirection: 'row', alignItems: 'baseline', width: DATE },
  letter: { width: 17 },
  ribbon: { flex: 1 },
  free: {
    height: 30,
    justifyContent: 'center',
    paddingHorizontal: spacing.md,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderRadius: radius.full,
  },
  lines: { flexDirection: 'row', alignItems: 'flex-end', gap: spacing.sm, paddingLeft: DATE },
  names: { flex: 1 },
  line: { flexDirection: 'row', alignItems: 'baseline', gap: spacing.sm },
  time: { fontSize: 14 },
  name: { flex: 1 },
});
