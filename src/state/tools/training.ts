import { addDays, dayKey, mondayOf, readClock, type WeekdayKey, weekdayKey } from '#/core/days';
import { isRecord, readText, textOr } from '#/core/read';
import { capitalise } from '#/core/text';
import { PROTOCOLS } from '#/data/fasting/protocols';
import { onDay } from '#/i18n/dayName';
import { listed } from '#/i18n/listed';
import { inBoth, pick } from '#/i18n/pick';
import { t, tx } from '#/i18n/t';
import { fmtTime } from '#/i18n/time';
import { dailyWindow, protocolText } from '#/rules/fasting/changes';
import { comingDate, isWorkoutDone, MOST_MINUTES, usualDay } from '#/rules/training/day';
import { exerciseNames } from '#/rules/training/energy';
import { DAY_TYPES, type ExerciseDay } from '#/rules/training/record';
import { notFor } from '#/rules/training/spare';
import { bodyCare } from '#/services/therapy/store';
import { endFast, planFasting, startFast } from '../actions/fasting';
import { editWorkoutDay, editWorkoutOnce } from '../actions/training';
import { toggleWorkout } from '../actions/workoutTick';
import type { AppState } from '../running';
import {
  type Asked,
  already,
  cautions,
  done,
  refuse,
  refuseAhead,
  WEEKDAY,
  type WriteTool,
  weekdayName,
} from './tool';

/** "Sentadilla 3x10, Plancha 3": a day of the plan keeps its exercises as one text. */
const exercisesOf = (asked: Asked): string =>
  asked
    .list('exercises')
    .map((item) => {
      if (!isRecord(item)) return textOr(item);
      const [name, sets, reps] = [item.name, item.sets, item.reps].map((part) => readText(part));
      if (!name) return '';
      return sets ? `${name} ${sets}${reps ? `x${reps}` : ''}` : name;
    })
    .filter(Boolean)
    .join(', ');

/**
 * Another kind of workout, another aim or other exercises are another workout: the exercises of the old one go, and so
 * does its tick.
 */
function inItsPlace(day: ExerciseDay | undefined, edit: Partial<ExerciseDay>): Partial<ExerciseDay> {
  const isOther = (['type', 'focus', 'exercises'] as const).some(
    (field) => edit[field] !== undefined && edit[field] !== (day?.[field] ?? ''),
  );
  if (!isOther) return edit;
  return {
    exercises: '',
    ...edit,
    blocks: undefined,
    warmup: undefined,
    finisher: undefined,
    completed: false,
    completed_at: null,
  };
}

/** What a workout takes the place of: "(en vez de Pierna)". */
const insteadOf = (day: ExerciseDay | undefined, edit: Partial<ExerciseDay>): string => {
  const name =
    day && day.type !== 'rest' ? day.focus || tx(`exercise.type.${day.type}`, { defaultValue: '' }) : '';
  return name && name !== edit.focus ? pick(`en vez de ${name}`, `instead of ${name}`) : '';
};

/** Whether the workout that is replaced was done this week: its tick would go with it. */
const lostTick = (app: AppState, weekday: WeekdayKey, edit: Partial<ExerciseDay>): string | undefined =>
  isWorkoutDone(app.exercise, weekday) && inItsPlace(app.exercise[weekday], edit).completed === false
    ? pick(
        'El de esta semana ya está hecho: dejará de constar.',
        'This week’s is done already: it will no longer count.',
      )
    : undefined;

const KIND = `enum:${DAY_TYPES.join('|')}` as const;

/** A kind of workout that the plan doesn't know, as a walk or yoga, is written as the day's focus. */
const aboutKind = (type: string): string =>
  tx(`exercise.type.${type}`, { defaultValue: '' }) ? '' : capitalise(type);

const WORKOUT = {
  day: WEEKDAY,
  type: KIND,
  focus: 'string',
  duration: 'number of minutes',
  exercises: 'list of {name, sets, reps}',
} as const;

const minutesTold = (asked: Asked): number | null =>
  asked.has('duration') ? Math.min(MOST_MINUTES, asked.whole('duration', 30, 'min')) : null;

