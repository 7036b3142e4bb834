/*
 * Runs the habit rules on small hand-made records and compares what comes back. Raw input first
 * passes through `normalizeHabit` or `readHabit`; the complete habits then go into the list edits,
 * the run and freeze counts, the heatmap, the hints and the sentence for what is left. The day to
 * judge is handed in as an argument, so runs and gaps come out the same whatever the real date is.
 * The language is the one setting changed for the whole module, and the last test puts it back.
 */
import { expect, onTestFinished, test } from 'vitest';
import { changeLang, type Lang } from '#/i18n/language';
import { last7Days } from '#/rules/agenda/routine';
import { leftInWords } from './dayParts';
import { detectLostStreak, freezeStatus } from './freeze';
import {
  addHabit,
  normalizeHabit,
  readHabit,
  removeHabit,
  toggleHabitToday,
  tombstoneKey,
  updateHabit,
} from './habit';
import { type AreaData, satisfiedToday } from './hints';
import type { Habit } from './record';
import { computeStreak, heatmapData, spendStreakFreeze, streakInfo, streakOfAll } from './streak';

const today = '2026-04-01'; // a Wednesday, three days after the clocks changed

// Days may come as text or numbers: '1' becomes 1, '3' and 3 count once, and 9, -1, 2.5 and ''
// drop out. If no day is left, as with [9], weekly turns into daily, since the habit would
// otherwise never fall due.
test.each([
  ['weekly with odd days', { recurrence: 'weekly', days: ['1', '3', 3, 9, -1, 2.5, ''] }, 'weekly', [1, 3]],
  ['weekly on no day', { recurrence: 'weekly', days: [9] }, 'daily', []],
  ['nothing at all', {}, 'daily', []],
])('a habit that is %s', (_, raw, recurrence, days) => {
  expect(normalizeHabit(raw)).toMatchObject({ recurrence, days, dates: [] });
});

test('a habit of old data is the same one whenever it is read', () => {
  // Each call builds a new object without an id, so equal ids can only come from the content,
  // which `readHabit` hashes. Weekly without days is read as daily here, too.
  const stored = () => readHabit({ title: 'Leer', emoji: 'book', recurrence: 'weekly' });
  expect(stored()).toMatchObject({ name: 'Leer', icon: 'book', recurrence: 'daily', dates: [] });
  expect(stored()!.id).toBe(stored()!.id);
});

test('a habit of the same name is not added twice, a deleted one is remembered by its seed or name', () => {
  const reading = readHabit({ id: 'h', name: 'Leer' })!;
  const meditation = { name: 'Meditación', emoji: 'leaf', dates: ['2026-04-01'] };
  const { list, id: added } = addHabit([reading], meditation);
  const id = added!;
  expect(list[1]).toMatchObject({ icon: 'leaf' });
  // Names are compared folded, without accents, capitals or outer spaces. A name that folds to
  // nothing is refused as well.
  expect(addHabit(list, { name: ' meditacion ' }).added).toBe(false);
  expect(addHabit(list, { name: '  ' }).added).toBe(false);
  // Three rules of a patch: a blank name keeps the old one, weekly without any days falls back to
  // daily, and null is stored in a clearable field, while undefined would leave it alone.
  expect(updateHabit(list, id, { recurrence: 'weekly', name: ' ', remindAt: null })[1]).toMatchObject({
    name: 'Meditación',
    recurrence: 'daily',
    remindAt: null,
  });
  // The day was already ticked, so the toggle takes it out. `list` itself is not changed, which is
  // why the removal below still starts from the full habit.
  expect(toggleHabitToday(list, id, { iso: '2026-04-01' })[1]?.dates).toEqual([]);
  const { removed } = removeHabit(list, id);
  expect([tombstoneKey(removed), tombstoneKey({ seedKey: 'water' }), tombstoneKey({})]).toEqual([
    'n:meditacion',
    'k:water',
    null,
  ]);
});

test('days in a row, over the change of the clocks, with today still open', () => {
  // The 28th stands here twice but counts once: 28 to 31 March make 4. Today is missing and does
  // not end the run.
  const week = ['2026-03-31', '2026-03-30', '2026-03-29', '2026-03-28', '2026-03-28'];
  expect(computeStreak(week, today)).toEqual({ current: 4, longest: 4, lastDate: '2026-03-31' });
  expect(computeStreak(['2026-03-30', '2026-05-01'], today)).toMatchObject({
    current: 0,
    lastDate: '2026-05-01',
  });
  // Only the 31st is missing. The freeze is granted with 0 against 2 and refused with 2 against 2.
  expect(spendStreakFreeze(['2026-03-30'], 0, 2, today)).toBe(true);
  expect(spendStreakFreeze(['2026-03-30'], 2, 2, today)).toBe(false);
});

