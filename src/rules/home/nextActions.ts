import { DAY, HOUR } from '#/core/days';
import { clamp, round } from '#/core/read';
import { rank } from '#/core/stats';
import { moduleOf } from '#/data/modules';
import { HOME_BLOCK_ROUTES } from '#/data/profile/layout';
import type { RouteName } from '#/data/routes';
import { pick } from '#/i18n/pick';
import type { Due } from '#/rules/money/bills/dues';
import type { Blueprint } from '#/rules/profile/record';
import type { OrchHistory } from '#/rules/today/record';
import {
  detectInsights,
  type Effort,
  type Facts,
  hasJustWritten,
  type InsightId,
  isAfterMidnight,
  isLow,
  isSmallHours,
  moodFacts,
  savesFor,
} from './insights';
import type { PartOfDay, Signals } from './signals';

type Need = {
  domain: string;
  route: RouteName | ((signals: Signals) => RouteName);
  params?: object | ((facts: Facts) => object);
  effort?: Effort;
  /** 0 to 100, where it makes sense now. */
  urgency: (signals: Signals) => number;
  /** When it is best done; any time without it. */
  times?: readonly PartOfDay[];
  /** How much it matters to most people, 0 to 100. */
  relevance: number;
  /** Its facts, where it makes sense. */
  when: (signals: Signals, blueprint: Blueprint) => Facts | null | false;
};

const isAt = ({ time }: Signals, ...parts: PartOfDay[]) => parts.includes(time.partOfDay);

/** A bill of unknown amount, such as the electricity, is told without one. */
const billFacts = (bill: Due | null): Facts | null =>
  bill && {
    name: bill.name || pick('Pago del colegio', 'School payment'),
    ...(bill.amount > 0 && { amount: bill.amount }),
  };

