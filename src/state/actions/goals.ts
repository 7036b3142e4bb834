import { dayKey } from '#/core/days';
import { uid } from '#/core/ids';
import { withoutId, withPatch } from '#/core/lists';
import { t } from '#/i18n/t';
import {
  fmtDeadline,
  type GoalFormValues,
  goalProgress,
  movedTo,
  toggledDone,
  withForm,
  withStepToggled,
} from '#/rules/habits/goal';
import { savedPlanOf, stepsOf } from '#/rules/habits/goalPlan';
import type { Goal, GoalPlan } from '#/rules/habits/record';
import type { Live } from '../store';
import { forgetAdded, logActivity, noteTick } from './activity';
import { savePlan } from './savedPlans';

const MODULE = 'goals';

/** Writes the form into the latest version of the goal, or adds a new one without an id. Answers the id. */
export function saveGoal(
  app: Live,
  id: string | null,
  form: GoalFormValues,
  more: Partial<Goal> = {},
): string {
  if (id) {
    app.setGoals((goals) =>
      withPatch(goals, id, (goal) => replacing(goal, { ...withForm(goal, form), ...more })),
    );
    return id;
  }
  const born = { id: uid(), title: '', createdAt: new Date().toISOString(), progress: 0, done: false };
  const goal: Goal = { ...withForm(born, form), ...more };
  app.setGoals((goals) => [...goals, goal]);
  logActivity(app, () => {
    const until = fmtDeadline(goal.deadline);
    return {
      module: MODULE,
      kind: 'goals.add',
      source: 'user',
      title: goal.title,
      subtitle: until || undefined,
      detail: {
        [t('goals.form.title')]: goal.title,
        ...(until ? { [t('goals.form.deadline')]: until } : null),
      },
      ref: goal.id,
    };
  });
  return goal.id;
}

/** Clears the fields that the new version doesn't have: `withPatch` would keep them. */
const replacing = (goal: Goal, next: Goal): Partial<Goal> => ({
  ...Object.fromEntries(Object.keys(goal).map((field) => [field, undefined])),
  ...next,
});

/** Changes a goal. Getting further is noted, once a day for each goal. */
function move(app: Live, id: string, change: (goal: Goal) => Partial<Goal>): void {
  const before = app.goals.find((goal) => goal.id === id);
  if (!before) return;
  app.setGoals((goals) => withPatch(goals, id, change));
  const now = app.goals.find((goal) => goal.id === id);
  if (goalProgress(now).pct > goalProgress(before).pct) noteProgress(app, before);
}

/** Moves a goal to a percentage. */
export const setGoalProgress = (app: Live, id: string, pct: number): void =>
  move(app, id, (goal) => movedTo(goal, pct));

const progressOf = ({ id, title }: Goal) => ({
  module: MODULE,
  kind: 'goal.progress',
  title: { es: 'Avance de meta', en: 'Goal progress' },
  subtitle: title,
  ref: id,
});

const noteProgress = (app: Live, goal: Goal): void =>
  logActivity(app, { ...progressOf(goal), source: 'user', id: `goal.progress:${goal.id}:${dayKey()}` });

export const STRIDE = 10;

/** Moves a goal on by ten percent. */
export function advanceGoal(app: Live, id: string): void {
  const goal = app.goals.find((known) => known.id === id);
  if (goal) setGoalProgress(app, id, goalProgress(goal).pct + STRIDE);
}

export function toggleGoalDone(app: Live, id: string): void {
  const goal = app.goals.find((known) => known.id === id);
  if (!goal) return;
  app.setGoals((goals) => withPatch(goals, id, toggledDone));
  // By a name of its own: what was reached earlier that day stays when the tick is taken back.
  noteTick(app, !goal.done, `done:${id}:${dayKey()}`, progressOf(goal));
}

export function removeGoal(app: Live, id: string): void {
  app.setGoals((goals) => withoutId(goals, id));
  forgetAdded(app, id);
}

export const toggleGoalStep = (app: Live, id: string, at: number): void =>
  move(app, id, (goal) => withStepToggled(goal, at));

/** A new way to a goal, in place of the one before. What was ticked and stands in both stays ticked. */
export const takeGoalPlan = (app: Live, id: string, plan: GoalPlan): void =>
  app.setGoals((goals) => withPatch(goals, id, ({ steps }) => ({ plan, steps: stepsOf(plan, steps) })));

/** Puts a copy of the goal's plan among the saved plans, and answers its id. */
export function saveGoalPlan(app: Live, goal: Goal, plan: GoalPlan): string {
  const saved = savedPlanOf(goal, plan);
  savePlan(app, saved);
  return saved.id;
}
