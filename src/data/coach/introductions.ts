/*
 * Static text, Spanish and English side by side, looked up by coach key. Role and description
 * address the user, while the question is worded as the user would put it to the coach. Nothing
 * here picks a language, so whoever reads an entry chooses between the Es and En fields.
 */
import type { CoachKey } from './coaches';

export type CoachIntroduction = {
  roleEs: string;
  roleEn: string;
  whatEs: string;
  whatEn: string;
  /**
   * A sample in the user's own voice, such as "Can you swap my dinner?" for lia, so it must stay
   * within what that coach's description offers.
   */
  askEs: string;
  askEn: string;
};

/** How the coaches are presented to somebody who doesn't know them: who they are, what they do, what to ask. */
export const COACH_INTRODUCTIONS: Readonly<Record<CoachKey, CoachIntroduction>> = {
  lia: {
    roleEs: 'Tu nutricionista',
    roleEn: 'Your nutritionist',
    whatEs: 'Ajusta tus comidas a tu meta y cambia el plato que no te apetece.',
    whatEn: 'Fits your meals to your goal and swaps the dish you don’t fancy.',
    askEs: '¿Me cambias la cena?',
    askEn: 'Can you swap my dinner?',
  },
  rodad: {
    roleEs: 'Tu entrenador',
    roleEn: 'Your trainer',
    whatEs: 'Adapta el entreno al tiempo y al material que tienes hoy.',
    whatEn: 'Fits the workout to the time and the gear you have today.',
    askEs: '¿Lo hacemos más corto?',
    askEn: 'Can we make it shorter?',
  },
  sol: {
    roleEs: 'Tu coach de ayuno',
    roleEn: 'Your fasting coach',
    whatEs: 'Te explica qué pasa en tu cuerpo y ajusta las horas contigo.',
    whatEn: 'Explains what happens in your body and adjusts the hours with you.',
    askEs: '¿Qué es la autofagia?',
    askEn: 'What is autophagy?',
  },
  vera: {
    roleEs: 'Tu coach de hábitos',
    roleEn: 'Your habits coach',
    whatEs: 'Te ayuda a mantener la racha y a cambiar el hábito que no cuaja.',
    whatEn: 'Helps you keep your streak and change the habit that won’t stick.',
    askEs: '¿Por qué estos hábitos?',
    askEn: 'Why these habits?',
  },
};
