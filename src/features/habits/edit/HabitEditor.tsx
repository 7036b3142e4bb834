import { StyleSheet, View } from 'react-native';
import { textOr } from '#/core/read';
import { DAY_SHORT_LABELS, RECURRENCE_CHOICES } from '#/data/habits/wishes';
import { getLang } from '#/i18n/language';
import { pickText } from '#/i18n/pick';
import { t, weekdays } from '#/i18n/t';
import { RECURRENCE } from '#/rules/agenda/routine';
import { VALID_HABIT_ICONS } from '#/rules/habits/habit';
import type { Habit } from '#/rules/habits/record';
import { anchorWords, seedDisplayName } from '#/rules/habits/seeds';
import { showOptionSheet } from '#/services/optionSheet';
import { removeHabit, saveHabit } from '#/state/actions/habits';
import { type AppState, useAppNow } from '#/state/app';
import { withUndo } from '#/state/undo';
import { radius } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { type RecordField, RecordSheet } from '#/ui/forms/RecordSheet';
import { SwitchRow } from '#/ui/settings/SettingRow';
import { Icon } from '#/ui/text/Icon';
import { useColors } from '#/ui/theme';
import { useCanRemind } from '#/ui/useCanRemind';
import { type HabitDesign, HabitDesignFields } from './HabitDesignFields';

/** In the evening, when most people are at home. */
const DEFAULT_REMIND_AT = '20:00';

type Draft = {
  name: string;
  recurrence: string;
  days: string[];
  icon: string;
  remindOn: boolean;
  remindAt: string;
  design: HabitDesign;
};

const draftOf = (habit: Habit | null): Draft => ({
  name: seedDisplayName(habit),
  recurrence: habit?.recurrence ?? RECURRENCE.DAILY,
  days: (habit?.days ?? []).map(String),
  icon: habit?.icon ?? 'sparkles',
  remindOn: habit?.remindOn === true,
  remindAt: habit?.remindAt || DEFAULT_REMIND_AT,
  design: {
    anchor: anchorWords(habit),
    tinyVersion: textOr(habit?.tinyVersion),
    ifThen: textOr(habit?.ifThen),
    identity: textOr(habit?.identity),
    celebration: textOr(habit?.celebration),
  },
});

/** Only the changed fields, because other parts of the habit may have changed since the form was opened. */
function editedIn(habit: Habit | null, draft: Draft): Partial<Habit> {
  const before = draftOf(habit);
  const { anchor, ...design } = draft.design;
  const wrote = anchor.trim();
  const all = {
    name: draft.name.trim(),
    icon: draft.icon,
    remindOn: draft.remindOn,
    remindAt: draft.remindAt,
    ...Object.fromEntries(Object.entries(design).map(([field, text]) => [field, text.trim()])),
  };
  const was = { ...before, ...before.design };
  const changed = Object.entries(all).filter(
    ([field, value]) => !habit || value !== was[field as keyof typeof was],
  );
  const rhythm =
    !habit || draft.recurrence !== before.recurrence || draft.days.join() !== before.days.join()
      ? { recurrence: draft.recurrence as Habit['recurrence'], days: draft.days.map(Number) }
      : null;
  // A ready-made habit needs its anchor's key for its translated name, so the user's text is stored in another field.
  const place = habit?.seedKey ? 'anchorText' : 'anchor';
  return {
    ...Object.fromEntries(changed),
    // The proposed time is stored too, even if the user didn't change it.
    ...(draft.remindOn && { remindAt: draft.remindAt }),
    ...rhythm,
    ...(wrote === before.design.anchor ? null : { [place]: wrote }),
  };
}

function IconChoice({ value, onChange }: { value: string; onChange: (icon: string) => void }) {
  const { ink, soft, accent } = useAccentColours();
  const { textSecondary } = useColors();
  return (
    <View style={styles.icons} role="radiogroup" aria-label={t('habits.field.icon')}>
      {[...VALID_HABIT_ICONS].map((icon) => {
        const isChosen = icon === value;
        return (
          <View key={icon} style={styles.cell}>
            <ScalePressable
              role="radio"
              aria-checked={isChosen}
              accessibilityLabel={t(`habits.icon.${icon as 'water'}`)}
              haptic={8}
              onPress={() => onChange(icon)}
              style={[styles.icon, isChosen && { backgroundColor: soft, borderColor: accent }]}
            >
              <Icon
                name={isChosen ? icon : `${icon}-outline`}
                size={22}
                color={isChosen ? ink : textSecondary}
              />
            </ScalePressable>
          </View>
        );
      })}
    </View>
  );
}

