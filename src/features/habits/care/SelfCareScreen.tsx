import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type DayKey, parseDay } from '#/core/days';
import { capitalise } from '#/core/text';
import type { ScreenProps } from '#/data/routes';
import { countWord } from '#/i18n/countWord';
import { t } from '#/i18n/t';
import { fmtHM, longDate, writeDate } from '#/i18n/time';
import type { SelfCareStep } from '#/rules/habits/record';
import {
  careDay,
  isStepDone,
  lastTickOf,
  type RoutineKey,
  routineName,
  routineOf,
  suggestedSteps,
} from '#/rules/habits/selfCare';
import { PLAN_KINDS, plansByKind } from '#/rules/plan/saved';
import { navigate } from '#/services/navigation';
import { showOptionSheet } from '#/services/optionSheet';
import { addStep, fillRoutine, resetRoutine } from '#/state/actions/selfCare';
import { type AppState, useApp, useAppNow, useLoaded } from '#/state/app';
import { dimensions, spacing } from '#/theme/tokens';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { TimeWheelSheet } from '#/ui/fields/TimeWheelSheet';
import { Toggle } from '#/ui/fields/Toggle';
import { RecordSheet } from '#/ui/forms/RecordSheet';
import { Screen } from '#/ui/screen/Screen';
import { Hill } from '#/ui/surfaces/Hill';
import { Panel } from '#/ui/surfaces/Panel';
import { type RowAction, RowActions } from '#/ui/surfaces/RowActions';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useNow } from '#/ui/useNow';
import { useToday } from '#/ui/useToday';
import { ModuleHistory } from '#/ui/widgets/ModuleHistory';
import { Portrait } from './Portrait';
import { StepList } from './StepList';
import { useCareReminder } from './useCareReminder';

/** From this hour on, the screen shows the evening routine first. */
const NIGHT_BEGINS = 15;

type Routine = { key: RoutineKey; steps: SelfCareStep[]; done: number };

function useRoutine(key: RoutineKey, today: DayKey): Routine {
  const { selfcare } = useApp();
  return useMemo(() => {
    const steps = selfcare.filter((step) => routineOf(step) === key);
    return { key, steps, done: steps.filter((step) => isStepDone(step, today)).length };
  }, [selfcare, key, today]);
}

const tally = ({ done, steps }: Routine) => t('selfCare.ofTotal', { done, total: steps.length });

function sentenceOf({ steps, done }: Routine, isNight: boolean): string {
  if (!steps.length) return t('selfCare.hill.empty');
  const left = steps.length - done;
  if (!left) return t(isNight ? 'selfCare.hill.nightDone' : 'selfCare.hill.morningDone');
  return t(isNight ? 'selfCare.hill.night' : 'selfCare.hill.morning', {
    count: left,
    things: capitalise(countWord(left, 'm')),
  });
}

/** Fills a routine with the suggested steps, after asking if it already has some. */
function askToFill(app: AppState, { key, steps }: Routine): void {
  const fill = () => fillRoutine(app, key);
  if (!steps.length) {
    fill();
    return;
  }
  showOptionSheet({
    title: t('selfCare.replace.title'),
    message: t('selfCare.replace.message'),
    icon: 'list-outline',
    options: [{ label: t('common.yes'), icon: 'checkmark', onPress: fill }],
  });
}

function askToReset(app: AppState, { key, steps }: Routine): void {
  if (!steps.length) return;
  showOptionSheet({
    title: t('selfCare.reset.title'),
    message: t('selfCare.reset.message'),
    icon: 'refresh',
    options: [
      {
        label: t('common.yes'),
        icon: 'refresh',
        tone: 'destructive',
        onPress: () => resetRoutine(app, key),
      },
    ],
  });
}

