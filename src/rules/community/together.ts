/*
 * Works out the current state of a group activity from its payload, which holds the settings, and
 * its entries, which hold what members did. Each summary is computed afresh and nothing is stored,
 * so the same input gives the same result as long as the time is passed in too. The two pot
 * summaries share potOf, which adds up the entries once for both. Amounts are summed unrounded and
 * mostly rounded on the way out. The last part goes the other way and suggests a new challenge
 * from somebody's own habits, training or fasting.
 */
import { addDays, type DayKey, dayKey, daysBetween, HOUR, readDate, WEEKDAYS } from '#/core/days';
import { clamp, numberOr, recordOr, recordsOf, round, textOr } from '#/core/read';
import { sum } from '#/core/stats';
import { cut } from '#/core/text';
import type { FastingState } from '#/rules/fasting/record';
import type { Habit } from '#/rules/habits/record';
import type { WeeklyExercisePlan } from '#/rules/training/record';
import type { CommunityItem, CommunityItemEntry } from './record';
import { inTime } from './when';

// The state of each kind of group activity: savings goals, challenges, parties. Each function gets the entries of one
// activity.

type Item = Pick<CommunityItem, 'payload'> & Partial<CommunityItem>;
type Entries = readonly CommunityItemEntry[];
type Members = readonly string[];

/**
 * Meant for finished sums: rounding each entry first would let small differences add up.
 */
const cents = (amount: number) => round(amount, 2);
/** Only a complete amount is 100 percent: with 996 € of 1000 € it is 99. */
const percent = (part: number, whole: number) =>
  whole > 0 ? clamp(round((part / whole) * 100), 0, part < whole ? 99 : 100) : 0;

/** An expense of a pot. `beyond` is what wasn't in it: whoever has paid that has put it in themselves. */
export type PotSpending = { amount: number; label: string; beyond: number };

/**
 * How an expense is noted. It is reckoned once, by what is in the pot then: what others correct later changes nothing
 * about who has paid.
 */
export const spendFromPot = (balance: number, amount: number, label: string): PotSpending => ({
  amount,
  label,
  beyond: cents(Math.max(0, amount - Math.max(0, balance))),
});

/**
 * Counts contributions and the part of an expense that its payer covered. With 30 in the pot, an
 * expense of 50 has a `beyond` of 20: the pot rises to 50, 50 is spent and the balance is 0, not
 * -20.
 */
function amountsPutIn(entries: Entries): Map<string, number> {
  const amounts = new Map<string, number>();
  for (const { kind, user_id, value } of entries) {
    // An expense without `beyond` adds nothing here, so it can take the balance below zero.
    const given = kind === 'contribution' ? value.amount : kind === 'expense' ? value.beyond : 0;
    amounts.set(user_id, (amounts.get(user_id) ?? 0) + numberOr(given, 0));
  }
  return amounts;
}

/** What each member has put in, unrounded. */
function amountsOf(entries: Entries, kind: CommunityItemEntry['kind']): Map<string, number> {
  const amounts = new Map<string, number>();
  for (const entry of entries) {
    if (entry.kind !== kind) continue;
    const amount = numberOr(entry.value.amount, 0);
    amounts.set(entry.user_id, (amounts.get(entry.user_id) ?? 0) + amount);
  }
  return amounts;
}

/**
 * `at` is a percentage of the target. Once it is reached, exactly one of `unlocked` and
 * `waitingForAll` is true.
 */
export type GoalMilestone = {
  at: number;
  needsAll: boolean;
  reachedPct: boolean;
  unlocked: boolean;
  waitingForAll: boolean;
};
export type GoalProgress = {
  target: number;
  total: number;
  pct: number;
  byUser: Record<string, number>;
  everyoneContributed: boolean;
  milestones: GoalMilestone[];
  done: boolean;
};

