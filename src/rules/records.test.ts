import { expect, test } from 'vitest';
import { isRecord } from '#/core/read';
import { normalizeChild, normalizeEvent, normalizeReminder } from './agenda/record';
import { normalizeFreeTime } from './freeday/record';
import { normAffinity } from './home/record';
import { readMealCell } from './meals/dish';
import { readMealPlan } from './meals/eaten';
import * as money from './money/record';
import { normalizeActivity, normalizeHistory } from './today/record';

/** One line for each kind of record: everything that reads one out of old data, an AI's answer, another phone. */
const READERS: Record<string, (value: unknown) => unknown> = {
  account: money.readAccount,
  activity: normalizeActivity,
  budget: money.readBudget,
  'budget category': money.readCategory,
  child: normalizeChild,
  'couple budget': money.readCoupleBudget,
  'couple ledger entry': money.readCoupleEntry,
  debt: money.readDebt,
  dish: readMealCell,
  event: normalizeEvent,
  expense: money.readExpense,
  'finance goal': money.readFinanceGoal,
  'free time': normalizeFreeTime,
  'home affinity': normAffinity,
  income: money.readIncome,
  'meal plan': readMealPlan,
  'net worth': money.readSnapshot,
  'next actions': normalizeHistory,
  reminder: normalizeReminder,
  'statement insight': money.readInsight,
  subscription: money.readSubscription,
};

const ODD: unknown[] = [
  ...[null, true, false, 0, -0, -1, 3, 2.5, 1e21, -1e308, 1_700_000_000_000, [], {}, [[]], [null]],
  ...[
    '',
    '  ',
    'x',
    ' ñandú 🦤 ',
    '7',
    '-3',
    '1,5',
    '1.000,25',
    '12:30',
    '25:61',
    'NaN',
    'null',
    '[object Object]',
  ],
  ...['2026-02-30', '2026-03-29', '2026-03-29T01:30:00.000Z', '2026-03-29T23:30'],
  ...['__proto__', 'constructor', 'other', 'daily', 'weekly', 'rest', 'fast', 'lun', 'x'.repeat(5000)],
];
/** Names that are keys of maps rather than fields. */
const KEYS = [
  'lun',
  'dom',
  'lunch',
  'extra',
  '2026-03-29',
  '2026-02-30',
  '0',
  '',
  '__proto__',
  'constructor',
];

function dice(seed: number) {
  let state = seed;
  const next = () => {
    state = (Math.imul(state, 1664525) + 1013904223) | 0;
    return (state >>> 0) / 2 ** 32;
  };
  return <T>(from: readonly T[]): T => from[Math.floor(next() * from.length)]!;
}

/** Lets a reader read and writes down the fields it asks for, so that the next values have them. */
function watched(value: unknown, asked: Set<string>): unknown {
  if (typeof value !== 'object' || value === null) return value;
  return new Proxy(value, {
    get(target, field) {
      if (typeof field === 'string' && isRecord(target) && !(field in Object.prototype)) asked.add(field);
      return watched(Reflect.get(target, field), asked);
    },
  });
}

function oddValue(roll: ReturnType<typeof dice>, fields: readonly string[], depth: number): unknown {
  const kind = depth ? roll(['plain', 'list', 'record', 'record']) : 'plain';
  if (kind === 'plain') return roll(ODD);
  const size = roll([0, 1, 2, 5, 12]);
  if (kind === 'list') return Array.from({ length: size }, () => oddValue(roll, fields, depth - 1));
  const entries = Array.from({ length: size }, () => [roll(fields), oddValue(roll, fields, depth - 1)]);
  return Object.fromEntries(entries);
}

const stored = (value: unknown) => JSON.parse(JSON.stringify(value ?? null));

test.each(Object.entries(READERS))(
  '%s: whatever comes in, reading it twice is reading it once',
  (_, read) => {
    const roll = dice(20261222);
    const asked = new Set(KEYS);
    for (let round = 0; round < 400; round++) {
      const value = oddValue(roll, [...asked], round % 5);
      const text = JSON.stringify(value);
      const once = round < 100 ? read(watched(value, asked)) : read(value);
      const whole = stored(once);
      expect(stored(read(stored(once))), `of ${text.slice(0, 600)}`).toEqual(whole);
      expect(JSON.stringify(value), 'what was read is left as it was').toBe(text);
    }
  },
);
