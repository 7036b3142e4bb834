/*
 * Runs a workout from the first set to saving. The workout lives in the stored workoutDraft: the
 * sheet reads it, and typing, ticking, adding a set or moving the pause writes a new draft, which
 * renders the page again. Ticking a set does two things, storing its numbers and starting the
 * pause, whose countdown replaces the finish button until it ends or is skipped. Loads are stored
 * in kilograms and converted to the user's unit only for display and typing. A session is either
 * timed, with one duration and one checkbox, or a list of exercises with sets.
 */
import { useEffect, useMemo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { secondsText } from '#/core/days';
import { figure } from '#/i18n/figure';
import { pick } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { isImperial, weightUnit } from '#/i18n/units';
import { vibrate } from '#/platform/haptics';
import { trainingAdjustments } from '#/rules/therapy/bodyCare';
import { MOST_MINUTES } from '#/rules/training/day';
import { epley, loadDisplay, loadToKg, normExercise } from '#/rules/training/exercise';
import type { WorkoutEntry, WorkoutPlan, WorkoutSession, WorkoutSet } from '#/rules/training/record';
import { isBegun, sessionMinutes, withTick } from '#/rules/training/session';
import { loads } from '#/rules/training/spare';
import { restSuggestion } from '#/rules/training/target';
import { termsForExercise } from '#/rules/training/terms';
import {
  exerciseSoFar,
  expectedSet,
  isNewRecord,
  loadStep,
  platesForNext,
  withOneMore,
} from '#/rules/training/workout';
import { showOptionSheet } from '#/services/optionSheet';
import { bodyCare } from '#/services/therapy/store';
import { type WorkoutDraft, workoutDraft } from '#/services/training/draft';
import { getExerciseTip, openExerciseDemo } from '#/services/training/tips';
import { useApp } from '#/state/app';
import { useStored } from '#/storage/stored';
import { onHill, radius, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PillButton } from '#/ui/buttons/PillButton';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Bar } from '#/ui/charts/Progress';
import { Tick } from '#/ui/choices/Tick';
import { AmountField } from '#/ui/fields/LargeAmount';
import { Stepper } from '#/ui/fields/Stepper';
import { Foot, Screen } from '#/ui/screen/Screen';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { PageSheet } from '#/ui/sheets/PageSheet';
import { Card } from '#/ui/surfaces/Card';
import { Hill } from '#/ui/surfaces/Hill';
import { Clock } from '#/ui/text/Clock';
import { Icon } from '#/ui/text/Icon';
import { Remark } from '#/ui/text/Remark';
import { Strong, Words } from '#/ui/text/Words';
import { useKept } from '#/ui/useKept';
import { useNewest } from '#/ui/useNewest';
import { useSeconds } from '#/ui/useSeconds';

/**
 * Decides only how loads are shown, typed and stepped. The sets keep kilograms, so switching units
 * doesn't rewrite a workout.
 */
type Units = 'imperial' | 'metric';

/**
 * The button in the countdown carries the text "+15 s" as a literal, so the two must change
 * together.
 */
const MORE_REST_MS = 15_000;