/** Some milestones are only reached once every member has contributed. */
export function goalProgress({ payload }: Item, entries: Entries, memberIds: Members = []): GoalProgress {
  const target = Math.max(0, numberOr(payload.target, 0));
  const amounts = amountsOf(entries, 'tick');
  // Includes ticks of people who are no longer in memberIds, so the total doesn't fall when
  // somebody leaves.
  const total = sum([...amounts.values()]);
  const pct = percent(total, target);
  // Without any members this is false, since `every` alone would be true for an empty list.
  // Members need a sum above 0; a tick without an amount isn't enough.
  const everyoneContributed = memberIds.length > 0 && memberIds.every((id) => (amounts.get(id) ?? 0) > 0);
  const milestones = recordsOf(payload.milestones).map((milestone): GoalMilestone => {
    const at = numberOr(milestone.at, 0);
    // Waiting for all is the default: only an explicit false lets a milestone unlock by percentage
    // alone.
    const needsAll = milestone.needsAll !== false;
    // As percent stops at 99 below the target, a milestone at 100 can't be reached by rounding up.
    const reachedPct = pct >= at;
    const unlocked = reachedPct && (!needsAll || everyoneContributed);
    return { at, needsAll, reachedPct, unlocked, waitingForAll: reachedPct && !unlocked };
  });
  return {
    target,
    total: cents(total),
    pct,
    byUser: Object.fromEntries([...amounts].map(([id, amount]) => [id, cents(amount)])),
    everyoneContributed,
    milestones,
    done: target > 0 && total >= target && milestones.every(({ unlocked }) => unlocked),
  };
}

export type PotExpense = { id: string; by: string; amount: number; label: string; at: string };

/**
 * Returns the summary rounded for display, and beside it the unrounded amounts by member, from
 * which the callers work out the shares.
 */
function potOf({ payload }: Item, entries: Entries) {
  const target = Math.max(0, numberOr(payload.budgetTarget, 0));
  const contributed = amountsPutIn(entries);
  const pot = sum([...contributed.values()]);
  const spent = sum([...amountsOf(entries, 'expense').values()]);
  const expenses = entries
    .filter(({ kind }) => kind === 'expense')
    .map(({ id, user_id, value, created_at }): PotExpense => {
      const { amount, label } = value;
      return {
        id,
        by: user_id,
        amount: cents(numberOr(amount, 0)),
        label: textOr(label, '', 80),
        at: created_at ?? '',
      };
    })
    .sort((a, b) => inTime(b.at, a.at));
  // `pot` is all that was ever put in, not what is left; that is `balance`. Spending therefore
  // doesn't lower `pctFunded`.
  const summary = {
    target,
    pot: cents(pot),
    spent: cents(spent),
    balance: cents(pot - spent),
    pctFunded: percent(pot, target),
    expenses,
  };
  return { summary, contributed };
}

type Pot = ReturnType<typeof potOf>['summary'];
export type TripPotSummary = Pot & {
  fairShare: number;
  perMember: { userId: string; contributed: number; short: number }[];
};

export function tripPot(item: Item, entries: Entries, memberIds: Members = []): TripPotSummary {
  const { summary, contributed } = potOf(item, entries);
  // The target is divided evenly, whatever former members gave. With 900 for three the share is
  // 300: who gave 100 is short of 200, and who gave 350 is short of nothing.
  const fair = memberIds.length ? summary.target / memberIds.length : 0;
  const perMember = memberIds.map((userId) => {
    const given = contributed.get(userId) ?? 0;
    return { userId, contributed: cents(given), short: cents(Math.max(0, fair - given)) };
  });
  return { ...summary, fairShare: cents(fair), perMember };
}

export type PotShare = {
  userId: string;
  due: number;
  /** Whether this share was set by hand. The others split the rest evenly. */
  custom: boolean;
  contributed: number;
  short: number;
  pct: number;
};
export type PotSplitSummary = Pot & {
  currency: string;
  customSplit: boolean;
  assignedTotal: number;
  perMember: PotShare[];
};

/**
 * What former members have put in is there for all: only the rest is divided, and a full pot asks nobody for more. Who has
 * paid the flat with their own card has filled no pot: the others still owe their shares.
 */
