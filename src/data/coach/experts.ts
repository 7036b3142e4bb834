import type { Pair } from '#/i18n/pick';

export type CoachExpert = {
  key: string;
  icon: string;
  name: Pair & { en: string };
  /** Whose knowledge the coach speaks with. */
  persona: 'COACH' | 'NUTRITIONIST' | 'TRAINER' | 'FINANCIAL_ADVISOR';
};

/** One coach, every lens: what a talk can be focused on. */
export const COACH_EXPERTS: readonly CoachExpert[] = [
  { key: 'wellbeing', icon: 'sparkles', name: { es: 'Bienestar', en: 'Wellbeing' }, persona: 'COACH' },
  {
    key: 'nutrition',
    icon: 'nutrition',
    name: { es: 'Nutrición', en: 'Nutrition' },
    persona: 'NUTRITIONIST',
  },
  { key: 'fitness', icon: 'barbell', name: { es: 'Entreno', en: 'Training' }, persona: 'TRAINER' },
  { key: 'finance', icon: 'wallet', name: { es: 'Economía', en: 'Money' }, persona: 'FINANCIAL_ADVISOR' },
  { key: 'vazu', icon: 'leaf', name: { es: 'Vazu', en: 'Vazu' }, persona: 'COACH' },
];
