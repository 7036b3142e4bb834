/*
 * Describes the goal form as data and hands it to the shared record sheet, which shows it for both
 * new and existing goals. The id of the goal decides between the two when saving: null creates,
 * anything else updates. Deletion goes through an undo wrapper that the list screen uses too.
 */
import { t } from '#/i18n/t';
import { formOf, type GoalFormValues, lacksStart } from '#/rules/habits/goal';
import type { Goal } from '#/rules/habits/record';
import { removeGoal, saveGoal } from '#/state/actions/goals';
import { type AppState, useApp, useAppNow } from '#/state/app';
import { withUndo } from '#/state/undo';
import { type RecordField, RecordSheet } from '#/ui/forms/RecordSheet';
import { useLatest } from '#/ui/useKept';

/**
 * Compared with null, so a target of 0 counts as a target and keeps the fields that depend on it
 * visible.
 */
const hasTarget = ({ target }: GoalFormValues) => target !== null;

/**
 * Built anew on each render, so the labels follow the language and the heading follows whether a
 * goal is edited. Start, current value and unit show up only once there is a target, as they mean
 * nothing without one.
 */
const fieldsOf = (goal: Goal | null): RecordField<GoalFormValues>[] => [
  {
    key: 'title',
    kind: 'title',
    label: t(goal ? 'goals.edit' : 'goals.new'),
    placeholder: t('goals.form.placeholder'),
    missing: t('goals.form.missing'),
  },
  {
    key: 'deadline',
    kind: 'day',
    clearable: true,
    icon: 'calendar-outline',
    label: t('goals.form.deadline'),
  },
  { key: 'target', kind: 'number', icon: 'flag-outline', label: t('goals.form.target') },
  {
    key: 'baseline',
    kind: 'number',
    icon: 'play-outline',
    label: t('goals.form.baseline'),
    when: hasTarget,
    // Returning null means that there is no problem; a text is what the form reports about this
    // field.
    problem: (form) => (lacksStart(form) ? t('goals.form.noStart') : null),
  },
  { key: 'current', kind: 'number', icon: 'walk-outline', label: t('goals.form.current'), when: hasTarget },
  {
    key: 'unit',
    kind: 'text',
    icon: 'pricetag-outline',
    label: t('goals.form.unit'),
    placeholder: t('goals.form.unitPlaceholder'),
    when: hasTarget,
  },
];

export const removeWithUndo = (app: AppState, goal: Goal): void =>
  withUndo(app, t('goals.removed'), () => removeGoal(app, goal.id));

/** The form of a goal. Null creates a new one. */
export function GoalSheet({
  visible,
  goal: edited,
  onClose,
}: {
  visible: boolean;
  goal: Goal | null;
  onClose: () => void;
}) {
  const app = useAppNow();
  const { goals } = useApp();
  // The goal passed in is a snapshot from when the sheet was opened, so it is looked up again
  // among the current goals.
  const latest = useLatest(edited, goals);
  // The check on the passed goal comes first, so a form for a new goal stays at null whatever the
  // lookup returns.
  const goal = edited && latest;
  return (
    <RecordSheet<GoalFormValues>
      visible={visible}
      onClose={onClose}
      fields={fieldsOf(goal)}
      initial={formOf(goal)}
      action={t(goal ? 'common.save' : 'goals.add')}
      draftName="goal"
      edited={goal?.id}
      onSave={(form) => void saveGoal(app, goal?.id ?? null, form)}
      onDelete={
        goal
          ? () => {
              // The sheet is told to close before the goal is removed, so the form isn't left open
              // on a record that has gone.
              onClose();
              removeWithUndo(app, goal);
            }
          : undefined
      }
    />
  );
}
