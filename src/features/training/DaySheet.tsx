import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { WEEKDAYS, type WeekdayKey } from '#/core/days';
import { capitalise } from '#/core/text';
import { EQUIPMENT } from '#/data/training/equipment';
import { onDay } from '#/i18n/dayName';
import { getLang } from '#/i18n/language';
import { t, tx } from '#/i18n/t';
import { DAYS } from '#/i18n/time';
import { plannedExerciseKcal } from '#/rules/food/today';
import { comingDate, dayExercises, MOST_MINUTES, USUAL_MINUTES } from '#/rules/training/day';
import { exerciseNames, splitKcal } from '#/rules/training/energy';
import { readEquipment } from '#/rules/training/equipment';
import { DAY_TYPES, type ExerciseDay } from '#/rules/training/record';
import { orToast } from '#/services/ai/ask';
import { hasAI } from '#/services/ai/hasAI';
import { chooseOption } from '#/services/optionSheet';
import { adjustExerciseDay } from '#/services/training/adjustDay';
import { openExerciseDemo } from '#/services/training/tips';
import {
  clearWorkoutDay,
  editWorkoutDay,
  editWorkoutOnce,
  rewriteWorkoutDay,
} from '#/state/actions/training';
import { useApp, useAppNow } from '#/state/app';
import { withUndo } from '#/state/undo';
import { spacing } from '#/theme/tokens';
import { PillButton } from '#/ui/buttons/PillButton';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { ChoicePill, PillChoice } from '#/ui/choices/PillChoice';
import { DecimalField } from '#/ui/fields/DecimalField';
import { TextField } from '#/ui/fields/TextField';
import { askToLeave } from '#/ui/forms/askToLeave';
import { useDraft } from '#/ui/forms/useDraft';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Composer } from '#/ui/talk/Composer';
import { Words } from '#/ui/text/Words';

const NEW_DAY: ExerciseDay = { type: 'home', focus: '', duration: USUAL_MINUTES, exercises: '' };

const QUICK = ['shorter', 'softer', 'noEquipment', 'rest'] as const;

const nameOf = ({ focus, type }: ExerciseDay) => focus || tx(`exercise.type.${type}`);

/** The unsaved input for one day. It is given up once the plan `of` that day is another one. */
type Typed = { edits: Partial<ExerciseDay>; wish: string; of?: ExerciseDay };

const UNTOUCHED: Typed = { edits: {}, wish: '' };

const isTyped = ({ edits, wish }: Typed) => wish !== '' || Object.keys(edits).length > 0;