export function potSplit(item: Item, entries: Entries, memberIds: Members = []): PotSplitSummary {
  const { summary, contributed } = potOf(item, entries);
  // Empty ids are dropped first, as each one would otherwise take a share of the rest.
  const members = memberIds.filter(Boolean);
  const shares = recordOr(item.payload.shares);
  // A share that is missing, 0 or negative counts as not set by hand, and that member joins the
  // even split.
  const customOf = (userId: string) => Math.max(0, numberOr(shares[userId], 0));
  const customTotal = sum(members.map(customOf));
  const evenMembers = members.filter((userId) => !customOf(userId)).length;
  // What is in the pot but comes from nobody in the current list.
  const ofFormer = summary.pot - sum(members.map((userId) => contributed.get(userId) ?? 0));
  // With a target of 1000, one share set to 400 and 100 from a former member, 500 remain, so two
  // others owe 250 each. If the set shares exceed the target, the rest stops at 0. If every share
  // is set, nobody is left to take a rest.
  const rest = evenMembers ? Math.max(0, summary.target - customTotal - ofFormer) : 0;
  const even = evenMembers ? cents(rest / evenMembers) : 0;
  // Leaves out `beyond`, unlike `contributed`. What somebody paid directly lowers their own
  // `short`, but can't make the pot count as full and so clear the others.
  const handedIn = cents(sum([...amountsOf(entries, 'contribution').values()]));
  // Each share is rounded: three times 33.33 fill a pot of 100.
  const isFull = summary.target > 0 && handedIn >= summary.target - members.length * 0.01;
  const perMember = members.map((userId): PotShare => {
    const custom = customOf(userId) > 0;
    const due = custom ? cents(customOf(userId)) : even;
    const given = cents(contributed.get(userId) ?? 0);
    // Somebody who owes nothing is at 100 as soon as they have given something, and at 0 before
    // that.
    const pct = due > 0 ? percent(given, due) : given > 0 ? 100 : 0;
    const short = isFull ? 0 : cents(Math.max(0, due - given));
    return { userId, due, custom, contributed: given, short, pct };
  });
  // `assignedTotal` is what is asked of the current members: in the example above 900 and not
  // 1000. Shares set too high can take it above the target.
  return {
    ...summary,
    currency: typeof item.payload.currency === 'string' ? item.payload.currency.slice(0, 6) : '',
    customSplit: customTotal > 0,
    assignedTotal: cents(customTotal + rest),
    perMember,
  };
}

export type RsvpAnswer = 'yes' | 'no' | 'maybe';
const ANSWERS: readonly RsvpAnswer[] = ['yes', 'no', 'maybe'];
export type RsvpSummary = {
  myAnswer: string | null;
  unlocked: boolean;
  counts: Record<RsvpAnswer, number>;
  lists: Record<RsvpAnswer, string[]>;
};

/** Who is coming. The names are only shown to members who have answered themselves. */
export function partyRsvp(_: Item, entries: Entries, myUid: string | null): RsvpSummary {
  // A later entry replaces an earlier one of the same member. The order is that of the list, as
  // `created_at` isn't looked at, so the entries have to come oldest first for the newest answer
  // to count.
  const answers = new Map<string, string>();
  for (const { kind, user_id, value } of entries)
    if (kind === 'rsvp') answers.set(user_id, textOr(value.answer));
  // An empty answer becomes null and keeps the names hidden.
  const myAnswer = (myUid && answers.get(myUid)) || null;
  const saying = (answer: RsvpAnswer) => [...answers].filter(([, said]) => said === answer).map(([id]) => id);
  const each = <T>(make: (answer: RsvpAnswer) => T) =>
    Object.fromEntries(ANSWERS.map((answer) => [answer, make(answer)])) as Record<RsvpAnswer, T>;
  // The counts are given to everybody. Before the member has answered, the lists are empty, but
  // all three keys are there.
  return {
    myAnswer,
    unlocked: myAnswer !== null,
    counts: each((answer) => saying(answer).length),
    lists: each((answer) => (myAnswer ? saying(answer) : [])),
  };
}

