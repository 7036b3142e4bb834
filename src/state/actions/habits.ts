import { type DayKey, dayKey } from '#/core/days';
import { withPatch } from '#/core/lists';
import { textList, textOr } from '#/core/read';
import { t } from '#/i18n/t';
import { isDoneOn, isDueOn, RECURRENCE, recurrenceText } from '#/rules/agenda/routine';
import { FREEZE_ALLOWANCE, freezeSpent, freezesUsedOf } from '#/rules/habits/freeze';
import {
  addHabit,
  normName,
  toggleHabitToday,
  tombstoneKey,
  updateHabit,
  removeHabit as withoutHabit,
} from '#/rules/habits/habit';
import type { Habit } from '#/rules/habits/record';
import {
  buildSeededHabits,
  mergeSeededHabits,
  type SeedAnswers,
  seedDisplayName,
} from '#/rules/habits/seeds';
import { streakToTell, type Unfitting } from '#/rules/habits/unfit';
import type { TransferSummary } from '#/services/transferToast';
import { createStored } from '#/storage/stored';
import type { Live } from '../store';
import { forgetAdded, logActivity, noteTick, tickDeed } from './activity';
import { dropPlanned, tickAsked, tickPlanned } from './planned';

const habitById = (app: Live, id: string): Habit | undefined => app.habits.find((known) => known.id === id);

const isNoneOpen = ({ habits }: Live, today: DayKey): boolean =>
  habits.every((habit) => !isDueOn(habit, today) || isDoneOn(habit.dates, today));

/**
 * Changes the habits. The reminder to tick them is done with the last one that was open today, and asks again once another
 * is. Who has ticked the reminder itself isn't asked again with the first of three.
 */
function change(app: Live, update: (habits: Habit[]) => Habit[]): void {
  const today = dayKey();
  const wasDone = isNoneOpen(app, today);
  app.setHabits(update);
  const isDone = isNoneOpen(app, today);
  if (isDone !== wasDone) tickAsked(app, 'habits', today, isDone);
}

const bestStreak = (count: number, lng: 'es' | 'en') =>
  t('habits.hero.bestStreak', { lng, streak: t('streaks.days', { lng, count }) });

/** What a tick brought: whether it spent a freeze on yesterday, and how many are left. */
export type Ticked = { froze: boolean; freezesLeft: number };

/**
 * Ticks a habit for a day, or takes its tick back (then it answers null). Whoever ticks after one missed day keeps the
 * run: a freeze covers that day. It stays covered when the tick is taken back, so ticking again spends no second one.
 */
export function toggleHabit(
  app: Live & { limits?: Unfitting },
  id: string,
  day: DayKey = dayKey(),
): Ticked | null {
  const habit = habitById(app, id);
  if (!habit) return null;
  const isTicked = !isDoneOn(habit.dates, day);
  const freeze = isTicked ? freezeSpent(habit, day) : null;
  change(app, (habits) =>
    toggleHabitToday(freeze ? withPatch(habits, id, freeze) : habits, id, { iso: day }),
  );
  tickPlanned(app, `habit:${id}`, day, isTicked);
  const now = habitById(app, id) ?? habit;
  const streak = isTicked ? streakToTell(now, app.limits ?? {}).current : 0;
  noteTick(app, isTicked, `${id}:${day}`, {
    module: 'habits',
    kind: 'habits.complete',
    day,
    title: seedDisplayName(habit) || { es: 'Hábito', en: 'Habit' },
    subtitle: streak > 0 ? { es: bestStreak(streak, 'es'), en: bestStreak(streak, 'en') } : undefined,
    ref: id,
  });
  return isTicked
    ? { froze: freeze !== null, freezesLeft: Math.max(0, FREEZE_ALLOWANCE - freezesUsedOf(now)) }
    : null;
}

/** Whether another habit is shown under this name. A ready-made one is stored in one language and shown in both. */
function isNameTaken(app: Live, habit: Partial<Habit>, id: string | null = null): boolean {
  const name = normName(seedDisplayName(habit));
  return (
    name !== '' && app.habits.some((other) => other.id !== id && normName(seedDisplayName(other)) === name)
  );
}

/** Adds habits whose names are new, and answers the ids of those. */
export function addHabits(app: Live, habits: readonly Partial<Habit>[]): string[] {
  return habits.flatMap((habit) => {
    if (isNameTaken(app, habit)) return [];
    const { list, id } = addHabit(app.habits, habit);
    const known = id && list.find((added) => added.id === id);
    if (!known) return [];
    change(app, (habits) => addHabit(habits, known).list);
    logActivity(app, () => {
      const rhythm = recurrenceText(known);
      return {
        module: 'habits',
        kind: 'habits.add',
        source: 'user',
        title: seedDisplayName(known),
        subtitle: rhythm,
        detail: {
          [t('habits.field.frequency')]: rhythm,
          ...(known.identity ? { [t('habits.field.name')]: known.identity } : null),
        },
        ref: known.id,
      };
    });
    return known.id;
  });
}

/**
 * Writes the edited fields into the latest version of the habit, or adds a new one without an id. False where another
 * habit has that name: then nothing changes.
 */
export function saveHabit(app: Live, id: string | null, edited: Partial<Habit>): boolean {
  if (!id) return addHabits(app, [edited]).length > 0;
  if (isNameTaken(app, { name: edited.name }, id)) return false;
  const today = dayKey();
  change(app, (habits) => updateHabit(habits, id, edited, today));
  return true;
}

/** Deleted habits, by seed or name: they aren't proposed again. */
export const deletedHabits = createStored<string[]>({
  key: '@gavro:habitsDeleted',
  initial: [],
  read: textList,
});

export function removeHabit(app: Live, id: string): void {
  const { removed } = withoutHabit(app.habits, id);
  const key = tombstoneKey(removed);
  if (key) void deletedHabits.set((keys) => [...new Set([...keys, key])]);
  change(app, (habits) => withoutHabit(habits, id).list);
  dropPlanned(app, `habit:${id}`);
  forgetAdded(app, id);
}

/** The first habits of somebody who has just told what they want of their life. `deletedHabits` must have been read. */
export function seedHabits(app: Live, answers: SeedAnswers): void {
  const deleted = deletedHabits.peek();
  const seeds = buildSeededHabits(answers);
  const before = app.habits;
  app.setHabits((habits) => {
    const { habits: merged, added } = mergeSeededHabits(habits, seeds, deleted);
    return added ? merged : habits;
  });
  if (app.habits !== before) tickDeed(app, 'habits.add');
}

/** The habits that would help with a goal, each as a daily one. */
export function linkedHabitsToHabits(app: Live, names: readonly string[]): TransferSummary {
  const wanted = names.map((name) => textOr(name)).filter(Boolean);
  const ids = addHabits(
    app,
    wanted.map((name) => ({ name, recurrence: RECURRENCE.DAILY, createdVia: 'goal' })),
  );
  return {
    added: ids.length,
    skipped: wanted.length - ids.length,
    messageKey: ids.length ? 'transfer.habitsCreated' : 'transfer.nothingNew',
    targetRoute: 'Habits',
    highlight: ids,
  };
}