/** Of a workout only what was told. */
function editTold(asked: Asked): Partial<ExerciseDay> {
  const [type, focus, duration] = [asked.text('type'), asked.text('focus'), minutesTold(asked)];
  const exercises = exercisesOf(asked);
  return {
    ...(type && { type }),
    ...(focus && { focus }),
    ...(duration && { duration }),
    ...(exercises && { exercises }),
  };
}

const workoutInWords = ({ type, focus, duration, exercises }: Partial<ExerciseDay>): string =>
  [focus || (type && tx(`exercise.type.${type}`)), duration && `${duration} min`, exercises]
    .filter(Boolean)
    .join(', ');

export const canFast = (app: AppState): boolean => !app.limits.mustNotFast;

const fastingCaution = (app: AppState) => (canFast(app) ? undefined : t('fasting.unsafe.body'));

const CALM: readonly string[] = ['rest', 'pilates'];

/** No kind of workout is right until a professional has looked at something serious, and hard ones not for everybody. */
function strainCaution(app: AppState, type: string, exercises = ''): string | undefined {
  const { limits, toldOfBody } = app;
  if (type !== 'rest' && limits.mustRest) return t('therapy.restFirst');
  if (limits.mustGoGently && !CALM.includes(type)) return t('exercise.session.gentle');
  const isUnfit = notFor({ care: bodyCare.peek(), told: toldOfBody, limits });
  const unfit = exerciseNames({ exercises }).filter((name) => isUnfit(name));
  return unfit.length ? t('exercise.session.notFor', { exercises: listed(unfit) }) : undefined;
}

const PROTOCOL_IDS = PROTOCOLS.map(({ id }) => id);

