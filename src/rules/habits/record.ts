import type { DayKey } from '#/core/days';
import { djb2 } from '#/core/ids';
import {
  clamp,
  fieldsOf,
  isRecord,
  numberOr,
  readAmount,
  readList,
  readNumber,
  readText,
  recordOr,
  recordsOf,
  round,
  textList,
  textOr,
} from '#/core/read';
import type { RoutineKind } from '#/rules/agenda/routine';
import { readOnce } from '#/rules/readOnce';

export type EarlierRhythm = { before: DayKey; recurrence: RoutineKind; days: number[] };

/** Something small that the user wants to do on certain days, and the days on which they did. */
export type Habit = {
  id: string;
  name: string;
  icon: string;
  recurrence: RoutineKind;
  /** Weekly ones: 0 for Sunday to 6 for Saturday. */
  days: number[];
  /** The rhythms that it had before these days, the oldest first. Only there where somebody has changed it. */
  earlier?: EarlierRhythm[];
  dates: DayKey[];
  /** Missed days that a freeze covered: the streak goes on over them. */
  frozenDates?: DayKey[];
  freezesUsed?: number;
  createdAt: string;
  /** Who made it, where it wasn't the user. */
  source?: string;
  seedKey?: string;
  createdVia?: string;
  /**
   * The design: what it hangs on, its two-minute version, its if-then plan, who it makes of you, how it is cheered.
   * The anchor of a ready-made habit is a key ("brushTeeth"), from which its name is put together; what the user
   * writes instead stands in `anchorText`.
   */
  anchor?: string | null;
  anchorText?: string | null;
  tinyVersion?: string | null;
  ifThen?: string | null;
  identity?: string | null;
  celebration?: string | null;
  remindOn?: boolean | null;
  /** "HH:MM" */
  remindAt?: string | null;
  remindNotifId?: string | null;
  /** The goal that it serves, where a record of old names one. */
  goalId?: string;
  goalTitle?: string;
  goal?: string;
};

export type GoalWeek = { week?: unknown; focus?: unknown; actions?: unknown };

/** The way to a goal as the AI wrote it: at most four weeks, and habits that would help. */
export type GoalPlan = {
  summary: string;
  weeks: GoalWeek[];
  linkedHabits: string[];
  /** The day it was made on: its first week is that one. */
  since?: DayKey;
};

export type GoalStep = {
  text: string;
  done: boolean;
  week?: number;
  /** By how many percent its tick moved the goal. */
  brought?: number;
};

/** Something to reach, in percent or in figures of its own (kilos, books). */
export type Goal = {
  id: string;
  title: string;
  deadline?: DayKey;
  createdAt?: string;
  /** Whole percent. With figures it follows from them. */
  progress: number;
  done: boolean;
  /** Only there where `target` differs from `baseline`. */
  target?: number;
  baseline?: number;
  current?: number;
  unit?: string;
  plan?: GoalPlan;
  steps?: GoalStep[];
  source?: string;
  completedAt?: string;
  /** How far it was before it was ticked off, for whoever opens it again. */
  reachedFrom?: number;
} & OldGoal;

/** What a goal of old may say in other fields: its figures as they were typed, that it is done, its money. */
type OldGoal = {
  goalValue?: unknown;
  start?: unknown;
  value?: unknown;
  status?: unknown;
  completed?: unknown;
  targetAmount?: unknown;
  currentSaved?: unknown;
  deadlineISO?: unknown;
  monthlyContribution?: unknown;
  purchasePrice?: unknown;
  downPaymentPct?: unknown;
};

export const clampProgress = (value: number): number => clamp(round(value), 0, 100);

const readStep = (step: Record<string, unknown>): GoalStep | null => {
  const text = readText(step.text);
  return text ? { ...stepDetails(step), text, done: step.done === true } : null;
};
const stepDetails = fieldsOf<Partial<GoalStep>>({ week: readAmount, brought: readNumber });

const readPlan = (value: unknown): GoalPlan | null => {
  const plan = recordOr(value);
  const weeks = recordsOf<GoalWeek>(plan.weeks);
  const summary = textOr(plan.summary);
  return summary || weeks.length
    ? { ...planDetails(plan), summary, weeks, linkedHabits: textList(plan.linkedHabits) }
    : null;
};
const planDetails = fieldsOf<Partial<GoalPlan>>({ since: readText });

const details = fieldsOf<Partial<Goal>>({
  deadline: readText,
  createdAt: readText,
  target: readNumber,
  baseline: readNumber,
  current: readNumber,
  unit: readText,
  plan: readPlan,
  steps: (value) => readList(value, readStep),
  source: readText,
  completedAt: readText,
  reachedFrom: readNumber,
});

const readStored = readOnce(
  (goal): Goal => ({
    ...details(goal),
    id: textOr(goal.id) || `goal_${djb2(JSON.stringify(goal))}`,
    title: readText(goal.title) ?? textOr(goal.name),
    progress: clampProgress(numberOr(goal.progress, 0)),
    done: goal.done === true,
  }),
);

export const readGoal = (value: unknown): Goal | null => (isRecord(value) ? readStored(value) : null);

/** One step of a routine that looks after the body. */
export type SelfCareStep = {
  id: string;
  routine: string;
  name: string;
  done: boolean;
  /** When it was last ticked. */
  done_at?: string | null;
  /** The days for which it was ticked, the oldest first. */
  dates?: DayKey[];
  source?: string;
};
