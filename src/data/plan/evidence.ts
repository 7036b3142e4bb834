import type { Pair } from '#/i18n/pick';

export type Evidence = { claim: Required<Pair>; source: string };

/** What the numbers of the plan rest on. */
export const EVIDENCE: Record<'energy' | 'training' | 'fasting', Evidence> = {
  energy: {
    claim: {
      es: 'El gasto en reposo se calcula con la ecuación de Mifflin-St Jeor, la que mejor acierta en adultos sanos.',
      en: 'Resting energy follows the Mifflin-St Jeor equation, the closest one for healthy adults.',
    },
    source: 'https://pubmed.ncbi.nlm.nih.gov/2305711/',
  },
  training: {
    claim: {
      es: 'El cuestionario PAR-Q decide si conviene hablar con un médico antes de entrenar fuerte.',
      en: 'The PAR-Q questionnaire tells whether to see a doctor before training hard.',
    },
    source: 'http://eparmedx.com/',
  },
  fasting: {
    claim: {
      es: 'El ayuno intermitente ayuda a algunas personas y está contraindicado en otras.',
      en: 'Intermittent fasting helps some people and is not for others.',
    },
    source: 'https://pubmed.ncbi.nlm.nih.gov/31881139/',
  },
};