/** What is worth doing on an ordinary day. */
export const CANDIDATE_CATALOG = {
  payToday: {
    domain: 'bills',
    route: 'Payments',
    urgency: () => 100,
    relevance: 100,
    when: ({ bills }) => billFacts(bills.today),
  },
  payLate: {
    domain: 'bills',
    route: 'Payments',
    urgency: () => 95,
    relevance: 100,
    when: ({ bills }) => billFacts(bills.late),
  },
  logFasting: {
    domain: 'fasting',
    route: 'Fasting',
    urgency: () => 90,
    relevance: 70,
    when: ({ fasting }) =>
      fasting?.phase === 'fasting' &&
      fasting.remainingMin > 0 &&
      fasting.remainingMin <= 30 && { ...fasting },
  },
  reviewBudgetMonthEnd: {
    domain: 'finance',
    route: 'Budget',
    params: { analyze: true },
    effort: 'med',
    urgency: () => 70,
    times: ['morning', 'evening'],
    relevance: 80,
    when: ({ time, finance }, { activeModules }) =>
      activeModules.includes('Budget') &&
      time.isMonthEnd &&
      finance.hasData && { daysToMonthEnd: time.daysToMonthEnd },
  },
  rescueStreak: {
    domain: 'habits',
    route: 'Habits',
    params: ({ id }) => ({ highlight: id }),
    urgency: ({ streaks }) => 80 + Math.min(15, streaks.atRisk?.current ?? 0),
    times: ['afternoon', 'evening', 'night'],
    relevance: 75,
    when: (signals) => {
      const { atRisk } = signals.streaks;
      // In the morning, and right after midnight, there is still the whole day for it.
      const isLate = isAt(signals, 'afternoon', 'evening', 'night') && !isAfterMidnight(signals);
      return atRisk && isLate && !signals.day.isHard && { ...atRisk };
    },
  },
  planMorning: {
    domain: 'plan',
    // Without a plan yet, the steps to begin with stand in the day.
    route: ({ hasPlan }) => (hasPlan ? 'MiPlanTab' : 'Timeline'),
    urgency: () => 50,
    times: ['earlyMorning', 'morning'],
    relevance: 65,
    when: (signals) =>
      isAt(signals, 'earlyMorning', 'morning') && !signals.day.wasUpAllNight && !signals.day.isHard && {},
  },
  closeDayReflection: {
    domain: 'reflection',
    route: 'DailyCoach',
    urgency: () => 45,
    times: ['evening', 'night'],
    relevance: 60,
    when: (signals) =>
      isAt(signals, 'evening', 'night') &&
      !isAfterMidnight(signals) &&
      !signals.day.isUpTonight &&
      !hasJustWritten(signals) &&
      {},
  },
  /** Whoever looks at the app at three in the night can't sleep. */
  breatheAtNight: {
    domain: 'reflection',
    route: 'Breathing',
    params: { protocol: 'sleep', minutes: 3 },
    urgency: () => 45,
    times: ['night'],
    relevance: 60,
    when: (signals) => isSmallHours(signals) && !signals.day.isUpTonight && {},
  },
  easyDayLowMood: {
    domain: 'mood',
    route: 'Agenda',
    params: { mode: 'soften' },
    urgency: () => 78,
    relevance: 70,
    when: (signals) => isLow(signals) && signals.agenda.canSoften && moodFacts(signals),
  },
  logWater: {
    domain: 'health',
    route: 'Water',
    urgency: () => 40,
    times: ['midday', 'afternoon'],
    relevance: 55,
    when: (signals) =>
      signals.glassesLeft > 0 && isAt(signals, 'midday', 'afternoon') && { glassesLeft: signals.glassesLeft },
  },
  breatheHighStress: {
    domain: 'wellness',
    route: 'Breathing',
    params: { minutes: 3 },
    urgency: () => 62,
    relevance: 65,
    when: ({ mood }) => mood.trend === 'down' && { trend: mood.trend },
  },
  tripSavingNudge: {
    domain: 'trip',
    route: 'TripCost',
    params: ({ tripId }) => ({ tripId }),
    effort: 'med',
    urgency: ({ trip }) => byDays(trip?.daysUntil, [14, 65]) ?? 55,
    relevance: 72,
    when: ({ trip }) => savesFor(trip, 30),
  },
  eatWindowOpen: {
    domain: 'fasting',
    route: 'ComidasTab',
    urgency: () => 48,
    relevance: 60,
    when: ({ fasting }) =>
      fasting?.phase === 'eating' && fasting.remainingMin > 0 && { eatMin: fasting.remainingMin },
  },
  openTrip: {
    domain: 'trip',
    route: 'Travel',
    effort: 'med',
    urgency: ({ trip }) => byDays(trip?.daysUntil, [3, 70], [7, 60], [14, 52]) ?? 44,
    relevance: 70,
    // Late at night nobody begins to organise, least of all with a flight at six.
    when: ({ trip, time }) =>
      trip !== null &&
      !trip.isUnderWay &&
      time.partOfDay !== 'night' &&
      trip.daysUntil <= 30 && { name: trip.name, daysUntil: trip.daysUntil },
  },
  planTrip: {
    domain: 'trip',
    route: 'Travel',
    effort: 'med',
    urgency: () => 44,
    relevance: 70,
    when: ({ trip, time }, { activeModules }) =>
      trip === null && time.partOfDay !== 'night' && activeModules.includes('Travel') && {},
  },
} satisfies Record<string, Need>;

function byDays(days: number | undefined, ...steps: [until: number, urgency: number][]): number | null {
  return steps.find(([until]) => days !== undefined && days <= until)?.[1] ?? null;
}

export type ActionId = keyof typeof CANDIDATE_CATALOG | InsightId;

/** Something worth doing now. */
export type NextBestAction = {
  id: ActionId;
  domain: string;
  /** The other part of life that it serves, where it links two. */
  serves?: string;
  route: RouteName;
  params?: object;
  effort: Effort;
  facts: Facts;
  /** 0 to 100 */
  score: number;
};

type Candidate = Omit<NextBestAction, 'score'> & {
  urgency: number;
  times?: readonly PartOfDay[];
  relevance: number;
  bonus?: number;
};

/** Less than this isn’t worth a word. */
const LEAST_SCORE = 35;
const EASE: Record<Effort, number> = { low: 100, med: 40, high: 0 };

// ---------- what speaks for an action ----------

const IN_ORDER: readonly PartOfDay[] = ['earlyMorning', 'morning', 'midday', 'afternoon', 'evening', 'night'];

function timingFit(part: PartOfDay, times?: readonly PartOfDay[]): number {
  if (!times) return 60;
  if (times.includes(part)) return 90;
  const away = Math.min(...times.map((time) => Math.abs(IN_ORDER.indexOf(time) - IN_ORDER.indexOf(part))));
  return away === 1 ? 60 : 40;
}