export const training: Record<string, WriteTool> = {
  'exercise.setDay': {
    module: 'exercise',
    name: { es: 'Programar un entreno para todas las semanas', en: 'Schedule a workout for every week' },
    params: WORKOUT,
    plan(asked, app) {
      const weekday = asked.weekday();
      const known = usualDay(app.exercise[weekday]);
      const [type, focus] = [asked.text('type'), asked.text('focus')];
      const isOther =
        !known || known.type === 'rest' || (type && type !== known.type) || (focus && focus !== known.focus);
      // "Los lunes, solo 45 minutos" leaves Monday's exercises as they are.
      const workout = isOther
        ? {
            type: type || 'gym',
            focus: focus || aboutKind(type || 'gym'),
            duration: minutesTold(asked) ?? 30,
            exercises: exercisesOf(asked),
          }
        : editTold(asked);
      if (!Object.keys(workout).length) refuse('nothing to change');
      const instead = isOther ? insteadOf(known, workout) : '';
      return {
        say:
          pick(`Entreno de cada ${weekdayName(weekday)}`, `Workout every ${weekdayName(weekday)}`) +
          `: ${workoutInWords(isOther ? workout : { ...known, ...workout })}` +
          (instead && ` (${instead})`),
        caution: cautions(
          strainCaution(app, workout.type ?? known?.type ?? 'gym', workout.exercises),
          lostTick(app, weekday, workout),
        ),
        run() {
          editWorkoutDay(app, weekday, inItsPlace(app.exercise[weekday], workout));
          const day = inBoth(() => weekdayName(weekday));
          return done(`Entreno del ${day.es} programado`, `${day.en}’s workout scheduled`);
        },
      };
    },
  },
  'exercise.adjustDay': {
    module: 'exercise',
    name: { es: 'Cambiar un entreno solo ese día', en: 'Change a workout for that day only' },
    params: WORKOUT,
    plan(asked, app) {
      const weekday = asked.weekdayAhead();
      const known = app.exercise[weekday];
      const type = asked.text('type');
      const isOtherKind = type !== '' && type !== known?.type;
      const focus = asked.text('focus');
      const isOther = isOtherKind || (focus !== '' && focus !== known?.focus);
      const edit: Partial<ExerciseDay> = {
        ...editTold(asked),
        // Another kind of workout needs another focus: a walk would otherwise still be called "leg day".
        ...((focus || isOtherKind) && { focus: focus || aboutKind(type) }),
      };
      if (!Object.keys(edit).length) refuse('nothing to adjust');
      const date = comingDate(weekday);
      // Next week's workout leaves alone what was done this week.
      const isThisWeek = mondayOf(date) === mondayOf(dayKey());
      const { completed, completed_at, ...other } = inItsPlace(known, edit);
      const only = pick(`solo ${onDay(date)}`, `${onDay(date)} only`);
      return {
        say:
          pick(`Entreno del ${weekdayName(weekday)}`, `${weekdayName(weekday)}’s workout`) +
          `: ${workoutInWords(isOther ? edit : { ...known, ...edit })}` +
          ` (${[only, isOther && insteadOf(usualDay(known), edit)].filter(Boolean).join(', ')})`,
        caution: cautions(
          strainCaution(app, type || (known?.type ?? 'gym'), edit.exercises),
          isThisWeek ? lostTick(app, weekday, edit) : undefined,
        ),
        run() {
          const isUnticked = completed === false && isThisWeek;
          editWorkoutOnce(app, weekday, { ...other, ...(isUnticked && { completed, completed_at }) }, date);
          const day = inBoth(() => weekdayName(weekday));
          return known
            ? done(`Entreno del ${day.es} ajustado`, `${day.en}’s workout adjusted`)
            : done(`Entreno del ${day.es} creado`, `${day.en}’s workout created`);
        },
      };
    },
  },
  'exercise.markDone': {
    module: 'exercise',
    name: { es: 'Dar un entreno por hecho', en: 'Mark a workout as done' },
    params: { day: WEEKDAY },
    plan(asked, app) {
      const date = asked.lastDay();
      const weekday = weekdayKey(date);
      const workout = app.exercise[weekday] ?? refuse('no plan for that day');
      if (date > dayKey()) refuseAhead();
      if (date < addDays(dayKey(), -6)) refuse('that was more than a week ago');
      return {
        say:
          pick(`Entreno del ${weekdayName(weekday)} hecho`, `${weekdayName(weekday)}’s workout done`) +
          (workout.focus ? ` · ${workout.focus}` : ''),
        run() {
          const day = inBoth(() => weekdayName(weekday));
          const words = [`Entreno del ${day.es} hecho`, `${day.en}’s workout done`] as const;
          if (isWorkoutDone(app.exercise, weekday, date)) return already(...words);
          // What was trained on Sunday belongs to that week, also if it is told on Monday.
          toggleWorkout(app, weekday, date === dayKey() ? new Date() : new Date(`${date}T12:00`));
          return done(...words);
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
    params: { protocol: `enum:${PROTOCOL_IDS.join('|')}`, windowStart: 'string', windowEnd: 'string' },
    plan(asked, app) {
      const protocol = asked.one('protocol', PROTOCOL_IDS, '');
      const [start, end] = [asked.time('windowStart'), asked.time('windowEnd')];
      if (!protocol && !start && !end) refuse('nothing to set');
      const hours = [start, end].filter(Boolean).map(fmtTime).join('–');
      return {
        say: `${pick('Ayuno', 'Fasting')}: ${[protocol, hours].filter(Boolean).join(' · ')}`,
        caution: fastingCaution(app),
        run() {
          const { fasting } = app;
          const wanted = {
            protocol: protocol || fasting.protocol,
            windowStart: start ?? fasting.windowStart,
            windowEnd: end ?? fasting.windowEnd,
          };
          const window = dailyWindow(wanted);
          const isAt = (minutes: number | undefined, time: string | null) =>
            !time || readClock(time) === minutes;
          const isKept = isAt(window?.eatStart, start) && isAt(window?.eatEnd, end);
          // A protocol sets how long the window is. Hours that don't fit it are a plan of the user's own.
          const isOwn = !isKept && (window !== null || !protocol);
          planFasting(app, isOwn ? { ...wanted, protocol: 'custom' } : wanted);
          const text = inBoth(() => protocolText(app.fasting));
          return protocol
            ? done(`Ayuno ajustado a ${text.es}`, `Fast adjusted to ${text.en}`)
            : done('Ventana de ayuno ajustada', 'Fasting window adjusted');
        },
      };
    },
  },
};
