import { useMemo, useState } from 'react';
import { type DayKey, parseDay } from '#/core/days';
import { capitalise } from '#/core/text';
import type { ScreenProps } from '#/data/routes';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { longDate } from '#/i18n/time';
import { isDoneOn, isDueOn } from '#/rules/agenda/routine';
import { habitTimeOfDay, leftInWords, TIME_OF_DAY_GROUPS } from '#/rules/habits/dayParts';
import { satisfiedToday } from '#/rules/habits/hints';
import type { Habit } from '#/rules/habits/record';
import { fittingHabits } from '#/rules/habits/unfit';
import { hasAI } from '#/services/ai/hasAI';
import { useApp, useLoaded } from '#/state/app';
import { useExertion } from '#/ui/body/useExertion';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { Tally } from '#/ui/charts/Progress';
import { Rows } from '#/ui/lists/Rows';
import { Screen } from '#/ui/screen/Screen';
import { EmptyState } from '#/ui/surfaces/EmptyState';
import { Fold } from '#/ui/surfaces/Fold';
import { Hill } from '#/ui/surfaces/Hill';
import { FlatPanel, Panel } from '#/ui/surfaces/Panel';
import { BigNumber } from '#/ui/text/BigNumber';
import { Heading } from '#/ui/text/Heading';
import { Remark } from '#/ui/text/Remark';
import { Words } from '#/ui/text/Words';
import { useHighlightSet } from '#/ui/usePulse';
import { useToday } from '#/ui/useToday';
import { HabitManageRow } from './all/HabitManageRow';
import { HabitLine, HabitRow } from './day/HabitRow';
import { HabitsSheet, type HabitsSheetPage } from './discover/HabitsSheet';
import { HabitPatternsCard } from './HabitPatternsCard';

/** With more habits than this, the progress bar isn't divided into one segment per habit. */
const MOST_SEGMENTS = 14;

function TodayHill({ due, today, embedded }: { due: readonly Habit[]; today: DayKey; embedded: boolean }) {
  const open = due.filter(({ dates }) => !isDoneOn(dates, today));
  const { limits } = useExertion();
  const urged = fittingHabits(open, limits);
  if (!due.length) {
    return (
      <Hill embedded={embedded}>
        <Words as="displayMedium">{t('habits.hill.none')}</Words>
        <Words as="bodyLarge">{t('habits.hill.noneWhy')}</Words>
      </Hill>
    );
  }
  const done = due.length - open.length;
  return (
    <Hill embedded={embedded}>
      <BigNumber unit={t('habits.hill.total', { count: due.length })}>{done}</BigNumber>
      {due.length <= MOST_SEGMENTS && <Tally done={done} total={due.length} />}
      {urged.length || !open.length ? <Words>{leftInWords(urged)}</Words> : null}
    </Hill>
  );
}

type DayProps = { due: readonly Habit[]; today: DayKey; onEdit: (habit: Habit) => void };

/** Today's habits by time of day. When all of one time are done, they are shown without the cards. */
function DayList({ due, today, onEdit, highlight }: DayProps & { highlight: unknown }) {
  const { habits, water, workoutLog, fasting, journal, activityLog } = useApp();
  const highlighted = useHighlightSet(highlight);
  const done = useMemo(
    () =>
      new Map(
        satisfiedToday(habits, { water, workoutLog, fasting, journal, activityLog }, today).map((hint) => [
          hint.habitId,
          hint,
        ]),
      ),
    [habits, water, workoutLog, fasting, journal, activityLog, today],
  );
  const groups = TIME_OF_DAY_GROUPS.map((group) => ({
    ...group,
    habits: due.filter((habit) => habitTimeOfDay(habit) === group.key),
  })).filter((group) => group.habits.length);
  return groups.map((group) => {
    const ticked = group.habits.filter(({ dates }) => isDoneOn(dates, today)).length;
    const isWhole = ticked === group.habits.length;
    return [
      groups.length > 1 ? (
        <Heading
          key={`${group.key} name`}
          icon={group.icon}
          right={t('habits.ofTotal', { done: ticked, total: group.habits.length })}
        >
          {pickText(group)}
        </Heading>
      ) : null,
      isWhole ? (
        <FlatPanel key={`${group.key} done`}>
          {group.habits.map((habit) => (
            <HabitLine key={habit.id} habit={habit} today={today} onEdit={onEdit} />
          ))}
        </FlatPanel>
      ) : (
        <Rows key={group.key} height={88}>
          {group.habits.map((habit) => (
            <HabitRow
              key={habit.id}
              habit={habit}
              today={today}
              onEdit={onEdit}
              highlighted={highlighted}
              autoSuggest={done.get(habit.id)}
            />
          ))}
        </Rows>
      ),
    ];
  });
}

/** Today's habits, and the list of all habits with their streaks. */
export function HabitsScreen({ route, embedded = false }: ScreenProps<'Habits'>) {
  const isRead = useLoaded('habits');
  const { habits } = useApp();
  const today = useToday();
  const [page, setPage] = useState<HabitsSheetPage | null>(null);
  const due = useMemo(() => habits.filter((habit) => isDueOn(habit, today)), [habits, today]);
  return (
    <Screen
      embedded={embedded}
      title={t('habits.title')}
      subtitle={capitalise(longDate(parseDay(today)!))}
      right={<RoundButton icon="add" label={t('habits.new')} onPress={() => setPage('own')} />}
    >
      {isRead && !habits.length && (
        <EmptyState
          icon="repeat"
          title={t('habits.empty.title')}
          description={t('habits.empty.description')}
          action={{
            label: t('habits.empty.discover'),
            icon: 'bulb-outline',
            onPress: () => setPage('discover'),
          }}
          secondaryAction={{ label: t('habits.discover.own'), onPress: () => setPage('own') }}
        />
      )}
      {isRead && habits.length > 0 && (
        <>
          <TodayHill due={due} today={today} embedded={embedded} />
          <DayList due={due} today={today} onEdit={setPage} highlight={route.params?.highlight} />
          {embedded && (
            <PrimaryButton
              variant="secondary"
              leadingIcon="add"
              title={t('habits.new')}
              onPress={() => setPage('own')}
            />
          )}
          <Remark icon="bulb-outline" name={t('habits.discover.title')} onPress={() => setPage('discover')}>
            {t('habits.discover.line')}
          </Remark>
          {hasAI() && <HabitPatternsCard habits={habits} />}
          <Fold title={t('habits.all')} note={String(habits.length)}>
            <Panel>
              {habits.map((habit) => (
                <HabitManageRow key={habit.id} habit={habit} today={today} onEdit={setPage} />
              ))}
            </Panel>
          </Fold>
        </>
      )}
      <HabitsSheet page={page} onPage={setPage} />
    </Screen>
  );
}
