import { useCallback, useMemo, useRef, useState } from 'react';
import { View } from 'react-native';
import { type DayKey, parseDay } from '#/core/days';
import { capitalise } from '#/core/text';
import type { ScreenProps } from '#/data/routes';
import { t } from '#/i18n/t';
import { longDate } from '#/i18n/time';
import { isActive, openTasks, type WorkTaskItem, workFocusSummary, workLoad } from '#/rules/work/tasks';
import { dayPlan } from '#/rules/work/timeBlocks';
import { useApp, useLoaded } from '#/state/app';
import { PillButton } from '#/ui/buttons/PillButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { useDraft } from '#/ui/forms/useDraft';
import { Rows } from '#/ui/lists/Rows';
import { useCalmRows } from '#/ui/lists/useCalmRows';
import { InColumn, Screen } from '#/ui/screen/Screen';
import { useScrollTo } from '#/ui/screen/useScrollTo';
import { EmptyState } from '#/ui/surfaces/EmptyState';
import { Fold } from '#/ui/surfaces/Fold';
import { Dashed, Panel } from '#/ui/surfaces/Panel';
import { Heading } from '#/ui/text/Heading';
import { Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';
import { ModuleHistory } from '#/ui/widgets/ModuleHistory';
import { ProjectCard } from './ProjectCard';
import { DueRow, FocusRow, rowsOf, type TaskPlace } from './TaskRows';
import { TodayBlocks } from './TodayBlocks';
import { shortDay, WorkHill } from './WorkHill';
import { ProjectSheet, TaskSheet } from './WorkSheets';

type Summary = ReturnType<typeof workFocusSummary>;
type Planning = { onPlan: (task: TaskPlace) => void };

/** The open tasks of a list, and those ticked a moment ago. */
function useOpenRows(items: readonly WorkTaskItem[]) {
  const { projects } = useApp();
  return useCalmRows(rowsOf(items), ({ projectId, taskId }) =>
    Boolean(projects.find(({ id }) => id === projectId)?.tasks.find(({ id }) => id === taskId)?.done),
  );
}

function Focus({ focus, onPlan }: Planning & { focus: readonly WorkTaskItem[] }) {
  const rows = useOpenRows(focus);
  return (
    <>
      <Heading note={rows.length ? t('work.focus.subtitle') : undefined}>{t('work.focus.title')}</Heading>
      {rows.length ? (
        <Panel>
          {rows.map((row) => (
            <FocusRow key={row.id} row={row} onPlan={onPlan} />
          ))}
        </Panel>
      ) : (
        <InColumn>
          <Words tone="secondary">{t('work.focus.empty')}</Words>
        </InColumn>
      )}
    </>
  );
}

/** How many rows are shown before the user expands the list. */
const SHOWN = 6;

const dueWords = ({ overdueCount, dueTodayCount }: Summary) =>
  overdueCount
    ? t('work.due.overdueSub', { count: overdueCount })
    : dueTodayCount
      ? t('work.due.todaySub', { count: dueTodayCount })
      : t('work.due.subtitle');

function dayOfRow({ daysLeft, dueISO }: WorkTaskItem): string {
  if (daysLeft === 0) return t('common.today');
  return daysLeft === -1 ? t('common.yesterday') : shortDay(dueISO!);
}

function Due({
  summary,
  isWhole,
  asked,
  onWhole,
  place,
  onPlan,
}: Planning & {
  summary: Summary;
  isWhole: boolean;
  /** The day to which the page scrolls. */
  asked: DayKey | null;
  onWhole: () => void;
  /** Called with the element of a day's first row, so that the page can scroll to it. */
  place: (day: DayKey, row: View | null) => void;
}) {
  const all = useOpenRows(summary.due);
  const rows = isWhole ? all : all.slice(0, SHOWN);
  if (!rows.length) return null;
  return (
    <View>
      <Heading right={dueWords(summary)}>{t('work.due.title')}</Heading>
      <View style={{ height: 8 }} />
      <Rows height={44} least={rows.findIndex(({ dueISO }) => dueISO === asked) + 1}>
        {rows.map((row, at) => {
          const isFirst = row.dueISO !== rows[at - 1]?.dueISO;
          return (
            <View key={row.id} ref={isFirst ? (view) => place(row.dueISO!, view) : undefined}>
              <DueRow row={row} day={isFirst ? dayOfRow(row) : ''} onPlan={onPlan} />
            </View>
          );
        })}
      </Rows>
      {all.length > rows.length && (
        <InColumn>
          <View style={{ flexDirection: 'row', paddingTop: 8 }}>
            <PillButton title={t('work.due.all', { count: all.length })} onPress={onWhole} />
          </View>
        </InColumn>
      )}
    </View>
  );
}

const NOTHING = {};

/** Due tasks, tasks to start with, and today's blocks of work. */
export function WorkScreen({ embedded = false }: ScreenProps<'Work'>) {
  const { projects, timeBlocks } = useApp();
  const isRead = useLoaded('projects', 'timeBlocks');
  const today = useToday();
  const summary = useMemo(() => workFocusSummary(projects, today), [projects, today]);
  const blocks = useMemo(() => dayPlan(timeBlocks, today), [timeBlocks, today]);
  const [isNaming, setNaming] = useState(false);
  const [planned, setPlanned] = useState<TaskPlace | null>(null);
  const [openId, setOpenId] = useState<string | null>(null);
  const { draft: typed, change } = useDraft<Record<string, string>>(NOTHING, 'work-tasks');
  const [isWhole, setWhole] = useState(false);
  const [askedDay, setAskedDay] = useState<DayKey | null>(null);
  const { page, goTo } = useScrollTo();
  const dueDays = useRef(new Map<DayKey, View | null>()).current;

  const toggle = useCallback((id: string) => setOpenId((open) => (open === id ? null : id)), []);
  const type = useCallback((id: string, text: string) => change({ [id]: text }), [change]);
  const goToDay = (day: DayKey | null) => {
    setWhole(true);
    setAskedDay(day);
    // Waits until the list is expanded, because the page can only scroll to rows that are drawn.
    requestAnimationFrame(() => goTo(dueDays.get(day ?? summary.due[0]?.dueISO ?? today)));
  };

  const name = () => setNaming(true);
  const open = openTasks(projects);
  const card = (project: (typeof projects)[number]) => (
    <ProjectCard
      key={project.id}
      project={project}
      isOpen={openId === project.id}
      onToggle={toggle}
      typed={typed[project.id] ?? ''}
      onType={type}
      today={today}
      onPlan={setPlanned}
    />
  );
  const finished = projects.filter((project) => !isActive(project) && project.id !== openId);
  const isEmpty = !projects.length && !blocks.length;
  return (
    <Screen
      ref={page}
      embedded={embedded}
      title={t('work.title')}
      subtitle={capitalise(longDate(parseDay(today)!))}
      right={<RoundButton icon="add" label={t('work.section.addProject')} onPress={name} />}
    >
      {isRead && isEmpty && (
        <EmptyState
          icon="briefcase"
          title={t('work.empty.title')}
          description={t('work.empty.description')}
          action={{ label: t('work.empty.action'), icon: 'add', onPress: name }}
        />
      )}
      {isRead && !isEmpty && (
        <>
          {projects.length > 0 && (
            <>
              <WorkHill
                load={workLoad(summary.due, today)}
                open={open}
                hasTasks={projects.some(({ tasks }) => tasks.length > 0)}
                today={today}
                onDay={goToDay}
                embedded={embedded}
              />
              <Focus focus={summary.focus} onPlan={setPlanned} />
            </>
          )}
          <TodayBlocks blocks={blocks} projects={projects} today={today} />
          <Heading right={open ? t('work.hero.tasksLabel', { count: open }) : undefined}>
            {t('work.section.projects')}
          </Heading>
          {projects.filter((project) => !finished.includes(project)).map(card)}
          {finished.length > 0 && (
            <Fold flat title={t('work.projects.finished', { count: finished.length })}>
              {finished.map(card)}
            </Fold>
          )}
          {(embedded || !projects.length) && (
            <Dashed onPress={name}>
              <Words as="h4">{t('work.section.addProject')}</Words>
              {!projects.length && (
                <Words as="bodySmall" tone="secondary">
                  {t('work.projects.empty')}
                </Words>
              )}
            </Dashed>
          )}
          <Due
            summary={summary}
            isWhole={isWhole}
            asked={askedDay}
            onWhole={() => setWhole(true)}
            place={(day, row) => dueDays.set(day, row)}
            onPlan={setPlanned}
          />
        </>
      )}
      <ModuleHistory module="work" />
      <ProjectSheet visible={isNaming} onClose={() => setNaming(false)} onAdded={setOpenId} />
      <TaskSheet place={planned} onClose={() => setPlanned(null)} />
    </Screen>
  );
}
