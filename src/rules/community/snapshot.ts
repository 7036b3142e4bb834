/*
 * Turns a member's habits, mood, sleep and plan into a few figures for a group, and handles that
 * data on both sides of the exchange. buildProgressSnapshot works out the parts one by one,
 * applyConsent copies those that are switched on, and assertNoRawText walks through a payload and
 * throws on a forbidden key or a long string. These three don't call one another, so the caller
 * has to chain them. In the other direction, readProgress rebuilds a received snapshot field by
 * field. Nothing is kept between calls.
 */
import { addDays, type DayKey, dayKey } from '#/core/days';
import {
  amountOr0,
  attempt,
  clamp,
  fieldsOf,
  isRecord,
  oneOf,
  readList,
  readText,
  recordOr,
  round,
  textOr,
} from '#/core/read';
import { mean } from '#/core/stats';
import { adherenceOfAll } from '#/rules/agenda/routine';
import { computeStreak } from '#/rules/habits/streak';
import type { SavedPlan } from '#/rules/plan/record';
import { computeLifeScore, type LifeScoreInput } from '#/rules/today/lifeScore';
import type { CommunityConsent, ProgressSnapshot } from './record';

/** A name for the member that is another one in every group, and doesn't tell which phone it is. */
export function hash(text: string): string {
  // Math.imul keeps the product to 32 bits, where a plain multiplication would lose its low
  // digits. The shift by 0 makes the value unsigned, so the hex text has no minus sign, and the
  // padding keeps it at eight characters. Other constants would give every member and plan a new
  // reference.
  let value = 0x811c9dc5;
  for (let at = 0; at < text.length; at++) value = Math.imul(value ^ text.charCodeAt(at), 0x01000193) >>> 0;
  return value.toString(16).padStart(8, '0');
}

type State = Partial<LifeScoreInput>;
type Plan = Pick<SavedPlan, 'id' | 'steps'> | null;
export type SnapshotOptions = {
  deviceId?: string | null;
  groupId?: string;
  periodDays?: number;
  streak?: { current: number; best: number };
  streakDates?: readonly DayKey[];
  milestones?: ProgressSnapshot['milestones'];
  shareLifeScore?: boolean;
  lifeScore?: number | null;
  cheers?: { given: number; received: number };
};

/**
 * With nothing due it is 0, not a division by zero. 3 of 4 gives 75.
 */
const percent = (done: number, due: number) => (due ? clamp(round((done / due) * 100), 0, 100) : 0);

function computeEffort({ habits = [] }: State, plan: Plan, days: number) {
  // A plan with steps replaces the habits altogether, and then the number of days has no effect. A
  // plan without steps falls through to the habits.
  if (plan?.steps.length) {
    const [done, due] = [plan.steps.filter((step) => step.done).length, plan.steps.length];
    return { stepsDone: done, stepsDue: due, adherencePct: percent(done, due) };
  }
  const { done, due, pct } = adherenceOfAll(habits, days);
  return { stepsDone: done, stepsDue: due, adherencePct: pct };
}

function computeStreakAgg({ streak, streakDates = [] }: SnapshotOptions) {
  // A streak that the caller has already reckoned is taken as it is; the dates only count without
  // one.
  if (streak) return streak;
  const { current, longest } = computeStreak(streakDates);
  return { current, best: longest };
}

/** A quarter of a point on the scale of five is more than chance. */
const NOTABLE = 0.25;

function computeMoodTrend({ mood = [] }: State): 'up' | 'down' | 'flat' {
  // The list is copied before sorting, so the caller's order stays. Days without a score are
  // dropped, while a score of 0 would be kept.
  const scores = [...mood].sort((a, b) => a.date.localeCompare(b.date)).flatMap(({ score }) => score ?? []);
  if (scores.length < 2) return 'flat';
  // With an odd number the middle score goes to the later half: 3, 3, 4 compares 3 with 3.5, and
  // the change of 0.5 is 'up'.
  const half = Math.floor(scores.length / 2);
  const change = (mean(scores.slice(half)) ?? 0) - (mean(scores.slice(0, half)) ?? 0);
  return change > NOTABLE ? 'up' : change < -NOTABLE ? 'down' : 'flat';
}

function computeLifeScoreBand(state: State, { shareLifeScore, lifeScore }: SnapshotOptions) {
  if (!shareLifeScore) return null;
  const { habits = [], mood = [], sleep = [], progress } = state;
  // A score that is passed in wins, even 0. Without one it is reckoned, but only if there is
  // progress; otherwise the band is null.
  const score = lifeScore ?? (progress ? computeLifeScore({ habits, mood, sleep, progress }).score : null);
  if (score === null) return null;
  // The limits belong to the upper band: 39 is 'low', 40 and 69 are 'mid', 70 is 'high'.
  return score < 40 ? 'low' : score < 70 ? 'mid' : 'high';
}

