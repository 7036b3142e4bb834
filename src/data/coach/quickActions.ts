/*
 * A fixed list of ready-made requests, each pairing a short label with the longer prompt it stands
 * for. The prompts speak as the user to the coach and carry their own limits on length and form,
 * so changing those limits means changing both languages.
 */
import type { Pair } from '#/i18n/pick';

/** One thing the coach does on a tap. */
export type CoachQuickAction = {
  key: string;
  icon: string;
  /**
   * The intersection makes English a required string whatever Pair itself demands, so an entry
   * without it doesn't compile.
   */
  name: Pair & { en: string };
  /** What the coach is asked for. */
  ask: Pair & { en: string };
};

/**
 * Each prompt sets its own length: two or three short sentences for step, five very short ones for
 * calm, three for focus.
 */
export const QUICK_ACTIONS: readonly CoachQuickAction[] = [
  {
    key: 'step',
    icon: 'footsteps-outline',
    name: { es: 'Un paso', en: 'One step' },
    ask: {
      es: 'Dame UN solo paso para ahora, tan pequeño que quepa en cinco minutos, y di en una frase por qué justo ese. Dos o tres oraciones cortas.',
      en: 'Give me ONE single step for right now, small enough for five minutes, and say in one sentence why that one. Two or three short sentences.',
    },
  },
  {
    key: 'calm',
    icon: 'leaf-outline',
    name: { es: 'Calma', en: 'Calm' },
    ask: {
      es: 'Guíame un minuto para bajar revoluciones: respiración o sentidos, paso a paso, sin explicar la teoría. Cinco oraciones muy cortas.',
      en: 'Guide me through one minute to slow down: breath or senses, step by step, without explaining the theory. Five very short sentences.',
    },
  },
  {
    key: 'focus',
    icon: 'compass-outline',
    name: { es: 'Mi día', en: 'My day' },
    ask: {
      es: 'Mira lo que me queda hoy y dime qué haría primero y qué puede esperar, sin lista. Tres oraciones cortas.',
      en: 'Look at what is left of my day and tell me what to do first and what can wait, without a list. Three short sentences.',
    },
  },
];
