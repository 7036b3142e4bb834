/*
 * Checks that taking back a change reverses only its own part and leaves standing what was written
 * afterwards. Each test builds a fresh state with `newApp`, acts inside `withUndo` or
 * `state.undoable`, usually changes more, then takes back and compares. `withUndo` offers the way
 * back as the action of a toast, while `undoable` returns it as a function. Some tests call that
 * function twice, since a repeated call must change nothing more.
 */
import { expect, test } from 'vitest';
import { addDays, dayKey, HOUR } from '#/core/days';
import { isTickedOn } from '#/rules/agenda/day';
import { type ToastRequest, toastSlot } from '#/services/toast';
import { toggleEvent } from './actions/agenda';
import { setMonth } from './actions/budget';
import { fundGoal, payDebt } from './actions/debtsAndGoals';
import { startFast } from './actions/fasting';
import { logFoodEntries, removeFoodEntry } from './actions/food';
import { toggleHabit } from './actions/habits';
import { changeSchoolPayment } from './actions/household';
import { addToJournal } from './actions/journal';
import { bookExpenses, paySchool } from './actions/money';
import { setMood } from './actions/mood';
import { savePantryItem } from './actions/pantry';
import { drinkWater } from './actions/water';
import { newApp } from './newApp.fixture';
import { withUndo } from './undo';

test('undo puts a removed entry back in its place, and keeps what was added meanwhile', () => {
  const { state } = newApp();
  const notes: ToastRequest[] = [];
  // Collects the toasts, so that the test can press the action of the newest one itself.
  toastSlot.host((note) => void notes.push(note));
  const yesterday = addDays(dayKey(), -1);
  const [, bread] = logFoodEntries(state, [{ name: 'Café' }, { name: 'Pan' }, { name: 'Uvas' }], {
    day: yesterday,
  });
  // A function, because the list has to be read afresh from the state after each step.
  const names = () => state.foodLog[yesterday]!.map(({ name }) => name);
  withUndo(state, 'Pan, fuera', () => removeFoodEntry(state, bread!.id));
  expect([notes.at(-1)?.message, names()]).toEqual(['Pan, fuera', ['Café', 'Uvas']]);
  // Added between removal and undo: restoring the old list whole would lose "Queso", and appending
  // the removed entry would put "Pan" last.
  logFoodEntries(state, [{ name: 'Queso' }], { day: yesterday });
  notes.at(-1)!.action!.onPress();
  expect(names()).toEqual(['Café', 'Pan', 'Uvas', 'Queso']);

  state.setHabits([{ id: 'h', name: 'Leer', dates: [] } as never]);
  withUndo(state, 'Leer', () => toggleHabit(state, 'h'));
  expect([state.habits[0]!.dates, state.activityLog[0]?.kind]).toEqual([[dayKey()], 'habits.complete']);
  notes.at(-1)!.action!.onPress();
  expect(state.habits[0]!.dates).toEqual([]);
  // The habit's log entry goes with its tick. What remains is one entry for each call of
  // `logFoodEntries`, though the first call logged three foods.
  expect(state.activityLog.map(({ kind }) => kind)).toEqual(['food.log', 'food.log']);
});