/** A day of the training plan. It can be edited, rewritten by the AI, or started. */
export function DaySheet({
  day,
  onClose,
  onStart,
}: {
  day: WeekdayKey | null;
  onClose: () => void;
  onStart: (day: WeekdayKey) => void;
}) {
  const app = useAppNow();
  const { exercise, profile, safeProfile } = useApp();
  // Each day keeps its own input, also while another one is open.
  const {
    draft: typed,
    change,
    clear,
  } = useDraft<Partial<Record<WeekdayKey, Typed>>>(
    Object.fromEntries(WEEKDAYS.map((key) => [key, { ...UNTOUCHED, of: exercise[key] }])),
    'workout days',
    { edits: true },
  );
  const latest = useRef(typed);
  latest.current = typed;
  const [asked, setAsked] = useState<readonly WeekdayKey[]>([]);
  if (!day) return <BottomSheet visible={false} onClose={onClose} />;
  const stored = exercise[day];
  const { edits, wish } = typed[day] ?? UNTOUCHED;
  const setTyped = (next: (now: Typed) => Typed) => {
    latest.current = { ...latest.current, [day]: next(latest.current[day] ?? UNTOUCHED) };
    if (Object.values(latest.current).some(isTyped)) change({ [day]: latest.current[day] });
    else clear();
  };
  const isEdited = Object.keys(edits).length > 0;
  const plan: ExerciseDay = { ...(stored ?? NEW_DAY), ...edits };
  const busy = asked.includes(day);
  const label = capitalise(DAYS.find(({ key }) => key === day)?.label ?? '');
  const isRest = plan.type === 'rest';
  const kcal = plannedExerciseKcal({ [day]: plan }, day, Number(profile?.weightKg) || 0);
  const equipment = readEquipment(profile?.equipment);
  const edit = (patch: Partial<ExerciseDay>) =>
    setTyped((now) => ({ ...now, edits: { ...now.edits, ...patch } }));

  const { onlyOn, usual } = stored ?? {};
  // On a day of rest the trainer may leave a sentence; planned sets there are what was trained before.
  const note =
    isRest && stored?.type === 'rest' && !dayExercises(stored).some(({ sets }) => sets) && stored.exercises;
  const date = onlyOn ?? comingDate(day);
  const trained = stored && stored.type !== 'rest' ? stored : undefined;
  /** Whether a change is for the coming day only; null where the user goes back. Where it replaces nothing, it isn't. */
  const asksOnce = async (instead: ExerciseDay | undefined) =>
    instead
      ? await chooseOption({
          title: t('exercise.once.ask'),
          options: [
            { label: t('exercise.once.only', { day: onDay(date) }), tone: 'primary', value: true },
            { label: t('exercise.once.always', { usual: nameOf(instead) }), value: false },
          ],
        })
      : false;
  const save = async () => {
    const { type, duration, exercises } = plan;
    // What was trained here gives a day of rest no name.
    const change = { type, focus: isRest ? '' : plan.focus, duration, exercises };
    // Who rests instead of training mostly does so once, say for a sore knee.
    const isOnce = await asksOnce(onlyOn ? usual : isRest ? trained : undefined);
    if (isOnce === null) return;
    if (isOnce) editWorkoutOnce(app, day, change, date);
    else editWorkoutDay(app, day, change);
    setTyped(() => UNTOUCHED);
    onClose();
  };
  const close = async () => {
    if (isEdited && !(await askToLeave())) return;
    setTyped((now) => ({ ...now, edits: {} }));
    onClose();
  };
  /** `once` changes only the coming day: who asks for rest today still trains next week. */
  const rewrite = async (change: string, once: boolean) => {
    setAsked((days) => [...days, day]);
    const answer = await orToast(
      () => adjustExerciseDay({ day: label, current: plan, change, equipment, profile: safeProfile }),
      t('exercise.aiEdit.errorBody'),
    );
    setAsked((days) => days.filter((other) => other !== day));
    if (!answer) return;
    withUndo(
      app,
      onlyOn || once
        ? t('exercise.aiEdit.changedOnce', { day: onDay(date) })
        : t('exercise.aiEdit.changed', { day: label }),
      () => rewriteWorkoutDay(app, day, answer, { once }),
    );
    // The user may have typed something since the request. That input is kept.
    setTyped((now) => {
      const since = Object.entries(now.edits).filter(
        ([field, value]) => value !== edits[field as keyof ExerciseDay],
      );
      return { edits: Object.fromEntries(since), wish: now.wish === wish ? '' : now.wish };
    });
  };

  /** What somebody wishes in their own words may be for a sore knee or for good. What is for one day already stays so. */
  const rewriteAsWished = async () => {
    const once = onlyOn ? true : await asksOnce(trained);
    if (once !== null) await rewrite(wish, once);
  };

  return (
    <BottomSheet
      visible
      onClose={() => void close()}
      title={label}
      snapPoints={[760]}
      footer={
        isEdited ? (
          <PrimaryButton
            size="lg"
            fullWidth
            leadingIcon="checkmark"
            title={t('common.save')}
            onPress={() => void save()}
          />
        ) : stored && !isRest ? (
          <PrimaryButton
            size="lg"
            fullWidth
            leadingIcon="play"
            title={t('exercise.hill.start', {
              time: t('exercise.minutes', { count: plan.duration || USUAL_MINUTES }),
            })}
            onPress={() => onStart(day)}
          />
        ) : undefined
      }
    >
      <View style={styles.sheet}>
        {onlyOn && (
          <Words tone="secondary">
            {t(usual ? 'exercise.once.instead' : 'exercise.once.alone', {
              day: onDay(onlyOn),
              usual: usual ? nameOf(usual) : '',
            })}
          </Words>
        )}
        {note ? <Words>{note}</Words> : null}
        <PlanFields plan={plan} usualMinutes={stored?.duration} kcal={kcal} onChange={edit} />
        {hasAI() && (
          <AskForChange
            wish={wish}
            busy={busy}
            onWish={(text) => setTyped((now) => ({ ...now, wish: text }))}
            onSend={() => void rewriteAsWished()}
            onQuick={(change) => void rewrite(change, true)}
          />
        )}
        <Equipment />
        {stored && (
          <PillButton
            icon="close"
            title={usual ? t('exercise.once.back', { usual: nameOf(usual) }) : t('exercise.modal.clearDay')}
            onPress={() => {
              withUndo(
                app,
                usual
                  ? t('exercise.once.isBack', { usual: nameOf(usual) })
                  : t('exercise.modal.cleared', { day: label }),
                () => clearWorkoutDay(app, day),
              );
              setTyped(() => UNTOUCHED);
              onClose();
            }}
          />
        )}
      </View>
    </BottomSheet>
  );
}