export type PlanLine = { id: string; label: string; done: boolean; by: string | null };
export type PlanProgress = {
  sections: { heading: string; items: PlanLine[] }[];
  total: number;
  done: number;
  pct: number;
};

/** A shared checklist. If several members have ticked or unticked a line, the latest change counts. */
export function planMerge({ payload }: Item, entries: Entries): PlanProgress {
  const checks = new Map<string, { done: boolean; by: string; at: string }>();
  for (const { kind, user_id, value, created_at } of entries) {
    const { itemId, done } = value;
    const id = textOr(itemId);
    const before = checks.get(id);
    // Unlike the answers to a party, checks are compared by time, so their order in the list
    // doesn't matter, except that of two with the same time the first stays. Entries without an
    // `itemId` are skipped.
    if (kind !== 'check' || !id || (before && inTime(created_at, before.at) <= 0)) continue;
    // A check without `done` counts as ticked; only an explicit false unticks. Unticking is stored
    // like ticking, because it has to win over an older tick.
    checks.set(id, { done: done !== false, by: user_id, at: created_at });
  }
  const sections = recordsOf(payload.sections).map(({ heading, items }) => ({
    heading: textOr(heading),
    items: recordsOf(items).map((line): PlanLine => {
      const id = textOr(line.id);
      // `by` is whoever changed the line last, even if they unticked it. Checks for lines that are
      // no longer in the payload are ignored, as only the payload's lines are gone through.
      const check = checks.get(id);
      return { id, label: textOr(line.label), done: check?.done ?? false, by: check?.by ?? null };
    }),
  }));
  const lines = sections.flatMap(({ items }) => items);
  const done = lines.filter((line) => line.done).length;
  return { sections, total: lines.length, done, pct: percent(done, lines.length) };
}

export type ChallengeStanding = {
  min: number;
  perMember: { userId: string; count: number; met: boolean; commit: string | null }[];
  teamTotal: number;
  teamTarget: number;
  teamPct: number;
  allMet: boolean;
};

export function challengeStatus(
  { payload }: Item,
  entries: Entries,
  memberIds: Members = [],
): ChallengeStanding {
  // Missing or 0 becomes 3, and a negative number becomes 1, so the minimum is never below 1.
  const min = Math.max(1, numberOr(payload.minPerMember, 0) || 3);
  const days = new Map<string, Set<unknown>>();
  const commits = new Map<string, string>();
  for (const { kind, user_id, value } of entries) {
    const { dateKey, text } = value;
    // The set holds each day once, so two ticks with the same `dateKey` count as one.
    if (kind === 'tick' && dateKey) days.set(user_id, (days.get(user_id) ?? new Set()).add(dateKey));
    const said = textOr(text, '', 140);
    // The last commitment in the list that isn't empty stays; an empty one doesn't erase it.
    if (kind === 'commit' && said) commits.set(user_id, said);
  }
  const perMember = memberIds.map((userId) => {
    const count = days.get(userId)?.size ?? 0;
    return { userId, count, met: count >= min, commit: commits.get(userId) ?? null };
  });
  // What one member does beyond their days isn't done for the others.
  const teamTotal = sum(perMember.map(({ count }) => Math.min(count, min)));
  // With a minimum of 3 and two members with 5 and 1 days, the team has 3 + 1 = 4 of 6, which is
  // 67 percent. Uncapped, it would have looked finished.
  const teamTarget = memberIds.length * min;
  return {
    min,
    perMember,
    teamTotal,
    teamTarget,
    teamPct: percent(teamTotal, teamTarget),
    allMet: perMember.length > 0 && perMember.every(({ met }) => met),
  };
}

export type FastingMember = {
  userId: string;
  joined: boolean;
  startedAt: string | null;
  hoursIn: number;
  pct: number;
  done: boolean;
};
export type FastCircleSummary = {
  protocol: string;
  hours: number;
  perMember: FastingMember[];
  joinedCount: number;
  doneCount: number;
  avgPct: number;
  allDone: boolean;
};

