import { addDays, type DayKey, dayKey } from '#/core/days';
import { withPatch } from '#/core/lists';
import { textList, textOr } from '#/core/read';
import { dayWithin, onDay } from '#/i18n/dayName';
import { pick } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { isDoneOn, RECURRENCE, recurrenceText } from '#/rules/agenda/routine';
import { FREEZE_ALLOWANCE, freezeSpent, freezesUsedOf } from '#/rules/habits/freeze';
import {
  addHabit,
  normName,
  toggleHabitToday,
  tombstoneKey,
  updateHabit,
  removeHabit as withoutHabit,
} from '#/rules/habits/habit';
import { newRunFrom, withOldRun, withoutNewRun } from '#/rules/habits/lapse';
import type { Habit } from '#/rules/habits/record';
import {
  buildSeededHabits,
  mergeSeededHabits,
  type SeedAnswers,
  seedDisplayName,
} from '#/rules/habits/seeds';
import { streakInfo } from '#/rules/habits/streak';
import { streakToTell, type Unfitting } from '#/rules/habits/unfit';
import { isHabitOfGone } from '#/rules/today/aboutGone';
import type { DayNow } from '#/rules/today/dayNow';
import type { TransferSummary } from '#/services/transferToast';
import { createStored } from '#/storage/stored';
import { isPartOfDeed, type Live } from '../store';
import { offerUndo } from '../undo';
import { logActivity, noteTick } from './activity';
import { remindAgain } from './news';
import { dropPlanned, tickPlanned } from './planned';

const habitById = (app: Live, id: string): Habit | undefined => app.habits.find((known) => known.id === id);

const bestStreak = (count: number, lng: 'es' | 'en') =>
  t('habits.hero.bestStreak', { lng, streak: t('streaks.days', { lng, count }) });

/** What a tick brought: whether it spent a freeze on yesterday, how many are left, and whether a message tells of a new run. */
export type Ticked = { froze: boolean; freezesLeft: number; isTold: boolean };

type Ticking = Live & { limits?: Unfitting; dayNow?: Pick<DayNow, 'isHardWeek'> };

/** Long enough to read why, and to remember what one wrote. */
const TIME_TO_REGRET_MS = 12_000;

/** A note may have been misread, and a run of months is worth more than the app's reading: one tap brings it back for good. */
function tellNewRun(app: Ticking, id: string, from: DayKey, day: DayKey): void {
  const note = {
    title: t('habits.anew.title', { day: pick(onDay(from), dayWithin(from)) }),
    message: t('habits.anew.note'),
    icon: 'leaf',
    tone: 'success',
    durationMs: TIME_TO_REGRET_MS,
  } as const;
  offerUndo(note, () => {
    const isTicked = isDoneOn(habitById(app, id)?.dates, day);
    // Ticked once more, as if nothing had been written: a freeze may cover yesterday, and the history tells of the whole run.
    if (isTicked) toggleHabit(app, id, day);
    app.setHabits((habits) => withPatch(habits, id, (latest) => withOldRun(latest, from)));
    if (isTicked) toggleHabit(app, id, day);
  });
}

/**
 * Ticks a habit for a day, or takes its tick back (then it answers null). Whoever ticks after one missed day keeps the
 * run: a freeze covers that day. It stays covered when the tick is taken back, so ticking again spends no second one.
 *
 * After a lapse that they have told nothing is covered, and the run begins anew. They hear of it and can take it back. Where
 * nobody would tell them, as when the assistant ticks or all is ticked at once, the run goes on until the next tick.
 */
export function toggleHabit(app: Ticking, id: string, day: DayKey = dayKey()): Ticked | null {
  const habit = habitById(app, id);
  if (!habit) return null;
  const isTicked = !isDoneOn(habit.dates, day);
  const from = isTicked && !isPartOfDeed() ? newRunFrom(habit, app.limits?.lapses, day) : null;
  const freeze = isTicked && !from ? freezeSpent(habit, day) : null;
  const begun = from && { begunAnew: { ...habit.begunAnew, [from]: day } };
  const changed = isTicked ? (begun ?? freeze) : withoutNewRun(habit, day);
  app.setHabits((habits) =>
    toggleHabitToday(changed ? withPatch(habits, id, changed) : habits, id, { iso: day }),
  );
  tickPlanned(app, `habit:${id}`, day, isTicked);
  const now = habitById(app, id) ?? habit;
  const streak = isTicked && !app.dayNow?.isHardWeek ? streakToTell(now, app.limits ?? {}).current : 0;
  noteTick(app, isTicked, `${id}:${day}`, {
    module: 'habits',
    kind: 'habits.complete',
    day,
    title: seedDisplayName(habit) || { es: 'Hábito', en: 'Habit' },
    subtitle: streak > 0 ? { es: bestStreak(streak, 'es'), en: bestStreak(streak, 'en') } : undefined,
    ref: id,
  });
  // Where no run was lost there is nothing to tell.
  const isTold = from !== null && streakInfo(habit, addDays(from, -1)).current > 0;
  if (isTold) tellNewRun(app, id, from, day);
  return isTicked
    ? { isTold, froze: freeze !== null, freezesLeft: Math.max(0, FREEZE_ALLOWANCE - freezesUsedOf(now)) }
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
    app.setHabits((habits) => addHabit(habits, known).list);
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
  const before = app.habits.find((habit) => habit.id === id);
  app.setHabits((habits) => updateHabit(habits, id, edited));
  const after = before && { ...before, ...edited };
  if (after?.remindOn && !(before?.remindOn && before.remindAt === after.remindAt))
    remindAgain(app, isHabitOfGone, { ...after, title: seedDisplayName(after) });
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
  app.setHabits((habits) => withoutHabit(habits, id).list);
  dropPlanned(app, `habit:${id}`);
}

/** The first habits of somebody who has just told what they want of their life. `deletedHabits` must have been read. */
export function seedHabits(app: Live, answers: SeedAnswers): void {
  const deleted = deletedHabits.peek();
  const seeds = buildSeededHabits(answers);
  app.setHabits((habits) => {
    const { habits: merged, added } = mergeSeededHabits(habits, seeds, deleted);
    return added ? merged : habits;
  });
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