/** What is planned for a day, with a video of each exercise. */
function PlanFields({
  plan,
  usualMinutes,
  kcal,
  onChange,
}: {
  plan: ExerciseDay;
  /** The stored duration, which returns after a day was set to rest and back. */
  usualMinutes: number | undefined;
  kcal: number;
  onChange: (change: Partial<ExerciseDay>) => void;
}) {
  const isRest = plan.type === 'rest';
  const names = isRest ? [] : exerciseNames(plan);
  const shares = splitKcal(names, kcal);
  return (
    <>
      <PillChoice
        value={plan.type ?? 'home'}
        onChange={(type) =>
          onChange({ type, duration: type === 'rest' ? 0 : plan.duration || usualMinutes || USUAL_MINUTES })
        }
        options={DAY_TYPES.map((key) => ({ key, label: t(`exercise.type.${key}`) }))}
      />
      {!isRest && (
        <>
          <TextField
            label={t('exercise.modal.focusLabel')}
            placeholder={t('exercise.modal.focusPlaceholder')}
            value={plan.focus ?? ''}
            onChangeText={(focus) => onChange({ focus })}
          />
          <DecimalField
            label={t('exercise.modal.durationLabel')}
            value={plan.duration || null}
            onChange={(minutes) => onChange({ duration: Math.min(MOST_MINUTES, Math.round(minutes ?? 0)) })}
          />
          <TextField
            multiline
            label={t('exercise.modal.exercisesLabel')}
            placeholder={t('exercise.modal.exercisesPlaceholder')}
            value={plan.exercises ?? ''}
            onChangeText={(exercises) => onChange({ exercises })}
          />
          {names.length > 0 && (
            <Panel plain>
              {names.map((name, at) => (
                <Thing
                  key={`${name} ${at}`}
                  icon="logo-youtube"
                  title={name}
                  note={shares[at] ? t('exercise.modal.kcalEstimate', { count: shares[at] }) : undefined}
                  label={t('exercise.modal.demoA11y', { name })}
                  role="link"
                  onPress={() => openExerciseDemo(dayExercises({ exercises: name })[0]?.name ?? name)}
                />
              ))}
            </Panel>
          )}
        </>
      )}
    </>
  );
}

/** Lets the AI change the day: with a tap on a usual wish, or in the user's own words. */
function AskForChange({
  wish,
  busy,
  onWish,
  onSend,
  onQuick,
}: {
  wish: string;
  busy: boolean;
  onWish: (text: string) => void;
  onSend: () => void;
  onQuick: (change: string) => void;
}) {
  return (
    <>
      <Words as="h3">{t('exercise.aiEdit.title')}</Words>
      <View style={styles.pills}>
        {QUICK.map((key) => (
          <PillButton
            key={key}
            title={t(`exercise.aiEdit.${key}`)}
            onPress={busy ? undefined : () => onQuick(t(`exercise.aiEdit.${key}`))}
          />
        ))}
      </View>
      <Composer
        text={wish}
        onText={onWish}
        busy={busy}
        onSend={onSend}
        placeholder={t('exercise.aiEdit.placeholder')}
      />
      {busy && <Words tone="secondary">{t('exercise.aiEdit.working')}</Words>}
    </>
  );
}

/** What the user can train with. It holds for all days. */
function Equipment() {
  const { profile, setProfile } = useApp();
  const equipment = readEquipment(profile?.equipment);
  const lang = getLang();
  const toggle = (key: string) => {
    const has = (equipment as string[]).includes(key);
    setProfile({ equipment: has ? equipment.filter((known) => known !== key) : [...equipment, key] });
  };
  return (
    <>
      <Words as="h3">{t('exercise.equipment.label')}</Words>
      <Words as="bodySmall" tone="secondary">
        {t('exercise.equipment.hint')}
      </Words>
      <View style={styles.pills}>
        {EQUIPMENT.map(({ key, label: names, icon }) => (
          <ChoicePill
            key={key}
            role="checkbox"
            label={names[lang]}
            icon={icon}
            chosen={(equipment as string[]).includes(key)}
            onPress={() => toggle(key)}
          />
        ))}
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  sheet: { gap: spacing.md, paddingBottom: spacing.lg },
  pills: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
});
