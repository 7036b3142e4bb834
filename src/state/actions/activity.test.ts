import { beforeEach, expect, test, vi } from 'vitest';
import { addDays, lastDays } from '#/core/days';
import { formOf } from '#/rules/habits/goal';
import { makePlan } from '#/rules/plan/saved';
import { daysDone } from '#/rules/today/feed';
import { newApp } from '../newApp.fixture';
import type { AppState } from '../running';
import { addEvent, deleteEvent, toggleEvent } from './agenda';
import { advanceGoal, saveGoal, toggleGoalDone } from './goals';
import { addHabits, removeHabit, toggleHabit } from './habits';
import { addHealthEvent, removeHealthEvent } from './health';
import { addSchoolPayment } from './household';
import { bookIncome } from './ledger';
import { removeMedication, saveMedication, toggleDose } from './medication';
import { bookExpenses, paySchool, unpaySchool } from './money';
import { addQuickNote, deleteNote, saveNote } from './notes';
import { addReminder, removeReminder } from './reminders';
import { savePlan, togglePlanStep } from './savedPlans';
import { addStep, removeStep, toggleStep } from './selfCare';
import { removeAssignment, removeCourse, saveAssignment, saveCourse, toggleAssignment } from './study';
import { deleteMovement } from './wealth';
import { addProject, addTask, removeProject, removeTask, toggleTask } from './work';

const TODAY = '2026-05-12';
const at = (day: string, time = '10:00') => vi.setSystemTime(new Date(`${day}T${time}`));
beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date'] });
  at(TODAY);
});

const told = ({ doneThisWeek }: AppState) => doneThisWeek.map(({ title }) => title);

/** Adds something, and answers how it is deleted on its own screen. */
type Mistake = [string, (app: AppState) => () => void];

test.each<Mistake>([
  [
    'an event that was ticked',
    (app) => {
      const event = addEvent(app, { title: 'Dentista', date: `${TODAY}T17:00` })!;
      toggleEvent(app, event.id);
      return () => deleteEvent(app, event);
    },
  ],
  [
    'an expense',
    (app) => {
      const [entry] = bookExpenses(app, [{ amount: 43, note: 'Mercadona', category: 'comida' }]).added;
      return () => deleteMovement(app, { kind: 'expense', entry } as never, 'Mercadona');
    },
  ],
  [
    'an income',
    (app) => {
      const entry = bookIncome(app, { amount: 120, source: 'extra', note: 'Wallapop', recurring: false });
      return () => deleteMovement(app, { kind: 'income', entry } as never, 'Wallapop');
    },
  ],
  [
    'a school payment that wasn’t paid',
    (app) => {
      addSchoolPayment(app, {
        title: 'Excursión',
        amount: 25,
        category: 'trips',
        dueDate: '',
        childId: null,
      });
      const { id } = app.school[0]!;
      paySchool(app, id);
      return () => unpaySchool(app, id);
    },
  ],
  [
    'a birthday',
    (app) => {
      const { id } = addReminder(app, { kind: 'birthday', title: 'Ana', month: 3, day: 14 })!;
      return () => removeReminder(app, id);
    },
  ],
  [
    'an appointment of Health that was ticked',
    (app) => {
      addHealthEvent(app, { title: 'Dermatólogo', whenISO: `${TODAY}T17:00` });
      toggleEvent(app, app.agenda[0]!.id);
      return () => removeHealthEvent(app, app.healthEvents[0]!.id);
    },
  ],
  [
    'the same, deleted in the agenda',
    (app) => {
      addHealthEvent(app, { title: 'Dermatólogo', whenISO: `${addDays(TODAY, 3)}T17:00` });
      return () => deleteEvent(app, app.agenda[0]!);
    },
  ],
  [
    'a habit that was ticked',
    (app) => {
      const [id = ''] = addHabits(app, [{ name: 'Leer' }]);
      toggleHabit(app, id);
      return () => removeHabit(app, id);
    },
  ],
  [
    'a medicine that was ticked',
    (app) => {
      saveMedication(app, 'm', { name: 'Hierro', times: [{ hour: 8, minute: 0 }] });
      toggleDose(app, 'm', '08:00');
      return () => removeMedication(app, 'm');
    },
  ],
  [
    'a step of care that was ticked',
    (app) => {
      addStep(app, 'face_night', 'Crema');
      const { id } = app.selfcare[0]!;
      toggleStep(app, id);
      return () => removeStep(app, id);
    },
  ],
  [
    'two notes',
    (app) => {
      saveNote(app, { title: 'Regalos', body: '', pinned: false });
      saveNote(app, { ...app.notes[0]!, body: 'Ana: libro' });
      addQuickNote(app, 'Leche');
      return () => app.notes.map(({ id }) => deleteNote(app, id));
    },
  ],
  [
    'a course with its exam, and an essay',
    (app) => {
      const courseId = saveCourse(app, { name: 'Álgebra' });
      saveAssignment(app, { title: 'Examen', courseId });
      const id = saveAssignment(app, { title: 'Ensayo' });
      toggleAssignment(app, id);
      return () => [removeCourse(app, courseId), removeAssignment(app, id)];
    },
  ],
  [
    'a project with its tasks',
    (app) => {
      const { id } = addProject(app, 'Web');
      const [first, other] = ['Portada', 'Textos'].map((title) => addTask(app, title, id)!.id);
      toggleTask(app, id, first!);
      return () => [removeTask(app, id, other!), removeProject(app, id)];
    },
  ],
])('%s, added by mistake and deleted, was never done; deleted on a later day, it was', (_, add) => {
  const app = newApp().state;
  add(app)();
  expect([app.activityLog, told(app)]).toEqual([[], []]);
  const remove = add(app);
  const before = told(app);
  at(addDays(TODAY, 1));
  remove();
  expect(told(app)).toEqual(expect.arrayContaining(before.filter((title) => title !== 'Hierro')));
  expect(before.length).toBeGreaterThan(0);
});

