import { addMonths, DAY, dayKey, dayOf, isDayKey, monthOf, parseDay } from '#/core/days';
import { round } from '#/core/read';
import { mean } from '#/core/stats';
import type { HealthDays, SleepNight } from '#/rules/health/record';
import { mergedSleepDays } from '#/rules/health/statistics';
import type { MoodEntry } from '#/rules/mood/record';
import { money, total } from '../amount';
import { spendingIn } from '../month';
import type { Expense } from '../record';
import { isFixed } from '../thisMonth/dailySpend';

// Whether a bad night or a low mood costs money.

export type MoneyLensInsight = {
  key: 'shortSleepSpend' | 'lowMoodSpend';
  /** What such a day costs against another one: 1.6 times as much. */
  factor: number;
  avgTrigger: number;
  avgBase: number;
  daysTrigger: number;
  daysBase: number;
  /** The category that grows most on such days, and by how much a day. */
  catKey: string | null;
  catLift: number;
};
export type MoneyLensResult = {
  hasData: boolean;
  pairedDays: { sleep: number; mood: number };
  insights: MoneyLensInsight[];
};

type LensInput = {
  expenses: readonly Expense[];
  sleep: readonly SleepNight[];
  healthDaily: HealthDays;
  mood: readonly Pick<MoodEntry, 'date' | 'score'>[];
  opts?: { windowDays?: number; minPairs?: number; minLift?: number };
  now?: Date;
};

const SHORT_NIGHT_MIN = 360;
const LOW_SCORE = 2;

type SpendDay = { total: number; byCategory: Map<string, number> };

/** What each day of the window cost. Only its months are looked at, however long the history is. */
function spendingDays(expenses: readonly Expense[], now: Date, windowDays: number): Map<string, SpendDay> {
  const days = new Map<string, SpendDay>();
  const from = now.getTime() - windowDays * DAY;
  const today = dayKey(now);
  const months = Math.ceil(windowDays / 28) + 1;
  for (let back = 0; back <= months; back++) {
    const month = monthOf(addMonths(today, -back));
    for (const expense of spendingIn(expenses, month)) {
      const { amount, date, category } = expense;
      const day = isDayKey(date) ? date : dayOf(date);
      const noon = day && parseDay(day)?.getTime();
      if (amount <= 0 || !day || !noon) continue;
      // Nobody decides on the rent on the day that it is taken.
      if (isFixed(expense)) continue;
      if (noon < from || noon > now.getTime()) continue;
      const known = days.get(day) ?? { total: 0, byCategory: new Map() };
      known.total = money(known.total + amount);
      known.byCategory.set(category, money((known.byCategory.get(category) ?? 0) + amount));
      days.set(day, known);
    }
  }
  return days;
}

function insightOf(
  key: MoneyLensInsight['key'],
  trigger: readonly SpendDay[],
  base: readonly SpendDay[],
  { minPairs, minLift }: { minPairs: number; minLift: number },
): MoneyLensInsight[] {
  if (trigger.length < minPairs || base.length < minPairs) return [];
  const [avgTrigger, avgBase] = [trigger, base].map((days) => mean(days.map((day) => day.total)) ?? 0) as [
    number,
    number,
  ];
  if (avgBase <= 0 || avgTrigger / avgBase < minLift) return [];
  const perDay = (days: readonly SpendDay[], category: string) =>
    total(days.map(({ byCategory }) => byCategory.get(category) ?? 0)) / days.length;
  let [catKey, catLift]: [string | null, number] = [null, 0];
  for (const category of new Set(trigger.flatMap(({ byCategory }) => [...byCategory.keys()]))) {
    const lift = perDay(trigger, category) - perDay(base, category);
    if (lift > catLift) [catKey, catLift] = [category, lift];
  }
  return [
    {
      key,
      factor: round(avgTrigger / avgBase, 1),
      catKey,
      catLift: money(catLift),
      avgTrigger: money(avgTrigger),
      avgBase: money(avgBase),
      daysTrigger: trigger.length,
      daysBase: base.length,
    },
  ];
}

/** The links between how one lives and what one spends, the strongest first. */
export function moneyLifeLens(input: LensInput): MoneyLensResult {
  const { expenses, sleep, healthDaily, mood, now = new Date() } = input;
  const { windowDays = 90, minPairs = 4, minLift = 1.4 } = input.opts ?? {};
  const days = spendingDays(expenses, now, windowDays);
  if (!days.size) return { hasData: false, pairedDays: { sleep: 0, mood: 0 }, insights: [] };

  const slept = mergedSleepDays({ healthDaily, sleep });
  const scores = new Map(mood.map(({ date, score }) => [date, score]));
  const groups = { short: [], rested: [], low: [], well: [] } as Record<string, SpendDay[]>;
  for (const [day, spent] of days) {
    const minutes = slept[day]?.sleepMin ?? 0;
    if (minutes > 0) groups[minutes < SHORT_NIGHT_MIN ? 'short' : 'rested']!.push(spent);
    const score = scores.get(day);
    if (score !== undefined) groups[score <= LOW_SCORE ? 'low' : 'well']!.push(spent);
  }
  const { short = [], rested = [], low = [], well = [] } = groups;
  const least = { minPairs, minLift };
  return {
    hasData: true,
    pairedDays: { sleep: short.length + rested.length, mood: low.length + well.length },
    insights: [
      ...insightOf('shortSleepSpend', short, rested, least),
      ...insightOf('lowMoodSpend', low, well, least),
    ].sort((a, b) => b.factor - a.factor),
  };
}