/** A number with a minus and a plus button, which can also be typed. */
function Amount({
  value,
  onChange,
  step,
  label,
  guess,
  filled,
}: {
  /**
   * Null means that nothing has been typed, which is not the same as 0: only null lets the guess
   * take over.
   */
  value: number | null;
  onChange: (value: number | null) => void;
  /**
   * In the unit shown, not in kilograms; the caller converts what comes back.
   */
  step: number;
  label: string;
  /** The expected value. The buttons start from it, and it is stored if the set is ticked without typing a number. */
  guess?: number | null;
  /**
   * True once the set is ticked. The field then loses its tinted background, which marks what is
   * still to be done.
   */
  filled: boolean;
}) {
  const { soft, ink } = useAccentColours();
  // Starts from the typed value, else the guess, else 0: with nothing typed, a guess of 60 and a
  // step of 2.5, plus gives 62.5. Rounding to hundredths removes floating point remains, so 0.1 +
  // 0.2 becomes 0.3. The result stops at 0: 1 minus 2.5 gives 0, not −1.5.
  const change = (by: number) => onChange(Math.max(0, Math.round(((value ?? guess ?? 0) + by) * 100) / 100));
  // Both buttons have only an icon, so the spoken label adds the sign to the field's name to tell
  // them apart.
  const button = (icon: 'add' | 'remove', by: number) => (
    <ScalePressable
      accessibilityLabel={`${label} ${by > 0 ? '+' : '−'}`}
      haptic={6}
      hitSlop={6}
      onPress={() => change(by)}
      style={styles.step}
    >
      <Icon name={icon} size={18} color={ink} />
    </ScalePressable>
  );
  // A guess of 0 shows no placeholder, because it is tested for truth: an exercise without a known
  // load has an empty field, not a 0.
  return (
    <View style={[styles.amount, !filled && { backgroundColor: soft }]}>
      {button('remove', -step)}
      <View style={styles.typed}>
        <AmountField
          size="numeric"
          thousands={false}
          label={label}
          placeholder={guess ? figure(guess) : undefined}
          value={value}
          onChange={onChange}
        />
      </View>
      {button('add', step)}
    </View>
  );
}

/** An estimated maximum as it is shown: whole kilograms, or whole pounds. */
const wholeLoad = (kg: number, units: Units): number => Math.round(loadDisplay(kg, units));

/**
 * Draws the estimated maximums as small bars, oldest first, with the latest in the accent colour,
 * followed by the change since the one before.
 */
function Trend({ series, units }: { series: { exact: number }[]; units: Units }) {
  const { accent, track, ink } = useAccentColours();
  // Rounded before anything is compared, so the change agrees with the whole numbers on screen:
  // 80.4 and 80.6 kg count as 80 and 81, a change of +1.
  const values = series.map(({ exact }) => wholeLoad(exact, units));
  // One value makes no trend. The check also guarantees the two last values that are read below.
  if (values.length < 2) return null;
  // Heights run from 4 to 22, the full height of the trend style: 80, 85 and 90 give 4, 13 and 22.
  // If all values are equal, the share is fixed at 0.6, since the formula would divide zero by
  // zero.
  const [least, most] = [Math.min(...values), Math.max(...values)];
  // Compares the last two values, not the first and last: 80, 85, 90 shows +5. No change shows no
  // number.
  const change = values.at(-1)! - values.at(-2)!;
  return (
    <>
      <View style={styles.trend} aria-hidden>
        {values.map((value, at) => (
          <View
            key={at}
            style={[
              styles.column,
              {
                height: 4 + 18 * (most === least ? 0.6 : (value - least) / (most - least)),
                backgroundColor: at === values.length - 1 ? accent : track,
              },
            ]}
          />
        ))}
      </View>
      {change !== 0 && (
        <Words as="bodySmall" color={ink}>
          <Strong color={ink}>{`${change > 0 ? '+' : ''}${figure(change)}`}</Strong>
        </Words>
      )}
    </>
  );
}

/**
 * Functions instead of finished texts, so the translation is looked up while rendering and not
 * once when the module loads. The note "planned" has no entry, because the card leaves its text
 * empty before it looks here.
 */
const NOTES = {
  increaseLoad: () => t('exercise.session.increaseLoad'),
  holdRpe: () => t('exercise.session.holdRpe'),
  addRep: () => t('exercise.session.addRep'),
  keep: () => t('exercise.session.keep'),
  afterPause: () => t('exercise.session.afterPause'),
};

/** Whether an exercise is done as last time, and no harder: also where it loads what hurts a little. */
function useGently(name = ''): boolean {
  // One reason out of three is enough: a limit to go gently, soreness, or an exercise that loads
  // one of the groups to be reduced. The stored body care is read before the conditions are
  // joined, so the hooks run in the same order whichever reason applies. The empty default name
  // lets Help call this while it has no exercise.
  const { limits } = useApp();
  const { reduceGroups } = trainingAdjustments(useStored(bodyCare));
  return limits.mustGoGently || limits.isSore || loads(name, reduceGroups);
}

