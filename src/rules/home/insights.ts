import { HOUR, minuteOfDay } from '#/core/days';
import { round } from '#/core/read';
import { rank } from '#/core/stats';
import type { RouteName } from '#/data/routes';
import { isShortNight } from '#/rules/health/night';
import { TOO_LATE_TO_SAVE } from '#/rules/travel/cost';
import { needsGentle } from './readiness';
import type { PartOfDay, Signals } from './signals';
import { skyOf } from './sky';

/** What a sentence may quote. */
export type Facts = Readonly<Record<string, number | string>>;

export type Effort = 'low' | 'med' | 'high';

/** A link between two parts of life that holds at this moment. */
export type Insight = {
  id: InsightId;
  from: string;
  to: string;
  /** Whatever matters more comes first. */
  severity: number;
  route: RouteName;
  params?: object;
  effort: Effort;
  data: Facts;
};

type Rule = Omit<Insight, 'id' | 'data' | 'effort' | 'params'> & {
  effort?: Effort;
  params?: object | ((data: Facts) => object);
  /** Its facts, where it holds. */
  when: (signals: Signals) => Facts | null | false;
};

const isAt = ({ time }: Signals, ...parts: PartOfDay[]) => parts.includes(time.partOfDay);

/** Of a night, whether it is past midnight: the new day has hardly begun then. */
export const isAfterMidnight = ({ now }: Signals): boolean => now.getHours() < 12;

/** Between midnight and the morning. */
export const isSmallHours = (signals: Signals): boolean => isAt(signals, 'night') && isAfterMidnight(signals);

/** Whether somebody wrote in their journal in the last hours: they have looked back on their day. */
export const hasJustWritten = ({ usage, now }: Pick<Signals, 'usage' | 'now'>): boolean =>
  now.getTime() - (usage.get('journal')?.lastTs ?? 0) < 6 * HOUR;

/** Whether today is a hard day, or the mood has been falling. Many evenings of ordinary weeks are low. */
export const isLow = ({ mood, day }: Pick<Signals, 'mood' | 'day'>): boolean =>
  mood.trend === 'down' || day.isHard;

/** What can be spent a day says more than a forecast. */
export const isMoneyTight = ({ lowBalanceRisk, dailyAllowance, tightDay }: Signals['finance']): boolean =>
  dailyAllowance === null ? lowBalanceRisk : dailyAllowance < tightDay;

export const moodFacts = ({ mood }: Signals): Facts => ({
  ...(mood.todayScore !== null && { todayScore: mood.todayScore }),
  ...(mood.trend && { trend: mood.trend }),
});

/** A trip within so many days that still lacks money. */
export function savesFor(trip: Signals['trip'], days: number): Facts | null {
  if (!trip || trip.daysUntil <= TOO_LATE_TO_SAVE || trip.daysUntil > days || trip.budgetGap <= 0)
    return null;
  const { isUnderWay: _, ...told } = trip;
  return told;
}

const NO_FACTS: Facts = {};
const SHORTEST_SLOT = 30;