/** The home's blocks stand for the places whose day they show. */
const blockPlace = (route: RouteName, { homeOrder }: Blueprint): number =>
  homeOrder.findIndex(({ id }) => id === route || HOME_BLOCK_ROUTES[id]?.includes(route));

/** How much the place matters in the user's own layout of the app. */
function relevanceFor(route: RouteName, blueprint: Blueprint): number {
  if (blueprint.hiddenModules.includes(route)) return 10;
  const place = blockPlace(route, blueprint);
  const base = blueprint.activeModules.includes(route) ? 70 : 50;
  const first = place < 0 ? 0 : Math.max(0, 24 - 4 * place);
  return Math.min(100, base + first + (blueprint.pinnedSpace.includes(route) ? 8 : 0));
}

/** What was left alone for days is offered before what was used a moment ago. */
function recencyScore(route: RouteName, { usage, now }: Signals): number {
  const last = usage.get(moduleOf(route)?.log ?? '')?.lastTs;
  if (!last) return 60;
  const days = (now.getTime() - last) / DAY;
  if (days < 0.5) return 20;
  if (days < 2) return 45;
  return days < 5 ? 65 : 80;
}

/** How much is known behind the words. */
function domainConfidence(domain: string, signals: Signals): number {
  const { readiness, sleep, finance, mood, fasting, trip, streaks } = signals;
  switch (domain) {
    case 'health':
    case 'wellness':
      return Math.max(0.5, readiness?.confidence ?? 0, sleep === null ? 0 : 0.8);
    case 'bills':
      return 1;
    case 'finance':
      return finance.confidence || 0.5;
    case 'mood':
      return mood.isKnown ? 0.8 : 0.4;
    case 'fasting':
      return fasting ? 0.9 : 0.5;
    case 'trip':
      return trip ? 0.85 : 0.5;
    case 'habits':
      return streaks.longest ? 0.85 : 0.5;
    default:
      return 0.85;
  }
}

function scoreOf(candidate: Candidate, signals: Signals, blueprint: Blueprint): number {
  const { urgency, times, relevance, bonus = 0, route, domain, effort } = candidate;
  const fits = clamp((relevance + relevanceFor(route, blueprint)) / 2 + bonus, 0, 100);
  const score =
    0.34 * clamp(urgency, 0, 100) +
    0.24 * timingFit(signals.time.partOfDay, times) +
    0.22 * fits +
    0.1 * recencyScore(route, signals) +
    0.1 * EASE[effort];
  return round(score * domainConfidence(domain, signals));
}

/** Looking at a bill doesn't pay it: it stays first until it is paid or turned away. */
const isOwed = (id: string) => id === 'payToday';

/** These propose the same in other words. What was done or turned away as one doesn't come back as the other. */
const SAME: readonly (readonly ActionId[])[] = [
  ['easyDayLowMood', 'lowMoodSoftenDay'],
  ['breatheHighStress', 'highStressBreathe'],
  ['rescueStreak', 'streakRescue'],
  ['tripSavingNudge', 'tripToBudget'],
  ['reviewBudgetMonthEnd', 'monthEndReview'],
];

/** What was done today is not asked for again, and what was turned away rests. */
function historyFactor(id: ActionId, { doneToday, dismissed }: OrchHistory['nba'], now: Date) {
  const ids: readonly string[] = SAME.find((same) => same.includes(id)) ?? [id];
  const turnedAway = dismissed.filter(
    (entry) => ids.includes(entry.id) && now.getTime() - entry.ms <= DAY,
  ).length;
  const isDone = doneToday.some((done) => ids.includes(done)) && !isOwed(id);
  return isDone || turnedAway > 1 ? 0 : turnedAway ? 0.2 : 1;
}

// ---------- the choice ----------

/** Whoever is awake between midnight and the morning is reminded of no bill and of no savings: they wait until then. */
const AT_NIGHT: readonly ActionId[] = ['breatheAtNight', 'logFasting', 'fastingWindowEat'];