function Exercise({
  entry,
  units,
  onSets,
  onDone,
  onHelp,
}: {
  entry: WorkoutEntry;
  units: Units;
  /**
   * Takes a function, not a finished list, so a change is applied to the sets as stored at that
   * moment and can't overwrite an update made since the last render.
   */
  onSets: (change: (sets: WorkoutSet[]) => WorkoutSet[]) => void;
  /**
   * Called when a set is ticked, not when a tick is taken back.
   */
  onDone: () => void;
  onHelp: () => void;
}) {
  const { workoutLog } = useApp();
  const { soft, ink, flat } = useAccentColours();
  const { name, sets, plannedKg } = entry;
  // Goes into the calculation of the target below, so a change in the limits or in body care gives
  // a new target in the middle of a workout.
  const isGentle = useGently(name);
  const unit = weightUnit(units);
  const shown = (kg: number) => figure(loadDisplay(kg, units), 1);
  // Searches the whole log, so it is only computed once per exercise, not on each tap.
  const repsTarget = sets[0]?.repsTarget;
  // The dependencies hold the first set's repsTarget and not the sets themselves: each typed
  // number makes a new list of sets, which would start the search again.
  const { hint, target, best, series } = useMemo(
    () => exerciseSoFar(workoutLog, name, { repsTarget, units, plannedKg, isGentle }),
    [workoutLog, name, repsTarget, units, plannedKg, isGentle],
  );
  // Replaces the one set at this position with a patched copy and leaves the others as they are.
  const change = (at: number, patch: Partial<WorkoutSet>) =>
    onSets((all) => all.map((set, place) => (place === at ? { ...set, ...patch } : set)));
  const nameOf = (at: number) => t('exercise.session.markDone', { at: at + 1, name });
  // The same guess feeds the placeholder, the plus and minus buttons and the tick, so what is
  // stored without typing is what the field suggested.
  const guessOf = (at: number) => expectedSet(sets, at, target);
  // Ticking starts the pause and fills in what wasn't typed. With no weight, 8 reps typed and a
  // guess of 60 kg × 10, it stores 60 kg × 8. The ?? keeps a typed 0, which || would replace.
  const tick = (at: number) => {
    const { done, weightKg, reps } = sets[at]!;
    const guess = guessOf(at);
    // Taking a tick back changes only done. Numbers filled in by the tick stay as if typed, and a
    // running pause goes on.
    if (done) return change(at, { done: false });
    onDone();
    change(at, { done: true, weightKg: weightKg ?? guess.weightKg, reps: reps ?? guess.reps });
  };
  // Shown at the foot of the card, per side: two plates of 20 and one of 5 read "20×2 + 5". If the
  // plates can't make the exact load, the load they do reach follows after "≈". With no plates the
  // text is empty, but its box still keeps the add button on the right.
  const plates = platesForNext(sets, target, units);
  const load = target ? `${shown(target.weightKg)} ${unit}` : '';
  // The best set is shown above, but the weakest one decides the target: "add a rep" would read like a step back.
  const isForAll = target?.note === 'addRep' && target.reps <= (hint?.reps ?? 0);

  // The target line has three forms. If last time shows 10 reps and the target is 60 kg × 9 with
  // addRep, it gives "60 kg" and a text for all sets; with 11 it gives "60 kg × 11" and the note;
  // a planned target gets no note. Further down, the ! after epley relies on isNewRecord accepting
  // only sets that have both a weight and reps.
  return (
    <Card padding={0}>
      <View style={styles.card}>
        <View style={styles.head}>
          <View style={styles.grow}>
            <Words as="h3">{name}</Words>
            {hint?.weightKg ? (
              <Words as="bodySmall" tone="secondary">
                {t('exercise.session.last', { weight: shown(hint.weightKg), unit, reps: hint.reps ?? '—' })}
              </Words>
            ) : null}
          </View>
          <RoundButton icon="help" label={t('exercise.session.help', { name })} onPress={onHelp} />
        </View>
        {target && target.weightKg > 0 && target.reps > 0 && (
          <View style={[styles.target, { backgroundColor: soft }]}>
            <Icon name="trending-up" size={18} color={ink} />
            <Words color={ink} style={styles.grow}>
              <Strong color={ink}>{isForAll ? load : `${load} × ${target.reps}`}</Strong>
              {isForAll
                ? ` · ${t('exercise.session.allSets', { count: target.reps })}`
                : target.note === 'planned'
                  ? ''
                  : ` · ${NOTES[target.note]()}`}
            </Words>
          </View>
        )}
        {best && best.e1rm > 0 && (
          <View style={styles.best}>
            <Icon name="trophy-outline" size={16} color={ink} />
            <Words as="bodySmall" tone="secondary" style={styles.grow}>
              {t('exercise.session.estimatedMax')}
              <Strong>{`${figure(wholeLoad(best.exact, units))} ${unit}`}</Strong>
            </Words>
            <Trend series={series} units={units} />
          </View>
        )}
        <View style={styles.sets}>
          <View style={[styles.row, styles.names]}>
            <Words
              as="caption"
              tone="secondary"
              lines={1}
              adjustsFontSizeToFit
              maxFontSizeMultiplier={1}
              style={styles.number}
            >
              {t('exercise.session.set')}
            </Words>
            <Words as="caption" tone="secondary" center style={styles.grow}>
              {unit}
            </Words>
            <Words as="caption" tone="secondary" center style={styles.grow}>
              {t('exercise.session.reps')}
            </Words>
            <View style={styles.tick} />
          </View>
          {sets.map((set, at) => (
            <View key={at} style={set.done && { backgroundColor: flat }}>
              <View style={styles.row}>
                <Words as="numeric" style={styles.number}>
                  {at + 1}
                </Words>
                <Amount
                  filled={!!set.done}
                  label={`${nameOf(at)}, ${unit}`}
                  step={loadStep(units)}
                  guess={loadDisplay(guessOf(at).weightKg ?? 0, units)}
                  value={set.weightKg === null ? null : loadDisplay(set.weightKg, units)}
                  onChange={(typed) =>
                    change(at, { weightKg: typed === null ? null : loadToKg(typed, units) })
                  }
                />
                <Amount
                  filled={!!set.done}
                  label={`${nameOf(at)}, ${t('exercise.session.reps')}`}
                  step={1}
                  guess={guessOf(at).reps}
                  value={set.reps}
                  onChange={(reps) => change(at, { reps })}
                />
                <Tick done={!!set.done} label={nameOf(at)} onPress={() => tick(at)} />
              </View>
              {set.repsTarget && !set.done && !set.reps ? (
                <Words as="caption" tone="secondary" center>
                  {withUnit(set.repsTarget)}
                </Words>
              ) : null}
              {isNewRecord(set, sets, best) && (
                <Words as="bodySmall" center style={styles.record}>
                  {'🏆 '}
                  <Strong>{t('exercise.session.newRecord')}</Strong>
                  {` · ${figure(wholeLoad(epley(set.weightKg, set.reps)!, units))} ${unit} ${t('exercise.session.ofEstimatedMax')}`}
                </Words>
              )}
            </View>
          ))}
        </View>
        <View style={styles.foot}>
          <Words as="bodySmall" tone="secondary" style={styles.grow}>
            {plates?.perSide.length
              ? `${t('exercise.session.plates')}: ${plates.perSide
                  .map(({ plate, count }) => (count > 1 ? `${figure(plate)}×${count}` : figure(plate)))
                  .join(' + ')}${plates.leftoverKg ? ` · ≈${figure(plates.achievableKg)}${unit}` : ''}`
              : ''}
          </Words>
          <PillButton icon="add" title={t('exercise.session.addSet')} onPress={() => onSets(withOneMore)} />
        </View>
      </View>
    </Card>
  );
}