/** The ways to add the first steps to an empty routine. */
function Beginning({ routine, onAdd }: { routine: Routine; onAdd: (key: RoutineKey) => void }) {
  const app = useAppNow();
  return (
    <>
      <Thing
        icon="add"
        title={t('selfCare.fill')}
        note={suggestedSteps(routine.key).join(', ')}
        onPress={() => askToFill(app, routine)}
      />
      <Thing icon="pencil-outline" title={t('selfCare.add')} onPress={() => onAdd(routine.key)} />
    </>
  );
}

/** A body care routine as a row that expands. */
function BodyRoutine({
  routine,
  today,
  isOpen,
  onToggle,
  onAdd,
}: {
  routine: Routine;
  today: DayKey;
  isOpen: boolean;
  onToggle: () => void;
  onAdd: (key: RoutineKey) => void;
}) {
  const app = useAppNow();
  const { key, steps } = routine;
  const isDaily = key === 'body_daily';
  const actions: RowAction[] = [
    { title: t('selfCare.add'), icon: 'add', onPress: () => onAdd(key) },
    { title: t('selfCare.fillAgain'), icon: 'list-outline', onPress: () => askToFill(app, routine) },
    { title: t('selfCare.reset.label'), icon: 'refresh', onPress: () => askToReset(app, routine) },
  ];
  return (
    <View>
      <Thing
        icon={isDaily ? 'water-outline' : 'star-outline'}
        title={t(isDaily ? 'selfCare.body.daily' : 'selfCare.body.weekly')}
        note={bodyNote(routine, today)}
        expanded={isOpen}
        onPress={onToggle}
        trailing={<Words as="numeric">{steps.length ? tally(routine) : '—'}</Words>}
      />
      {isOpen &&
        (steps.length ? (
          <>
            <StepList inRow steps={steps} today={today} />
            <RowActions actions={actions} />
          </>
        ) : (
          <Beginning routine={routine} onAdd={onAdd} />
        ))}
    </View>
  );
}

function bodyNote({ steps, done }: Routine, today: DayKey): string {
  const open = steps.filter((step) => !isStepDone(step, today));
  if (!steps.length) return t('selfCare.none');
  if (open.length) return t('selfCare.missing', { count: open.length, name: open[0]!.name.toLowerCase() });
  const last = done ? lastTickOf(steps) : null;
  return last ? t('selfCare.lastTime', { day: writeDate(parseDay(last)!, { weekday: 'long' }) }) : '';
}

function Reminder() {
  const { isOn, busy, time, setOn, setTime } = useCareReminder();
  const [isOpen, setOpen] = useState(false);
  return (
    <>
      <View style={styles.reminder}>
        <ScalePressable
          accessibilityHint={t('selfCare.reminder.change')}
          hitSlop={dimensions.hitSlopLarge}
          dim={0.6}
          haptic={8}
          onPress={() => setOpen(true)}
          style={styles.grow}
        >
          <Words as="h3">{t('selfCare.reminder.title', { time: fmtHM(time.hour, time.minute) })}</Words>
        </ScalePressable>
        <Toggle value={isOn} disabled={busy} label={t('selfCare.reminder.label')} onChange={setOn} />
      </View>
      <TimeWheelSheet
        visible={isOpen}
        value={time}
        onClose={() => setOpen(false)}
        onConfirm={(chosen) => {
          setOpen(false);
          void setTime(chosen);
        }}
      />
    </>
  );
}

const NEW_STEP = { name: '' };

