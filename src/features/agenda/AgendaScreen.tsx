import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { addDays, lastDays, parseDay } from '#/core/days';
import { capitalise, facts } from '#/core/text';
import { t } from '#/i18n/t';
import { fmtDuration, fmtHM, fmtTime, formatDate, longDate } from '#/i18n/time';
import { eventsOn } from '#/rules/agenda/calendar';
import { statusOf } from '#/rules/agenda/day';
import { isHourOpen } from '#/rules/agenda/filed';
import { type FreeGap, freeGaps, totalFreeMinutes } from '#/rules/agenda/gaps';
import { waitsForPlace, wasLeft } from '#/rules/agenda/placement';
import type { AgendaEvent } from '#/rules/agenda/record';
import { openEvents } from '#/rules/agenda/timeline';
import { needsDriver } from '#/rules/habits/seizures';
import { agendaOn } from '#/rules/travel/away';
import { chooseOption } from '#/services/optionSheet';
import { useApp } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { PillButton } from '#/ui/buttons/PillButton';
import { Screen } from '#/ui/screen/Screen';
import { EmptyState } from '#/ui/surfaces/EmptyState';
import { FlatPanel, Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { FreeDaysCard } from '#/ui/time/DaysOffCard';
import { useToday } from '#/ui/useToday';
import { ModuleHistory } from '#/ui/widgets/ModuleHistory';
import { Briefing } from './Briefing';
import { ChildrenSheet } from './ChildrenSheet';
import { Waiting } from './day/DayView';
import { MoveSheet } from './day/MoveSheet';
import { type Editing, editOf, fromPreset, newOn } from './event/draft';
import { EventSheet } from './event/EventSheet';
import { KidPresetsStrip } from './KidPresetsStrip';
import { billNote, lookOf, nameOf, useCategoryColour } from './looks';
import { DayOverviewSheet } from './plan/DayOverviewSheet';
import { LighterDaySheet } from './plan/LighterDaySheet';
import { QuickLine } from './QuickLine';
import { useEventActions } from './useEventActions';

const DAYS_AHEAD = 14;
const DAYS_BACK = 7;
const MOST_AHEAD = 8;
const MOST_RECENT = 4;

/** Keeps only one date of a repeating event. A daily one would otherwise fill the whole list. */
const isFirstDate = ({ id }: AgendaEvent, at: number, all: readonly AgendaEvent[]): boolean =>
  all.findIndex((other) => other.id === id) === at;

/** The agenda as it appears in the expanded widget of the home: today, the next days, and the last ones. */
export function AgendaScreen({ embedded = false }: { embedded?: boolean }) {
  const app = useApp();
  const { agenda, trips, children } = app;
  const today = useToday();
  const [editing, setEditing] = useState<Editing | null>(null);
  const [moving, setMoving] = useState<AgendaEvent | null>(null);
  const [sheet, setSheet] = useState<'children' | 'overview' | 'lighter' | null>(null);
  const { toggle, remove } = useEventActions();

  const now = openEvents(agendaOn(agenda, trips, today), today);
  const ahead = useMemo(
    () =>
      Array.from({ length: DAYS_AHEAD }, (_, at) => addDays(today, at + 1))
        .flatMap((day) => openEvents(agendaOn(agenda, trips, day), day))
        .filter(isFirstDate)
        .slice(0, MOST_AHEAD),
    [agenda, trips, today],
  );
  const recent = useMemo(
    () =>
      lastDays(addDays(today, -1), DAYS_BACK)
        .flatMap((day) => eventsOn(agendaOn(agenda, trips, day), day))
        .filter((event) => !waitsForPlace(event, today) && !wasLeft(event, today))
        .sort((a, b) => b.date.localeCompare(a.date))
        .filter(isFirstDate)
        .slice(0, MOST_RECENT),
    [agenda, trips, today],
  );
  const gaps = freeGaps(app, { fmtHM });

  const actions = async (event: AgendaEvent) => {
    const action = await chooseOption<() => unknown>({
      title: nameOf(event),
      options: [
        {
          label: t(statusOf(event) === 'done' ? 'dayTimeline.actions.again' : 'dayTimeline.actions.complete'),
          icon: 'checkmark',
          value: () => toggle(event),
        },
        { label: t('dayTimeline.actions.move'), icon: 'swap-vertical', value: () => setMoving(event) },
        {
          label: t('dayTimeline.actions.delete'),
          icon: 'trash-outline',
          tone: 'destructive' as const,
          value: () => remove(event),
        },
      ],
    });
    await action?.();
  };
  const row = (event: AgendaEvent, isToday = false) => (
    <EventRow
      key={`${event.id}${event.date}`}
      event={event}
      isToday={isToday}
      child={children.find(({ id }) => id === event.childId)?.name}
      onPress={() => setEditing(editOf(event))}
      onLongPress={() => void actions(event)}
    />
  );

  return (
    <Screen embedded={embedded} title={capitalise(longDate(parseDay(today)!))}>
      <View style={styles.actions}>
        <PillButton
          filled
          icon="add"
          title={t('agenda.empty.action')}
          onPress={() => setEditing(newOn(today, app))}
        />
        <PillButton icon="people" title={t('agenda.a11y.myKids')} onPress={() => setSheet('children')} />
      </View>
      <QuickLine onEvent={setEditing} />
      {children.length ? (
        <KidPresetsStrip isParent onPick={(preset) => setEditing(fromPreset(preset))} />
      ) : null}
      <FreeDaysCard variant="agenda" suppressAsk={embedded} />
      <Briefing day={today} events={now} />
      {now.length ? (
        <>
          <Heading right={t('agenda.plan.cta')} onPress={() => setSheet('overview')}>
            {t('agenda.section.today')}
          </Heading>
          <Panel>{now.map((event) => row(event, true))}</Panel>
        </>
      ) : null}
      {gaps.length ? <Gaps gaps={gaps} onPick={(minute) => setEditing(newOn(today, app, minute))} /> : null}
      {ahead.length ? (
        <>
          <Heading>{t('agenda.section.upcoming')}</Heading>
          <Panel>{ahead.map((event) => row(event))}</Panel>
        </>
      ) : null}
      <Waiting onEditing={setEditing} />
      {agenda.length ? null : (
        <EmptyState
          icon="calendar-outline"
          title={t('agenda.empty.title')}
          description={t('agenda.empty.description')}
        />
      )}
      {recent.length ? (
        <>
          <Heading>{t('agenda.section.recent')}</Heading>
          <FlatPanel>{recent.map((event) => row(event))}</FlatPanel>
        </>
      ) : null}
      <ModuleHistory module="agenda" />
      <EventSheet
        editing={editing}
        onClose={() => setEditing(null)}
        onChildren={() => setSheet('children')}
      />
      <MoveSheet event={moving} onClose={() => setMoving(null)} />
      <ChildrenSheet visible={sheet === 'children'} onClose={() => setSheet(null)} />
      <DayOverviewSheet
        visible={sheet === 'overview'}
        onClose={() => setSheet(null)}
        onPutOff={() => setSheet('lighter')}
      />
      <LighterDaySheet visible={sheet === 'lighter'} onClose={() => setSheet(null)} />
    </Screen>
  );
}

function EventRow({
  event,
  isToday,
  child,
  onPress,
  onLongPress,
}: {
  event: AgendaEvent;
  isToday: boolean;
  child?: string;
  onPress: () => void;
  onLongPress: () => void;
}) {
  const { payments, limits } = useApp();
  const colourOf = useCategoryColour();
  return (
    <Thing
      icon={lookOf(event.category).icon}
      color={colourOf(event.category)}
      title={nameOf(event)}
      note={facts(
        !isToday && formatDate(event.date),
        fmtTime(event.date),
        billNote(event, payments),
        isHourOpen(event) && t('agenda.hourOpen'),
        child,
        event.location,
        needsDriver(event.title, limits) && t('agenda.driver'),
      )}
      onPress={onPress}
      onLongPress={onLongPress}
    />
  );
}

/** Today's remaining free time, with an idea for each gap. */
function Gaps({ gaps, onPick }: { gaps: readonly FreeGap[]; onPick: (minute: number) => void }) {
  return (
    <>
      <Heading note={t('agenda.gaps.total', { total: fmtDuration(totalFreeMinutes(gaps)) })}>
        {t('agenda.gaps.title')}
      </Heading>
      <Panel>
        {gaps.map(({ startMin, label, suggestion }) => (
          <Thing
            key={startMin}
            icon={suggestion.icon}
            title={label}
            note={suggestion.text}
            label={facts(label, suggestion.text)}
            onPress={() => onPick(startMin)}
          />
        ))}
      </Panel>
    </>
  );
}

const styles = StyleSheet.create({
  actions: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm, paddingHorizontal: spacing.cardPad },
});