/** Why the strength plan has chosen an exercise, and how hard its sets should be. */
function plannedAs(plan: WorkoutPlan | null, name: string): { why: string; rir: string } | null {
  // Names are compared in normalised form, on both sides, so differences that normExercise removes
  // don't prevent a match.
  const key = normExercise(name);
  // Goes through the blocks of all sessions in order and stops at the first match. An exercise
  // planned in two sessions therefore gets the reason and RIR of the earlier one. Without a plan
  // the loop has nothing to go through.
  for (const { exercises, rir } of plan?.sessions.flatMap(({ blocks }) => blocks) ?? []) {
    // Both languages are tried, since the workout may carry the name in either one. map also hands
    // over the position as a second argument, so normExercise must not gain an optional second
    // parameter without changing this call.
    const exercise = exercises.find((one) => [one.name, one.name_en].map(normExercise).includes(key));
    // The reason belongs to the exercise, the RIR to its whole block. An empty English reason also
    // falls back to the Spanish one.
    if (exercise) return { why: pick(exercise.why, exercise.why_en || exercise.why), rir };
  }
  return null;
}

/** An explanation of the exercise and of the terms on its card. */
function Help({ entry, onClose }: { entry: WorkoutEntry | null; onClose: () => void }) {
  const { soft } = useAccentColours();
  const { busy, ask } = useNewest();
  // The name is kept with the text, because the answer arrives later: the tip is shown only while
  // its name is that of the open exercise, so an earlier answer doesn't appear under another
  // title.
  const [tip, setTip] = useState<{ name: string; text: string | null } | null>(null);
  const { trainingPlan } = useApp();
  const name = entry?.name;
  // Help stays mounted while it is closed, so this hook also runs without a name.
  const isGentle = useGently(name);
  const planned = name ? plannedAs(trainingPlan, name) : null;
  // Empty if the exercise is to be done gently or isn't in the plan. That hides the RIR heading,
  // and the list of terms receives the empty value as well.
  const rir = isGentle ? '' : (planned?.rir ?? '');
  // Asks when the sheet opens for an exercise or changes to another. Closing it clears the name
  // but not the tip, so opening the same exercise again shows the old text while a new answer is
  // fetched.
  useEffect(() => {
    if (!name) return;
    void ask((signal) => getExerciseTip(name, { signal })).then(
      (told) => told && setTip({ name, text: told.answer ?? null }),
    );
  }, [name, ask]);
  return (
    <BottomSheet visible={entry !== null} onClose={onClose} title={name}>
      {entry && (
        <View style={styles.help}>
          {busy && <Words tone="secondary">{t('exercise.session.explaining')}</Words>}
          {tip?.name === name && tip?.text ? (
            <View style={[styles.tip, { backgroundColor: soft }]}>
              <Words as="h4">{t('exercise.session.whatIs')}</Words>
              <Words>{tip.text}</Words>
            </View>
          ) : null}
          <PillButton
            icon="logo-youtube"
            title={t('exercise.modal.demoButton')}
            onPress={() => openExerciseDemo(entry.name)}
          />
          {planned?.why ? (
            <View>
              <Words as="h4">{t('exercise.session.whyThis')}</Words>
              <Words tone="secondary">{planned.why}</Words>
            </View>
          ) : null}
          {rir ? <Words as="h4">{`RIR ${rir}`}</Words> : null}
          <Words as="h3">{t('exercise.session.terms')}</Words>
          {termsForExercise({ ...entry, rir }).map(({ key, term, text }) => (
            <View key={key}>
              <Words as="h4">{term}</Words>
              <Words tone="secondary">{text}</Words>
            </View>
          ))}
          <Words as="bodySmall" tone="secondary">
            {t('exercise.session.newToTraining')}
          </Words>
        </View>
      )}
    </BottomSheet>
  );
}

