import { at, type DayKey, dayKey, dayOf, daysBetween, parseDay, readDate } from '#/core/days';
import { clamp, isGiven, isRecord, readMeasure, round, textOr } from '#/core/read';
import { fold } from '#/core/text';
import { GAINS, WEIGHS } from '#/data/habits/unfitWords';
import { figure } from '#/i18n/figure';
import { isEN } from '#/i18n/language';
import { t } from '#/i18n/t';
import { shortDay, writeDate } from '#/i18n/time';
import { kgToLb } from '#/i18n/units';
import { clampProgress, type Goal } from './record';
import { isUnfit, type Unfitting, weighsLess } from './unfit';

/** The steps in which a goal is moved by hand. */
export const PROGRESS_PRESETS = [0, 25, 50, 75, 100] as const;

/** A goal counts as behind once it trails an even pace by more than so many percent. */
const SLACK = 12;

export type GoalMetric = { target: number; baseline: number; current: number; unit: string };

type Maybe = Partial<Goal> | null | undefined;

/** The figures of a goal; null for one that is only reckoned in percent. */
export function readMetric(goal: Maybe): GoalMetric | null {
  if (!isRecord(goal)) return null;
  // Records of old may hold what was typed, with its unit.
  const first = (...values: unknown[]) => readMeasure(values.find(isGiven));
  const target = first(goal.target, goal.goalValue);
  const baseline = first(goal.baseline, goal.start) ?? 0;
  if (target === null || target === baseline) return null;
  const current = first(goal.current, goal.value) ?? baseline;
  return { target, baseline, current, unit: textOr(goal.unit) };
}

const metricPct = ({ target, baseline, current }: GoalMetric): number =>
  clampProgress(clamp((current - baseline) / (target - baseline), 0, 1) * 100);

export type GoalStanding = 'notStarted' | 'inProgress' | 'completed' | 'onTrack' | 'behind' | 'dueToday';

const LABELS: Record<GoalStanding, readonly [es: string, en: string]> = {
  notStarted: ['Sin empezar', 'Not started'],
  inProgress: ['En progreso', 'In progress'],
  completed: ['Completado', 'Completed'],
  onTrack: ['En camino', 'On track'],
  behind: ['Atrasado', 'Behind'],
  dueToday: ['Vence hoy', 'Due today'],
};

export type GoalPace = {
  pct: number;
  /** Null while no deadline says how far it should be. */
  onTrack: boolean | null;
  label: string;
  tone: 'neutral' | 'done' | 'success' | 'warn';
  /** Where an even pace would be now. */
  expectedPct: number | null;
  daysLeft: number | null;
  metric: GoalMetric | null;
  hasMetric: boolean;
};

type Clock = { now?: Date; en?: boolean };

/** Whole days until the last one: 0 on that day itself, negative after it. */
export function deadlineDaysLeft(goal: Maybe, today: DayKey = dayKey()): number | null {
  const day = dayOf(goal?.deadline);
  return day === null ? null : daysBetween(today, day);
}

/** How far a goal is, and whether that keeps pace with its deadline. */
export function goalProgress(goal: Maybe, { now = new Date(), en = isEN() }: Clock = {}): GoalPace {
  const metric = readMetric(goal);
  const pct = metric ? metricPct(metric) : clampProgress(goal?.progress ?? 0);
  const daysLeft = deadlineDaysLeft(goal, dayKey(now));
  const pace = (standing: GoalStanding, more: Partial<GoalPace> = {}): GoalPace => ({
    pct,
    onTrack: null,
    tone: 'neutral',
    expectedPct: null,
    daysLeft,
    metric,
    hasMetric: metric !== null,
    label: LABELS[standing][en ? 1 : 0],
    ...more,
  });
  if (goal?.done === true || pct >= 100)
    return pace('completed', { pct: 100, onTrack: true, tone: 'done', expectedPct: 100 });
  const deadline = at(dayOf(goal?.deadline) ?? '', '00:00')?.getTime();
  if (deadline === undefined || daysLeft === null) return pace(pct > 0 ? 'inProgress' : 'notStarted');
  // The last day belongs to the goal.
  if (daysLeft === 0) return pace('dueToday', { tone: 'warn', expectedPct: 100 });
  if (daysLeft < 0) return pace('behind', { onTrack: false, tone: 'warn', expectedPct: 100 });
  const nowMs = now.getTime();
  const born = readDate(goal?.createdAt)?.getTime() ?? nowMs;
  const start = born < deadline ? born : Math.min(nowMs, deadline);
  const expectedPct = clampProgress(clamp((nowMs - start) / (deadline - start), 0, 1) * 100);
  return pct + SLACK >= expectedPct
    ? pace('onTrack', { onTrack: true, tone: 'success', expectedPct })
    : pace('behind', { onTrack: false, tone: 'warn', expectedPct });
}