function RemindSwitch({ value, onChange }: { value: boolean; onChange: (on: boolean) => void }) {
  const { canRemind, allow } = useCanRemind();
  const change = async (on: boolean) => onChange(on && (await allow(t('habits.remind.reason'))));
  return (
    <View style={styles.switch}>
      <SwitchRow
        icon="notifications-outline"
        title={t('habits.remind.title')}
        value={value && canRemind}
        onChange={(on) => void change(on)}
      />
    </View>
  );
}

const fieldsOf = (habit: Habit | null): RecordField<Draft>[] => [
  {
    key: 'name',
    kind: 'title',
    label: t(habit ? 'habits.edit' : 'habits.new'),
    placeholder: t('habits.field.namePlaceholder'),
    missing: t('habits.alert.missingName.message'),
  },
  {
    key: 'recurrence',
    kind: 'choice',
    short: true,
    label: t('habits.field.frequency'),
    options: RECURRENCE_CHOICES.map((choice) => ({ key: choice.key, label: pickText(choice) })),
  },
  {
    key: 'days',
    kind: 'choices',
    label: t('habits.field.days'),
    when: ({ recurrence }) => recurrence === RECURRENCE.WEEKLY,
    options: [1, 2, 3, 4, 5, 6, 0].map((day) => ({
      key: String(day),
      label: DAY_SHORT_LABELS[getLang()][day]!,
      spoken: weekdays('long')[day],
    })),
  },
  {
    key: 'icon',
    kind: 'own',
    label: t('habits.field.icon'),
    render: (value, change) => <IconChoice value={value as string} onChange={change} />,
  },
  {
    key: 'remindOn',
    kind: 'own',
    label: t('habits.remind.title'),
    render: (value, change) => <RemindSwitch value={value === true} onChange={change} />,
  },
  {
    key: 'remindAt',
    kind: 'time',
    icon: 'time-outline',
    label: t('habits.remind.at'),
    when: ({ remindOn }) => remindOn,
  },
  {
    key: 'design',
    kind: 'own',
    isTyped: true,
    label: t('habits.design.title'),
    render: (value, change, form) => {
      const { name, recurrence } = form as Draft;
      return (
        <HabitDesignFields
          editing={value as HabitDesign}
          setEditing={change}
          name={name}
          recurrence={recurrence}
        />
      );
    },
  },
];

/** Asks for confirmation, and offers to undo the deletion. */
export function askToRemove(app: AppState, habit: Habit, after?: () => void): void {
  const name = seedDisplayName(habit) || t('habits.unnamed');
  showOptionSheet({
    title: t('habits.remove.title'),
    message: t('habits.remove.message', { name }),
    icon: 'trash-outline',
    options: [
      {
        label: t('habits.remove.confirm'),
        icon: 'trash-outline',
        tone: 'destructive',
        onPress: () => {
          withUndo(app, { tone: 'success', message: t('habits.remove.done') }, () =>
            removeHabit(app, habit.id),
          );
          after?.();
        },
      },
    ],
  });
}

/** The form of a habit. Null creates a new one. */
export function HabitEditor({
  visible,
  habit,
  onClose,
}: {
  visible: boolean;
  habit: Habit | null;
  onClose: () => void;
}) {
  const app = useAppNow();
  return (
    <RecordSheet<Draft>
      visible={visible}
      onClose={onClose}
      fields={fieldsOf(habit)}
      initial={draftOf(habit)}
      action={t(habit ? 'common.save' : 'habits.add')}
      draftName="habit"
      edited={habit?.id}
      onSave={(draft) =>
        saveHabit(app, habit?.id ?? null, editedIn(habit, draft)) || t('habits.alert.nameTaken')
      }
      onDelete={habit ? () => askToRemove(app, habit, onClose) : undefined}
    />
  );
}

const styles = StyleSheet.create({
  icons: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 4 },
  /** Five icons in a row. */
  cell: { width: '20%', alignItems: 'center' },
  icon: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderColor: 'transparent',
    borderRadius: radius.pill,
  },
  switch: { marginHorizontal: -16 },
});
