import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type DayKey, minuteOfDay } from '#/core/days';
import { RoutinePlanView } from '#/features/mood/routine/RoutinePlanView';
import { t } from '#/i18n/t';
import { fmtTime } from '#/i18n/time';
import { type DayPart, isLate, nextDoses, partOf, SOON } from '#/rules/health/medicationDay';
import type { SavedPlan } from '#/rules/plan/record';
import { activeRoutinePlans, planProgressForDay } from '#/rules/plan/saved';
import { keptLayout, reconcileSectionLayout } from '#/rules/profile/sectionLayout';
import type { Dose } from '#/rules/today/doses';
import { toggleDose } from '#/state/actions/medication';
import { toggleDailyCheck } from '#/state/actions/savedPlans';
import { useApp, useLoaded } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { Tick } from '#/ui/choices/Tick';
import { FadeInUp } from '#/ui/motion';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useTimeWidth } from '#/ui/time/timeWidth';
import { useWellness } from '../useWellness';

const SIGNS: Record<DayPart, string> = {
  morning: 'sunny-outline',
  noon: 'partly-sunny-outline',
  evening: 'partly-sunny-outline',
  night: 'moon-outline',
};

const kindOf = ({ kind }: SavedPlan) => (kind === 'hair' || kind === 'body' ? kind : 'selfcare');

function Routine({ plan, day, sign }: { plan: SavedPlan; day: DayKey; sign: string }) {
  const app = useApp();
  const { successInk, textTertiary } = useColors();
  const [isOpen, setOpen] = useState(false);
  const width = useTimeWidth();
  const { done, total } = planProgressForDay(plan, day);
  const kind = t(`wellness.kind.${kindOf(plan)}`);
  const isDone = total > 0 && done === total;
  return (
    <View>
      <Thing
        leading={<Icon name={sign} size={20} style={{ width }} />}
        title={plan.title || kind}
        note={
          total === 0
            ? kind
            : t(isDone ? 'wellness.routineDone' : 'wellness.routineOpen', { kind, done, total })
        }
        label={`${kind} · ${plan.title}`}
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

function DoseRow({ dose, wasMissed }: { dose: Dose; wasMissed: boolean }) {
  const app = useApp();
  const width = useTimeWidth();
  return (
    <Thing
      leading={
        <Words as="h4" tone={wasMissed ? 'danger' : undefined} style={{ width }}>
          {fmtTime(dose.time)}
        </Words>
      }
      title={dose.name}
      note={dose.medication.dose || undefined}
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

/** The routines and doses of this part of the day. Doses are left out if the user has hidden the medication card. */
export function Today() {
  const { savedPlans, personalization } = useApp();
  const isRead = useLoaded('meds', 'savedPlans');
  const layout = reconcileSectionLayout('bienestar', keptLayout(personalization, 'bienestar').order);
  const hasDoses = layout.some(({ id, visible }) => id === 'meds' && visible);
  const { doses, today, now } = useWellness();
  const minutes = minuteOfDay(now);
  const hours = partOf(minutes);
  const routines = activeRoutinePlans(savedPlans);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a dose ticked now stays visible until the next visit
  const wasDone = useMemo(
    () => new Set(doses.filter(({ done }) => done).map(({ id }) => id)),
    [today, isRead],
  );
  // What is due now is shown at the top of the page; the others are listed here.
  const next = nextDoses(doses, minutes);
  const spoken = next && next.at - minutes <= SOON ? next.doses : [];
  const rows = hasDoses ? doses.filter((dose) => !wasDone.has(dose.id) && !spoken.includes(dose)) : [];
  if (!isRead || (!routines.length && !rows.length)) return null;
  // If only the night's doses are left in the afternoon, the heading says "night".
  const isNow = routines.length > 0 || rows.some(({ sortKey }) => partOf(sortKey) === hours);
  const part = isNow ? hours : partOf(rows.at(-1)!.sortKey);
  const isDone =
    rows.every(({ done }) => done) &&
    routines.every((plan) => {
      const { done, total } = planProgressForDay(plan, today);
      return total > 0 && done === total;
    });
  return (
    <>
      <Heading>{t(`wellness.part.${part}`)}</Heading>
      <Panel lying={isDone}>
        {[
          ...routines.map((plan) => <Routine key={plan.id} plan={plan} day={today} sign={SIGNS[part]} />),
          ...rows.map((dose) => <DoseRow key={dose.id} dose={dose} wasMissed={isLate(dose, minutes)} />),
        ]}
      </Panel>
    </>
  );
}

const styles = StyleSheet.create({
  end: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  steps: { paddingTop: 0 },
});