export function fastCircleStatus(
  { payload }: Item,
  entries: Entries,
  memberIds: Members = [],
  now: Date = new Date(),
): FastCircleSummary {
  // Missing or 0 becomes 16, and anything lower than 1 becomes 1, so the percentage has a length
  // to divide by.
  const hours = Math.max(1, numberOr(payload.hours, 0) || 16);
  const starts = new Map<string, { startedAt: string; at: string }>();
  const ends = new Map<string, string>();
  // Older ones belong to an earlier fast.
  const since = now.getTime() - (hours + 24) * HOUR;
  for (const { kind, user_id, value, created_at } of entries) {
    // For 16 hours, ticks from more than 40 hours ago are ignored. One whose time can't be parsed
    // is kept, since a comparison with NaN is false.
    if (kind !== 'tick' || Date.parse(created_at) < since) continue;
    const { startedAt, done } = value;
    const before = starts.get(user_id);
    // Keeps the latest start by the time of its entry, not by `startedAt`, so somebody can correct
    // their start afterwards. Only a readable date gets in, and the calculation of `hoursIn`
    // relies on that.
    if (
      typeof startedAt === 'string' &&
      readDate(startedAt) &&
      (!before || inTime(created_at, before.at) > 0)
    )
      starts.set(user_id, { startedAt, at: created_at });
    if (done === true && inTime(created_at, ends.get(user_id) ?? '') >= 0)
      ends.set(user_id, created_at ?? '');
  }
  const perMember = memberIds.map((userId): FastingMember => {
    const start = starts.get(userId);
    const end = ends.get(userId);
    // A start that lies in the future gives 0 hours instead of a negative number.
    const hoursIn = start ? Math.max(0, (now.getTime() - readDate(start.startedAt)!.getTime()) / HOUR) : 0;
    const pct = percent(hoursIn, hours);
    // An end from before the latest start belongs to another fast.
    const isEnded = end !== undefined && (!start || inTime(end, start.at) >= 0);
    // A fast is done by an end or by reaching its full length. 12 of 16 hours are 75 percent; just
    // before the end it stays at 99, so rounding can't finish it early. `hoursIn` stops at the
    // length of the fast.
    return {
      userId,
      joined: start !== undefined,
      startedAt: start?.startedAt ?? null,
      hoursIn: round(Math.min(hours, hoursIn), 2),
      pct,
      done: isEnded || (start !== undefined && pct === 100),
    };
  });
  const joined = perMember.filter((member) => member.joined);
  // `doneCount` goes through all members, including one who noted an end but no start. `avgPct`
  // and `allDone` look only at those who joined, and `allDone` is false if nobody did.
  return {
    protocol: textOr(payload.protocol, '16:8', 12),
    hours,
    perMember,
    joinedCount: joined.length,
    doneCount: perMember.filter(({ done }) => done).length,
    avgPct: joined.length ? round(sum(joined.map(({ pct }) => pct)) / joined.length) : 0,
    allDone: joined.length > 0 && joined.every(({ done }) => done),
  };
}

/** How many members are fasting just now: who has arrived may eat. */
export const fastingNow = ({ perMember }: FastCircleSummary): number =>
  perMember.filter(({ joined, done }) => joined && !done).length;

export type ReunionCountdown = {
  dateISO: string;
  place: string;
  daysLeft: number;
  hoursLeft: number;
  arrived: boolean;
  /** It was on an earlier day. */
  isOver: boolean;
  pct: number;
};

/** Null for a reunion without a date. People meet on a day, not at an hour, so the days are those of the calendar. */
export function reunionStatus(item: Item, now: Date = new Date()): ReunionCountdown | null {
  const nowMs = now.getTime();
  const { dateISO, place } = item.payload;
  const when = typeof dateISO === 'string' ? Date.parse(dateISO) : Number.NaN;
  if (Number.isNaN(when)) return null;
  // Without a readable creation date the countdown starts now, and `pct` is 0.
  const start = Date.parse(item.created_at ?? '') || nowMs;
  const left = when - nowMs;
  // Counted in calendar days: at 23:00, a reunion at 01:00 the next day is 1 day and 2 hours away.
  // On the day itself `arrived` is already true, even if the hour is still to come.
  const days = daysBetween(dayKey(now), dayKey(new Date(when)));
  return {
    dateISO: String(dateISO),
    place: typeof place === 'string' ? cut(place, 80) : '',
    daysLeft: Math.max(0, days),
    hoursLeft: Math.max(0, Math.ceil(left / HOUR)),
    arrived: days <= 0,
    isOver: days < 0,
    pct: clamp(round(((nowMs - start) / Math.max(1, when - start)) * 100), 0, 100),
  };
}

