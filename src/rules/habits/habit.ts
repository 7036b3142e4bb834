import { type DayKey, dayKey, isDayKey } from '#/core/days';
import { djb2, uid } from '#/core/ids';
import {
  fieldsOf,
  isRecord,
  listOr,
  oneOf,
  readAmount,
  readFlag,
  readList,
  readText,
  textOr,
} from '#/core/read';
import { fold } from '#/core/text';
import { beganOn, RECURRENCE, toggleDate } from '#/rules/agenda/routine';
import { cleanDays } from '#/rules/freeday/record';
import { readOnce } from '#/rules/readOnce';
import type { EarlierRhythm, Habit } from './record';

export const VALID_HABIT_ICONS: ReadonlySet<string> = new Set([
  'water',
  'walk',
  'book',
  'moon',
  'barbell',
  'heart',
  'leaf',
  'sparkles',
  'sunny',
  'nutrition',
  'fitness',
  'bicycle',
  'cafe',
  'pencil',
  'musical-notes',
]);

const KINDS = Object.values(RECURRENCE);

/** The days a habit falls on; one that is weekly on no day at all is a daily one. */
function readRhythm(habit: { recurrence?: unknown; days?: unknown }): Pick<Habit, 'recurrence' | 'days'> {
  const recurrence = oneOf(habit.recurrence, KINDS, RECURRENCE.DAILY);
  if (recurrence !== RECURRENCE.WEEKLY) return { recurrence, days: [] };
  const days = cleanDays(habit.days);
  return days.length ? { recurrence, days } : { recurrence: RECURRENCE.DAILY, days };
}

const readEarlier = (value: unknown): EarlierRhythm[] =>
  readList(value, (rhythm) =>
    isDayKey(rhythm.before) ? { before: rhythm.before, ...readRhythm(rhythm) } : null,
  );

const iconOf = (...candidates: unknown[]) =>
  (candidates.find((icon) => VALID_HABIT_ICONS.has(icon as string)) as string | undefined) ?? 'sparkles';

/** "alguien que lee", as it follows "Soy": people also write down the whole sentence. */
export const identityOf = ({ identity }: Partial<Habit>): string =>
  textOr(identity).replace(/^(soy|i am|i[’']m)\s+/i, '');

const daysIn = (value: unknown): string[] => listOr(value).filter((day) => typeof day === 'string');

/** Makes a complete habit of whatever is given. Unknown fields stay: other writers need them. */
export function normalizeHabit({ emoji, ...known }: Record<string, unknown>): Habit {
  return {
    ...known,
    id: textOr(known.id) || uid(),
    name: textOr(known.name),
    icon: iconOf(known.icon, emoji),
    ...readRhythm(known),
    dates: daysIn(known.dates),
    createdAt: textOr(known.createdAt) || new Date().toISOString(),
  };
}

const details = fieldsOf<Partial<Habit>>({
  earlier: readEarlier,
  frozenDates: daysIn,
  freezesUsed: readAmount,
  source: readText,
  seedKey: readText,
  createdVia: readText,
  anchor: readText,
  anchorText: readText,
  tinyVersion: readText,
  ifThen: readText,
  identity: readText,
  celebration: readText,
  remindOn: readFlag,
  remindAt: readText,
  remindNotifId: readText,
  goalId: readText,
  goalTitle: readText,
  goal: readText,
});

const readStored = readOnce((habit) => ({
  ...normalizeHabit({
    ...details(habit),
    // Something that follows from the record, so that it is the same habit whenever the app starts.
    id: textOr(habit.id) || `habit_${djb2(JSON.stringify(habit))}`,
    name: readText(habit.name) ?? habit.title,
  }),
  // An old one may not know its day. It was always there.
  createdAt: textOr(habit.createdAt),
}));

/** Reads a stored habit, whoever wrote it. One that needs no repair is returned as it is, without a copy. */
export const readHabit = (value: unknown): Habit | null => (isRecord(value) ? readStored(value) : null);

/** Two habits with the same folded name are the same habit. */
export const normName = (text: string | null | undefined): string => fold(text);

/** Adds a habit, unless there is one with its name already. */
export function addHabit(
  habits: readonly Habit[],
  given: Partial<Habit>,
): { list: Habit[]; id: string | null; added: boolean } {
  const habit = normalizeHabit(given);
  const name = normName(habit.name);
  if (!name || habits.some((known) => normName(known.name) === name)) {
    return { list: [...habits], id: null, added: false };
  }
  return { list: [...habits, habit], id: habit.id, added: true };
}

/** The fields a patch may also clear, with null. */
const CLEARABLE = [
  'anchor',
  'anchorText',
  'tinyVersion',
  'ifThen',
  'identity',
  'celebration',
  'remindOn',
  'remindAt',
  'remindNotifId',
] as const;

type Rhythm = Pick<Habit, 'recurrence' | 'days'>;

const isSame = (one: Rhythm, other: Rhythm) =>
  one.recurrence === other.recurrence && one.days.join() === other.days.join();

/** What a habit remembers once it has another rhythm from today on: the one until now, if it has lasted a day. */
function earlierOf(habit: Habit, next: Rhythm, today: DayKey): Habit['earlier'] {
  const { earlier = [], recurrence, days } = habit;
  const since = earlier.at(-1)?.before ?? beganOn(habit, habit.dates);
  const past = since < today ? [...earlier, { before: today, recurrence, days }] : earlier;
  const last = past.at(-1);
  // Nothing has changed, or it was changed back on the same day.
  const kept = last && isSame(last, next) ? past.slice(0, -1) : past;
  return kept.length ? kept : undefined;
}

function patched(habit: Habit, patch: Partial<Habit>, today: DayKey): Habit {
  const design = CLEARABLE.filter((field) => patch[field] !== undefined).map((field) => [
    field,
    patch[field],
  ]);
  const rhythm = readRhythm({
    recurrence: oneOf(patch.recurrence, KINDS, habit.recurrence),
    days: patch.days ?? habit.days,
  });
  return {
    ...habit,
    name: readText(patch.name) ?? habit.name,
    icon: VALID_HABIT_ICONS.has(patch.icon as string) ? (patch.icon as string) : habit.icon,
    ...rhythm,
    earlier: earlierOf(habit, rhythm, today),
    ...Object.fromEntries(design),
  };
}

export const updateHabit = (
  habits: readonly Habit[],
  id: string,
  patch: Partial<Habit>,
  today: DayKey = dayKey(),
): Habit[] => habits.map((habit) => (habit.id === id ? patched(habit, patch, today) : habit));

export const removeHabit = (
  habits: readonly Habit[],
  id: string,
): { list: Habit[]; removed: Habit | null } => ({
  list: habits.filter((habit) => habit.id !== id),
  removed: habits.find((habit) => habit.id === id) ?? null,
});

export const toggleHabitToday = (
  habits: readonly Habit[],
  id: string,
  { iso }: { iso?: DayKey } = {},
): Habit[] =>
  habits.map((habit) => (habit.id === id ? { ...habit, dates: toggleDate(habit.dates, iso) } : habit));

/** Every day on which any habit was done. A day on which two were done comes twice. */
export const allHabitDates = (habits: readonly Habit[]): DayKey[] => habits.flatMap(({ dates }) => dates);

/** Under what a deleted habit is remembered, so that nothing suggests it again. */
export function tombstoneKey(habit: Partial<Habit> | null | undefined): string | null {
  if (!habit) return null;
  if (habit.seedKey) return `k:${habit.seedKey}`;
  const name = normName(habit.name);
  return name ? `n:${name}` : null;
}