test('of what counts something, only its own part is taken back; what was written since stays', () => {
  const { state } = newApp();
  const day = dayKey();
  state.setDebts([
    { id: 'd', name: 'Visa', balance: 1000, aprPct: 20, minPayment: 9, dueDay: null, payments: [] },
  ]);
  state.setFinanceGoals([{ id: 'g', title: 'Viaje', target: 900, saved: 100 } as never]);
  savePantryItem(state, { name: 'Arroz', qty: 1, unit: 'kg', category: 'despensa', lowAt: 0 });
  state.setHabits([{ id: 'h', name: 'Leer', dates: [] } as never]);
  // All of these are taken back by a single call. The rice, the debt and the goal existed before,
  // while the milk and the bread are new.
  const takeBack = state.undoable(() => {
    drinkWater(state, 1);
    payDebt(state, 'd', 50);
    fundGoal(state, 'g', 50);
    savePantryItem(state, { name: 'Arroz', qty: 2, unit: 'kg', category: 'despensa', lowAt: 0 });
    savePantryItem(state, { name: 'Leche', qty: 1, unit: 'l', category: 'lacteos', lowAt: 0 });
    savePantryItem(state, { name: 'Pan', qty: 1, unit: 'u', category: 'panaderia', lowAt: 0 });
    addToJournal(state, 'Buen día');
    setMood(state, 3);
    bookExpenses(state, [{ amount: 20, note: 'Cine' }]);
    setMonth(state, { monthlyLimit: 500 });
    logFoodEntries(state, [{ name: 'Café' }]);
  });
  drinkWater(state, 3);
  payDebt(state, 'd', 30);
  fundGoal(state, 'g', 30);
  savePantryItem(state, { name: 'Leche', qty: 3, unit: 'l', category: 'lacteos', lowAt: 0 });
  addToJournal(state, 'Y cena con Ana');
  setMood(state, 5);
  bookExpenses(state, [{ amount: 5, note: 'Pan' }]);
  setMonth(state, { monthlyLimit: 600 });
  logFoodEntries(state, [{ name: 'Pan' }]);
  takeBack();
  // The debt went 1000 − 50 − 30 = 920 and gets its 50 back: 970. The goal went 100 + 50 + 30 =
  // 180 and loses 50: 130. Restoring the old values would give 1000 and 100, dropping the later
  // payments.
  expect([state.water[day], state.debts[0]!.balance, state.financeGoals[0]!.saved]).toEqual([3, 970, 130]);
  // Rice returns to its earlier quantity and the untouched bread disappears. Milk was new as well,
  // but was saved again since, so it stays.
  expect(state.pantry.map(({ name, qty }) => `${name} ${qty}`).sort()).toEqual(['Arroz 1', 'Leche 3']);
  // The later text joined the same note, so the earlier line stays with it.
  expect(state.journal.map(({ note }) => note)).toEqual(['Buen día\nY cena con Ana']);
  expect(state.mood.map(({ score }) => score)).toEqual([5]);
  // The later debt payment and goal funding were booked as expenses of 30 each, beside the 5 for
  // "Pan". `sort()` compares as text, which puts 5 after 30.
  expect(state.budget.expenses.map(({ amount }) => amount).sort()).toEqual([30, 30, 5]);
  expect(state.budget.monthlyLimit).toBe(600);
  // Category totals must follow the expenses: 30 + 30 + 5 = 65, with nothing left of the 50, 50
  // and 20 taken back.
  expect(state.budget.categories.reduce((sum, { spent }) => sum + spent, 0)).toBe(65);
  expect(state.foodLog[day]!.map(({ name }) => name)).toEqual(['Pan']);
});

test('of a daily event, yesterday’s tick is taken back and today’s stays', () => {
  const { state } = newApp();
  const [today, yesterday] = [dayKey(), addDays(dayKey(), -1)];
  state.setAgenda([
    { id: 'e', title: 'Regar', date: `${yesterday}T09:00`, recur: { freq: 'daily' } } as never,
  ]);
  const takeBack = state.undoable(() => toggleEvent(state, 'e', yesterday));
  toggleEvent(state, 'e', today);
  // The second call must not tick yesterday again, as an undo that merely toggled would.
  for (const _ of ['a tap', 'and a second one']) takeBack();
  expect([yesterday, today].map((day) => isTickedOn(state.agenda[0]!, day))).toEqual([false, true]);
});

test('a school payment that was corrected costs nothing once it is taken back', () => {
  const { state } = newApp();
  const saved = { id: 'g', title: 'Excursión', target: 100, saved: 100 };
  state.setFinanceGoals([saved as never]);
  state.setSchool([{ id: 's', title: 'Excursión', amount: 96, category: 'trips', paid: false } as never]);
  bookExpenses(state, [{ amount: 5, note: 'Pan' }]);
  const takeBack = state.undoable(() => paySchool(state, 's'));
  // The correction comes after the payment and outside `undoable`, so the amount of 90 outlives
  // the undo.
  changeSchoolPayment(state, 's', { amount: 90 });
  // The goal of the same title pays for the trip: 100 − 90 leaves 10, following the corrected
  // amount and not the 96 first paid.
  expect([state.budget.expenses.length, state.financeGoals[0]!.saved]).toEqual([2, 10]);
  for (const _ of ['a tap', 'and a second one']) {
    takeBack();
    expect(state.school).toMatchObject([{ amount: 90, paid: false }]);
    expect(state.budget.expenses.map(({ amount }) => amount)).toEqual([5]);
    // Exactly 90 goes back. Returning the original 96 would give 106, and returning 90 on each
    // call would give 190 after the second.
    expect(state.financeGoals[0]!.saved).toBe(100);
  }
});

test('a meal that is taken back leaves a fast ended that another meal has ended, too', () => {
  const { state } = newApp();
  startFast(state, { whenDate: new Date(Date.now() - 9 * HOUR) });
  const eat = (name: string) => state.undoable(() => logFoodEntries(state, [{ name, kcal: 200 }]));
  // Both meals are logged before either is taken back, each with its own undo.
  const [withoutBread, withoutSoup] = [eat('Pan'), eat('Sopa')];
  withoutBread();
  expect([state.foodLog[dayKey()]!.map(({ name }) => name), Boolean(state.fasting.ateISO)]).toEqual([
    ['Sopa'],
    true,
  ]);
  // With no meal left, nothing ends the fast any more, so `ateISO` is cleared. The day's list may
  // be empty or gone; either passes.
  withoutSoup();
  expect([state.foodLog[dayKey()] ?? [], state.fasting.ateISO]).toEqual([[], undefined]);
});
