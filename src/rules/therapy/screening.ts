import type { Pair } from '#/i18n/pick';
import type { TherapyAssessment } from './record';

const LEVELS = ['ok', 'caution', 'block', 'emergency'] as const;
export type ScreeningLevel = (typeof LEVELS)[number];

export type TherapyScreeningResult = {
  allowed: boolean;
  level: ScreeningLevel;
  /** The flags that speak against exercises, in the order of the rules. */
  blockedBy: string[];
  /** Regions that must be left alone. */
  restrictedRegions: readonly string[];
  referral: Pair | null;
};

type RedFlag = {
  id: string;
  level: ScreeningLevel;
  holds: (told: TherapyAssessment) => boolean;
  /** The whole body has to rest, not only the spot that hurts. */
  isWhole: boolean;
};

/** Signs of an illness or an emergency, for which no exercise of any muscle is right. */
const WHOLE = [
  'cauda_equina_signs',
  'chest_pain',
  'fever_systemic',
  'night_sweats',
  'unexplained_weight_loss',
  'anticoagulant_with_swelling',
];

const flag = (id: string, level: ScreeningLevel, holds: RedFlag['holds']): RedFlag => ({
  id,
  level,
  holds,
  isWhole: WHOLE.includes(id),
});

/** From this pain on, exercises at home are no longer the right thing. */
export const SEVERE = 7;
const PERSISTENT_WEEKS = 2;

/** What speaks against exercises at home, and how strongly. The order is that in which the reasons are named. */
export const THERAPY_RED_FLAGS: readonly RedFlag[] = [
  flag('cauda_equina_signs', 'emergency', (told) => told.incontinence && told.bilateralPain),
  flag('chest_pain', 'emergency', ({ systemic }) => systemic.includes('chest_pain')),
  flag('severe_pain', 'block', ({ severity }) => (severity ?? 0) >= SEVERE),
  flag('radiating_pain', 'block', ({ neuro }) => neuro.includes('radiating')),
  flag('numbness', 'block', ({ neuro }) => neuro.includes('numbness')),
  flag('tingling', 'block', ({ neuro }) => neuro.includes('tingling')),
  flag('progressive_weakness', 'block', ({ neuro }) => neuro.includes('weakness')),
  flag('night_pain', 'block', ({ nightPain }) => nightPain),
  flag('fever_systemic', 'block', ({ systemic }) => systemic.includes('fever')),
  flag('night_sweats', 'block', ({ systemic }) => systemic.includes('night_sweats')),
  flag('unexplained_weight_loss', 'block', ({ systemic }) => systemic.includes('weight_loss')),
  flag('persistent_swelling', 'block', (told) => told.swelling && told.swellingWeeks >= PERSISTENT_WEEKS),
  flag('recent_trauma_severe', 'block', ({ history }) => history.includes('recent_trauma')),
  flag(
    'anticoagulant_with_swelling',
    'block',
    (told) => told.history.includes('anticoagulants') && told.swelling,
  ),
  flag('active_cancer', 'block', ({ history }) => history.includes('active_cancer')),
  flag('immunocompromised', 'block', ({ history }) => history.includes('immunocompromised')),
  flag('pregnancy_restricted_zone', 'caution', ({ history }) => history.includes('pregnant')),
];

export const THERAPY_PREGNANCY_RESTRICTED: readonly string[] = ['lumbar', 'abdomen', 'sacrum'];

const REFERRALS: Record<ScreeningLevel, Pair | null> = {
  ok: null,
  caution: {
    es: 'PRECAUCIÓN: Basado en tu información médica, esta función tiene limitaciones. Procede con cuidado. Si sientes cualquier molestia nueva o empeoramiento, detén inmediatamente.',
    en: 'CAUTION: Based on your medical information, this feature has limitations. Proceed carefully. If you feel any new discomfort or worsening, stop immediately.',
  },
  block: {
    es: 'ATENCIÓN: Hemos detectado síntomas que requieren evaluación profesional. No es seguro continuar con la terapia muscular en este momento. Por favor, consulta a un fisioterapeuta o médico antes de usar esta función.',
    en: 'ALERT: We detected symptoms that require professional evaluation. It is not safe to continue with muscle therapy at this time. Please consult a physical therapist or doctor before using this feature.',
  },
  emergency: {
    es: 'EMERGENCIA: estos síntomas requieren atención médica INMEDIATA. Acude a urgencias ahora.',
    en: 'EMERGENCY: these symptoms require IMMEDIATE medical attention. Go to the emergency room now.',
  },
};

/** The marked regions, each once. */
export const regionsOf = (told: TherapyAssessment): string[] => [
  ...new Set(told.regions.length ? told.regions : [regionOf(told) ?? []].flat()),
];

export const regionOf = ({ region, regions }: TherapyAssessment): string | null =>
  region || regions[0] || null;

/** Whether no muscle at all should be trained until a professional has looked at it. */
export const restsWhole = (told: TherapyAssessment): boolean =>
  THERAPY_RED_FLAGS.some(({ isWhole, holds }) => isWhole && holds(told));

/** What is known of somebody's body beside these answers, wherever it was told: `app.limits`. */
export type KnownBody = { isPregnant?: boolean };

const withKnown = (told: TherapyAssessment, { isPregnant }: KnownBody): TherapyAssessment =>
  isPregnant && !told.history.includes('pregnant')
    ? { ...told, history: [...told.history, 'pregnant'] }
    : told;

/** Decides, before any exercise is chosen, whether somebody may go on alone or has to see a professional. */
export function therapyScreening(answers: TherapyAssessment, known: KnownBody = {}): TherapyScreeningResult {
  const told = withKnown(answers, known);
  if (!regionOf(told) || told.severity === null) {
    return {
      allowed: false,
      level: 'block',
      blockedBy: ['incomplete_assessment'],
      restrictedRegions: [],
      referral: null,
    };
  }
  const found = THERAPY_RED_FLAGS.filter(({ holds }) => holds(told));
  const level = LEVELS[Math.max(0, ...found.map((one) => LEVELS.indexOf(one.level)))]!;
  return {
    allowed: level === 'ok' || level === 'caution',
    level,
    blockedBy: found.map(({ id }) => id),
    restrictedRegions: told.history.includes('pregnant') ? THERAPY_PREGNANCY_RESTRICTED : [],
    referral: REFERRALS[level],
  };
}
