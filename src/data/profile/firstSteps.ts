/*
 * Holds short starter suggestions in Spanish and English, in a table with one list for each
 * Intent, and a second table that turns a chosen rhythm into a number of steps. The lists are
 * built once, when the module loads, through step, which keeps the entries compact and leaves out
 * what a suggestion lacks. Nothing here picks or trims: a caller takes a list by intent and a
 * count by rhythm. That count can exceed a single list, as flex gives 6 while each list has two or
 * three steps.
 */
import type { Pair } from '#/i18n/pick';
import type { RouteName } from '../routes';
import type { Intent } from './layout';

/**
 * The texts es and en come from Pair. A step without deeds has nothing here that ties it to the
 * activity log, and one deed may stand under two intents: 'agenda.event.add' belongs to both
 * organizeDay and study.
 */
export type FirstStep = Pair & {
  /**
   * An estimate for this step alone. STEPS_BY_RHYTHM counts steps and doesn't add these up: the
   * three for money take 2 + 5 + 3 = 10 minutes and count as 3.
   */
  minutes: number;
  /** Where it is done. */
  route?: RouteName;
  /** What the activity log calls it: whoever does it there has done the step. */
  deeds?: readonly string[];
};

/**
 * Spreading undefined or 0 adds no key, so a missing route or an empty list of deeds leaves the
 * property out instead of storing undefined or []. The step about the phone and the bed becomes
 * just { minutes: 3, es, en }. Deeds follow the route by position, so the first string after the
 * English text is always taken as the route.
 */
const step = (
  minutes: number,
  es: string,
  en: string,
  route?: RouteName,
  ...deeds: readonly string[]
): FirstStep => ({ minutes, es, en, ...(route && { route }), ...(deeds.length && { deeds }) });

/**
 * How to begin with each thing that somebody wants of the app: small steps, the one that helps most first. The home
 * names them in a sentence, as it does habits, so in Spanish they don't give orders.
 */
export const FIRST_STEPS: Readonly<Record<Intent, readonly FirstStep[]>> = {
  money: [
    step(2, 'Apuntar los gastos de hoy', 'Write down what you spent today', 'Budget', 'budget.expense.add'),
    step(
      5,
      'Poner el ingreso del mes en Economía',
      'Enter your monthly income in Money',
      'Budget',
      'budget.income.add',
      'budget.setup',
    ),
    step(
      3,
      'Apuntar una suscripción de cada mes',
      'Add one subscription you pay every month',
      'Subscriptions',
      'subscriptions.add',
    ),
  ],
  loseWeight: [
    step(2, 'Apuntar una comida de hoy', 'Log one meal from today', 'FoodDiary', 'food.log', 'meals.log'),
    step(3, 'Decidir la cena de mañana', 'Decide tomorrow’s dinner', 'Meals', 'meals.plan'),
    step(
      1,
      'Apuntar el peso de la mañana',
      'Weigh yourself in the morning and log it',
      'Body',
      'body.weight.add',
    ),
  ],
  train: [
    step(3, 'Elegir los días de entreno', 'Choose the days you’ll train', 'Exercise', 'exercise.plan'),
    step(
      15,
      'Hacer un primer entrenamiento corto',
      'Do a first short workout',
      'Exercise',
      'exercise.session',
      'exercise.day.complete',
    ),
    step(2, 'Apuntar las sensaciones al terminar', 'Note how you felt afterwards', 'Exercise'),
  ],
  sleepStress: [
    step(2, 'Hacer una respiración', 'Do a breathing exercise', 'Breathing', 'breathing.session.complete'),
    step(1, 'Apuntar las horas de sueño', 'Log how you slept', 'Sleep', 'sleep.log'),
    step(3, 'Dejar el móvil lejos de la cama una noche', 'Leave your phone away from the bed one night'),
  ],
  organizeDay: [
    step(
      2,
      'Apuntar las tres cosas que importan mañana',
      'Write down the three things that matter tomorrow',
      'Agenda',
      'agenda.tomorrow.three',
    ),
    step(
      3,
      'Pasar a la agenda la próxima cita',
      'Put your next appointment in the agenda',
      'Agenda',
      'agenda.event.add',
    ),
    step(
      2,
      'Elegir un hábito pequeño para cada día',
      'Choose one small habit for every day',
      'Habits',
      'habits.add',
    ),
  ],
  couple: [
    step(2, 'Reservar una noche para los dos', 'Set aside an evening for the two of you', 'Agenda'),
    step(3, 'Compartir la lista de la compra', 'Share your shopping list', 'Shopping'),
    step(1, 'Decir a tu pareja algo que te gustó hoy', 'Tell them one thing you liked today'),
  ],
  study: [
    step(
      25,
      'Hacer un bloque de enfoque de 25 minutos',
      'Do one 25-minute focus block',
      'Focus',
      'focus.block',
    ),
    step(
      3,
      'Apuntar la próxima entrega o reunión',
      'Add your next deadline or meeting',
      'Agenda',
      'agenda.event.add',
      'university.assignment.add',
    ),
    step(
      2,
      'Guardar una nota con lo pendiente',
      'Keep a note of what’s still open',
      'Notes',
      'note.create',
      'note.add',
    ),
  ],
  health: [
    step(3, 'Apuntar las medicinas que tomas', 'Add the medicines you take', 'Meds', 'meds.add'),
    step(
      2,
      'Apuntar la próxima cita médica',
      'Add your next doctor’s appointment',
      'Agenda',
      'health.event.add',
    ),
  ],
};

/** How many steps fit into the time that somebody wants to give. */
export const STEPS_BY_RHYTHM: Readonly<Record<string, number>> = { '5min': 3, '15min': 4, flex: 6 };
