import { isRecord, readText, textOr } from '#/core/read';
import { capitalise } from '#/core/text';
import { PROTOCOLS } from '#/data/fasting/protocols';
import { pick } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { mustNotFast } from '#/rules/profile/safety';
import { isWorkoutDone } from '#/rules/training/day';
import type { ExerciseDay } from '#/rules/training/record';
import { endFast, planFasting, startFast } from '../actions/fasting';
import { editWorkoutDay, toggleWorkout } from '../actions/training';
import type { AppState } from '../running';
import { type Asked, done, refuse, type WriteTool, weekdayName } from './tool';

/** "Sentadilla 3x10, Plancha 3": a day of the plan keeps its exercises as one text. */
export function exercisesText(value: unknown): string {
  if (!Array.isArray(value)) return textOr(value);
  return value
    .map((item) => {
      if (!isRecord(item)) return textOr(item);
      const [name, sets, reps] = [item.name, item.sets, item.reps].map((part) => readText(part));
      if (!name) return '';
      return sets ? `${name} ${sets}${reps ? `x${reps}` : ''}` : name;
    })
    .filter(Boolean)
    .join(', ');
}

/** Other exercises or another kind of workout are another workout: what was ticked was the old one. */
const anew = (day: ExerciseDay | undefined, edit: Partial<ExerciseDay>): Partial<ExerciseDay> =>
  (edit.exercises !== undefined && edit.exercises !== day?.exercises) ||
  (edit.type !== undefined && edit.type !== day?.type)
    ? { completed: false, completed_at: null }
    : {};

const workoutInWords = ({ type, focus, duration }: Partial<ExerciseDay>): string =>
  [focus || type, duration && `${duration} min`].filter(Boolean).join(', ');

export const canFast = (app: AppState): boolean => !mustNotFast(app.profile, app.miplanIntake);

const fastingCaution = (app: AppState) => (canFast(app) ? undefined : t('fasting.unsafe.body'));

const PROTOCOL_IDS = PROTOCOLS.map(({ id }) => id);

export const training: Record<string, WriteTool> = {
  'exercise.setDay': {
    module: 'exercise',
    name: { es: 'Programar un entreno', en: 'Schedule a workout' },
    params: { day: 'string', type: 'string', focus: 'string', duration: 'number', exercises: 'list' },
    plan(asked, app) {
      const weekday = asked.weekday();
      const workout = {
        type: asked.text('type', 'gym'),
        focus: asked.text('focus'),
        duration: asked.whole('duration', 30),
        exercises: exercisesOf(asked),
      };
      return {
        say:
          pick(`Entreno del ${weekdayName(weekday)}`, `${capitalise(weekdayName(weekday))}’s workout`) +
          `: ${workoutInWords(workout)}`,
        run() {
          editWorkoutDay(app, weekday, { ...workout, ...anew(app.exercise[weekday], workout) });
          return done(`Entreno de ${weekday} programado`, `Workout for ${weekday} scheduled`);
        },
      };
    },
  },
  'exercise.adjustDay': {
    module: 'exercise',
    name: { es: 'Ajustar un entreno', en: 'Adjust a workout' },
    params: { day: 'string', type: 'string', focus: 'string', duration: 'number', exercises: 'list' },
    plan(asked, app) {
      const weekday = asked.weekday();
      const [type, focus, exercises] = [asked.text('type'), asked.text('focus'), exercisesOf(asked)];
      const edit: Partial<ExerciseDay> = {
        ...(type && { type }),
        ...(focus && { focus }),
        ...(asked.number('duration') !== null && { duration: asked.whole('duration', 30) }),
        ...(exercises && { exercises }),
      };
      if (!Object.keys(edit).length) refuse('nothing to adjust');
      const known = app.exercise[weekday];
      return {
        say:
          pick(`Entreno del ${weekdayName(weekday)}`, `${capitalise(weekdayName(weekday))}’s workout`) +
          `: ${workoutInWords(edit) || exercises}`,
        run() {
          editWorkoutDay(app, weekday, { ...edit, ...anew(known, edit) });
          return known
            ? done(`Entreno de ${weekday} ajustado`, `Workout for ${weekday} adjusted`)
            : done(`Entreno de ${weekday} creado`, `Workout for ${weekday} created`);
        },
      };
    },
  },
  'exercise.markDone': {
    module: 'exercise',
    name: { es: 'Dar un entreno por hecho', en: 'Mark a workout as done' },
    params: { day: 'string' },
    plan(asked, app) {
      const weekday = asked.weekday();
      const workout = app.exercise[weekday] ?? refuse('no plan for that day');
      return {
        say:
          pick(
            `Entreno del ${weekdayName(weekday)} hecho`,
            `${capitalise(weekdayName(weekday))}’s workout done`,
          ) + (workout.focus ? ` · ${workout.focus}` : ''),
        run() {
          if (!isWorkoutDone(app.exercise, weekday)) toggleWorkout(app, weekday);
          return done(`Entreno de ${weekday} hecho`, `Workout for ${weekday} done`);
        },
      };
    },
  },
  'fasting.start': {
    module: 'fasting',
    name: { es: 'Empezar un ayuno', en: 'Start a fast' },
    params: {},
    plan(_, app) {
      if (app.fasting.startedAt) refuse('a fast is running already');
      return {
        say: pick('Empezar el ayuno ahora', 'Start fasting now'),
        caution: fastingCaution(app),
        run() {
          startFast(app);
          return done('Ayuno iniciado', 'Fast started', app.fasting.log.at(-1)?.id);
        },
      };
    },
  },
  'fasting.end': {
    module: 'fasting',
    name: { es: 'Terminar el ayuno', en: 'End the fast' },
    params: {},
    plan(_, app) {
      if (!app.fasting.startedAt) refuse('no fast is running');
      return {
        say: pick('Terminar el ayuno ahora', 'End the fast now'),
        run() {
          endFast(app);
          return done('Ayuno terminado', 'Fast ended', app.fasting.log.at(-1)?.id);
        },
      };
    },
  },
  'fasting.setWindow': {
    module: 'fasting',
    name: { es: 'Cambiar la ventana para comer', en: 'Change the eating window' },
    params: { protocol: `string (${PROTOCOL_IDS.join('|')})`, windowStart: 'string', windowEnd: 'string' },
    plan(asked, app) {
      const protocol = asked.one('protocol', PROTOCOL_IDS, '');
      const [start, end] = [asked.time('windowStart'), asked.time('windowEnd')];
      if (!protocol && !start && !end) refuse('nothing to set');
      const hours = [start, end].filter(Boolean).join('–');
      return {
        say: `${pick('Ayuno', 'Fasting')}: ${[protocol, hours].filter(Boolean).join(' · ')}`,
        caution: fastingCaution(app),
        run() {
          const { fasting } = app;
          planFasting(app, {
            protocol: protocol || fasting.protocol,
            windowStart: start ?? fasting.windowStart,
            windowEnd: end ?? fasting.windowEnd,
          });
          return protocol
            ? done(`Ayuno ajustado a ${protocol}`, `Fast adjusted to ${protocol}`)
            : done('Ventana de ayuno ajustada', 'Fasting window adjusted');
        },
      };
    },
  },
};

function exercisesOf(asked: Asked): string {
  return exercisesText(asked.list('exercises')) || asked.text('exercises');
}