/** A workout without sets: its duration and a checkbox. */
function TimedWorkout({
  session,
  onChange,
}: {
  /**
   * Expected to hold one entry with one set, which stands for the whole activity.
   */
  session: WorkoutSession;
  onChange: (next: WorkoutSession) => void;
}) {
  const [entry] = session.entries;
  const [set] = entry?.sets ?? [];
  // A session without an entry or a set has nothing to tick, so nothing is drawn.
  if (!entry || !set) return null;
  // Turns the single tick on or off. The entry and the set are rebuilt as lists of one, so this
  // must not be used for a session with several. No pause is started here.
  const tick = () => onChange({ ...session, entries: [{ ...entry, sets: [{ ...set, done: !set.done }] }] });
  return (
    <Card>
      <View style={styles.timed}>
        <View style={styles.grow}>
          <Words as="h3">{entry.name}</Words>
          <Stepper
            label={t('exercise.modal.durationLabel')}
            step={5}
            least={5}
            most={MOST_MINUTES}
            value={session.durationMin}
            text={t('exercise.minutes', { count: session.durationMin })}
            onChange={(durationMin) => onChange({ ...session, durationMin })}
          />
        </View>
        <Tick done={!!set.done} label={entry.name} onPress={tick} />
      </View>
    </Card>
  );
}

