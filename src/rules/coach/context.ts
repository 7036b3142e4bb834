import { type DayKey, dayKey, lastDays } from '#/core/days';
import { readText, round } from '#/core/read';
import { mean } from '#/core/stats';
import { getLang, type Lang } from '#/i18n/language';
import { isDoneOn, isDueOn } from '#/rules/agenda/routine';
import { mustWait, sortGoals } from '#/rules/habits/goal';
import type { Goal, Habit } from '#/rules/habits/record';
import { streakInfo } from '#/rules/habits/streak';
import { fittingHabits, type Unfitting } from '#/rules/habits/unfit';
import { type MonthNow, type MonthRecords, monthNow } from '#/rules/money/thisMonth/now';
import { scoresOn, weekTrend } from '#/rules/mood/day';
import type { MoodEntry } from '#/rules/mood/record';
import type { User, UserProfile } from '#/rules/profile/record';

export type MoodTrend = 'improving' | 'declining' | 'stable';
export type MoodQuadrant = 'lowMoodHighArousal' | 'lowMoodLowArousal' | 'positive' | 'neutral';
export type BudgetPressure = { flag: 'over' | 'near' | 'under' | 'unknown'; pressure: boolean };
export type HabitAggregate = {
  doneToday: number;
  dueToday: number;
  ratio: number | null;
  bestStreak: number;
};

/** What the coach knows of a person: figures and titles, never a note. */
export type CoachContext = {
  name?: string;
  lang: Lang;
  mood: {
    avg: number | null;
    count: number;
    trend: MoodTrend;
    todayScore?: number;
    todayEmoji?: string;
  };
  budget: BudgetPressure;
  habits: HabitAggregate;
  goals: string[];
  quadrant: MoodQuadrant;
};

type Moods = readonly MoodEntry[];

/** The days that it looks back on. */
const DAYS = 14;

const TRENDS = { up: 'improving', flat: 'stable', down: 'declining' } as const;

/** Whether the last seven days were better than the seven before them, as the AI is told. */
export const _moodTrend = (entries: Moods, today: DayKey = dayKey()): MoodTrend =>
  TRENDS[weekTrend(entries, today) ?? 'flat'];

const AROUSED =
  /ansie|ansios|nervios|p[áa]nico|estr[ée]s|agobi|acelerad|anxious|anxiety|panic|nervous|stress|overwhelm|racing/;

/** How somebody feels: how well, and when badly, whether wound up or worn out. The note stays on the device. */
export function _moodQuadrant(score: number | null, note = ''): MoodQuadrant {
  if (score === null || (score > 2 && score < 4)) return 'neutral';
  if (score >= 4) return 'positive';
  return AROUSED.test(note.toLowerCase()) ? 'lowMoodHighArousal' : 'lowMoodLowArousal';
}

const NEAR_LIMIT = 0.85;

/** Whether money presses this month. What open bills still need is as good as spent. */
export function _budgetFlags({
  availBase,
  totalSpent,
  committedThisMonth,
}: Pick<MonthNow, 'availBase' | 'totalSpent' | 'committedThisMonth'>): BudgetPressure {
  if (availBase <= 0) return { flag: 'unknown', pressure: false };
  const share = (totalSpent + committedThisMonth) / availBase;
  if (share >= 1) return { flag: 'over', pressure: true };
  return share >= NEAR_LIMIT ? { flag: 'near', pressure: true } : { flag: 'under', pressure: false };
}

export function _habitAgg(habits: readonly Habit[], today: DayKey = dayKey()): HabitAggregate {
  const due = habits.filter((habit) => isDueOn(habit, today));
  const doneToday = due.filter(({ dates }) => isDoneOn(dates, today)).length;
  return {
    doneToday,
    dueToday: due.length,
    ratio: due.length ? round(doneToday / due.length, 2) : null,
    bestStreak: Math.max(0, ...habits.map((habit) => streakInfo(habit, today).current)),
  };
}

type CoachState = {
  mood?: Moods;
  user?: User;
  profile?: UserProfile | null;
  habits?: readonly Habit[];
  goals?: readonly Goal[];
  limits?: Unfitting;
} & (MonthRecords | { budget?: undefined });

/** The state of the app as the coach may see it. */
export function buildCoachContext(state: CoachState, today: DayKey = dayKey()): CoachContext {
  const { mood = [], user, profile, habits = [], goals = [], limits = {} } = state;
  const entry = mood.findLast(({ date }) => date === today);
  const recent = scoresOn(mood, lastDays(today, DAYS));
  const average = mean(recent);
  const todayScore = entry?.score;
  const name = readText(user?.name) ?? readText(profile?.name);
  return {
    ...(name && { name }),
    lang: getLang(),
    mood: {
      avg: average === null ? null : round(average, 1),
      count: recent.length,
      trend: _moodTrend(mood, today),
      ...(todayScore !== undefined && { todayScore }),
      ...(entry && { todayEmoji: entry.emoji }),
    },
    budget: state.budget ? _budgetFlags(monthNow(state, today)) : { flag: 'unknown', pressure: false },
    habits: _habitAgg(fittingHabits(habits, limits), today),
    // It would urge them to each, also to one that would harm them.
    goals: sortGoals(goals)
      .open.filter((goal) => !mustWait(goal, limits))
      .map(({ title }) => title)
      .filter(Boolean),
    quadrant: _moodQuadrant(todayScore ?? average, entry?.note),
  };
}
