import { StyleSheet, View } from 'react-native';
import { addDays, type DayKey } from '#/core/days';
import { facts } from '#/core/text';
import { onDay } from '#/i18n/dayName';
import { t } from '#/i18n/t';
import { eventDay } from '#/rules/agenda/calendar';
import { shownOn } from '#/rules/agenda/day';
import { workOn } from '#/rules/agenda/freeTime';
import { leftOfSeries } from '#/rules/agenda/placement';
import type { AgendaEvent } from '#/rules/agenda/record';
import { dayVerdict, openEvents } from '#/rules/agenda/timeline';
import { weekOf } from '#/rules/agenda/weeks';
import { agendaOn } from '#/rules/travel/away';
import { finishEvent } from '#/state/actions/agenda';
import { useApp } from '#/state/app';
import { withUndo } from '#/state/undo';
import { spacing } from '#/theme/tokens';
import { PillButton } from '#/ui/buttons/PillButton';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { DayStrip } from '#/ui/charts/DayStrip';
import { Tick } from '#/ui/choices/Tick';
import { EmptyState } from '#/ui/surfaces/EmptyState';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { useNow } from '#/ui/useNow';
import { useSwipe } from '#/ui/useSwipe';
import { useToday } from '#/ui/useToday';
import { Briefing } from '../Briefing';
import { type Editing, editOf, newOn } from '../event/draft';
import { lookOf, nameOf, useCategoryColour } from '../looks';
import { placeAll, undated } from '../plan/placing';
import { QuickLine } from '../QuickLine';
import { DayRibbonView } from './DayRibbonView';

type Props = {
  day: DayKey;
  onDay: (day: DayKey) => void;
  onEditing: (editing: Editing) => void;
  onMove: (event: AgendaEvent) => void;
  onWork: () => void;
  onPlan: () => void;
  onOrder: () => void;
  onOverview: () => void;
};

/** The events and the free time of a day. A swipe changes the day. */
export function DayView({ day, onDay, onEditing, onMove, onWork, onPlan, onOrder, onOverview }: Props) {
  const app = useApp();
  const { agenda, trips } = app;
  const today = useToday();
  // The text field doesn't react to the swipe, because there a sliding finger moves the cursor.
  const swipe = useSwipe((by) => onDay(addDays(day, by)));
  const live = openEvents(agendaOn(agenda, trips, day), day);
  const load = dayVerdict(app, day, useNow());
  return (
    <>
      <View {...swipe}>
        <DayStrip
          days={weekOf(day)}
          value={day}
          onChange={onDay}
          marks={(one) => shownOn(agendaOn(agenda, trips, one), one).length}
        />
      </View>
      <Briefing day={day} events={live} />
      {agenda.length || load.isTaken || workOn(app, day).length ? (
        <View {...swipe}>
          <DayRibbonView
            day={day}
            onNew={(minute) => onEditing(newOn(day, app, minute))}
            onEdit={(event) => onEditing(editOf(event))}
            onMove={onMove}
            onWork={onWork}
          />
        </View>
      ) : (
        <EmptyState
          icon="calendar-outline"
          title={t('agenda.empty.title')}
          description={t('agenda.empty.description')}
        />
      )}
      <QuickLine onEvent={onEditing} />
      {day >= today ? (
        <View style={styles.actions}>
          {day === today ? (
            <PrimaryButton
              leadingIcon="color-wand-outline"
              title={t('agendaViews.plan.cta.day')}
              onPress={onPlan}
            />
          ) : null}
          {load.collisions > 0 ? (
            <PillButton icon="swap-vertical" title={t('agendaViews.orden.cta')} onPress={onOrder} />
          ) : null}
          {day === today && load.level !== 'ok' ? (
            <PillButton icon="speedometer-outline" title={t('agenda.plan.cta')} onPress={onOverview} />
          ) : null}
        </View>
      ) : null}
      {day >= today ? <Waiting onEditing={onEditing} /> : null}
    </>
  );
}

const wasOnWords = (event: AgendaEvent): string => {
  const day = eventDay(event);
  return day ? t('agenda.plan.wasOn', { day: onDay(day) }) : '';
};

/** Events without a date, and those that were put off or left undone. Of a series, only that day of it waits. */
export function Waiting({ onEditing }: Pick<Props, 'onEditing'>) {
  const app = useApp();
  const colourOf = useCategoryColour();
  const today = useToday();
  const toPlace = undated(app.agenda);
  const waiting = [...toPlace, ...leftOfSeries(app.agenda, today)];
  if (!waiting.length) return null;
  return (
    <>
      <Heading right={toPlace.length > 0 && t('agenda.plan.placeToday')} onPress={() => placeAll(app)}>
        {t('agenda.plan.waiting')}
      </Heading>
      <Panel>
        {waiting.map((event) => (
          <Thing
            key={event.id}
            icon={lookOf(event.category).icon}
            color={colourOf(event.category)}
            title={nameOf(event)}
            note={facts(event.location, wasOnWords(event))}
            onPress={() => onEditing(editOf(event))}
            trailing={
              <Tick
                done={false}
                label={nameOf(event)}
                onPress={() =>
                  withUndo(app, t('agenda.plan.finished', { name: nameOf(event) }), () =>
                    finishEvent(app, event, toPlace.includes(event) ? 'all' : 'day'),
                  )
                }
              />
            }
          />
        ))}
      </Panel>
    </>
  );
}

const styles = StyleSheet.create({
  actions: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: spacing.sm,
    paddingHorizontal: spacing.cardPad,
  },
});
