import { readClock } from '#/core/days';
import { t } from '#/i18n/t';
import type { Unfitting } from '#/rules/habits/unfit';
import type { SavedPlan } from '#/rules/plan/record';
import { isPlanUnfit } from '#/rules/plan/saved';
import { clockOf, type Owner, repeated } from '#/services/reminders/owners';
import type { ReminderRequest } from '#/services/reminders/registry';
import { hardAt, LIMITING, OF_THE_DAY, type Reminding, remindOfEach } from '#/state/reminding';

/** A daily reminder of a saved plan at its chosen time, until the plan is completed. On a hard day it can wait. */
const savedPlans = (limits: () => Unfitting, isHard: (when: Date) => boolean): Owner<SavedPlan> => ({
  wants({ id, kind, title, done, remindAt }, now) {
    const minutes = done || isPlanUnfit({ kind, title }, limits()) ? null : readClock(remindAt);
    if (minutes === null) return [];
    const request: ReminderRequest = {
      title: title || t('plans.title'),
      body: t('plans.reminderBody'),
      data: { kind: 'plan', planId: id, opens: 'PlanDetail' },
    };
    return repeated(clockOf(minutes), { isDone: isHard, now }).map((time) => ({ ...time, request }));
  },
  withIds: (plan) => plan,
});

export const reminders: Reminding = {
  reads: ['savedPlans', ...OF_THE_DAY, ...LIMITING],
  sources: (app) => ({
    savedPlans: remindOfEach(
      app,
      'savedPlans',
      savedPlans(() => app.state.limits, hardAt(app)),
      { also: [...OF_THE_DAY, ...LIMITING] },
    ),
  }),
};
