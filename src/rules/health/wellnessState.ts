import { type DayKey, dayKey, dayOf, WEEKDAYS } from '#/core/days';
import { clamp } from '#/core/read';
import { isImperial, type UnitSystem, weightDisplay, weightUnitLabel } from '#/i18n/units';
import { isDoneOn, isDueOn } from '#/rules/agenda/routine';
import type { Body } from '#/rules/body/record';
import { validWeights } from '#/rules/body/weight';
import type { Habit, SelfCareStep } from '#/rules/habits/record';
import { computeStreak, streakInfo } from '#/rules/habits/streak';
import { storedDay } from '#/rules/moment';
import { moodOn } from '#/rules/mood/day';
import { hasContent } from '#/rules/mood/journal';
import type { JournalEntry, MoodEntry } from '#/rules/mood/record';
import type { UserProfile } from '#/rules/profile/record';
import type { WeeklyExercisePlan, WorkoutSession } from '#/rules/training/record';
import { daysUntil, upcoming } from './events';
import { adherence } from './medicationAdherence';
import { predictCycle } from './prediction';
import type { CycleState, HealthDays, HealthEvent, Medication, SleepNight } from './record';
import { sleepStats } from './sleepStats';
import { CAL_GATES, calibrationState, mergedSleepDays } from './statistics';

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
const streakOf = (days: readonly (DayKey | null)[], now: number): number =>
  computeStreak(days.filter(Boolean), new Date(now)).current;

const latest = (days: readonly (DayKey | null)[]): DayKey =>
  days.reduce<DayKey>((last, day) => (day && day > last ? day : last), '');

function bodyOf(weightLog: Body['weightLog'], units: UnitSystem) {
  const last = validWeights(weightLog).at(-1);
  return {
    hasWeight: last !== undefined,
    weightDisplay: last ? weightDisplay(last.kg, units) : null,
    weightUnit: last ? weightUnitLabel(units) : '',
    lastISO: last?.dateISO ?? '',
  };
}

function cycleOf(cycle: CycleState | undefined, now: number) {
  const found = predictCycle(cycle?.periods, cycle, new Date(now));
  const { hasData, dayInCycle, daysToNext, isLate, daysLate, nextPeriodISO, isFertileToday } = found;
  const bleeds = dayInCycle !== null && dayInCycle <= clamp(cycle?.avgPeriod ?? 5, 1, 14);
  const phase = isFertileToday ? 'fertile' : bleeds ? 'menstrual' : 'cycle';
  return { hasData, phase: hasData ? phase : '', dayInCycle, daysToNext, isLate, daysLate, nextPeriodISO };
}

function sleepOf(sleep: readonly SleepNight[], healthDaily: HealthDays | undefined, now: number) {
  const { avg7h, avg30h, debtH, label } = sleepStats({ healthDaily, sleep, nowMs: now });
  const gate = calibrationState(mergedSleepDays({ healthDaily, sleep }), 'sleepMin', CAL_GATES.score);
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
}

/** How somebody is doing, in few figures: what the assistant is told of their body and their days. */
export function buildWellnessState({
  now = Date.now(),
  profile,
  healthEvents = [],
  meds = [],
  body,
  cycle,
  sleep = [],
  healthDaily,
  exercise,
  workoutLog = [],
  habits = [],
  mood = [],
  journal = [],
  selfcare = [],
}: WellnessInput) {
  const today = dayKey(now);
  const units: UnitSystem = isImperial(profile?.units) ? 'imperial' : 'metric';
  const coming = upcoming(healthEvents, now, 30);
  const doses = adherence(meds, { days: 30, now });
  const trained = workoutLog.map(({ date }) => storedDay(date));
  const due = habits.filter((habit) => isDueOn(habit, today));
  const doneToday = habits.filter(({ dates }) => isDoneOn(dates, today)).length;
  const felt = moodOn(mood, today, 'last')?.score ?? null;
  const written = journal.filter(hasContent).map(({ dateISO }) => dateISO);
  const cared = selfcare.map(({ done, done_at }) => (done ? dayOf(done_at) : null));
  const caredToday = cared.filter((day) => day === today).length;
  return {
    now,
    units,
    health: {
      eventCount: healthEvents.length,
      upcomingCount: coming.length,
      nextTitle: coming[0]?.title ?? '',
      nextDays: daysUntil(coming[0], now),
    },
    meds: {
      ...doses,
      total: meds.length,
      pendingToday: Math.max(0, doses.totalToday - doses.takenToday),
    },
    body: bodyOf(body?.weightLog ?? [], units),
    cycle: cycleOf(cycle, now),
    sleep: sleepOf(sleep, healthDaily, now),
    exercise: {
      planned: WEEKDAYS.some((day) => exercise?.[day] && exercise[day].type !== 'rest'),
      sessionCount: workoutLog.length,
      loggedToday: trained.includes(today),
      lastISO: latest(trained),
    },
    habits: {
      total: habits.length,
      dueToday: due.length,
      doneToday,
      // What isn't due today can't be missing today.
      pendingToday: due.filter(({ dates }) => !isDoneOn(dates, today)).length,
      bestStreak: Math.max(0, ...habits.map((habit) => streakInfo(habit, { nowMs: now }).current)),
    },
    mood: {
      count: mood.length,
      loggedToday: felt !== null,
      todayScore: felt,
      streakDays: streakOf(
        mood.flatMap(({ date, score }) => (score === undefined ? [] : date)),
        now,
      ),
    },
    journal: {
      count: journal.length,
      loggedToday: written.includes(today),
      streakDays: streakOf(written, now),
    },
    selfcare: {
      total: selfcare.length,
      doneToday: caredToday,
      progressToday: caredToday > 0,
      streakDays: streakOf(cared, now),
    },
  };
}

export type WellnessState = ReturnType<typeof buildWellnessState>;
