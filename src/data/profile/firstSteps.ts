import type { Pair } from '#/i18n/pick';
import type { Intent } from './layout';

export type FirstStep = Pair & { minutes: number };

const step = (minutes: number, es: string, en: string): FirstStep => ({ minutes, es, en });

/** How to begin with each thing that somebody wants of the app: small steps, the one that helps most first. */
export const FIRST_STEPS: Readonly<Record<Intent, readonly FirstStep[]>> = {
  money: [
    step(2, 'Apunta lo que has gastado hoy', 'Write down what you spent today'),
    step(5, 'Pon tu ingreso del mes en Economía', 'Enter your monthly income in Money'),
    step(3, 'Apunta una suscripción que pagas cada mes', 'Add one subscription you pay every month'),
  ],
  loseWeight: [
    step(2, 'Apunta una comida de hoy', 'Log one meal from today'),
    step(3, 'Decide la cena de mañana', 'Decide tomorrow’s dinner'),
    step(1, 'Pésate por la mañana y apúntalo', 'Weigh yourself in the morning and log it'),
  ],
  train: [
    step(3, 'Elige qué días vas a entrenar', 'Choose the days you’ll train'),
    step(15, 'Haz un primer entrenamiento corto', 'Do a first short workout'),
    step(2, 'Apunta cómo te sentiste al terminar', 'Note how you felt afterwards'),
  ],
  sleepStress: [
    step(2, 'Respira dos minutos antes de dormir', 'Breathe for two minutes before bed'),
    step(1, 'Apunta cómo has dormido', 'Log how you slept'),
    step(3, 'Deja el móvil lejos de la cama una noche', 'Leave your phone away from the bed one night'),
  ],
  organizeDay: [
    step(2, 'Apunta las tres cosas que importan mañana', 'Write down the three things that matter tomorrow'),
    step(3, 'Pasa a la agenda tu próxima cita', 'Put your next appointment in the agenda'),
    step(2, 'Elige un hábito pequeño para cada día', 'Choose one small habit for every day'),
  ],
  couple: [
    step(2, 'Reservad una noche para vosotros', 'Set aside an evening for the two of you'),
    step(3, 'Compartid la lista de la compra', 'Share your shopping list'),
    step(1, 'Dile algo que te gustó hoy', 'Tell them one thing you liked today'),
  ],
  study: [
    step(25, 'Haz un bloque de enfoque de 25 minutos', 'Do one 25-minute focus block'),
    step(3, 'Apunta tu próxima entrega o reunión', 'Add your next deadline or meeting'),
    step(2, 'Guarda una nota con lo que tienes pendiente', 'Keep a note of what’s still open'),
  ],
  health: [
    step(3, 'Apunta las medicinas que tomas', 'Add the medicines you take'),
    step(2, 'Apunta tu próxima cita médica', 'Add your next doctor’s appointment'),
    step(1, 'Bebe un vaso de agua y márcalo', 'Drink a glass of water and tick it'),
  ],
};

/** How many steps fit into the time that somebody wants to give. */
export const STEPS_BY_RHYTHM: Readonly<Record<string, number>> = { '5min': 3, '15min': 4, flex: 6 };
