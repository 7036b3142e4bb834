import { readClock } from '#/core/days';
import { uid } from '#/core/ids';
import { withLast } from '#/core/lists';
import { pick } from '#/i18n/pick';
import { fmtMinutes } from '#/rules/agenda/day';
import { setFixedDays, setMode, setWeekDays, weekKeyOf } from '#/rules/freeday/freeTime';
import type { FreeDayPlan } from '#/rules/freeday/plan';
import type { FreeTimeMode, WeekdayNumber } from '#/rules/freeday/record';
import type { Live } from '../store';
import { logActivity } from './activity';
import { addEvents } from './agenda';

/**
 * The user's days off: the same every week, or those of this week. Who has the same ones needs no question on Mondays;
 * whoever had put the question off has answered it.
 */
export const tellDaysOff = (
  app: Live,
  mode: FreeTimeMode,
  days: readonly WeekdayNumber[],
  weeklyReminderOn: boolean,
): void =>
  app.setFreeTime((freeTime) => {
    const known = setMode(freeTime, mode);
    return {
      ...(mode === 'fixed' ? setFixedDays(known, days) : setWeekDays(known, weekKeyOf(Date.now()), days)),
      weeklyReminderOn: mode === 'varies' && weeklyReminderOn,
      dismissedUntilMs: 0,
    };
  });

const WEEK_MS = 7 * 86_400_000;

export const putOffDaysOff = (app: Live): void =>
  app.setFreeTime((freeTime) => ({ ...freeTime, dismissedUntilMs: Date.now() + WEEK_MS }));

const DEFAULT_START = 600;

/** Where a plan begins in the agenda. A first step without a readable time begins at ten. */
export const startOfPlan = ({ steps }: Pick<FreeDayPlan, 'steps'>, day: string): string =>
  `${day}T${fmtMinutes(readClock(steps[0]?.time) ?? DEFAULT_START)}`;

/** Takes the plan of a free day into the agenda. */
export function scheduleFreeDay(app: Live, plan: FreeDayPlan, day: string, location: string): void {
  const { titleEs, titleEn, summary } = plan;
  const [event] = addEvents(app, [
    {
      ...{ title: pick(titleEs, titleEn), titleEs, titleEn, category: 'activity', location },
      date: startOfPlan(plan, day),
      notes: summary.trim(),
    },
  ]);
  logActivity(app, {
    ...{ module: 'agenda', kind: 'agenda.event.add', source: 'user', ref: event?.id },
    title: { es: titleEs, en: titleEn },
    subtitle: day,
  });
}

/** Sets money aside for a free day: a goal due on that day, which today's pocket leaves alone. */
export const reserveForFreeDay = (app: Live, plan: FreeDayPlan, day: string): void =>
  app.setFinanceGoals((goals) =>
    withLast(goals, {
      ...{ id: uid(), title: pick(plan.titleEs, plan.titleEn), kind: 'fund' as const, source: 'freeday' },
      ...{ target: plan.costMax, saved: 0, deadlineISO: day, monthlyContribution: plan.costMax },
      downPaymentPct: null,
    }),
  );