/** The care routines for face and body, step by step. */
export function SelfCareScreen(_: ScreenProps<'SelfCare'>) {
  const app = useAppNow();
  const isRead = useLoaded('selfcare');
  const { savedPlans } = useApp();
  const { modules } = useColors();
  const date = useToday();
  const now = useNow();
  const today = careDay(now);
  const [chosen, setChosen] = useState<boolean | null>(null);
  const [openBody, setOpenBody] = useState<RoutineKey | null>(null);
  const [adding, setAdding] = useState<RoutineKey | null>(null);
  const morning = useRoutine('face_morning', today);
  const night = useRoutine('face_night', today);
  const body = [useRoutine('body_daily', today), useRoutine('body_weekly', today)];
  const isNight = chosen ?? (now.getHours() >= NIGHT_BEGINS || today !== date);
  const face = isNight ? night : morning;
  const half = ({ key, steps }: Routine) => ({
    steps: steps.map((step) => isStepDone(step, today)),
    suggested: suggestedSteps(key).length,
  });
  const side = (routine: Routine, name: string, isNightSide: boolean) => ({
    label: `${name}, ${tally(routine)}`,
    onPress: () => setChosen(isNightSide),
    words: (
      <>
        <Words as="h4">{name}</Words>
        <Words as="caption" tone="secondary">
          {routine.steps.length ? tally(routine) : t('selfCare.half.none')}
        </Words>
      </>
    ),
  });
  return (
    <Screen
      accent={modules.selfCare.from}
      title={t('selfCare.title')}
      subtitle={capitalise(longDate(parseDay(date)!))}
      sun="glow"
      right={<RoundButton icon="add" label={t('selfCare.add')} onPress={() => setAdding(face.key)} />}
    >
      {isRead && (
        <>
          <Hill>
            <Words as="displayMedium" style={styles.sentence}>
              {sentenceOf(face, isNight)}
            </Words>
            <Portrait
              morning={half(morning)}
              night={half(night)}
              isNight={isNight}
              halves={[
                side(morning, t('selfCare.half.morning'), false),
                side(night, t('selfCare.half.night'), true),
              ]}
            />
          </Hill>
          <Heading icon={isNight ? 'moon' : 'sunny'} right={face.steps.length ? tally(face) : undefined}>
            {routineName(face.key)}
          </Heading>
          {face.steps.length ? (
            <StepList steps={face.steps} today={today} />
          ) : (
            <Panel>
              <Beginning routine={face} onAdd={setAdding} />
            </Panel>
          )}
          <Heading>{t('selfCare.body.title')}</Heading>
          <Panel>
            {body.map((routine) => (
              <BodyRoutine
                key={routine.key}
                routine={routine}
                today={today}
                isOpen={openBody === routine.key}
                onToggle={() => setOpenBody(openBody === routine.key ? null : routine.key)}
                onAdd={setAdding}
              />
            ))}
          </Panel>
          <Reminder />
          <Panel plain>
            {face.steps.length ? (
              <Thing
                icon="list-outline"
                title={t('selfCare.fillAgain')}
                note={routineName(face.key)}
                onPress={() => askToFill(app, face)}
              />
            ) : null}
            {face.done ? (
              <Thing
                icon="refresh"
                title={t('selfCare.reset.label')}
                note={routineName(face.key)}
                onPress={() => askToReset(app, face)}
              />
            ) : null}
            {plansByKind(savedPlans, PLAN_KINDS.SELFCARE).length > 0 ? (
              <Thing
                icon="bookmark-outline"
                title={t('selfCare.savedPlans')}
                onPress={() => navigate('PlanHistory', { kind: PLAN_KINDS.SELFCARE })}
              />
            ) : null}
          </Panel>
          <ModuleHistory module="selfcare" />
        </>
      )}
      <RecordSheet<typeof NEW_STEP>
        visible={adding !== null}
        onClose={() => setAdding(null)}
        initial={NEW_STEP}
        draftName={`careStep-${adding ?? face.key}`}
        action={t('selfCare.add')}
        fields={[
          {
            key: 'name',
            kind: 'title',
            label: routineName(adding ?? face.key),
            placeholder: t('selfCare.placeholder'),
            missing: t('selfCare.missingName'),
          },
        ]}
        onSave={({ name }) => void addStep(app, adding ?? face.key, name)}
      />
    </Screen>
  );
}

const styles = StyleSheet.create({
  sentence: { zIndex: 1 },
  reminder: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    minHeight: 52,
    paddingHorizontal: spacing.cardPad,
  },
  grow: { flex: 1 },
});
