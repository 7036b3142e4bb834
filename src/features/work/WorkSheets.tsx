import { View } from 'react-native';
import type { DayKey } from '#/core/days';
import { t } from '#/i18n/t';
import type { Priority, WorkTask } from '#/rules/work/record';
import { addProject, planTask, removeTask } from '#/state/actions/work';
import { useApp, useAppNow } from '#/state/app';
import { withUndo } from '#/state/undo';
import { PillButton } from '#/ui/buttons/PillButton';
import { FormRow } from '#/ui/forms/FormRow';
import { type RecordField, RecordSheet } from '#/ui/forms/RecordSheet';
import { Words } from '#/ui/text/Words';
import { useKept } from '#/ui/useKept';
import { nameOf, type TaskPlace } from './TaskRows';

export function ProjectSheet({
  visible,
  onClose,
  onAdded,
}: {
  visible: boolean;
  onClose: () => void;
  onAdded: (id: string) => void;
}) {
  const app = useAppNow();
  return (
    <RecordSheet
      visible={visible}
      onClose={onClose}
      fields={[
        {
          key: 'name',
          kind: 'title',
          label: t('work.projectModal.nameLabel'),
          placeholder: t('work.projectModal.namePlaceholder'),
          missing: t('work.projectModal.missing'),
          problem: ({ name }) => (name.trim() ? null : t('work.projectModal.missing')),
        },
      ]}
      initial={{ name: '' }}
      draftName="workProject"
      follows={() => t('work.projectModal.follows')}
      action={t('work.section.addProject')}
      onSave={({ name }) => onAdded(addProject(app, name).id)}
    />
  );
}

type Draft = { title: string; due: DayKey | null; priority: Priority };

/** The form for the due date and the priority of a task. */
export function TaskSheet({ place, onClose }: { place: TaskPlace | null; onClose: () => void }) {
  const { projects } = useApp();
  const shown = useKept(place);
  const task = projects
    .find(({ id }) => id === shown?.projectId)
    ?.tasks.find(({ id }) => id === shown?.taskId);
  const last = useKept(task);
  return shown && last ? (
    <Sheet visible={place !== null && task !== undefined} place={shown} task={last} onClose={onClose} />
  ) : null;
}

function Sheet({
  visible,
  place: { projectId, taskId },
  task,
  onClose,
}: {
  visible: boolean;
  place: TaskPlace;
  task: WorkTask;
  onClose: () => void;
}) {
  const app = useAppNow();
  const fields: RecordField<Draft>[] = [
    {
      key: 'title',
      kind: 'own',
      label: t('work.taskModal.title'),
      render: () => (
        <>
          <Words as="bodySmall" tone="secondary">
            {t('work.taskModal.title')}
          </Words>
          <Words as="displayMedium">{nameOf(task)}</Words>
        </>
      ),
    },
    {
      key: 'due',
      kind: 'own',
      label: t('work.taskModal.dueLabel'),
      render: (due, change) => <DueField due={due} onChange={change} />,
    },
    {
      key: 'priority',
      kind: 'choice',
      label: t('work.taskModal.priorityLabel'),
      options: (['high', 'normal', 'low'] as const).map((key) => ({ key, label: t(`work.priority.${key}`) })),
    },
  ];
  const remove = () => {
    onClose();
    withUndo(app, t('work.task.deleted', { task: nameOf(task) }), () => removeTask(app, projectId, taskId));
  };
  return (
    <RecordSheet<Draft>
      visible={visible}
      onClose={onClose}
      fields={fields}
      initial={{ title: task.title, due: task.dueISO ?? null, priority: task.priority ?? 'normal' }}
      action={t('common.save')}
      onSave={({ due, priority }) => planTask(app, projectId, taskId, { due, priority })}
      onDelete={remove}
    />
  );
}

function DueField({ due, onChange }: { due: unknown; onChange: (due: unknown) => void }) {
  const label = t('work.taskModal.dueLabel');
  return (
    <>
      <FormRow
        field={{ key: 'due', kind: 'day', label, icon: 'calendar-outline' }}
        value={due}
        onChange={onChange}
      />
      {due ? (
        <View style={{ flexDirection: 'row' }}>
          <PillButton icon="close" title={t('work.taskModal.clearDue')} onPress={() => onChange(null)} />
        </View>
      ) : (
        <Words as="bodySmall" tone="secondary">
          {t('work.taskModal.noDueHint')}
        </Words>
      )}
    </>
  );
}