/** On the day of a funeral, or for who feels bad, these wait for a better day. A bill that is due doesn't. */
const CAN_WAIT: readonly ActionId[] = [
  'lowBalanceEaseSpend',
  'paydayAutopilot',
  'monthEndReview',
  'reviewBudgetMonthEnd',
  'tripToBudget',
  'tripSavingNudge',
  'planTrip',
  'agendaFreeSlotForTask',
  // Nobody who has just lost a child opens the app to read that they may eat.
  'eatWindowOpen',
  'fastingWindowEat',
  'logWater',
];

const candidatesFor = (signals: Signals, blueprint: Blueprint): Candidate[] =>
  allCandidates(signals, blueprint).filter(
    ({ id }) =>
      (!isSmallHours(signals) || AT_NIGHT.includes(id)) && (!signals.day.isHard || !CAN_WAIT.includes(id)),
  );

const allCandidates = (signals: Signals, blueprint: Blueprint): Candidate[] => [
  ...detectInsights(signals).map(
    ({ id, from, to, severity, route, params, effort, data }): Candidate => ({
      id,
      domain: from,
      serves: to,
      route,
      effort,
      facts: data,
      urgency: severity,
      ...(params && { params }),
      relevance: 70,
      bonus: 15,
    }),
  ),
  ...(Object.entries(CANDIDATE_CATALOG) as [keyof typeof CANDIDATE_CATALOG, Need][]).flatMap(
    ([id, { when, urgency, effort = 'low', params, route, ...need }]): Candidate[] => {
      const facts = when(signals, blueprint);
      if (!facts) return [];
      const told = typeof params === 'function' ? params(facts) : params;
      return [
        {
          ...need,
          id,
          route: typeof route === 'function' ? route(signals) : route,
          effort,
          facts,
          urgency: urgency(signals),
          ...(told && { params: told }),
        },
      ];
    },
  ),
];

export type Choice = { primary: NextBestAction | null; secondary: NextBestAction[] };

/** What was proposed and makes no sense any more: a streak that was kept is no longer at risk, though another may be. */
export function settledSince(
  { primary, secondary }: Choice,
  signals: Signals,
  blueprint: Blueprint,
): ActionId[] {
  const open = candidatesFor(signals, blueprint);
  const stillHolds = ({ id, facts }: NextBestAction) =>
    open.some((candidate) => candidate.id === id && candidate.facts.name === facts.name);
  return [primary, ...secondary].flatMap((action) => (action && !stillHolds(action) ? action.id : []));
}

/**
 * The one thing most worth doing now, and a few others, each of another part of life where there are enough.
 * `canOpen` leaves out what the user has hidden and what isn't there yet.
 */
export function pickNextBestActions(
  signals: Signals,
  blueprint: Blueprint,
  history: OrchHistory['nba'],
  { most = 3, canOpen = () => true }: { most?: number; canOpen?: (route: RouteName) => boolean } = {},
): Choice {
  const scored = candidatesFor(signals, blueprint)
    .filter(({ route }) => canOpen(route))
    .flatMap((candidate): NextBestAction[] => {
      const factor = historyFactor(candidate.id, history, signals.now);
      const { urgency: _u, times: _t, relevance: _r, bonus: _b, ...action } = candidate;
      return factor ? [{ ...action, score: round(scoreOf(candidate, signals, blueprint) * factor) }] : [];
    });
  // Two sentences that lead to the same place say the same.
  const placeOf = ({ route, params }: NextBestAction) => route + JSON.stringify(params ?? {});
  // What was just shown lets others go first. Alone it stays: the letter has something to say at every visit.
  const wasShown = ({ id }: NextBestAction) =>
    !isOwed(id) &&
    history.shownRecently.some((shown) => shown.id === id && signals.now.getTime() - shown.ms < 3 * HOUR);
  const turn = (action: NextBestAction) => action.score * (wasShown(action) ? 0.5 : 1);
  const ranked = rank(scored, turn, { group: placeOf, perGroup: 1 });
  const primary = ranked.find(({ score }) => score >= LEAST_SCORE);
  if (!primary) return { primary: null, secondary: [] };
  const others = ranked.filter((action) => action !== primary && action.score >= LEAST_SCORE);
  const seen = new Set([primary.domain]);
  const isNew = ({ domain }: NextBestAction) => !seen.has(domain) && seen.add(domain);
  const fresh = others.filter(isNew);
  const rest = others.filter((action) => !fresh.includes(action));
  return { primary, secondary: [...fresh, ...rest].slice(0, Math.max(0, most - 1)) };
}