/** The countdown of the pause between two sets, at the bottom of the page. */
function RestCountdown({ draft, left }: { draft: WorkoutDraft; left: number }) {
  // Rounded up, so the clock still shows a second while 1 ms is left: the countdown is on screen
  // only while left is above 0, and rounding down would show zero too early.
  const seconds = Math.ceil(left / 1000);
  // Sets a new end of the pause; undefined ends it at once. Adding time counts from the present
  // end, not from now, so 30 s left become 45 s. If the draft has been removed meanwhile, it stays
  // null. The bar fills with the time passed: 30 s left of a restSec of 90 give 1 − 30000 / 90000,
  // about 0.67.
  const move = (restUntil: number | undefined) => workoutDraft.set((now) => now && { ...now, restUntil });
  return (
    <Hill rising>
      <View style={styles.rest}>
        <View style={styles.grow}>
          <Words as="h4">{t('exercise.session.rest')}</Words>
          <Clock>{secondsText(seconds)}</Clock>
        </View>
        <ScalePressable
          onPress={() => move((draft.restUntil ?? Date.now()) + MORE_REST_MS)}
          style={styles.more}
        >
          <Words as="h4">+15 s</Words>
        </ScalePressable>
        <PrimaryButton tone="white" title={t('exercise.session.skip')} onPress={() => move(undefined)} />
      </View>
      <Bar share={1 - left / ((draft.restSec ?? 1) * 1000)} />
    </Hill>
  );
}

/** What comes before the first exercise, or after the last. */
const Around = ({ name, children }: { name: string; children: string }) => (
  <Words tone="secondary" style={styles.around}>
    <Strong>{`${name}: `}</Strong>
    {children}
  </Words>
);

/** Adds "reps" to a number of repetitions: "8-12 reps". A time such as "30 s" already has its unit. */
const withUnit = (target: string): string =>
  /[a-z]/i.test(target) ? target : `${target} ${t('exercise.session.reps').toLowerCase()}`;

/**
 * A timed session has only one thing to tick, so its text depends on whether that is done; the
 * other texts name the number of sets.
 */
const finishWords = ({ isTimed }: WorkoutSession, done: number): string => {
  if (isTimed) return t(done ? 'exercise.session.finishTimed' : 'exercise.session.finishTimedEmpty');
  return done ? t('exercise.session.finish', { count: done }) : t('exercise.session.finishEmpty');
};