export const INSIGHT_CATALOG = {
  sleepToTraining: {
    from: 'sleep',
    to: 'exercise',
    severity: 78,
    route: 'MiPlanTab',
    params: { focus: 'training' },
    when: (signals): Facts | null => {
      const { sleep, readiness, hasWorkout } = signals;
      if (!hasWorkout || signals.day.isHard || !needsGentle(readiness?.band, sleep)) return null;
      if (sleep !== null && isShortNight(sleep)) return { sleepHours: round(sleep / 60, 1) };
      // After eight hours of sleep it is something else that asks for rest.
      return readiness && { readinessBand: readiness.band };
    },
  },
  tripToBudget: {
    from: 'trip',
    to: 'budget',
    severity: 72,
    effort: 'med',
    route: 'TripCost',
    params: ({ tripId }) => ({ tripId }),
    when: ({ trip }) => savesFor(trip, 14),
  },
  planToShopping: {
    from: 'miplan',
    to: 'shopping',
    severity: 55,
    route: 'Shopping',
    when: ({ missingIngredients }) => missingIngredients > 0 && { count: missingIngredients },
  },
  lowMoodSoftenDay: {
    from: 'mood',
    to: 'agenda',
    severity: 82,
    route: 'Agenda',
    params: { mode: 'soften' },
    when: (signals) => isLow(signals) && signals.agenda.canSoften && moodFacts(signals),
  },
  streakRescue: {
    from: 'streaks',
    to: 'reminder',
    severity: 80,
    route: 'Habits',
    params: ({ id }) => ({ highlight: id }),
    when: (signals) => {
      const { atRisk } = signals.streaks;
      return (
        atRisk !== null &&
        atRisk.current >= 3 &&
        !signals.day.isHard &&
        isAt(signals, 'afternoon', 'evening', 'night') &&
        !isAfterMidnight(signals) && { ...atRisk }
      );
    },
  },
  monthEndReview: {
    from: 'finance',
    to: 'review',
    severity: 68,
    effort: 'med',
    route: 'Budget',
    params: { analyze: true },
    when: ({ time, finance }) =>
      time.isMonthEnd && finance.hasData && { daysToMonthEnd: time.daysToMonthEnd },
  },
  highStressBreathe: {
    from: 'mood',
    to: 'breathing',
    severity: 70,
    route: 'Breathing',
    params: { minutes: 3 },
    when: (signals) =>
      (signals.mood.trend === 'down' || (isLow(signals) && !signals.agenda.canSoften)) && moodFacts(signals),
  },
  fastingWindowEat: {
    from: 'fasting',
    to: 'nutrition',
    severity: 60,
    route: 'ComidasTab',
    when: ({ fasting }) =>
      fasting?.phase === 'fasting' &&
      fasting.remainingMin > 30 &&
      fasting.remainingMin <= 60 && { ...fasting },
  },
  lowBalanceEaseSpend: {
    from: 'finance',
    to: 'allowance',
    severity: 74,
    route: 'Budget',
    when: ({ finance }) => {
      const { hasData, allowanceToday } = finance;
      // Only what is known is told.
      if (!hasData || !isMoneyTight(finance) || (allowanceToday !== null && allowanceToday < 1)) return null;
      return allowanceToday === null ? NO_FACTS : { allowanceToday };
    },
  },
  paydayAutopilot: {
    from: 'finance',
    to: 'goals',
    severity: 65,
    effort: 'med',
    route: 'FinanceGoals',
    params: ({ suggestedToGoal }) => ({ fund: suggestedToGoal }),
    when: ({ finance }) => finance.suggestedToGoal !== null && { suggestedToGoal: finance.suggestedToGoal },
  },
  weatherToWalk: {
    from: 'weather',
    to: 'exercise',
    severity: 48,
    route: 'Exercise',
    params: { type: 'walk' },
    when: (signals) => {
      const { weather, steps, mayWalk, hasMoved, day, trip } = signals;
      const isFine = weather !== null && ['clear', 'cloudy'].includes(skyOf(weather.condition));
      const isMild = weather?.tempC != null && weather.tempC >= 12 && weather.tempC <= 30;
      const walkedLess = steps === null || (steps.vsMedian !== null && steps.vsMedian < -0.2);
      return (
        mayWalk &&
        !hasMoved &&
        !day.isHard &&
        !day.wasUpAllNight &&
        !trip?.isUnderWay &&
        isFine &&
        isMild &&
        walkedLess &&
        isAt(signals, 'morning', 'midday', 'afternoon') && {
          tempC: round(weather.tempC!),
          // Only where something has counted it.
          ...(steps && { walked: 'little' }),
        }
      );
    },
  },
  agendaOverloaded: {
    from: 'agenda',
    to: 'agenda',
    severity: 76,
    effort: 'med',
    route: 'Agenda',
    params: { mode: 'rebalance' },
    when: ({ agenda }) => {
      const { overloaded, bookedMin, collisions, pendingCount } = agenda;
      // Of a wedding that takes all day there is nothing to move.
      return overloaded && pendingCount > 1 && { bookedMin, collisions, pendingCount };
    },
  },
  agendaOverlap: {
    from: 'agenda',
    to: 'agenda',
    severity: 74,
    effort: 'med',
    route: 'Agenda',
    params: { mode: 'rebalance' },
    when: ({ agenda: { overloaded, collisions } }) => !overloaded && collisions > 0 && { collisions },
  },
  agendaFreeSlotForTask: {
    from: 'agenda',
    to: 'agenda',
    severity: 52,
    route: 'Agenda',
    // There stands what waits for a day. The plan itself only proposes chores, habits and the like.
    params: { mode: 'overview' },
    when: ({ agenda, now, day }) => {
      const { freeSlots, looseCount } = agenda;
      const minute = minuteOfDay(now);
      const slot = freeSlots.find(({ startMin, endMin }) => startMin <= minute && endMin > minute);
      const slotMin = slot ? slot.endMin - minute : 0;
      return (
        slotMin >= SHORTEST_SLOT &&
        looseCount > 0 &&
        !day.wasUpAllNight && { slotMin, pendingCount: looseCount }
      );
    },
  },
} satisfies Record<string, Rule>;

export type InsightId = keyof typeof INSIGHT_CATALOG;

/** Every link that holds, the weightiest first. */
export function detectInsights(signals: Signals): Insight[] {
  const entries = Object.entries(INSIGHT_CATALOG) as [InsightId, Rule][];
  const found = entries.flatMap(([id, { when, effort = 'low', params, ...rule }]): Insight[] => {
    const data = when(signals);
    if (!data) return [];
    const told = typeof params === 'function' ? params(data) : params;
    return [{ ...rule, id, effort, data, ...(told && { params: told }) }];
  });
  return rank(found, ({ severity }) => severity);
}
