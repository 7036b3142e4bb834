import { expect, test, vi } from 'vitest';
import { changeLang } from '#/i18n/language';
import { readCleaningTask } from '#/rules/household/chore';
import { readPet } from '#/rules/pets/record';
import { makePlan, PLAN_KINDS } from '#/rules/plan/saved';
import { firstWeekPlan } from '#/rules/profile/firstPlan';
import { bookOf, templateOf } from '#/rules/records/books';
import { lastEntryFor } from '#/rules/training/history';
import { buildSuggestedPlan } from '#/rules/training/suggestedWeek';
import { assistantTalk } from '#/services/assistant/talk';
import { newApp } from '../newApp.fixture';
import { addEvent } from './agenda';
import { addPayment } from './bills';
import { addRegistro } from './books';
import { followLanguage } from './language';
import { fileVisit } from './pets';
import { addStep, fillRoutine } from './selfCare';
import { addTrip, saveForTrip } from './travel';

test('names that the app has given follow the language and come back; what somebody typed stays', async () => {
  vi.useFakeTimers({ now: new Date(2026, 11, 1, 12), toFake: ['Date'] });
  const app = newApp();
  const { state } = app;
  await app.store.load();
  const plan = firstWeekPlan(['money'], '15min')!;
  const sections = [{ heading: 'lun · Pierna', items: ['Sentadilla — 3×12'] }];
  const training = makePlan({ kind: PLAN_KINDS.EXERCISE, title: 'Tu entrenamiento', sections });
  const wished = { diet: 'vegana', goal: 'tener más energía' };
  state.setSavedPlans([
    training,
    makePlan({ kind: PLAN_KINDS.MEALS, title: 'Semana vegana · tener más energía', meta: wished }),
    makePlan({ kind: 'hair', title: 'Rutina de cabello' }),
    { ...plan, steps: [...plan.steps, { id: 'own', task: 'Llamar al banco', done: false }] },
  ]);
  state.setExercise({ ...buildSuggestedPlan(), dom: { type: 'cardio', exercises: 'Bici con Ana 20 km' } });
  const entries = [{ name: 'Sentadilla', restSec: 90, sets: [{ weightKg: 50, reps: 8, rpe: null }] }];
  state.setWorkoutLog([
    { id: 's', date: '2026-05-12T08:00:00.000Z', dayKey: 'mar', focus: 'Pierna', durationMin: 40, entries },
  ]);
  fillRoutine(state, 'face_morning');
  addStep(state, 'face_morning', 'Crema de Ana');
  saveForTrip(state, addTrip(state, { dest: 'Roma', startISO: '2030-05-12' }).id, 600);
  state.setBudget((budget) => ({ ...budget, currency: 'EUR' }));
  addPayment(state, { name: 'Alquiler', amount: 1200, dueISO: '2030-05-01' });
  state.setPets([readPet({ id: 'luna', name: 'Luna' })!]);
  const visit = { petId: 'luna', reason: 'Cojea', doctor: 'Ruiz', clinic: '', code: '' };
  const visitId = fileVisit(state, null, { ...visit, when: new Date(2030, 4, 3, 17) });
  addRegistro(state, bookOf(templateOf('groupDues'), 'Cuotas'));
  state.setCleaning([readCleaningTask({ title: 'Aspirar la casa' })!]);
  addEvent(state, { title: 'Aspirar la casa', date: '2030-05-04T10:00' });
  const spend = {
    toolId: 'money.logExpense',
    params: { amount: 1200, note: 'Sofá' },
    title: 'Gasto de 1200 € · Sofá · Hogar',
  };
  await assistantTalk.set([{ at: Date.now(), who: 'assistant', text: 'Claro.', deeds: [spend] }]);
  const told = () => ({
    plan: state.savedPlans.map(({ title, meta, sections: parts, steps }) => [
      title,
      ...[meta.diet ?? []].flat(),
      ...parts.flatMap(({ heading, items }) => [heading, ...items]),
      ...steps.map(({ task }) => task),
    ]),
    week: state.exercise,
    log: state.workoutLog,
    card: assistantTalk.peek()[0]?.deeds?.[0]?.title.replace(/\s/g, ' '),
    care: state.selfcare.map(({ name }) => name),
    agenda: state.agenda.map(({ title, notes }) => `${title} ${notes}`.trim()),
    books: state.registros.map(({ name, categories }) => [name, ...categories]),
    goals: [...state.financeGoals.map(({ title }) => title), ...state.payments.map(({ name }) => name)],
  });
  const before = told();

  changeLang('en');
  await followLanguage(app, 'es');
  const { plan: steps, week, care, goals, agenda, books, card } = told();
  expect(steps[0]).toEqual(['Your training', 'lun · Legs', 'Squat — 3×12']);
  expect(steps.slice(1, 3)).toEqual([['vegan week · have more energy', 'vegan'], ['Hair routine']]);
  expect(steps[3]).toEqual(expect.arrayContaining(['Your first week', 'Llamar al banco']));
  expect([week.lun?.focus, week.lun?.exercises, week.dom?.exercises]).toEqual([
    'Full body',
    'Squat 3x12, Push-ups 3x8-12, Glute bridge 3x15, Plank 3x30 s',
    'Bici con Ana 20 km',
  ]);
  expect(lastEntryFor(state.workoutLog, 'Squat')).not.toBeNull();
  expect([care[0], care.at(-1)]).toEqual(['Wash your face with lukewarm water', 'Crema de Ana']);
  expect(goals).toEqual(['Trip to Roma', 'Alquiler', 'Savings: trip to Roma']);
  expect(agenda).toEqual([
    '💳 Alquiler €1,200',
    '💳 Savings: trip to Roma $15',
    'Vet · Cojea · Luna Vet: Ruiz',
    'Vacuum the home',
  ]);
  expect(card).toBe('Expense of €1,200 · Sofá · Home');
  expect(books).toEqual([['Dues', 'Dues']]);

  // What the app had noted in the event isn't taken for the user's own words.
  fileVisit(state, visitId, { ...visit, doctor: 'Vega', when: new Date(2030, 4, 3, 17) });
  expect(told().agenda).toContain('Vet · Cojea · Luna Vet: Vega');
  fileVisit(state, visitId, { ...visit, when: new Date(2030, 4, 3, 17) });

  changeLang('es');
  await followLanguage(app);
  expect(told()).toEqual(before);
});
