import { dayKey } from '#/core/days';
import { type DayNow, dayNow } from '#/rules/today/dayNow';
import { asLived } from '#/rules/travel/away';
import type { RunningApp } from './running';

/** What sort of day it will be at a moment, as far as that is known now. */
export const dayAt =
  ({ state }: Pick<RunningApp, 'state'>) =>
  (when: Date): DayNow =>
    dayNow(asLived(state, dayKey(when)), when);

/** Whether a moment lies in a hard day, as far as that is known now. What can wait stays away then: a plan for two, a run. */
export const hardAt =
  (app: Pick<RunningApp, 'state'>) =>
  (when: Date): boolean =>
    dayAt(app)(when).isHard;
