import { type DayKey, dayKey, WEEKDAYS } from '#/core/days';
import { remember } from '#/core/remember';
import { isExercise } from '#/data/habits/kinds';
import { isImperial, type UnitSystem, weightDisplay, weightUnitLabel } from '#/i18n/units';
import { isDoneOn, isDueOn } from '#/rules/agenda/routine';
import type { Body } from '#/rules/body/record';
import type { Habit, SelfCareStep } from '#/rules/habits/record';
import { caredOn } from '#/rules/habits/selfCare';
import { computeStreak, streakInfo } from '#/rules/habits/streak';
import { bestMoods, moodOn } from '#/rules/mood/day';
import { writtenDays } from '#/rules/mood/journal';
import type { JournalEntry, MoodEntry } from '#/rules/mood/record';
import type { UserProfile } from '#/rules/profile/record';
import { type Limits, NO_LIMITS } from '#/rules/profile/safety';
import { dosesOn } from '#/rules/today/doses';
import { trainedDays } from '#/rules/training/day';
import type { WeeklyExercisePlan, WorkoutSession } from '#/rules/training/record';
import { readCycle } from './cycle';
import { type CycleLimits, cycleToday } from './cycleToday';
import { daysUntil, upcoming } from './events';
import { hoursAsleep } from './lastNight';
import { adherence } from './medicationAdherence';
import type { CycleState, HealthDays, HealthEvent, Medication, SleepNight } from './record';
import { sleepNeed } from './sleepNeed';
import { liesAwake, sleepStats } from './sleepStats';
import { calibrationState, mergedSleepDays } from './statistics';

export type WellnessInput = {
  today?: DayKey;
  profile?: UserProfile | null;
  healthEvents?: readonly HealthEvent[];
  meds?: readonly Medication[];
  body?: Body;
  cycle?: CycleState;
  activeDays?: readonly DayKey[];
  limits?: CycleLimits & Pick<Limits, 'isBreastfeeding'>;
  sleep?: readonly SleepNight[];
  healthDaily?: HealthDays;
  exercise?: WeeklyExercisePlan | null;
  workoutLog?: readonly WorkoutSession[];
  habits?: readonly Habit[];
  mood?: readonly MoodEntry[];
  journal?: readonly JournalEntry[];
  selfcare?: readonly SelfCareStep[];
};

/** Days in a row up to today, or to yesterday while today is still open. */
const streakOf = (days: readonly DayKey[], today: DayKey): number => computeStreak(days, today).current;

const latest = (days: readonly (DayKey | null)[]): DayKey =>
  days.reduce<DayKey>((last, day) => (day && day > last ? day : last), '');

// Each group is worked out again only when its own records change: a page that shows them all follows every tap.

const healthOf = remember((events: readonly HealthEvent[], today: DayKey) => {
  const coming = upcoming(events, 30, today);
  return {
    eventCount: events.length,
    upcomingCount: coming.length,
    nextTitle: coming[0]?.title ?? '',
    nextDays: daysUntil(coming[0], today),
  };
});

const medsOf = remember((meds: readonly Medication[], activeDays: readonly DayKey[], today: DayKey) => {
  const open = dosesOn(meds, today).filter((dose) => !dose.done && !dose.wasBeforeAdded);
  return { ...adherence(meds, today, 30, activeDays), total: meds.length, pendingToday: open.length };
});

const bodyOf = remember((weightLog: Body['weightLog'], units: UnitSystem) => {
  const last = weightLog.at(-1);
  return {
    hasWeight: last !== undefined,
    weightDisplay: last ? weightDisplay(last.kg, units) : null,
    weightUnit: last ? weightUnitLabel(units) : '',
    lastISO: last?.dateISO ?? '',
  };
});

const cycleOf = remember(
  (cycle: CycleState | undefined, limits: CycleLimits, activeDays: readonly DayKey[], today: DayKey) => {
    const found = cycleToday(cycle ?? readCycle(null), today, limits, activeDays);
    const { hasData, isLate, daysLate, daysToNext, nextPeriodISO, isFertileToday } = found.prediction;
    // Once a period is due, the prediction speaks of the cycle after it.
    const isKnown = found.state !== 'lost' && found.expected !== null && today < found.expected;
    const phase = isKnown && isFertileToday ? 'fertile' : found.phase === 'menstrual' ? 'menstrual' : 'cycle';
    return {
      hasData,
      phase: hasData ? phase : '',
      // After weeks without one, a period was most likely not written down.
      dayInCycle: found.state === 'lost' ? null : found.day,
      daysToNext: isKnown ? daysToNext : null,
      isLate,
      daysLate,
      nextPeriodISO: isKnown || found.state === 'lost' ? nextPeriodISO : found.expected,
    };
  },
);