/** What a touch means, as the couple has agreed. */
export function touchMeaning({ payload }: Item, code: string): string {
  // The payload maps each code directly to its text. A code without a text gives an empty string.
  const meaning = payload[code];
  return typeof meaning === 'string' ? cut(meaning, 60) : '';
}

export type PlanChallengeSuggestion = {
  title: string;
  titleEN: string;
  kind: 'habit' | 'exercise' | 'fasting';
  durationDays: number;
  metric: string;
  minPerMember: number;
};

type OwnPlan = {
  habits?: readonly Pick<Habit, 'name' | 'dates'>[];
  /** The week of training, by weekday. */
  exercise?: WeeklyExercisePlan;
  fasting?: Pick<FastingState, 'enabled' | 'log' | 'protocol'>;
};

const MONTH = 30;

function habitToShare(habits: OwnPlan['habits'] = [], today: DayKey): PlanChallengeSuggestion | null {
  // Today is one of the 30 days, so the first one is 29 days ago.
  const since = addDays(today, 1 - MONTH);
  let best = { name: '', count: 0 };
  for (const { name, dates } of habits) {
    const count = dates.filter((day) => day >= since).length;
    // Only a higher count replaces the best, so the first of two equal habits wins. As the count
    // starts at 0, a habit without a day in this month is never suggested.
    if (name && count > best.count) best = { name: textOr(name, '', 40), count };
  }
  return best.count
    ? {
        title: `30 días de ${best.name}`,
        titleEN: `30 days of ${best.name}`,
        kind: 'habit',
        durationDays: MONTH,
        metric: best.name,
        minPerMember: 21,
      }
    : null;
}

function trainingToShare(exercise: WeeklyExercisePlan = {}): PlanChallengeSuggestion | null {
  const days = WEEKDAYS.filter((weekday) => {
    // A weekday without an entry is rest. One marked as rest still counts as training if it has a
    // focus.
    const { type = 'rest', focus } = exercise[weekday] ?? {};
    return type.toLowerCase() !== 'rest' || focus;
  }).length;
  // The number of training days becomes the weekly minimum: with four of them, each member is
  // asked for 4 in 7 days.
  return days
    ? {
        title: `Reto de constancia: ${days}/semana`,
        titleEN: `Consistency challenge: ${days}/week`,
        kind: 'exercise',
        durationDays: 7,
        metric: `${days}/sem`,
        minPerMember: days,
      }
    : null;
}

function fastingToShare(fasting: OwnPlan['fasting']): PlanChallengeSuggestion | null {
  // Fasting that is switched off is still suggested if its log has something in it.
  if (fasting?.enabled !== true && !fasting?.log?.length) return null;
  const protocol = textOr(fasting.protocol, '16:8', 12);
  return {
    title: `Reto de ayuno ${protocol}: 7 días`,
    titleEN: `${protocol} fasting challenge: 7 days`,
    kind: 'fasting',
    durationDays: 7,
    metric: protocol,
    minPerMember: 5,
  };
}

/** A challenge made from the user's own plan: from a habit, otherwise from their training, otherwise from fasting. */
export const challengeFromPlan = (
  { habits, exercise, fasting }: OwnPlan = {},
  today: DayKey = dayKey(),
): PlanChallengeSuggestion | null =>
  habitToShare(habits, today) ?? trainingToShare(exercise) ?? fastingToShare(fasting);

/** The amount typed for a new activity. Without one, or with 0, it is the usual amount. */
export const atLeast1 = (amount: number | null, usual: number): number => Math.max(1, amount || usual);