const WEIGHT_UNIT = /^(kg|kgs|kilos?|lbs?|libras?|pounds?)$/;

/** Whether somebody wants to weigh less with a goal, by its figures or its name. */
export function isToWeighLess(goal: Goal): boolean {
  const metric = readMetric(goal);
  const goesDown = metric !== null && metric.target < metric.baseline;
  if ((goesDown && WEIGHT_UNIT.test(fold(metric.unit))) || weighsLess(goal.title)) return true;
  // "Pesar 55" may be to gain.
  const goesUp = metric !== null && metric.target > metric.baseline;
  return !goesUp && WEIGHS.test(fold(goal.title));
}

/** What else is weighed, a suitcase or a barbell, weighs much less or more than its goal says of a person. */
const ALIKE = 0.3;

/** The goals for one's own weight, with what the scale says. */
export const withWeighed = (goals: Goal[], kg: number): Goal[] =>
  goals.map((goal) => {
    const metric = readMetric(goal);
    const unit = fold(metric?.unit);
    if (!metric || goal.done || !WEIGHT_UNIT.test(unit)) return goal;
    const current = unit.startsWith('k') ? round(kg, 1) : kgToLb(kg)!;
    const isOwn = isToWeighLess(goal) || [WEIGHS, GAINS].some((words) => words.test(fold(goal.title)));
    return isOwn && Math.abs(current - metric.current) <= ALIKE * current ? { ...goal, current } : goal;
  });

/**
 * Whether nobody should be urged to a goal: to weigh less who is to keep their weight, or to run ten kilometres who has
 * to rest.
 */
export const mustWait = (goal: Goal, limits: Unfitting): boolean =>
  ((limits.keepsWeight || limits.mustRest) && isToWeighLess(goal)) || isUnfit(goal.title, limits);

/** The pace of a goal as a screen shows it: nobody is late with what must wait. */
export const paceFor = (goal: Goal, limits: Unfitting): GoalPace =>
  goalProgress(mustWait(goal, limits) ? { ...goal, deadline: undefined } : goal);

/** "75 / 70 kg" */
export function metricLabel(goal: Maybe): string {
  const metric = readMetric(goal);
  return metric ? `${figure(metric.current)} / ${figure(metric.target)} ${metric.unit}`.trim() : '';
}

// ---------- deadlines in words ----------

/** "24 may 2026" */
export const fmtDeadline = (deadline: DayKey | undefined): string =>
  shortDay(parseDay(dayOf(deadline)), { year: true });

/** "24 de mayo", with the year only where it is another one. */
export function dayInWords(day: string): string {
  const date = readDate(day);
  const year = date && date.getFullYear() !== new Date().getFullYear() ? 'numeric' : undefined;
  return date ? writeDate(date, { day: 'numeric', month: 'long', year }) : '';
}

export function deadlineCaption(deadline: DayKey | undefined, today: DayKey = dayKey()): string | null {
  const day = dayOf(deadline);
  if (!day) return null;
  const left = daysBetween(today, day);
  if (left === 0) return t('goals.deadline.dueToday');
  if (left === 1) return t('goals.deadline.dueTomorrow');
  if (left === -1) return t('goals.deadline.dueYesterday');
  return left > 0
    ? t('goals.deadline.daysLeft', { count: left })
    : t('goals.deadline.overdueDays', { count: -left });
}

// ---------- moving a goal ----------

const decimalsOf = (value: number): number => Math.min(2, String(value).split('.')[1]?.length ?? 0);

/** The figure at which a goal stands at a percentage. Books stay whole, and a tap moves them by one at least. */
function figureAt({ target, baseline, current }: GoalMetric, pct: number): number {
  if (pct >= 100) return target;
  const decimals = Math.max(...[target, baseline, current].map(decimalsOf));
  const wanted = baseline + ((target - baseline) * pct) / 100;
  const nearest = round(wanted, decimals);
  const step = 10 ** -decimals * Math.sign(wanted - current);
  return nearest === current ? round(current + step, decimals) : nearest;
}

/** What changes in a goal with its progress: from 100 on it is reached, below it is open. */
function arrived(goal: Goal, progress: number, from: number): Partial<Goal> {
  if (progress < 100) return { progress, done: false, completedAt: undefined, reachedFrom: undefined };
  if (goal.done) return { progress };
  return { progress, done: true, completedAt: new Date().toISOString(), reachedFrom: from };
}