/** The current workout, set by set. It is stored continuously, so it survives a call or a closed app. */
export function WorkoutSheet({
  visible,
  onClose,
  onSave,
}: {
  visible: boolean;
  onClose: () => void;
  /**
   * Receives the session as it stands, including sets that aren't ticked. The sheet itself neither
   * removes the draft nor closes after this call.
   */
  onSave: (session: WorkoutSession) => void;
}) {
  const { profile, limits } = useApp();
  // Kept until the page has closed, so that a second tap on its last button doesn't hit the screen below.
  const draft = useKept(useStored(workoutDraft));
  // The entry as it was when help was tapped. Null keeps the help sheet closed.
  const [helped, setHelped] = useState<WorkoutEntry | null>(null);
  const units: Units = isImperial(profile?.units) ? 'imperial' : 'metric';
  // Seconds are needed only while the page is open with a workout, for the countdown and the
  // duration.
  const now = useSeconds(visible && draft !== null);
  // Milliseconds until the stored end of the pause. As it is worked out from a point in time and
  // not counted down, the pause goes on while the app is closed. Without an end, the result is
  // negative and becomes 0.
  const left = Math.max(0, (draft?.restUntil ?? 0) - now.getTime());
  // Remembers whether a pause was running at the last change of left. A ref is enough, because
  // nothing on screen depends on it.
  const rested = useRef(false);
  useEffect(() => {
    // Vibrates only when a running pause reaches 0, which includes skipping it. Opening the page
    // with no pause, or after one has run out, stays silent because the ref starts as false.
    if (rested.current && left === 0) vibrate(60);
    rested.current = left > 0;
  }, [left]);
  // Must stay below the hooks, which have to run in the same order with or without a draft.
  if (!draft) return null;
  const { session } = draft;
  const sets = session.entries.flatMap((entry) => entry.sets);
  // Counted over all exercises. At 0 the finish button is disabled.
  const done = sets.filter((set) => set.done).length;
  const minutes = sessionMinutes(session, now);

  // Builds the new draft from the stored one, not from the one last rendered, so a tick that
  // writes twice in a row loses neither change. The exercise is found by its position, as a name
  // may occur twice. A draft that has been removed stays null.
  const change = (at: number, update: (sets: WorkoutSet[]) => WorkoutSet[]) =>
    workoutDraft.set(
      (current) =>
        current && {
          ...current,
          session: {
            ...current.session,
            entries: current.session.entries.map((entry, place) =>
              place === at ? { ...entry, sets: update(entry.sets) } : entry,
            ),
          },
        },
    );
  // Starts the pause that follows a ticked set. restSec keeps its full length for the bar and
  // restUntil its end: 90 s gives an end 90000 ms from now. Ticking another set during a pause
  // replaces both, so the pause starts over.
  const rest = (entry: WorkoutEntry) => {
    const restSec = restSuggestion(entry.restSec);
    void workoutDraft.set(
      (current) =>
        current && {
          ...current,
          session: withTick(current.session),
          restSec,
          restUntil: Date.now() + restSec * 1000,
        },
    );
  };
  // Used by the close button and by the sheet's own closing, so both ways out ask the same
  // question.
  const leave = () => {
    // Nothing would be lost here, so the draft is dropped without asking.
    if (!isBegun(session)) {
      void workoutDraft.set(null);
      return onClose();
    }
    // Choosing later only closes the page: the draft stays stored, and the workout can be taken up
    // again.
    showOptionSheet({
      title: t('exercise.session.leave'),
      message: t('exercise.session.leaveWhy'),
      options: [
        { label: t('exercise.session.later'), icon: 'time-outline', tone: 'primary', onPress: onClose },
        {
          label: t('exercise.session.drop'),
          icon: 'trash-outline',
          tone: 'destructive',
          // The only choice that discards a workout already begun.
          onPress: () => {
            void workoutDraft.set(null);
            onClose();
          },
        },
      ],
    });
  };

  // While a pause runs, the countdown takes the place of the finish button, so finishing early
  // means skipping the pause first. A timed session shows its own card and an empty list of
  // exercises. The exercise keys join name and position, since the name alone needn't be unique.
  return (
    <PageSheet visible={visible} onClose={leave} title={session.focus || t('exercise.session.title')} bare>
      <Screen
        section="miplan"
        back={false}
        title={session.focus || t('exercise.session.title')}
        subtitle={
          session.isTimed
            ? t('exercise.minutes', { count: minutes })
            : t('exercise.session.progress', { done, total: sets.length, minutes })
        }
        right={<RoundButton icon="close" label={t('common.close')} onPress={leave} />}
        footer={
          left > 0 ? (
            <RestCountdown draft={draft} left={left} />
          ) : (
            <Foot>
              <PrimaryButton
                size="lg"
                fullWidth
                leadingIcon="checkmark-done"
                disabled={!done}
                title={finishWords(session, done)}
                onPress={() => onSave(session)}
              />
            </Foot>
          )
        }
      >
        {limits.mustGoGently && <Remark icon="medkit-outline">{t('exercise.session.gentle')}</Remark>}
        {session.warmup?.length ? (
          <Around name={t('miplan.training.warmup')}>{session.warmup.join(', ')}</Around>
        ) : null}
        {session.isTimed && (
          <TimedWorkout
            session={session}
            onChange={(next) => void workoutDraft.set((current) => current && { ...current, session: next })}
          />
        )}
        {(session.isTimed ? [] : session.entries).map((entry, at) => (
          <Exercise
            key={`${entry.name} ${at}`}
            entry={entry}
            units={units}
            onSets={(update) => void change(at, update)}
            onDone={() => rest(entry)}
            onHelp={() => setHelped(entry)}
          />
        ))}
        {session.finisher ? <Around name={t('miplan.training.finisher')}>{session.finisher}</Around> : null}
        <Help entry={helped} onClose={() => setHelped(null)} />
      </Screen>
    </PageSheet>
  );
}