test('what was ticked stays done when its medicine and its habit are over, without the name of the medicine', () => {
  const app = newApp().state;
  const days = lastDays(TODAY, 7);
  at(addDays(TODAY, -20));
  saveMedication(app, 'm', { name: 'Amoxicilina', dose: '500 mg', times: [{ hour: 22, minute: 0 }] });
  const [habit = ''] = addHabits(app, [{ name: 'Leer' }]);
  for (const day of days.slice(0, -1)) {
    // The evening's pill, taken after midnight, is still that of the evening.
    at(addDays(day, 1), '00:30');
    toggleDose(app, 'm', '22:00', day);
  }
  toggleHabit(app, habit);
  toggleDose(app, 'm', '22:00', days[0]);
  const runs = () => daysDone([], app.doneThisWeek, TODAY);
  const before = runs();
  expect(before).toEqual(days.slice(1).reverse());
  const count = app.doneThisWeek.length;
  removeMedication(app, 'm');
  removeHabit(app, habit);
  expect([runs(), app.doneThisWeek.length]).toEqual([before, count]);
  expect(new Set(told(app))).toEqual(new Set(['Medicamento', 'Leer']));
  expect(JSON.stringify(app.doneThisWeek)).not.toMatch(/500 mg|Amoxicilina/);
});

test.each<[string, (app: AppState) => () => void]>([
  [
    'a goal',
    (app) => {
      const id = saveGoal(app, null, { ...formOf(null), title: 'Aprender inglés' });
      advanceGoal(app, id);
      return () => toggleGoalDone(app, id);
    },
  ],
  [
    'a task',
    (app) => {
      const { id } = addProject(app, 'Web');
      const task = addTask(app, 'Portada', id)!;
      return () => toggleTask(app, id, task.id);
    },
  ],
  [
    'an assignment',
    (app) => {
      const id = saveAssignment(app, { title: 'Ensayo' });
      return () => toggleAssignment(app, id);
    },
  ],
  [
    'a step of a plan',
    (app) => {
      savePlan(app, makePlan({ kind: 'habits', steps: [{ id: 's', task: 'Cenar pronto' }] }));
      return () => togglePlanStep(app, app.savedPlans[0]!.id, 's');
    },
  ],
])('a day on which only %s was ticked counts, until the tick is taken back', (_, add) => {
  const app = newApp().state;
  const tick = add(app);
  const before = told(app);
  tick();
  expect(told(app)).toHaveLength(before.length + 1);
  tick();
  expect(told(app)).toEqual(before);
});
