import { clamp, round } from '#/core/read';
import {
  FASTING_MILESTONES,
  FASTING_PHASES,
  type FastingMoment,
  SOL_75,
  SOL_HUNGER,
} from '#/data/fasting/phases';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { pickSolMoment, protocolByCode, solNotifPlan } from './phases';
import type { FastingState } from './record';
import { eatHoursOf, windowFor } from './window';

const USUAL_HOURS = 16;
const LONGEST_HOURS = 72;

/** The planned hours of a protocol. */
export function plannedFastHoursOf(protocolId?: string | null): number {
  const listed = protocolByCode(protocolId)?.fastHours;
  if (listed) return listed;
  const eatHours = eatHoursOf(protocolId);
  return eatHours === null ? USUAL_HOURS : Math.max(1, 24 - clamp(eatHours, 0, 24));
}

const TOO_LONG = 4;

/** So far beyond the plan somebody has forgotten to eat, or to end the fast: that is nothing to cheer. */
export const isBeyondPlan = (hours: number, planned: number): boolean => hours >= planned + TOO_LONG;

/** How long the user means to fast: what the running fast or they themselves set, their own window, else their protocol. */
export function plannedFastHoursFor({
  protocolId,
  fasting,
}: {
  protocolId?: string | null;
  fasting?: Partial<FastingState> | null;
}): number {
  const running = fasting?.startedAt ? fasting.log?.findLast(({ type }) => type === 'fast') : undefined;
  const own = running?.goalHours ?? fasting?.fastHours ?? 0;
  if (own > 0 && own <= LONGEST_HOURS) return own;
  const id = protocolId ?? fasting?.protocol;
  const window = id === 'custom' ? windowFor(id, fasting?.windowStart, fasting?.windowEnd) : null;
  if (!window) return plannedFastHoursOf(id);
  const eating = (window.eatEnd - window.eatStart + 1440) % 1440;
  return round((1440 - eating) / 60, 1);
}

/** A word during a fast, so many hours after its start. */
export type FastNotice = { kind: string; h: number; title: string; body: string; phase?: string };

/**
 * What is said during a fast of so many hours: support first, then milestones, phases of the body and halfway, each
 * only where the hour around it is still free; and that the goal is reached. The same fast always hears the same.
 */
export function fastNotices(goal: number, seed: string): FastNotice[] {
  const said = (moment: FastingMoment) => ({ title: pickText(moment.title), body: pickText(moment.body) });
  const heard: FastingMoment[] = [];
  const support = solNotifPlan(goal).flatMap(({ h, pool }): FastNotice[] => {
    const unheard = (pool === 'push75' ? SOL_75 : SOL_HUNGER).filter((moment) => !heard.includes(moment));
    const moment = pickSolMoment(unheard, `${seed}|${pool}`);
    if (!moment) return [];
    heard.push(moment);
    return [{ kind: 'fasting-sol', h, ...said(moment) }];
  });
  const milestones = FASTING_MILESTONES.map(({ h, ...moment }) => ({
    kind: 'fasting-milestone',
    h,
    ...said(moment),
  }));
  const phases = FASTING_PHASES.map(({ id, minHours, name, body }) => ({
    kind: 'fasting-phase',
    h: minHours,
    phase: id,
    ...said({ title: name, body }),
  }));
  const half = round(goal / 2, 1);
  const halfway = {
    kind: 'fasting-progress',
    h: half,
    title: t('notif.fasting.progress.title'),
    body: t('notif.fasting.progress.body', { hours: round(half), goal }),
  };
  const reached = {
    kind: 'fasting-goal',
    h: goal,
    title: t('notif.fasting.goal.title'),
    body: t('notif.fasting.goal.body', { goal }),
  };

  const taken: FastNotice[] = [reached];
  const isFree = (h: number) => taken.every((notice) => Math.abs(round(notice.h, 2) - round(h, 2)) >= 1);
  for (const notice of [...support, ...milestones, ...phases, halfway])
    if (notice.h >= 1 && notice.h <= goal && isFree(notice.h)) taken.push(notice);
  return taken;
}
