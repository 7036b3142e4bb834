import { pick } from '#/i18n/pick';
import { CORAL } from '#/theme/accents';

export type CoachKey = 'lia' | 'rodad' | 'sol' | 'vera';
export type CoachPersona = { key: CoachKey; name: string; specialtyES: string; specialtyEN: string };

const coach = (key: CoachKey, name: string, specialtyES: string, specialtyEN: string): CoachPersona => ({
  key,
  name,
  specialtyES,
  specialtyEN,
});

/** Who speaks to the user about their plan, each of one part of it. The first stands in wherever nobody is named. */
export const COACHES: readonly CoachPersona[] = [
  coach('lia', 'Zod', 'Nutrición', 'Nutrition'),
  coach('rodad', 'Rodad', 'Entreno', 'Training'),
  coach('sol', 'Vud', 'Ayuno', 'Fasting'),
  coach('vera', 'Dude', 'Hábitos', 'Habits'),
];

export const coachName = (key: CoachKey): string => COACHES.find((one) => one.key === key)?.name ?? '';

export const specialtyOf = ({ specialtyES, specialtyEN }: CoachPersona): string =>
  pick(specialtyES, specialtyEN);

/** What their sign is painted in: relatives of My Plan's colour, where they are at home. */
export const COACH_COLOURS: Readonly<Record<CoachKey, string>> = {
  lia: CORAL.light,
  rodad: '#C0344A',
  sol: '#D9694A',
  vera: '#D94A7E',
};