/** How somebody is doing, without what they did. One part that can't be worked out doesn't spoil the others. */
export function buildProgressSnapshot(
  state: State = {},
  plan: Plan = null,
  options: SnapshotOptions = {},
): ProgressSnapshot {
  const { periodDays = 7, milestones = [], cheers = { given: 0, received: 0 } } = options;
  const to = dayKey();
  // Today counts as one of the days, so a period of 7 starts 6 days ago.
  const from = addDays(to, 1 - periodDays);
  // Wraps a fallback value in a function, the form in which attempt gets its second argument.
  const neutral =
    <T>(value: T) =>
    () =>
      value;
  return {
    v: 1,
    memberRef: hash(`${options.deviceId ?? ''}|${options.groupId ?? ''}`),
    planRef: plan && hash(`plan|${plan.id}`),
    period: { from, to },
    effort: attempt(
      () => computeEffort(state, plan, periodDays),
      neutral({ stepsDone: 0, stepsDue: 0, adherencePct: 0 }),
    ),
    streak: attempt(() => computeStreakAgg(options), neutral({ current: 0, best: 0 })),
    milestones,
    mood: { trend: attempt(() => computeMoodTrend(state), neutral('flat')) },
    lifeScoreBand: attempt(() => computeLifeScoreBand(state, options), neutral(null)),
    cheers,
  };
}

/**
 * Makes a reader that keeps just the given names, so further fields from another app are dropped.
 * A value that isn't a record gives null.
 */
const figures =
  <Name extends string>(...names: Name[]) =>
  (value: unknown) =>
    isRecord(value)
      ? (Object.fromEntries(names.map((name) => [name, amountOr0(value[name])])) as Record<Name, number>)
      : null;

const shown = fieldsOf<Partial<ProgressSnapshot>>({
  effort: figures('stepsDone', 'stepsDue', 'adherencePct'),
  streak: figures('current', 'best'),
  cheers: figures('given', 'received'),
  milestones: (value) =>
    readList(value, ({ key, reachedAt }) => ({ key: textOr(key), reachedAt: readText(reachedAt) })),
  mood: (value) => ({ trend: oneOf(recordOr(value).trend, ['up', 'down', 'flat'] as const, 'flat') }),
  lifeScoreBand: (value) => oneOf(value, ['low', 'mid', 'high'] as const, null),
});

/** What another member's app has written, which may be an older or a newer one. */
export const readProgress = (value: unknown): Partial<ProgressSnapshot> | null =>
  isRecord(value) ? shown(value) : null;

/** What of a snapshot a group may see. */
export function applyConsent(all: ProgressSnapshot, may: Partial<CommunityConsent>): ProgressSnapshot {
  // These four are passed on whatever the consent says. The other fields are left out altogether
  // when their switch is off or missing, because spreading a false value adds nothing. A band of
  // null is left out too.
  const { v, memberRef, planRef, period } = all;
  return {
    v,
    memberRef,
    planRef,
    period,
    ...(may.effort && all.effort && { effort: all.effort }),
    ...(may.streak && all.streak && { streak: all.streak }),
    ...(may.milestones && all.milestones && { milestones: all.milestones }),
    ...(may.moodTrend && all.mood && { mood: all.mood }),
    ...(may.lifeScore && all.lifeScoreBand && { lifeScoreBand: all.lifeScoreBand }),
    ...(may.cheers && all.cheers && { cheers: all.cheers }),
  };
}

/**
 * Whole key names in lower case, compared with the lower-cased key: "moodScore" is caught, but
 * "stepsDone" passes although "steps" is listed. A new entry in capitals would never match.
 */
const FORBIDDEN = new Set(
  `meals meal food foods ingredient ingredients recipe journal note notes entry entries text message comment budget
  transactions transaction amount money spend income moodscore moodnote feelings feeling weight weights meds medication
  medications med health glucose bloodpressure heartrate steps calories kcal pet pets vet symptom symptoms name
  displayname email phone address lat lng latitude longitude location`.split(/\s+/),
);
/**
 * Strings under these keys may exceed LONG. The list lifts only the limit on length, not the ban
 * on names.
 */
const MAY_BE_LONG = new Set(
  'v memberref planref from to key reachedat trend lifescoreband band id sourcedeviceid kind'.split(' '),
);
const LONG = 64;

/** The last look before something is shown to others: throws where it holds what somebody wrote, ate, spent or weighs. */
export function assertNoRawText(payload: unknown, parent = ''): true {
  // 64 characters still pass, 65 throw. The message names the key and not the value, so the text
  // itself doesn't end up in an error.
  if (typeof payload === 'string' && payload.length > LONG && !MAY_BE_LONG.has(parent)) {
    throw new Error(`assertNoRawText: long free-text value at "${parent}" looks like raw content`);
  }
  // Items inherit the name of their list, so a long string in a list is judged by the key that
  // holds the list.
  if (Array.isArray(payload)) for (const item of payload) assertNoRawText(item, parent);
  if (isRecord(payload)) {
    for (const [key, value] of Object.entries(payload)) {
      const name = key.toLowerCase();
      if (FORBIDDEN.has(name)) {
        throw new Error(`assertNoRawText: forbidden raw field "${key}" must never leave the device`);
      }
      assertNoRawText(value, name);
    }
  }
  return true;
}
