import { readFasting } from '#/rules/fasting/record';
import { normalizeFreeTime } from '#/rules/freeday/record';
import { readCycle } from '#/rules/health/cycle';
import { readBudget } from '#/rules/money/record';
import { NO_LIMITS } from '#/rules/profile/safety';
import { getTodayItems } from '#/rules/today/checklist';
import type { HomeState } from './state';

/** Somebody of whom only this much is known. */
export const stateWith = (given: Partial<HomeState>, now: Date): HomeState => {
  const state = {
    profile: null,
    limits: NO_LIMITS,
    mayWalk: true,
    personalization: {},
    healthDaily: {},
    healthLive: null,
    sleep: [],
    mood: [],
    cycle: readCycle(null),
    fasting: readFasting(null),
    habits: [],
    meals: {},
    pantry: [],
    shopping: [],
    boughtForWeek: [],
    agenda: [],
    reminders: [],
    freeTime: normalizeFreeTime(null),
    trips: [],
    budget: readBudget({})!,
    exercise: {},
    payments: [],
    school: [],
    financeGoals: [],
    debts: [],
    subscriptions: [],
    activityLog: [],
    ...given,
  };
  return { ...state, todayItems: getTodayItems(state, now) };
};
