import { ScrollView, StyleSheet, View } from 'react-native';
import { WEEKDAYS, type WeekdayKey } from '#/core/days';
import { readText } from '#/core/read';
import { capitalise } from '#/core/text';
import { CHORE_FREQUENCIES, type ChoreFrequency } from '#/data/household/frequencies';
import { USUAL_CHORES } from '#/data/household/usualChores';
import { ZONES } from '#/data/household/zones';
import { pickText } from '#/i18n/pick';
import { t, weekdays } from '#/i18n/t';
import { choreName, zoneOf } from '#/rules/household/chore';
import type { CleaningTask } from '#/rules/household/record';
import { addChore, changeChore } from '#/state/actions/household';
import { useApp, useAppNow } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { useAccent } from '#/ui/accent';
import { DictationButton } from '#/ui/buttons/DictationButton';
import { PillChoice } from '#/ui/choices/PillChoice';
import { FormRow } from '#/ui/forms/FormRow';
import { type RecordField, RecordSheet } from '#/ui/forms/RecordSheet';
import { useLatest } from '#/ui/useKept';

type Draft = {
  title: string;
  zone: string;
  frequency: ChoreFrequency;
  day: WeekdayKey | 'any';
  assignee: string;
  minutes: number | null;
};

const NEW: Draft = {
  title: '',
  zone: 'kitchen',
  frequency: 'weekly',
  day: 'any',
  assignee: '',
  minutes: null,
};

const draftOf = (task: CleaningTask): Draft => ({
  title: choreName(task),
  zone: zoneOf(task),
  frequency: task.frequency,
  day: task.day ?? 'any',
  assignee: task.assignee ?? '',
  minutes: task.effortMin || null,
});

export type ChoreToEdit = CleaningTask | 'new' | 'dictated' | null;

function Assignee({
  value,
  people,
  onChange,
}: {
  value: string;
  people: readonly string[];
  onChange: (name: string) => void;
}) {
  return (
    <View style={styles.assignee}>
      <FormRow
        field={{ key: 'assignee', kind: 'text', icon: 'person-outline', label: t('cleaning.form.assignee') }}
        value={value}
        onChange={(name) => onChange(String(name))}
      />
      {people.length > 0 && (
        <PillChoice
          label={t('cleaning.form.assignee')}
          options={people.map((key) => ({ key, label: key }))}
          value={value}
          onChange={(name) => onChange(name === value ? '' : name)}
        />
      )}
    </View>
  );
}

/** The form of a chore. A new one can be typed, dictated, or chosen from common ones. */
export function ChoreSheet({
  of,
  onClose,
  onRemove,
}: {
  of: ChoreToEdit;
  onClose: () => void;
  onRemove: (task: CleaningTask) => void;
}) {
  const app = useAppNow();
  const { cleaning } = useApp();
  const { accent } = useAccent();
  const shown = useLatest(of, cleaning);
  const task = shown && typeof shown === 'object' ? shown : null;
  const people = [...new Set(cleaning.flatMap(({ assignee }) => readText(assignee) ?? []))];
  const fields: RecordField<Draft>[] = [
    {
      key: 'title',
      kind: 'title',
      label: t('cleaning.form.title'),
      placeholder: t('cleaning.form.placeholder'),
      problem: ({ title }) => (title.trim() ? null : t('cleaning.form.missing')),
    },
    {
      key: 'zone',
      kind: 'choice',
      label: t('cleaning.form.zone'),
      options: ZONES.map((key) => ({ key, label: t(`cleaning.zone.${key}`) })),
    },
    {
      key: 'frequency',
      kind: 'choice',
      label: t('cleaning.form.freq'),
      options: CHORE_FREQUENCIES.map((key) => ({ key, label: capitalise(t(`cleaning.freq.${key}`)) })),
    },
    {
      key: 'day',
      kind: 'choice',
      label: t('cleaning.form.day'),
      when: ({ frequency }) => frequency !== 'daily',
      options: [
        ...WEEKDAYS.map((key, at) => ({ key, label: capitalise(weekdays('short')[(at + 1) % 7] ?? '') })),
        { key: 'any', label: t('cleaning.form.anyDay') },
      ],
    },
    {
      key: 'assignee',
      kind: 'own',
      label: t('cleaning.form.assignee'),
      icon: 'person-outline',
      more: true,
      render: (value, change) => <Assignee value={value as string} people={people} onChange={change} />,
    },
    {
      key: 'minutes',
      kind: 'number',
      icon: 'time-outline',
      unit: 'min',
      label: t('cleaning.form.minutes'),
      more: true,
    },
  ];

  function save({ title, zone, frequency, day, assignee, minutes }: Draft) {
    const form = {
      title: title.trim(),
      zone,
      frequency,
      day: day === 'any' || frequency === 'daily' ? null : day,
      assignee: readText(assignee),
      effortMin: minutes ?? 0,
    };
    if (!task) return addChore(app, form);
    const { title: typed, ...rest } = form;
    changeChore(app, task.id, typed === choreName(task) ? rest : form);
  }

  return (
    <RecordSheet<Draft>
      visible={of !== null}
      onClose={onClose}
      fields={fields}
      initial={task ? draftOf(task) : NEW}
      draftName="chore"
      edited={task?.id}
      intro={
        task
          ? undefined
          : ({ title }, change) => (
              <View style={styles.intro}>
                <DictationButton
                  atOnce={shown === 'dictated'}
                  accent={accent}
                  text={title}
                  onText={(said) => change({ title: said })}
                />
                <ScrollView horizontal showsHorizontalScrollIndicator={false} style={styles.usual}>
                  <PillChoice
                    label={t('cleaning.form.usual')}
                    options={USUAL_CHORES.map((one) => ({ key: one.es, label: pickText(one) }))}
                    value={USUAL_CHORES.find((one) => pickText(one) === title)?.es ?? ''}
                    onChange={(name) => {
                      const {
                        zone,
                        frequency,
                        day = 'any',
                        ...names
                      } = USUAL_CHORES.find(({ es }) => es === name)!;
                      change({ title: pickText(names), zone, frequency, day });
                    }}
                  />
                </ScrollView>
              </View>
            )
      }
      action={t(task ? 'common.save' : 'cleaning.form.save')}
      onSave={save}
      onDelete={
        task
          ? () => {
              onClose();
              onRemove(task);
            }
          : undefined
      }
    />
  );
}

const styles = StyleSheet.create({
  intro: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  usual: { flex: 1 },
  assignee: { gap: spacing.sm, paddingBottom: spacing.sm },
});
