import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type DayKey, minuteOfDay } from '#/core/days';
import { facts, withinSentence } from '#/core/text';
import { RoutinePlanView } from '#/features/mood/routine/RoutinePlanView';
import { listed } from '#/i18n/listed';
import { t } from '#/i18n/t';
import { fmtTime } from '#/i18n/time';
import { dosesInAll, isLate, nextDoses, SOON } from '#/rules/health/medicationDay';
import { moodOn } from '#/rules/mood/day';
import type { SavedPlan } from '#/rules/plan/record';
import { activeRoutinePlans, planProgressForDay } from '#/rules/plan/saved';
import { keptLayout, reconcileSectionLayout } from '#/rules/profile/sectionLayout';
import type { Dose } from '#/rules/today/doses';
import { toggleDose } from '#/state/actions/medication';
import { setMood } from '#/state/actions/mood';
import { toggleDailyCheck } from '#/state/actions/savedPlans';
import { useApp, useLoaded } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { Tick } from '#/ui/choices/Tick';
import { FadeInUp } from '#/ui/motion';
import { MoodFaces } from '#/ui/people/MoodFaces';
import { FlatPanel, Inset, Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useTimeColumn } from '#/ui/time/timeWidth';
import { useWellness } from '../useWellness';

const SIGNS = { selfcare: 'flower-outline', hair: 'cut-outline', body: 'body-outline' } as const;
const kindOf = ({ kind }: SavedPlan) => (kind === 'hair' || kind === 'body' ? kind : 'selfcare');

function Routine({ plan, day }: { plan: SavedPlan; day: DayKey }) {
  const app = useApp();
  const { successInk, textTertiary } = useColors();
  const [isOpen, setOpen] = useState(false);
  const width = useTimeColumn();
  const { done, total } = planProgressForDay(plan, day);
  const kind = t(`wellness.kind.${kindOf(plan)}`);
  const isDone = total > 0 && done === total;
  return (
    <View>
      <Thing
        leading={<Icon name={SIGNS[kindOf(plan)]} size={20} style={{ width }} />}
        title={plan.title || kind}
        note={
          total === 0
            ? kind
            : t(isDone ? 'wellness.routineDone' : 'wellness.routineOpen', { kind, done, total })
        }
        expanded={isOpen}
        onPress={() => setOpen(!isOpen)}
        trailing={
          <View style={styles.end}>
            {isDone ? <Icon name="checkmark-circle" size={20} color={successInk} /> : null}
            <Icon name={isOpen ? 'chevron-up' : 'chevron-down'} size={18} color={textTertiary} />
          </View>
        }
      />
      {isOpen && (
        <FadeInUp distance={6}>
          <Inset style={styles.steps}>
            <RoutinePlanView
              plan={plan}
              day={day}
              showHeader={false}
              onToggleStep={(id) => toggleDailyCheck(app, plan.id, id, day)}
            />
          </Inset>
        </FadeInUp>
      )}
    </View>
  );
}

function DoseRow({ dose, wasMissed = false }: { dose: Dose; wasMissed?: boolean }) {
  const app = useApp();
  const width = useTimeColumn();
  return (
    <Thing
      isTime
      leading={
        <Words as="h4" tone={wasMissed ? 'danger' : undefined} style={{ width }}>
          {fmtTime(dose.time)}
        </Words>
      }
      title={dose.name}
      note={facts(dose.sortKey < 0 && t('common.yesterday'), dose.medication.dose) || undefined}
      done={dose.done}
      trailing={
        <Tick
          done={dose.done}
          label={`${dose.name}, ${fmtTime(dose.time)}`}
          onPress={() => toggleDose(app, dose.medId, dose.time, dose.day)}
        />
      }
    />
  );
}

/** Asks for today's mood. After the answer it is only shown in the pile of stones at the top. */
function AskMood({ today }: { today: DayKey }) {
  const app = useApp();
  return (
    <Inset style={styles.ask}>
      <Words as="h4">{t('wellness.ask')}</Words>
      <MoodFaces label={t('wellness.ask')} onScore={(score) => setMood(app, score, today)} />
    </Inset>
  );
}

/** The doses already taken, in one row. A tap shows them. */
function Taken({ doses }: { doses: readonly Dose[] }) {
  const [isOpen, setOpen] = useState(false);
  const width = useTimeColumn();
  const { ink } = useAccentColours();
  const names = listed(
    [...new Set(doses.map(({ name }) => name))].map((name, at) => (at ? withinSentence(name) : name)),
  );
  return (
    <FlatPanel>
      <Thing
        leading={<Icon name="checkmark" size={20} color={ink} style={{ width }} />}
        done
        title={t('wellness.alreadyTaken', { count: doses.length })}
        note={names}
        expanded={isOpen}
        onPress={() => setOpen(!isOpen)}
        trailing={null}
      />
      {isOpen && doses.map((dose) => <DoseRow key={dose.id} dose={dose} />)}
    </FlatPanel>
  );
}

/** Everything for today in order of time: the mood, the doses and the routines. The user can hide parts of it. */
export function Today() {
  const { savedPlans, personalization, mood } = useApp();
  const isRead = useLoaded('meds', 'savedPlans', 'mood');
  const layout = reconcileSectionLayout('bienestar', keptLayout(personalization, 'bienestar').order);
  const isShown = (card: string) => layout.some(({ id, visible }) => id === card && visible);
  const { doses, today, now } = useWellness();
  const minutes = minuteOfDay(now);
  const routines = activeRoutinePlans(savedPlans);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a dose ticked now stays visible until the next visit
  const wasDone = useMemo(
    () => new Set(doses.filter(({ done }) => done).map(({ id }) => id)),
    [today, isRead],
  );
  if (!isRead) return null;
  // What is due now is shown at the top of the page; the others are listed here.
  const next = nextDoses(doses, now);
  const spoken = next && next.at - minutes <= SOON ? next.doses : [];
  const listedDoses = isShown('meds') ? doses : [];
  const rows = listedDoses.filter((dose) => !wasDone.has(dose.id) && !spoken.includes(dose));
  const taken = listedDoses.filter((dose) => wasDone.has(dose.id));
  const asksMood = isShown('mood') && !moodOn(mood, today);
  if (!routines.length && !rows.length && !taken.length && !asksMood) return null;
  const done = listedDoses.filter((dose) => dose.done).length;
  const count = dosesInAll(listedDoses);
  const isDone =
    !asksMood &&
    rows.every((dose) => dose.done) &&
    routines.every((plan) => {
      const progress = planProgressForDay(plan, today);
      return progress.total > 0 && progress.done === progress.total;
    });
  return (
    <>
      <Heading right={count ? t('meds.taken', { taken: done, count }) : undefined}>
        {t('common.today')}
      </Heading>
      {(asksMood || rows.length > 0 || routines.length > 0) && (
        <Panel flat={isDone}>
          {asksMood && <AskMood today={today} />}
          {rows.map((dose) => (
            <DoseRow key={dose.id} dose={dose} wasMissed={isLate(dose, now)} />
          ))}
          {routines.map((plan) => (
            <Routine key={plan.id} plan={plan} day={today} />
          ))}
        </Panel>
      )}
      {taken.length > 0 && <Taken doses={taken} />}
    </>
  );
}

const styles = StyleSheet.create({
  ask: { gap: spacing.md },
  end: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  steps: { paddingTop: 0 },
});
