import { expect, test } from 'vitest';
import { freeTimeOn, takenOn } from '#/rules/agenda/freeTime';
import { readProject, readTimeBlock, type WorkProject } from './record';
import { isActive, openTasks, workFocusSummary, workLoad } from './tasks';
import { dayPlan, hoursFor, minutesOf, overlaps, proposedBlock, workedTimes } from './timeBlocks';
import { typedTask } from './typedTask';

const TODAY = '2026-05-12';

const project = (tasks: object[], more = {}): WorkProject =>
  readProject({ id: 'p', name: 'Web', tasks, ...more })!;
const titles = (items: { title: string }[]) => items.map(({ title }) => title).join(' ');

test.each([
  ['Enviar la factura el viernes', 'Enviar la factura', '2026-05-15'],
  ['Send the invoice by Friday', 'Send the invoice', '2026-05-15'],
  ['Enviar la factura hoy', 'Enviar la factura', TODAY],
  ['Llamar a Ana mañana a las 10', 'Llamar a Ana mañana a las 10', '2026-05-13'],
  ['Preparar la reunión del lunes', 'Preparar la reunión del lunes', null],
  ['Prepare Monday meeting', 'Prepare Monday meeting', null],
  ['Revisar el correo cada lunes', 'Revisar el correo cada lunes', null],
  ['Capítulos 3-4', 'Capítulos 3-4', null],
  ['Mañana', 'Mañana', null],
])('the task “%s”', (line, title, due) =>
  expect(typedTask(line, new Date(`${TODAY}T09:41`))).toEqual({ title, due }),
);

test.each([
  [
    'what is urgent hides what can wait',
    [
      { title: 'A', priority: 'alta' },
      { title: 'B', dueISO: '2026-05-19' },
    ],
    'A',
    'B',
  ],
  [
    'late before today, today before an important task without a day',
    [
      { title: 'A', priority: 3 },
      { title: 'B', dueISO: TODAY },
      { title: 'C', dueISO: '2026-05-11' },
    ],
    'C B A',
    'C B',
  ],
  [
    'a deadline in seconds, as others write it',
    [{ title: 'A', deadline: Date.parse(`${TODAY}T12:00`) / 1000 }],
    'A',
    'A',
  ],
  ['nothing that is done', [{ title: 'A', dueISO: TODAY, done: true }], '', ''],
])('the focus of a day: %s', (_, tasks, focus, due) => {
  const summary = workFocusSummary([project(tasks)], TODAY);
  expect([titles(summary.focus), titles(summary.due)]).toEqual([focus, due]);
});

test('with one of 200 tasks open a project is not finished', () => {
  const tasks = Array.from({ length: 200 }, (_, at) => ({ id: `${at}`, title: 'x', done: at > 0 }));
  expect([isActive(project(tasks)), openTasks([project(tasks)])]).toEqual([true, 1]);
  expect(isActive(project(tasks, { status: 'done' }))).toBe(false);
});

test('a due day that was taken away does not come back under an older name', () => {
  const [task] = project([{ id: 't', title: 'A', dueDate: TODAY }]).tasks;
  expect(task).toEqual({ id: 't', title: 'A', done: false, dueISO: TODAY });
});

test('the load names the fullest day ahead, and late work has a column of its own', () => {
  const on = (dueISO: string) => ({ title: dueISO, dueISO });
  const tasks = [
    on('2026-05-01'),
    on(TODAY),
    on(TODAY),
    on('2026-05-14'),
    on('2026-05-15'),
    on('2026-05-15'),
  ];
  const load = workLoad(workFocusSummary([project(tasks)], TODAY).due, TODAY);
  expect(load).toMatchObject({ overdue: 1, heaviest: { day: '2026-05-15', count: 2 } });
  expect(load.days.map(({ count }) => count)).toEqual([2, 0, 1, 2, 0, 0, 0]);
});

const block = (start: string, end: string, dateISO = TODAY) => ({
  id: start,
  dateISO,
  start,
  end,
  label: '',
});

test('blocks leave the room between them, and those that only touch do not cross', () => {
  const [a, b, c] = [block('09:00', '10:00'), block('10:00', '11:00'), block('09:30', '11:00')];
  expect([overlaps(a, b), overlaps(a, c), minutesOf(block('22:00', '01:00'))]).toEqual([false, true, 0]);
  expect(dayPlan([b, block('08:00', '09:00', '2026-05-11'), a], TODAY)).toEqual([a, b]);
});

test.each([
  ['07:00', ['08:00–09:00', '11:00–13:00', '14:00–22:00']],
  ['12:00', ['12:00–13:00', '14:00–22:00']],
  ['23:00', []],
])('at %s blocks and the agenda leave room for work, also within its hours', (time, free) => {
  const busy = {
    timeBlocks: [block('09:00', '10:00'), block('09:30', '11:00'), block('15:00', '16:00', '2026-05-11')],
    agenda: [{ title: 'Comida', date: `${TODAY}T13:00`, durationMin: 60 }],
    personalization: { workHours: { enabled: true, startMin: 540, endMin: 1020 } },
  };
  const options = { now: new Date(`${TODAY}T${time}`), buffer: 0 };
  const slots = freeTimeOn(busy, { ...options, atWork: true });
  expect(slots.map(({ start, end }) => `${start}–${end}`)).toEqual(free);
  expect(freeTimeOn(busy, options).map(({ start }) => start)).toEqual(
    { '07:00': ['08:00', '17:00'], '12:00': ['17:00'] }[time] ?? [],
  );
});

test('late in the evening a block ends with the day, and hours worked never begin before it', () => {
  expect(proposedBlock(new Date(`${TODAY}T23:20`))).toEqual({ start: '23:00', end: '23:59' });
  const now = new Date(`${TODAY}T12:00`);
  expect(workedTimes(2.5, TODAY, now)).toEqual({ start: '09:30', end: '12:00' });
  expect(workedTimes(14, TODAY, now)).toEqual({ start: '00:00', end: '14:00' });
  expect(workedTimes(8, '2026-05-11', now)).toEqual({ start: '09:00', end: '17:00' });
});

test('hours that were planned and then noted are paid once, and planned ones when they are over', () => {
  const block = (day: number, rest: object) =>
    readTimeBlock({ dateISO: `2026-05-${day}`, start: '16:00', end: '18:00', label: 'Marta', ...rest })!;
  const blocks = [block(11, {}), block(11, { hours: 2.5 }), block(12, {}), block(20, {})];
  expect(hoursFor(blocks, 'marta', '2026-05', new Date('2026-05-12T19:00'))).toBe(4.5);
});

test.each([
  ['in the term', '2026-06-01', 1],
  ['on the day of the final exam', '2026-06-08', 1],
  ['after it', '2026-06-15', 1],
  ['on Labor Day', '2026-09-07', 1],
])('a course on Mondays has its class %s', (_, day, count) => {
  const assignments =
    day < '2026-09' ? [{ courseId: 'c', title: 'Examen final', dueISO: '2026-06-08', done: true }] : [];
  const courses = [
    { id: 'c', name: 'Física', schedule: [{ day: 'lun' as const, start: '19:00', end: '21:00' }] },
  ];
  expect(takenOn({ courses, assignments, profile: { country: 'US' } }, day)).toHaveLength(count);
});
