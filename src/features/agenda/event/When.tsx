import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { addDays, clockText, dayKey, minuteOfDay, parseDay } from '#/core/days';
import { clamp } from '#/core/read';
import { capitalise } from '#/core/text';
import { dayName } from '#/i18n/dayName';
import { t } from '#/i18n/t';
import { fmtTime, longDate } from '#/i18n/time';
import { durationOf, minutesOfDay } from '#/rules/agenda/day';
import { eventBlocks } from '#/rules/agenda/timeline';
import { agendaOn } from '#/rules/travel/away';
import { useApp } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { DateDialog } from '#/ui/fields/DateDialog';
import { seedDate } from '#/ui/fields/dateValue';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { DayRibbon } from '#/ui/time/DayRibbon';
import { lookOf, useCategoryColour } from '../looks';
import { useDayFrame } from '../useDayFrame';
import { classesOn, type EventDraft } from './draft';

const [BEGIN, END] = [8, 21];
const ROOM = 12;

/** "hoy", "mañana", "Jueves, 14 de mayo", or "14 de mayo de 2027" in another year. */
export function nearDayName(day: string, today = dayKey()): string {
  if (day === today) return t('agenda.day.today');
  if (day === addDays(today, 1)) return t('agenda.day.tomorrow');
  if (day.slice(0, 4) !== today.slice(0, 4)) return dayName(day, today);
  return capitalise(longDate(parseDay(day)!));
}

/** The date and time of an event, above a drawing of that day which shows what it would overlap with. */
export function When({
  draft,
  ownId,
  onChange,
}: {
  draft: EventDraft;
  ownId?: string;
  onChange: (date: string) => void;
}) {
  const app = useApp();
  const colourOf = useCategoryColour();
  const { ink } = useAccentColours();
  const [open, setOpen] = useState<'date' | 'time' | null>(null);
  const [width, setWidth] = useState(0);
  const [nameWidth, setNameWidth] = useState(0);
  const [measured, setMeasured] = useState(0);
  const day = draft.date.slice(0, 10);
  const frame = useDayFrame(day || dayKey());

  const pick = (picked: Date | null) => {
    setOpen(null);
    if (!picked) return;
    const clock = open === 'time' || !draft.date ? clockText(minuteOfDay(picked)) : draft.date.slice(11);
    onChange(
      open === 'time' && day ? `${day}T${clock}` : `${dayKey(picked)}T${draft.date ? clock : '09:00'}`,
    );
  };

  const start = minutesOfDay(draft.date) ?? 0;
  const end = start + durationOf(draft);
  const others = day
    ? eventBlocks(agendaOn(app.agenda, app.trips, day), day).filter(({ e, done }) => e.id !== ownId && !done)
    : [];
  const lessons = day
    ? classesOn(app, day).map(({ title, span }) => ({ title, startMin: span[0], endMin: span[1] }))
    : [];
  const crosses = [...others, ...lessons].some((other) => other.startMin < end && start < other.endMin);
  const all = [
    ...others,
    ...lessons,
    { startMin: start, endMin: end },
    ...frame.work.map(([startMin, endMin]) => ({ startMin, endMin })),
  ];
  const first = Math.min(BEGIN, ...all.map(({ startMin }) => Math.floor(startMin / 60)));
  const last = Math.max(END, ...all.map(({ endMin }) => Math.ceil(endMin / 60)));
  const at = ((start / 60 - first) / (last - first)) * width;
  const time = fmtTime(draft.date);
  const timeWidth = measured || time.length * 12;
  // Long names of a day in large letters leave no room for the hour beside them.
  const isBelow = nameWidth + ROOM + timeWidth > width;

  return (
    <View style={styles.when}>
      <View style={styles.line} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
        <ScalePressable
          accessibilityLabel={t('dateField.a11yDate', {
            value: day ? nearDayName(day) : t('agenda.day.none'),
          })}
          haptic={8}
          dim={0.6}
          onPress={() => setOpen('date')}
          onLayout={({ nativeEvent }) => setNameWidth(nativeEvent.layout.width)}
          style={styles.day}
        >
          <Words as="h3" lines={1} color={day ? undefined : ink}>
            {day ? nearDayName(day) : t('agenda.day.none')}
          </Words>
          <Icon name="chevron-down" size={16} color={ink} />
        </ScalePressable>
        {day ? (
          <ScalePressable
            accessibilityLabel={t('dateField.a11yTime', { value: time })}
            haptic={8}
            dim={0.6}
            onPress={() => setOpen('time')}
            onLayout={({ nativeEvent }) => setMeasured(nativeEvent.layout.width)}
            style={
              isBelow ? styles.below : [styles.time, { left: clamp(at, nameWidth + ROOM, width - timeWidth) }]
            }
          >
            <Words as="numericLarge" lines={1}>
              {time}
            </Words>
          </ScalePressable>
        ) : null}
      </View>
      {day ? (
        <DayRibbon
          hours
          height={46}
          begin={BEGIN}
          end={END}
          label={t('agenda.day.onRibbon', { time })}
          onPress={() => setOpen('time')}
          pieces={[
            ...frame.work.map(([from, to]) => ({
              key: `work${from}`,
              from,
              to,
              icon: 'briefcase',
              look: 'quiet' as const,
            })),
            ...lessons.map(({ title, startMin, endMin }) => ({
              key: `${title}${startMin}`,
              from: startMin,
              to: endMin,
              icon: 'school',
              look: 'quiet' as const,
            })),
            ...others.map(({ e, startMin, endMin }) => ({
              key: e.id,
              from: startMin,
              to: endMin,
              look: 'soft' as const,
              icon: lookOf(e.category).icon,
              color: colourOf(e.category),
            })),
            {
              key: 'own',
              from: start,
              to: end,
              crosses,
              icon: lookOf(draft.category).icon,
              color: colourOf(draft.category),
            },
          ]}
        />
      ) : null}
      <DateDialog open={open} value={seedDate(draft.date || null)} onDone={pick} />
    </View>
  );
}

const styles = StyleSheet.create({
  when: { gap: spacing.xs, paddingTop: spacing.sm, paddingBottom: spacing.sm },
  line: { minHeight: 44, justifyContent: 'center' },
  day: { flexDirection: 'row', alignItems: 'center', gap: 6, alignSelf: 'flex-start', minHeight: 44 },
  time: { position: 'absolute', top: 0, bottom: 0, justifyContent: 'center' },
  below: { alignSelf: 'flex-end', minHeight: 44, justifyContent: 'center' },
});