// 25, 27 and 30 March are a Wednesday, a Friday and a Monday. With the 27th missed, the run
// restarts at 1 and the best stays 2, from the 23rd and 25th. A frozen day counts like a done one:
// two done and one frozen make 3.
test.each([
  ['free days break nothing', ['2026-03-25', '2026-03-27', '2026-03-30'], [], 3, 3],
  ['a missed day does', ['2026-03-23', '2026-03-25', '2026-03-30'], [], 1, 2],
  ['unless a freeze covered it', ['2026-03-25', '2026-03-30'], ['2026-03-27'], 3, 3],
])('a habit of Monday, Wednesday and Friday: %s', (_, dates, frozenDates, current, best) => {
  const habit = { recurrence: 'weekly' as const, days: [1, 3, 5], dates, frozenDates };
  expect(streakInfo(habit, today)).toEqual({ current, best });
});

const MWF = { recurrence: 'weekly' as const, days: [1, 3, 5] };

test('each day is judged by the rhythm that a habit had, and only changes are remembered', () => {
  const dates = ['2026-03-23', '2026-03-25', '2026-03-27', '2026-03-30'];
  const made = '2026-03-20';
  const change = (habit: Habit, patch: Partial<Habit>, day: string) =>
    updateHabit([habit], habit.id, patch, day)[0]!;
  const running = normalizeHabit({ id: 'r', name: 'Correr', ...MWF, dates, createdAt: made });
  const daily = change(running, { recurrence: 'daily' }, today);
  // Judged as daily throughout, the gaps between these dates would break the run. The old rhythm
  // holds for days before `today`, so all 4 count.
  expect(streakInfo(daily, today)).toEqual({ current: 4, best: 4 });
  expect(last7Days(daily, dates, today).map(({ due }) => due)).toEqual(
    [false, true, false, false, true, false, true], // Thursday to Wednesday
  );
  // `earlier` has to survive storage as JSON, or past days would be judged by the new rhythm after
  // a restart.
  expect(readHabit(JSON.parse(JSON.stringify(daily)))).toEqual(daily);
  expect(daily.earlier).toEqual([{ before: today, ...MWF }]);
  // Changed back, or only renamed, nothing is remembered; nor is what a habit was at first on its first day.
  for (const habit of [
    change(daily, MWF, today),
    change(running, { name: 'Trotar' }, today),
    change(running, { recurrence: 'daily' }, made),
  ])
    expect(habit.earlier).toBeUndefined();
  // 30 February is no real day and 'x' no record, so both are dropped. The third entry stays,
  // without its impossible day 9.
  const odd = [{ before: '2026-02-30' }, 'x', { before: today, recurrence: 'weekly', days: [9, 1] }];
  expect(readHabit({ ...daily, earlier: odd })!.earlier).toEqual([
    { before: today, recurrence: 'weekly', days: [1] },
  ]);
});

const NEW = { createdAt: '2026-03-31', dates: ['2026-03-31'] };
// A day on which something was due and nothing done ends the common run, as the 27th does in the
// second row. In the third, the daily habit asks nothing of days before the 31st, so 27, 30 and 31
// March make 3.
test.each([
  ['free days between', [{ ...MWF, dates: ['2026-03-25', '2026-03-27', '2026-03-30'] }], 3],
  ['a day on which one was due, and none done', [{ ...MWF, dates: ['2026-03-25', '2026-03-30'] }], 1],
  ['a daily habit that began yesterday', [{ ...MWF, dates: ['2026-03-27', '2026-03-30'] }, NEW], 3],
])('the run of all habits: %s', (_, habits, days) => {
  const all = habits.map((habit) => normalizeHabit({ createdAt: '2026-03-01', ...habit }));
  expect(streakOfAll(all, today)).toBe(days);
});

test('the heatmap ends with this week and deepens with the run', () => {
  const dates = ['2026-03-29', '2026-03-30', '2026-03-31', '2026-04-01'];
  const { weeks, total, dueTotal, maxStreak } = heatmapData({ dates }, 2, today);
  // The week starts on Sunday the 29th. The first day of the run gives 1, the second and third 2,
  // the fourth 3; days still to come give 0.
  expect(weeks.at(-1)?.map(({ intensity }) => intensity)).toEqual([1, 2, 2, 3, 0, 0, 0]);
  // Due days are counted only up to today: 7 of the first week and 4 of this one make 11.
  expect([weeks.length, total, dueTotal, maxStreak]).toEqual([2, 4, 11, 4]);
  const onMondays = { recurrence: 'weekly' as const, days: [1], dates: ['2026-03-23', '2026-03-30'] };
  expect(heatmapData(onMondays, 2, today)).toMatchObject({ total: 2, dueTotal: 2, maxStreak: 2 });
});

