import { expect, test } from 'vitest';
import { isRecord } from '#/core/read';
import { normalizeWorkHours } from '#/rules/agenda/workHours';
import { normalizeInterests } from '#/rules/freeday/interests';
import { normalizeFreeDayPlan } from '#/rules/freeday/plan';
import { readMealCell } from '#/rules/meals/dish';
import { readEatenDay } from '#/rules/meals/eaten';
import { normalizePrep } from '#/rules/meals/prep';
import { COLLECTIONS, type Collection, type CollectionName } from './collections';

type Read = (value: unknown) => unknown;

/** A collection's own reader, given a single record where it holds a list of them. */
const readerOf = ({ initial, read }: Collection<unknown>): Read =>
  Array.isArray(initial)
    ? (value) => (read([value]) as unknown[] | undefined)?.[0] ?? null
    : (value) => read(value) ?? null;

/** Everything that reads a record out of old data, an AI's answer, another phone. */
const READERS: Record<string, Read> = {
  ...Object.fromEntries(
    Object.entries<Collection<unknown>>(COLLECTIONS).map(([name, collection]) => [
      name,
      readerOf(collection),
    ]),
  ),
  'cooking session of an AI': normalizePrep,
  dish: readMealCell,
  'eaten day': (value) => (isRecord(value) ? readEatenDay(value) : null),
  'free day of an AI': normalizeFreeDayPlan,
  interests: normalizeInterests,
  'work hours': normalizeWorkHours,
};

/** What a field may well hold, and what it had better not. */
const LIKELY: unknown[] = [
  'fast',
  'eat',
  'x',
  'lunch',
  'daily',
  '7',
  'Pollo',
  '2026-03-29',
  '2026-03-29T23:30:00.000Z',
  '12:30',
  true,
  3,
  2.5,
  1_700_000_000_000,
];
const ODD: unknown[] = [
  null,
  false,
  0,
  -0,
  -1,
  1e12,
  -1e12,
  [],
  {},
  [[]],
  [null],
  '',
  '  ',
  ' ñandú 🦤 ',
  '-3',
  '1,5',
  '1.000,25',
  '25:61',
  'NaN',
  'null',
  '[object Object]',
  'other',
  '2026-02-30',
  '2026-03-29T01:30',
  '__proto__',
  'constructor',
  'x'.repeat(300),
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

/** The fields that a reader asks for, by where they stand. */
type Shape = Map<string, Set<string>>;

/** Lets a reader read and writes down what it asks for, so that the next values have it. */
function watched(value: unknown, shape: Shape, path = ''): unknown {
  if (typeof value !== 'object' || value === null) return value;
  return new Proxy(value, {
    get(target, field) {
      const inside = Reflect.get(target, field);
      if (typeof field !== 'string' || field in Object.prototype) return inside;
      if (Array.isArray(target)) return watched(inside, shape, path);
      shape.set(path, (shape.get(path) ?? new Set()).add(field));
      return watched(inside, shape, `${path}.${field}`);
    },
  });
}

function oddValue(roll: ReturnType<typeof dice>, shape: Shape, path = ''): unknown {
  const depth = path.split('.').length;
  const kind = roll(depth > 5 ? ['plain'] : depth > 1 ? ['plain', 'plain', 'list', 'record'] : ['record']);
  if (kind === 'plain') return roll(roll([LIKELY, LIKELY, ODD]));
  const record = () => {
    const fields = [...(shape.get(path) ?? [])].filter(() => roll([true, true, true, false]));
    const entries = [...fields, ...(roll([true, false]) ? [roll(KEYS)] : [])];
    return Object.fromEntries(entries.map((field) => [field, oddValue(roll, shape, `${path}.${field}`)]));
  };
  return kind === 'record' ? record() : Array.from({ length: roll([0, 1, 2, 4]) }, record);
}

const stored = (value: unknown) => JSON.parse(JSON.stringify(value ?? null));

test.each(Object.entries(READERS))(
  '%s: whatever comes in, reading it twice is reading it once',
  (_, read) => {
    const roll = dice(20261222);
    const shape: Shape = new Map();
    const values = () => [...ODD, ...LIKELY, ...Array.from({ length: 300 }, () => oddValue(roll, shape))];
    for (const value of values()) read(watched(value, shape));
    for (const value of values()) {
      const text = JSON.stringify(value);
      const once = stored(read(value));
      expect(stored(read(stored(once))), `of ${text.slice(0, 600)}`).toEqual(once);
      expect(JSON.stringify(value), 'what was read is left as it was').toBe(text);
    }
  },
);

test.each<[string, CollectionName, unknown, unknown]>([
  ['a day that holds nothing', 'healthDaily', { '2026-05-12': null }, {}],
  [
    'a plan without its weeks',
    'goals',
    [{ id: 'g', title: 'Leer', plan: { summary: 'Ya' } }],
    [{ plan: { summary: 'Ya', weeks: [], linkedHabits: [] } }],
  ],
  [
    'a figure written as text',
    'payments',
    [{ id: 'p', name: 'Luz', dueAnchor: 'x', goalId: 7 }],
    [{ goalId: '7' }],
  ],
  [
    'an answer that is no word of ours',
    'budget',
    { expenses: [{ id: 'e', isEssential: 'si' }] },
    {
      expenses: [{ id: 'e', flow: 'expense' }],
    },
  ],
  [
    'two records with one id',
    'agenda',
    [
      { id: 'a', title: 'Uno' },
      { id: 'a', title: 'Dos' },
    ],
    [{ id: 'a_2' }, { id: 'a' }],
  ],
])('%s is made sound when it is read', (_, name, given, expected) => {
  const read = stored(COLLECTIONS[name].read(given));
  expect(read).toMatchObject(expected as object);
  expect(JSON.stringify(read)).not.toMatch(/"2026-05-12":null|"si"|"x"/);
});

test('a child without an id has the same at every start, so that its events find it again', () => {
  const [first, second] = [1, 2].map(() => COLLECTIONS.children.read([{ name: 'Nora' }])![0]!.id);
  expect(first).toBe(second);
});
