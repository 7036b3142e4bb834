import {
  clamp,
  isGiven,
  isRecord,
  listOr,
  numberOr,
  oneOf,
  own,
  readNumber,
  readText,
  round,
} from '#/core/read';
import { t, tx } from '#/i18n/t';

// Lines that cheer the user on while they work through their habits, and that close the day.

export const GOAL_GRADIENT_BANDS = ['start', 'building', 'closing', 'almost', 'complete'] as const;
export const PEAK_END_TONES = ['win', 'progress', 'showedUp'] as const;
export const CORE_VALUES = [
  'health',
  'family',
  'growth',
  'freedom',
  'discipline',
  'peace',
  'connection',
  'achievement',
];

type Profile = { name?: unknown; primaryGoal?: unknown } | null | undefined;

const firstString = (...texts: unknown[]): string =>
  texts.map((text) => readText(text)).find((text) => text !== null) ?? '';

/** A line for how much is done: the fuller the percentage, the more it speaks of what is left. */
export function goalGradientBoost(
  pct: unknown,
  { name, profile, goalLabel }: { name?: unknown; profile?: Profile; goalLabel?: unknown } = {},
) {
  const share = clamp(round(numberOr(pct, 0)), 0, 100);
  const remaining = 100 - share;
  const [start, building, closing, almost, complete] = GOAL_GRADIENT_BANDS;
  const band =
    share >= 100 ? complete : share >= 90 ? almost : share >= 60 ? closing : share >= 25 ? building : start;
  const vars = {
    name: firstString(name, profile?.name),
    goal: firstString(goalLabel),
    pct: share,
    remaining,
    count: remaining,
  };
  const key = `psychology.goalGradient.${band}` as const;
  return { band, pct: share, remaining, vars, key, text: t(key, vars) };
}

/** The last line of a day, by how much of it was done; it can name the day's best moment (`topWin`). */
export function peakEndClose(input: {
  total?: unknown;
  completed?: unknown;
  ratio?: unknown;
  name?: unknown;
  profile?: Profile;
  topWin?: unknown;
}) {
  const [total, completed] = [readNumber(input.total), readNumber(input.completed)];
  const share = total && total > 0 && completed !== null ? completed / total : numberOr(input.ratio, 0);
  const ratio = clamp(share, 0, 1);
  const [win, progress, showedUp] = PEAK_END_TONES;
  const tone = ratio >= 0.999 ? win : ratio > 0 ? progress : showedUp;
  const vars = {
    name: firstString(input.name, input.profile?.name),
    win: firstString(input.topWin),
    completed: completed ?? 0,
    total: total ?? 0,
    count: completed ?? 0,
  };
  const key = `psychology.peakEndClose.${tone}` as const;
  return { tone, key, vars, text: t(key, vars) };
}

const PRIMARY_GOAL_VALUES = {
  loseFat: 'health',
  buildMuscle: 'growth',
  maintain: 'peace',
  improveHealth: 'health',
  saveMoney: 'freedom',
  payDebt: 'freedom',
} as const;

/** What matters to somebody, said back to them; on a day without a single tick, all the more kindly. */
export function valueAffirmation(input: {
  coreValue?: unknown;
  values?: unknown;
  value?: unknown;
  profile?: Profile;
  primaryGoal?: unknown;
  name?: unknown;
  missed?: boolean;
}) {
  const { coreValue, values, value, profile } = input;
  const said = isGiven(coreValue) ? coreValue : Array.isArray(values) ? listOr(values)[0] : value;
  const goal = isRecord(profile) ? profile.primaryGoal : input.primaryGoal;
  const valueKey = oneOf(said, CORE_VALUES, own(PRIMARY_GOAL_VALUES, goal) ?? 'health');
  const vars = {
    value: tx(`psychology.values.${valueKey}`),
    name: firstString(input.name, profile?.name),
  };
  const key = input.missed ? 'psychology.valueAffirmationMissed' : 'psychology.valueAffirmation';
  return { key, valueKey, vars, text: t(key, vars) };
}