const sleepOf = remember(
  (
    sleep: readonly SleepNight[],
    healthDaily: HealthDays | undefined,
    profile: UserProfile | null | undefined,
    isBreastfeeding: boolean,
    today: DayKey,
  ) => {
    const idealMin = sleepNeed({ healthDaily, sleep, profile }, today);
    const { avg7h, avg30h, usualH, debtH, label } = sleepStats({ healthDaily, sleep, today, idealMin });
    const gate = calibrationState(mergedSleepDays({ healthDaily, sleep }));
    return {
      count: Object.keys(mergedSleepDays({ healthDaily, sleep })).length,
      avgHours: avg7h || avg30h,
      usualHours: usualH,
      debtHours: debtH,
      liesAwake: liesAwake(sleep, { isBreastfeeding }, today),
      readiness: label,
      sleepLabel: label,
      calibrating: !gate.ready,
      calibMissing: gate.missing,
      lastISO: latest(sleep.map(({ dateISO }) => dateISO)),
      // A night that a watch has measured is as good as one that was written down.
      loggedToday: hoursAsleep({ healthDaily, sleep }, today) !== null,
    };
  },
);

const exerciseOf = remember(
  (plan: WeeklyExercisePlan | null | undefined, log: readonly WorkoutSession[], today: DayKey) => {
    const trained = trainedDays(log, plan ?? {});
    return {
      planned: WEEKDAYS.some((day) => plan?.[day] && plan[day].type !== 'rest'),
      sessionCount: log.length,
      loggedToday: trained.includes(today),
      lastISO: latest(trained),
    };
  },
);

const habitsOf = remember((habits: readonly Habit[], today: DayKey) => {
  const due = habits.filter((habit) => isDueOn(habit, today));
  const open = due.filter(({ dates }) => !isDoneOn(dates, today));
  return {
    total: habits.length,
    dueToday: due.length,
    doneToday: due.length - open.length,
    // What isn't due today can't be missing today.
    pendingToday: open.length,
    /** One of them is exercise. */
    isMovePending: open.some(({ name }) => isExercise(name)),
    bestStreak: Math.max(0, ...habits.map((habit) => streakInfo(habit, today).current)),
  };
});

const moodOf = remember((mood: readonly MoodEntry[], today: DayKey) => {
  const felt = moodOn(mood, today, 'last')?.score ?? null;
  return {
    count: mood.length,
    loggedToday: felt !== null,
    todayScore: felt,
    streakDays: streakOf([...bestMoods(mood).keys()], today),
  };
});

const journalOf = remember((journal: readonly JournalEntry[], today: DayKey) => {
  const written = writtenDays(journal);
  return {
    count: journal.length,
    loggedToday: written.includes(today),
    streakDays: streakOf(written, today),
  };
});

const selfcareOf = remember((steps: readonly SelfCareStep[], today: DayKey) => {
  const cared = steps.flatMap(caredOn);
  const doneToday = cared.filter((day) => day === today).length;
  return {
    total: steps.length,
    doneToday,
    progressToday: doneToday > 0,
    streakDays: streakOf(cared, today),
  };
});

const NONE: readonly never[] = [];

/** How somebody is doing, in few figures: what the assistant is told of their body and their days. */
export function buildWellnessState(input: WellnessInput) {
  const { today = dayKey(), profile, body, cycle, sleep = NONE, healthDaily, exercise } = input;
  const units: UnitSystem = isImperial(profile?.units) ? 'imperial' : 'metric';
  // A group that nobody looks at isn't worked out at all.
  return {
    units,
    get health() {
      return healthOf(input.healthEvents ?? NONE, today);
    },
    get meds() {
      return medsOf(input.meds ?? NONE, input.activeDays ?? NONE, today);
    },
    get body() {
      return bodyOf(body?.weightLog ?? (NONE as unknown as Body['weightLog']), units);
    },
    get cycle() {
      return cycleOf(cycle, input.limits ?? NO_LIMITS, input.activeDays ?? NONE, today);
    },
    get sleep() {
      return sleepOf(sleep, healthDaily, profile, input.limits?.isBreastfeeding ?? false, today);
    },
    get exercise() {
      return exerciseOf(exercise, input.workoutLog ?? NONE, today);
    },
    get habits() {
      return habitsOf(input.habits ?? NONE, today);
    },
    get mood() {
      return moodOf(input.mood ?? NONE, today);
    },
    get journal() {
      return journalOf(input.journal ?? NONE, today);
    },
    get selfcare() {
      return selfcareOf(input.selfcare ?? NONE, today);
    },
  };
}

export type WellnessState = ReturnType<typeof buildWellnessState>;
