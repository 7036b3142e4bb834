import { dayKey, readClock } from '#/core/days';
import { t } from '#/i18n/t';
import type { Unfitting } from '#/rules/habits/unfit';
import { answerFor } from '#/rules/mood/answers';
import type { SavedPlan } from '#/rules/plan/record';
import { isPlanUnfit } from '#/rules/plan/saved';
import { isPlanOfGone } from '#/rules/today/aboutGone';
import { clockOf, type Owner, repeated } from '#/services/reminders/owners';
import type { ReminderRequest } from '#/services/reminders/registry';
import { hardAt } from '#/state/dayAt';
import { LIMITING, OF_THE_DAY, type Reminding, remindOfEach } from '#/state/reminding';

/**
 * A daily reminder of a saved plan at its chosen time, until the plan is completed. On a hard day it can wait, and a surprise
 * party for a mother who has died isn't called to at all.
 */
const savedPlans = (
  limits: () => Unfitting,
  canWait: (plan: SavedPlan, when: Date) => boolean,
  isForGone: (plan: SavedPlan, now: Date) => boolean,
): Owner<SavedPlan> => ({
  wants(plan, now) {
    const { id, kind, title, done, remindAt } = plan;
    const isOver = done || isPlanUnfit({ kind, title }, limits()) || isForGone(plan, now);
    const minutes = isOver ? null : readClock(remindAt);
    if (minutes === null) return [];
    const request: ReminderRequest = {
      title: title || t('plans.title'),
      body: t('plans.reminderBody'),
      data: { kind: 'plan', planId: id, opens: 'PlanDetail' },
    };
    return repeated(clockOf(minutes), { isDone: (when) => canWait(plan, when), now }).map((time) => ({
      ...time,
      request,
    }));
  },
  withIds: (plan) => plan,
});

export const reminders: Reminding = {
  reads: ['savedPlans', 'pets', ...OF_THE_DAY, ...LIMITING],
  sources: (app) => ({
    savedPlans: remindOfEach(
      app,
      'savedPlans',
      savedPlans(
        () => app.state.limits,
        (plan, when) => !answerFor(plan.title, null, app.state.toldNews)?.isWanted && hardAt(app)(when),
        (plan, now) => isPlanOfGone(plan, app.state, dayKey(now)),
      ),
      { also: ['pets', ...OF_THE_DAY, ...LIMITING] },
    ),
  }),
};