/**
 * The heading row and the set rows share row and number, which keeps their columns in line, and
 * the empty box with the tick style reserves the place of the checkbox. names comes after row in
 * the list of styles, so its minimum height of 24 replaces the 52. The height of trend has to
 * match the tallest bar, 4 + 18.
 */
const styles = StyleSheet.create({
  card: { gap: spacing.sm, paddingVertical: spacing.cardPad },
  head: { flexDirection: 'row', gap: spacing.md, paddingHorizontal: spacing.cardPad },
  grow: { flex: 1 },
  target: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    borderRadius: radius.md,
    paddingHorizontal: spacing.md,
    minHeight: 40,
    marginHorizontal: spacing.cardPad,
  },
  best: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm, paddingHorizontal: spacing.cardPad },
  trend: { flexDirection: 'row', alignItems: 'flex-end', gap: 3, height: 22 },
  column: { width: 6, borderRadius: 3 },
  sets: {},
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    paddingHorizontal: spacing.cardPad,
    minHeight: 52,
  },
  names: { minHeight: 24 },
  number: { width: 34 },
  tick: { width: 36 },
  amount: { flex: 1, flexDirection: 'row', alignItems: 'center', borderRadius: radius.full, minHeight: 40 },
  typed: { flex: 1, alignItems: 'center' },
  step: { width: 34, height: 40, alignItems: 'center', justifyContent: 'center' },
  record: { paddingBottom: spacing.sm },
  foot: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, paddingHorizontal: spacing.cardPad },
  rest: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  more: {
    minHeight: 48,
    paddingHorizontal: spacing.lg,
    borderRadius: radius.full,
    justifyContent: 'center',
    backgroundColor: onHill.pill,
  },
  timed: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  around: { paddingHorizontal: spacing.cardPad },
  help: { gap: spacing.md, paddingBottom: spacing.lg, alignItems: 'flex-start' },
  tip: { borderRadius: radius.lg, padding: spacing.md, gap: 4, alignSelf: 'stretch' },
});
