import { StyleSheet, View } from 'react-native';
import type { DayKey } from '#/core/days';
import { capitalise } from '#/core/text';
import { pick } from '#/i18n/pick';
import { t } from '#/i18n/t';
import type { WorkTask } from '#/rules/work/record';
import { daysLeftOf, dueLabel, type WorkTaskItem } from '#/rules/work/tasks';
import { toggleTask } from '#/state/actions/work';
import { type AppState, useAppNow } from '#/state/app';
import { dimensions, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Tick } from '#/ui/choices/Tick';
import { Thing } from '#/ui/surfaces/Thing';
import { Beside } from '#/ui/text/Beside';
import { Icon } from '#/ui/text/Icon';
import { isTextLarge } from '#/ui/text/textGrowth';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

/** The ids of a task and its project. */
export type TaskPlace = { projectId: string; taskId: string };

/** A task in a list that only contains open ones. */
export type OpenRow = WorkTaskItem & { id: string; done: boolean };

export const rowsOf = (items: readonly WorkTaskItem[]): OpenRow[] =>
  items.map((item) => ({ ...item, id: `${item.projectId} ${item.taskId}`, done: false }));

export const nameOf = ({ title }: { title: string }): string => title || t('work.task.untitled');

const toneOf = (daysLeft: number | null) =>
  daysLeft === null || daysLeft > 0 ? 'secondary' : daysLeft < 0 ? 'danger' : 'warning';

function DueWord({ daysLeft }: { daysLeft: number | null }) {
  return (
    <Words as="caption" tone={toneOf(daysLeft)} style={isTextLarge() ? undefined : styles.when}>
      {capitalise(dueLabel(daysLeft))}
    </Words>
  );
}

type RowProps = { row: OpenRow; onPlan: (task: TaskPlace) => void };

const toggle = (app: AppState, { projectId, taskId }: TaskPlace) => toggleTask(app, projectId, taskId);

/** One of the tasks suggested to start with. A tap completes it, a long press changes its date. */
export function FocusRow({ row, onPlan }: RowProps) {
  const app = useAppNow();
  const { danger } = useColors();
  const { projectName, daysLeft, priority, done } = row;
  return (
    <Thing
      leading={<Tick done={done} label={nameOf(row)} onPress={() => toggle(app, row)} />}
      title={nameOf(row)}
      done={done}
      note={
        <View style={styles.note}>
          {priority === 'high' && <View style={[styles.dot, { backgroundColor: danger }]} />}
          <Words as="bodySmall" tone="secondary" style={styles.project}>
            {projectName}
          </Words>
        </View>
      }
      onPress={() => toggle(app, row)}
      onLongPress={() => onPlan(row)}
      trailing={<DueWord daysLeft={daysLeft} />}
    />
  );
}

/** A task in the list of due dates. Only the first task of a day shows the date. */
export function DueRow({ row, day, onPlan }: RowProps & { day: string }) {
  const app = useAppNow();
  const { done, daysLeft } = row;
  return (
    <ScalePressable
      role="none"
      scaleTo={0.99}
      onPress={() => toggle(app, row)}
      onLongPress={() => onPlan(row)}
      style={styles.due}
    >
      <Words
        as="h4"
        tone={daysLeft! > 0 ? undefined : toneOf(daysLeft)}
        lines={1}
        maxFontSizeMultiplier={1}
        style={{ width: pick(54, 88) }}
      >
        {day}
      </Words>
      <Tick
        square
        done={done}
        label={`${nameOf(row)}, ${dueLabel(daysLeft)}`}
        onPress={() => toggle(app, row)}
      />
      <Words tone={done ? 'secondary' : undefined} style={styles.title}>
        {nameOf(row)}
      </Words>
    </ScalePressable>
  );
}

/** A task of the expanded project. A tap on the text at its end changes its date. */
export function ProjectTask({
  task,
  projectId,
  today,
  onPlan,
}: {
  task: WorkTask;
  projectId: string;
  today: DayKey;
  onPlan: (task: TaskPlace) => void;
}) {
  const app = useAppNow();
  const { ink } = useAccentColours();
  const { dangerInk } = useColors();
  const place = { projectId, taskId: task.id };
  const { done, priority } = task;
  const daysLeft = daysLeftOf(task, today);
  return (
    <ScalePressable
      role="none"
      scaleTo={0.99}
      onPress={() => toggle(app, place)}
      onLongPress={() => onPlan(place)}
      style={styles.task}
    >
      <Tick square done={done} label={nameOf(task)} onPress={() => toggle(app, place)} />
      <Beside
        style={styles.name}
        end={
          <>
            {priority === 'high' && !done && (
              <Words as="caption" color={dangerInk}>
                {t('work.priority.high')}
              </Words>
            )}
            <ScalePressable
              accessibilityLabel={t('work.task.details', { task: nameOf(task) })}
              hitSlop={dimensions.hitSlopLarge}
              dim={0.6}
              onPress={() => onPlan(place)}
            >
              {daysLeft === null || done ? (
                <Icon name={daysLeft === null ? 'calendar-outline' : 'calendar'} size={18} color={ink} />
              ) : (
                <DueWord daysLeft={daysLeft} />
              )}
            </ScalePressable>
          </>
        }
      >
        <Words tone={done ? 'secondary' : undefined} style={done && styles.struck}>
          {nameOf(task)}
        </Words>
      </Beside>
    </ScalePressable>
  );
}

const styles = StyleSheet.create({
  note: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  project: { flexShrink: 1 },
  dot: { width: 7, height: 7, borderRadius: 4 },
  when: { maxWidth: 120, textAlign: 'right' },
  due: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 44,
    paddingHorizontal: spacing.cardPad,
    paddingVertical: 6,
  },
  title: { flex: 1, marginLeft: 14 },
  name: { flex: 1, marginLeft: 14 - spacing.sm },
  task: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm, minHeight: 44 },
  struck: { textDecorationLine: 'line-through' },
});
