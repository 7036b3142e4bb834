/*
 * Turns what was asked for tasks, working hours, assignments and courses into writes to the app,
 * in two steps. Each `plan` reads and checks the parameters through `asked`, then returns `say`, a
 * sentence describing the change, together with `run`, which makes it. The actions that write are
 * called only inside `run`, which uses the values `plan` has already settled. `run` answers
 * through `done` with a Spanish text, an English one and the id of the record.
 */
import { dayKey, monthOf } from '#/core/days';
import { round } from '#/core/read';
import { facts } from '#/core/text';
import { dayName } from '#/i18n/dayName';
import { figure, percentText } from '#/i18n/figure';
import { pick } from '#/i18n/pick';
import { t } from '#/i18n/t';
import type { Priority } from '#/rules/work/record';
import { hoursFor } from '#/rules/work/timeBlocks';
import { saveAssignment, saveCourse } from '../actions/study';
import { addTask, logHours } from '../actions/work';
import { done, refuse, type WriteTool } from './tool';

/**
 * Feeds both the `enum:high|normal|low` parameter and the check in `plan`, so the two can't drift
 * apart. `satisfies` rejects an entry that is no `Priority`, but doesn't report a `Priority` that
 * is missing here.
 */
const PRIORITIES = ['high', 'normal', 'low'] as const satisfies Priority[];

export const work: Record<string, WriteTool> = {
  'work.addTask': {
    module: 'work',
    name: { es: 'Añadir una tarea', en: 'Add a task' },
    params: {
      title: 'string',
      projectId: 'string',
      dueDate: 'date',
      priority: `enum:${PRIORITIES.join('|')}`,
    },
    // When no project is told, the task goes to the first active one, else to the first in the
    // list whatever its status. With no projects at all, `project` is undefined and the task is
    // added without one.
    plan(asked, app) {
      const title = asked.need('title', 'task title required');
      const project = asked.has('projectId')
        ? asked.which(app.projects, ({ name }) => name, {
            id: 'projectId',
            why: 'project not found',
            unknown: 'project not found',
            isOpen: ({ status }) => status !== 'done',
          })
        : (app.projects.find(({ status }) => status === 'active') ?? app.projects[0]);
      // Covers the project chosen by default too, which hasn't gone through `which`.
      if (project) asked.as('projectId', project.id);
      const due = asked.dayOrNone('dueDate');
      // `normal` stands in when none is told, and `say` then leaves the priority out.
      const priority = asked.one('priority', PRIORITIES, 'normal');
      return {
        say: facts(
          pick(`Tarea: ${title}`, `Task: ${title}`),
          project?.name,
          due && dayName(due),
          priority !== 'normal' &&
            `${t('work.taskModal.priorityLabel')}: ${t(`work.priority.${priority}`).toLowerCase()}`,
        ),
        run() {
          const task = addTask(app, title, project?.id, 'coach', { due, priority });
          return done(`Tarea "${title}" añadida`, `Task "${title}" added`, task?.id);
        },
      };
    },
  },
  'work.logHours': {
    module: 'work',
    name: { es: 'Registrar horas de trabajo', en: 'Log working hours' },
    params: { hours: 'number', date: 'date', label: 'string' },
    plan(asked, app) {
      const hours = asked.above0('hours', 'hours must be > 0', 'h');
      // Exactly 24 passes, 24.5 doesn't. Being part of `plan`, this comes before anything is
      // logged.
      if (hours > 24) refuse('a day has 24 hours at most');
      const [day, label] = [asked.lastDay('date'), asked.text('label')];
      return {
        say:
          pick(`${figure(hours, 2)} h de trabajo`, `${figure(hours, 2)} h of work`) +
          ` · ${facts(label, dayName(day))}`,
        run() {
          // Without a label the key is left out altogether, rather than passed empty.
          logHours(app, { hours, day, ...(label && { label }) });
          // Read straight after logging, because it relies on the new block being the last in the
          // list.
          const id = app.timeBlocks.at(-1)?.id;
          // The language is given to `figure` explicitly, since both texts are made whichever one
          // is in use.
          const [es, en] = [`${figure(hours, 2, 'es')} h registradas`, `${figure(hours, 2, 'en')} h logged`];
          const inAll = label ? hoursFor(app.timeBlocks, label, monthOf(day)) : 0;
          // With 3 h already under this label that month, logging 2 h makes `inAll` 5, and the sum
          // is told. For the first 2 h it is 2, which would only repeat the figure. Without a
          // label it is 0, so the short answer is given. The month is that of `day`, not today's.
          if (inAll <= round(hours, 2)) return done(es, en, id);
          // Whoever is paid for them asks for the sum at the end of the month: so the talk knows it.
          const isNow = monthOf(day) === monthOf(dayKey());
          return done(
            `${es}, ${figure(inAll, 2, 'es')} h ${isNow ? 'este mes' : 'ese mes'} para ${label}`,
            `${en}, ${figure(inAll, 2, 'en')} h ${isNow ? 'this month' : 'that month'} for ${label}`,
            id,
          );
        },
      };
    },
  },
  'university.addAssignment': {
    module: 'university',
    name: { es: 'Añadir una entrega', en: 'Add an assignment' },
    params: { title: 'string', courseId: 'string', dueDate: 'date', weightPct: 'number' },
    plan(asked, app) {
      const title = asked.need('title', 'assignment title required');
      // Unlike a task's project, a course that isn't told is never filled in: the assignment is
      // saved without one.
      const course = asked.has('courseId')
        ? asked.which(app.courses, ({ name }) => name, {
            id: 'courseId',
            why: 'course not found',
            unknown: 'course not found',
          })
        : null;
      const due = asked.dayOrNone('dueDate');
      // A weight of 0 is treated like none: `say` doesn't mention it and `run` doesn't save it.
      const weightPct = asked.number('weightPct', '%');
      return {
        say: facts(
          pick(`Entrega: ${title}`, `Assignment: ${title}`),
          course?.name,
          due && dayName(due),
          weightPct && pick(`${percentText(weightPct)} de la nota`, `${percentText(weightPct)} of the grade`),
        ),
        run() {
          const id = saveAssignment(app, {
            title,
            source: 'coach',
            ...(course && { courseId: course.id }),
            ...(due && { dueISO: due }),
            ...(weightPct && { weightPct }),
          });
          return done(`Entrega "${title}" añadida`, `Assignment "${title}" added`, id);
        },
      };
    },
  },
  'university.addClass': {
    module: 'university',
    name: { es: 'Añadir una materia', en: 'Add a course' },
    params: { name: 'string', credits: 'number' },
    plan(asked, app) {
      const name = asked.need('name', 'course name required');
      // Credits that aren't told are saved as 0, and `say` mentions them only above 0.
      const credits = asked.number('credits') ?? 0;
      return {
        say: facts(
          pick(`Materia: ${name}`, `Course: ${name}`),
          credits > 0 && pick(`${figure(credits)} créditos`, `${figure(credits)} credits`),
        ),
        run() {
          const id = saveCourse(app, { name, credits, source: 'coach' });
          return done(`Curso "${name}" añadido`, `Course "${name}" added`, id);
        },
      };
    },
  },
};
