import { type DayKey, dayKey, WEEKDAYS } from '#/core/days';
import { remember } from '#/core/remember';
import { isImperial, type UnitSystem, weightDisplay, weightUnitLabel } from '#/i18n/units';
import { isDoneOn, isDueOn } from '#/rules/agenda/routine';
import type { Body } from '#/rules/body/record';
import type { Habit, SelfCareStep } from '#/rules/habits/record';
import { careDay, tickedFor } from '#/rules/habits/selfCare';
import { computeStreak, streakInfo } from '#/rules/habits/streak';
import { storedDay } from '#/rules/moment';
import { bestMoods, moodOn } from '#/rules/mood/day';
import { writtenDays } from '#/rules/mood/journal';
import type { JournalEntry, MoodEntry } from '#/rules/mood/record';
import type { UserProfile } from '#/rules/profile/record';
import type { WeeklyExercisePlan, WorkoutSession } from '#/rules/training/record';
import { readCycle } from './cycle';
import { cycleToday } from './cycleToday';
import { daysUntil, upcoming } from './events';
import { adherence } from './medicationAdherence';
import type { CycleState, HealthDays, HealthEvent, Medication, SleepNight } from './record';
import { sleepNeed } from './sleepNeed';
import { sleepStats } from './sleepStats';
import { calibrationState, mergedSleepDays } from './statistics';

export type WellnessInput = {
  now?: number;
  profile?: UserProfile | null;
  healthEvents?: readonly HealthEvent[];
  meds?: readonly Medication[];
  body?: Body;
  cycle?: CycleState;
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
const streakOf = (days: readonly DayKey[], now: number): number => computeStreak(days, dayKey(now)).current;

const latest = (days: readonly (DayKey | null)[]): DayKey =>
  days.reduce<DayKey>((last, day) => (day && day > last ? day : last), '');

// Each group is worked out again only when its own records change: a page that shows them all follows every tap.

const healthOf = remember((events: readonly HealthEvent[], now: number) => {
  const coming = upcoming(events, now, 30);
  return {
    eventCount: events.length,
    upcomingCount: coming.length,
    nextTitle: coming[0]?.title ?? '',
    nextDays: daysUntil(coming[0], now),
  };
});

const medsOf = remember((meds: readonly Medication[], now: number) => {
  const doses = adherence(meds, dayKey(now));
  return { ...doses, total: meds.length, pendingToday: Math.max(0, doses.totalToday - doses.takenToday) };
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

const cycleOf = remember((cycle: CycleState | undefined, now: number) => {
  const found = cycleToday(cycle ?? readCycle(null), dayKey(now));
  const { hasData, isLate, daysLate, daysToNext, nextPeriodISO, isFertileToday } = found.prediction;
  // Once a period is due, the prediction speaks of the cycle after it.
  const isKnown = found.phase !== null;
  const phase = isKnown && isFertileToday ? 'fertile' : found.phase === 'menstrual' ? 'menstrual' : 'cycle';
  return {
    hasData,
    phase: hasData ? phase : '',
    // After weeks without one, a period was most likely not written down.
    dayInCycle: found.state === 'lost' ? null : found.day,
    daysToNext: isKnown ? daysToNext : null,
    isLate,
    daysLate,
    nextPeriodISO: isKnown ? nextPeriodISO : found.expected,
  };
});

const sleepOf = remember(
  (
    sleep: readonly SleepNight[],
    healthDaily: HealthDays | undefined,
    profile: UserProfile | null | undefined,
    now: number,
  ) => {
    const idealMin = sleepNeed({ healthDaily, sleep, profile }, dayKey(now));
    const { avg7h, avg30h, debtH, label } = sleepStats({ healthDaily, sleep, nowMs: now, idealMin });
    const gate = calibrationState(mergedSleepDays({ healthDaily, sleep }));
    return {
      count: sleep.length,
      avgHours: avg7h || avg30h,
      debtHours: debtH,
      readiness: label,
      sleepLabel: label,
      calibrating: !gate.ready,
      calibMissing: gate.missing,
      lastISO: latest(sleep.map(({ dateISO }) => dateISO)),
      loggedToday: sleep.some(({ dateISO }) => dateISO === dayKey(now)),
    };
  },
);

const exerciseOf = remember(
  (plan: WeeklyExercisePlan | null | undefined, log: readonly WorkoutSession[], now: number) => {
    const trained = log.map(({ date }) => storedDay(date));
    return {
      planned: WEEKDAYS.some((day) => plan?.[day] && plan[day].type !== 'rest'),
      sessionCount: log.length,
      loggedToday: trained.includes(dayKey(now)),
      lastISO: latest(trained),
    };
  },
);

const habitsOf = remember((habits: readonly Habit[], now: number) => {
  const today = dayKey(now);
  const due = habits.filter((habit) => isDueOn(habit, today));
  return {
    total: habits.length,
    dueToday: due.length,
    doneToday: due.filter(({ dates }) => isDoneOn(dates, today)).length,
    // What isn't due today can't be missing today.
    pendingToday: due.filter(({ dates }) => !isDoneOn(dates, today)).length,
    bestStreak: Math.max(0, ...habits.map((habit) => streakInfo(habit, today).current)),
  };
});

const moodOf = remember((mood: readonly MoodEntry[], now: number) => {
  const felt = moodOn(mood, dayKey(now), 'last')?.score ?? null;
  return {
    count: mood.length,
    loggedToday: felt !== null,
    todayScore: felt,
    streakDays: streakOf([...bestMoods(mood).keys()], now),
  };
});

const journalOf = remember((journal: readonly JournalEntry[], now: number) => {
  const written = writtenDays(journal);
  return {
    count: journal.length,
    loggedToday: written.includes(dayKey(now)),
    streakDays: streakOf(written, now),
  };
});

const selfcareOf = remember((steps: readonly SelfCareStep[], now: number) => {
  const cared = steps.flatMap((step) => (step.done && tickedFor(step)) || []);
  const doneToday = cared.filter((day) => day === careDay(new Date(now))).length;
  return {
    total: steps.length,
    doneToday,
    progressToday: doneToday > 0,
    streakDays: streakOf(cared, now),
  };
});

const NONE: readonly never[] = [];

/** How somebody is doing, in few figures: what the assistant is told of their body and their days. */
export function buildWellnessState(input: WellnessInput) {
  const { now = Date.now(), profile, body, cycle, sleep = NONE, healthDaily, exercise } = input;
  const units: UnitSystem = isImperial(profile?.units) ? 'imperial' : 'metric';
  // A group that nobody looks at isn't worked out at all.
  return {
    now,
    units,
    get health() {
      return healthOf(input.healthEvents ?? NONE, now);
    },
    get meds() {
      return medsOf(input.meds ?? NONE, now);
    },
    get body() {
      return bodyOf(body?.weightLog ?? (NONE as unknown as Body['weightLog']), units);
    },
    get cycle() {
      return cycleOf(cycle, now);
    },
    get sleep() {
      return sleepOf(sleep, healthDaily, profile, now);
    },
    get exercise() {
      return exerciseOf(exercise, input.workoutLog ?? NONE, now);
    },
    get habits() {
      return habitsOf(input.habits ?? NONE, now);
    },
    get mood() {
      return moodOf(input.mood ?? NONE, now);
    },
    get journal() {
      return journalOf(input.journal ?? NONE, now);
    },
    get selfcare() {
      return selfcareOf(input.selfcare ?? NONE, now);
    },
  };
}

export type WellnessState = ReturnType<typeof buildWellnessState>;
