import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { addDays, clockText, type DayKey, dayKey, daysBetween, lastDays } from '#/core/days';
import { t } from '#/i18n/t';
import { fmtDuration, fmtMinute } from '#/i18n/time';
import { eventDay } from '#/rules/agenda/calendar';
import { durationOf, minutesOfDay, shownOn, spanOf } from '#/rules/agenda/day';
import { type Busy, freeTimeOn, isAtWork, workOn } from '#/rules/agenda/freeTime';
import { DAY_END, DAY_START } from '#/rules/agenda/load';
import type { AgendaEvent } from '#/rules/agenda/record';
import { agendaOn, tripOn } from '#/rules/travel/away';
import { moveEvent } from '#/state/actions/agenda';
import { useApp } from '#/state/app';
import { withUndo } from '#/state/undo';
import { spacing } from '#/theme/tokens';
import { DayStrip } from '#/ui/charts/DayStrip';
import { PillChoice } from '#/ui/choices/PillChoice';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { Dashed } from '#/ui/surfaces/Panel';
import { Words } from '#/ui/text/Words';
import { useKept } from '#/ui/useKept';
import { askScope } from '../event/scope';
import { nearDayName } from '../event/When';
import { nameOf } from '../looks';

/** The times at which an event would fit into a day: the start of each gap, and every half hour. */
function startsOn(busy: Busy, event: AgendaEvent, day: DayKey): number[] {
  const length = Math.max(15, durationOf(event));
  // An event during work hours may also move to another time within them. Otherwise a meeting at ten could only move to
  // the evening.
  const atWork = isAtWork(spanOf(event), workOn(busy, eventDay(event) ?? day));
  const onTrip = tripOn(busy.trips, eventDay(event) ?? day) !== null;
  // A run before breakfast and a dinner keep their hour on another day.
  const [start, end] = spanOf(event) ?? [DAY_START, DAY_END];
  const options = {
    date: day,
    dayStart: Math.min(DAY_START, start),
    dayEnd: Math.max(DAY_END, end),
    minBlock: length,
    buffer: 0,
    atWork,
    onTrip,
    without: [event.id],
  };
  return freeTimeOn(busy, options).flatMap(({ startMin, endMin }) => {
    const first = Math.ceil(startMin / 30) * 30;
    const count = Math.max(0, Math.floor((endMin - length - first) / 30) + 1);
    return [...new Set([startMin, ...Array.from({ length: count }, (_, at) => first + at * 30)])];
  });
}

/** Moves an event to a free time of the same day or of the following week. */
export function MoveSheet({ event, onClose }: { event: AgendaEvent | null; onClose: () => void }) {
  const shown = useKept(event);
  return (
    <BottomSheet
      visible={event !== null}
      onClose={onClose}
      title={shown ? t('agendaMove.title', { title: nameOf(shown) }) : ''}
      snapPoints={[640]}
    >
      {shown ? <Times key={`${shown.id}${shown.date}`} event={shown} onDone={onClose} /> : null}
    </BottomSheet>
  );
}

function Times({ event, onDone }: { event: AgendaEvent; onDone: () => void }) {
  const app = useApp();
  const today = dayKey();
  const own = eventDay(event) ?? today;
  const [day, setDay] = useState(daysBetween(own, today) > 0 ? today : own);
  const from = own > addDays(today, 6) ? own : today;
  const starts = startsOn(app, event, day).filter(
    (minute) => day !== own || minute !== minutesOfDay(event.date),
  );

  const move = async (minute: number) => {
    const scope = await askScope(event, 'change');
    if (!scope) return;
    onDone();
    const note = t('agendaMove.done', {
      day: nearDayName(day),
      time: fmtMinute(minute),
    });
    withUndo(app, note, () => moveEvent(app, event, `${day}T${clockText(minute)}`, scope));
  };

  return (
    <View style={styles.sheet}>
      <DayStrip
        days={lastDays(addDays(from, 6), 7)}
        value={day}
        onChange={setDay}
        marks={(one) => shownOn(agendaOn(app.agenda, app.trips, one), one).length}
      />
      <Words tone="secondary">
        {t('agendaMove.freeFor', { time: fmtDuration(Math.max(15, durationOf(event))) })}
      </Words>
      {starts.length ? (
        <PillChoice
          label={t('agendaMove.title', { title: nameOf(event) })}
          value={undefined}
          options={starts.map((minute) => {
            const time = fmtMinute(minute);
            return { key: minute, label: time, spoken: t('agendaMove.pick', { time }) };
          })}
          onChange={(minute) => void move(minute)}
        />
      ) : (
        <Dashed>
          <Words tone="secondary">{t('agendaMove.empty')}</Words>
        </Dashed>
      )}
    </View>
  );
}

const styles = StyleSheet.create({ sheet: { gap: spacing.md, paddingBottom: spacing.lg } });