// A name must really mean the activity: "Breakfast" holds "fast" and "aguacate" holds "agua", yet
// neither matches. Water needs a stored goal, and 8 glasses no longer do once an extra of 2 is
// noted for the day. The workout at 22:30 UTC on 31 March belongs to 1 April by local time two
// hours ahead.
test.each<[name: string, data: AreaData, source: string | undefined]>([
  ['Beber 2L de agua', { water: { __goal: 8, '2026-04-01': 8 } }, 'water'],
  ['Beber 2L de agua', { water: { '2026-04-01': 8 } }, undefined],
  ['Breakfast without phone', { fasting: { log: [{ type: 'fast', dateISO: '2026-04-01' }] } }, undefined],
  ['Comer aguacate', { water: { __goal: 8, '2026-04-01': 8 } }, undefined],
  ['Water the plants', { water: { __goal: 8, '2026-04-01': 8 } }, undefined],
  ['Paseo diario', { journal: [{ dateISO: '2026-04-01', good: [], note: 'Bien' }] }, undefined],
  ['Mi diario', { journal: [{ dateISO: '2026-04-01', good: [], note: 'Bien' }] }, 'journal'],
  ['Estirar la espalda después de entrenar', { workoutLog: [{ date: '2026-04-01' }] }, undefined],
  ['Escribir a alguien', { journal: [{ dateISO: '2026-04-01', good: [], note: 'Bien' }] }, undefined],
  ['Escribir a diario', { journal: [{ dateISO: '2026-04-01', good: [], note: 'Bien' }] }, 'journal'],
  ['Beber agua', { water: { __goal: 8, '2026-04-01': 8, '__extra:2026-04-01': 2 } }, undefined],
  [
    'Respirar hondo',
    { activityLog: [{ kind: 'breathing.session.complete', createdAt: '2026-04-01T08:00:00+02:00' }] },
    'breathing',
  ],

  ['Meditar y escribir', { journal: [{ dateISO: '2026-04-01', good: [' '], note: 'Bien' }] }, 'journal'],
  ['Entrenar fuerza', { workoutLog: [{ date: '2026-03-31T22:30:00.000Z' }] }, 'exercise'],
  ['Train for half an hour', { workoutLog: [{ date: '2026-04-01T08:30:00.000Z' }] }, 'exercise'],
])('«%s» with %j is offered from %s', (name, data, source) => {
  const habit = normalizeHabit({ name });
  expect(satisfiedToday([habit], data, today)[0]?.source).toBe(source);
  // Once ticked for the day, the same habit is not offered, whatever the data says.
  expect(satisfiedToday([{ ...habit, dates: ['2026-04-01'] }], data, today)).toEqual([]);
});

/**
 * `more` is spread last, so a row can replace the daily rhythm.
 */
const daily = (more: object) => normalizeHabit({ name: 'Leer', recurrence: 'daily', ...more });
const FRI_TO_SUN = ['2026-03-27', '2026-03-28', '2026-03-29'];

// Judged on Tuesday the 31st, so the gap in question is Monday the 30th. It can be bridged only if
// it was due, is not frozen and follows a kept due day. For the weekdays habit that is Friday, as
// the weekend is skipped, and the run at stake is 2.
test.each([
  ['a missed day after a kept one', { dates: FRI_TO_SUN }, true, 3],
  ['two missed days', { dates: FRI_TO_SUN.slice(0, 2) }, false, 0],
  ['a day on which nothing was due', { dates: FRI_TO_SUN, recurrence: 'weekly', days: [0] }, false, 0],
  ['a Monday after a working week', { dates: ['2026-03-26', '2026-03-27'], recurrence: 'weekdays' }, true, 2],
  ['a day that a freeze has covered', { dates: FRI_TO_SUN, frozenDates: ['2026-03-30'] }, false, 0],
])('%s can be bridged: %s', (_, more, gapToday, lost) => {
  const tuesday = '2026-03-31';
  const habit = daily(more);
  expect([freezeStatus(habit, tuesday).gapToday, detectLostStreak(habit, tuesday)]).toEqual([gapToday, lost]);
});

// Spanish lowers the first letter of the name inside the sentence; English keeps it, as "Spanish"
// needs its capital. Late in the evening the wording changes from what is missing to what is
// unmarked.
test.each<[Lang, name: string, hour: number, said: string]>([
  ['es', 'Leer un rato', 12, 'Te falta leer un rato.'],
  ['es', 'Leer un rato', 22, 'Sin marcar: leer un rato.'],
  ['en', 'Spanish lesson', 12, 'Still to do: Spanish lesson.'],
])('what is left of the day, in %s: "%s" at %i', (lang, name, hour, said) => {
  changeLang(lang);
  // Registered before the assertion, so that Spanish returns even when it fails.
  onTestFinished(() => void changeLang('es'));
  expect(leftInWords([daily({ name })], new Date(2026, 3, 1, hour))).toBe(said);
});