/** What changes in a goal that is moved to a percentage. At 100 it is reached; below, it is open again. */
export function movedTo(goal: Goal, pct: number): Partial<Goal> {
  const metric = readMetric(goal);
  const from = goalProgress({ ...goal, done: false }).pct;
  if (!metric) return arrived(goal, clampProgress(pct), from);
  const current = figureAt(metric, clampProgress(pct));
  const { target, baseline } = metric;
  const progress = metricPct({ ...metric, current });
  return { target, baseline, current, ...arrived(goal, progress, from) };
}

/**
 * What changes in a goal with the tick of a step. One without figures of its own moves on to the share of its steps that
 * are done, never back; a tick taken back takes away what it had brought.
 */
export function withStepToggled(goal: Goal, at: number): Partial<Goal> {
  const before = goal.steps ?? [];
  const step = before[at];
  if (!step) return {};
  const isDone = !step.done;
  const steps = before.map((one, index) => (index === at ? { ...step, done: isDone } : one));
  if (readMetric(goal)) return { steps };
  const { pct } = goalProgress(goal);
  const share = clampProgress((steps.filter(({ done }) => done).length / steps.length) * 100);
  const next = isDone ? Math.max(pct, share) : Math.min(pct, Math.max(share, pct - (step.brought ?? 0)));
  steps[at]!.brought = isDone ? next - pct : undefined;
  return { steps, ...(next === pct ? null : movedTo(goal, next)) };
}

/** Ticked off by hand, its figures stay what they are; opened again, it stands where it stood. */
export function toggledDone(goal: Goal): Partial<Goal> {
  const { pct } = goalProgress({ ...goal, done: false });
  if (!goal.done && pct < 100) return arrived(goal, 100, pct);
  const hasRoom = readMetric(goal) && pct < 100;
  return hasRoom ? arrived(goal, pct, pct) : movedTo(goal, Math.min(99, goal.reachedFrom ?? 75));
}

export const isReached = (goal: Goal): boolean => goalProgress(goal).pct >= 100;

// ---------- the form ----------

export type GoalFormValues = {
  title: string;
  deadline: DayKey | null;
  target: number | null;
  baseline: number | null;
  current: number | null;
  unit: string;
};

export const formOf = (goal: Goal | null): GoalFormValues => {
  const metric = goal && readMetric(goal);
  return {
    title: goal?.title ?? '',
    deadline: dayOf(goal?.deadline),
    target: metric?.target ?? null,
    baseline: metric?.baseline ?? null,
    current: metric?.current ?? null,
    unit: metric?.unit ?? '',
  };
};

/** Where a goal begins: what goes down begins where it is now, all else at nought. */
const startOf = ({ target, baseline, current }: GoalFormValues): number =>
  baseline ?? (current !== null && target !== null && current > target ? current : 0);

/** Whether a goal ends where it begins: nought cigarettes, without how many it was. */
export const lacksStart = (form: GoalFormValues): boolean => form.target === startOf(form);

/**
 * A goal with what its form says. Its other fields stay. Without a start it begins at 0, or where it stands now if that
 * is above the target: 80 kilos on the way to 70, a debt on the way to 0.
 */
export function withForm(goal: Goal, form: GoalFormValues): Goal {
  const { goalValue, start, value, target, baseline, current, unit, deadline, ...rest } = goal;
  const from = startOf(form);
  const figures =
    form.target !== null && form.target !== from
      ? { target: form.target, baseline: from, current: form.current ?? from }
      : null;
  const metric = figures && { ...figures, unit: form.unit.trim() };
  const before = readMetric(goal);
  // Only a higher aim opens a goal again, and only one that was reached by its figures: a tick by hand stays.
  const isKept = goal.done && !(before && metricPct(before) >= 100);
  const progress = metric && !isKept ? metricPct(metric) : goal.progress;
  const next = {
    ...rest,
    ...figures,
    ...(metric?.unit ? { unit: metric.unit } : null),
    ...(form.deadline ? { deadline: form.deadline } : null),
    title: form.title.trim(),
    progress,
  };
  const isOpened = metric && goal.done && progress < 100;
  return !isKept && (progress >= 100 || isOpened)
    ? { ...next, ...arrived(goal, progress, goal.progress) }
    : next;
}

// ---------- the list ----------

const NEVER = '9999';
const byDeadline = (a: Goal, b: Goal) =>
  (dayOf(a.deadline) ?? NEVER).localeCompare(dayOf(b.deadline) ?? NEVER);

/** What is still ahead, by its date, and what was reached, the latest first. */
export function sortGoals(goals: readonly Goal[]): { open: Goal[]; reached: Goal[] } {
  const named = goals.filter(({ title }) => title);
  return {
    open: named.filter((goal) => !isReached(goal)).sort(byDeadline),
    reached: named.filter(isReached).sort((a, b) => (b.completedAt ?? '').localeCompare(a.completedAt ?? '')),
  };
}
