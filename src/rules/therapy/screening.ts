import { type DayKey, dayKey, dayOf, daysBetween } from '#/core/days';
import type { Pair } from '#/i18n/pick';
import type { BodyCareRegion, TherapyAssessment } from './record';

/** How soon a doctor has to see somebody, the most urgent last: "now" is an ambulance, "today" a call today. */
const SOONEST = ['nextVisit', 'soon', 'today', 'now'] as const;
type Urgency = (typeof SOONEST)[number];

export type ScreeningLevel = 'ok' | 'caution' | 'block' | 'emergency';

const LEVEL: Record<Urgency, ScreeningLevel> = {
  nextVisit: 'caution',
  soon: 'block',
  today: 'block',
  now: 'emergency',
};

export type TherapyScreeningResult = {
  allowed: boolean;
  level: ScreeningLevel;
  /** Null where nobody needs to be asked. */
  urgency: Urgency | null;
  /** The flags that speak against exercises, in the order of the rules. */
  blockedBy: string[];
  /** Regions that must be left alone. */
  restrictedRegions: readonly string[];
  referral: Pair | null;
};

type RedFlag = {
  id: string;
  /** How soon somebody with these answers has to be seen; null where they don't show this sign. */
  urgency: (told: TherapyAssessment) => Urgency | null;
  /** The whole body has to rest, not only the spot that hurts. */
  isWhole: boolean;
};

/** Signs of an illness or an emergency, for which no exercise of any muscle is right. */
const WHOLE = [
  'cauda_equina_signs',
  'chest_pain',
  'head_signs',
  'short_breath',
  'swollen_leg',
  'hot_joint',
  'belly_pain',
  'fever_systemic',
  'night_sweats',
  'unexplained_weight_loss',
  'anticoagulant_with_swelling',
];

const flag = (id: string, urgency: RedFlag['urgency']): RedFlag => ({
  id,
  urgency,
  isWhole: WHOLE.includes(id),
});

const always =
  (urgency: Urgency, holds: (told: TherapyAssessment) => boolean): RedFlag['urgency'] =>
  (told) =>
    holds(told) ? urgency : null;

/** From this pain on, exercises at home are no longer the right thing. */
export const SEVERE = 7;
/** A belly or a back that suddenly hurts as much as this can't wait for a call. */
const UNBEARABLE = 9;
const PERSISTENT_WEEKS = 2;

/** Stand among the answers for somebody's history, though nobody is asked for their age there. */
const [OLD, YOUNG] = ['over_70', 'under_18'] as const;

const BACK = ['thoracic', 'lumbar'];
const SPINE = ['cervical', ...BACK];
const JOINTS = ['hip', 'knee', 'shoulder'];
/** An ache here can come from the heart or the lungs. */
const TRUNK = ['thoracic', 'shoulder'];

const isNew = ({ onset }: TherapyAssessment) => onset === 'acute';
const isUnbearable = ({ severity }: TherapyAssessment) => (severity ?? 0) >= UNBEARABLE;
const isSevere = ({ severity }: TherapyAssessment) => (severity ?? 0) >= SEVERE;
const hurtsAt = (told: TherapyAssessment, regions: readonly string[]) =>
  regionsOf(told).some((region) => regions.includes(region));
const losesFeeling = ({ neuro }: TherapyAssessment) =>
  neuro.includes('numbness') || neuro.includes('weakness');

/** What speaks against exercises at home, and how strongly. The order is that in which the reasons are named. */
export const THERAPY_RED_FLAGS: readonly RedFlag[] = [
  flag(
    'cauda_equina_signs',
    always('now', (told) => told.incontinence && told.bilateralPain),
  ),
  flag(
    'chest_pain',
    always('now', ({ systemic }) => systemic.includes('chest_pain')),
  ),
  // A stroke, or a torn artery in the neck: that begins as a pain there.
  flag(
    'head_signs',
    always('now', ({ systemic }) => systemic.includes('head_signs')),
  ),
  // With a swollen leg, a clot may have reached the lungs.
  flag('short_breath', (told) => {
    if (!told.systemic.includes('short_breath')) return null;
    return told.history.includes('swollen_leg') || hurtsAt(told, TRUNK) ? 'now' : 'today';
  }),
  flag(
    'swollen_leg',
    always('today', ({ history }) => history.includes('swollen_leg')),
  ),
  // It may be infected.
  flag(
    'hot_joint',
    always('today', ({ history }) => history.includes('hot_joint')),
  ),
  flag('belly_pain', (told) => {
    if (!told.systemic.includes('belly_pain')) return null;
    if (!isNew(told)) return told.history.includes('pregnant') ? 'today' : 'soon';
    // In old people it may be the great artery.
    const isOldAndSevere = told.history.includes(OLD) && isSevere(told);
    return isUnbearable(told) || isOldAndSevere ? 'now' : 'today';
  }),
  // A tearing pain between the shoulder blades comes from the heart or its artery.
  flag('severe_pain', (told) => {
    if (!isSevere(told)) return null;
    if (!isNew(told) || !hurtsAt(told, TRUNK)) return 'soon';
    return isUnbearable(told) && hurtsAt(told, ['thoracic']) ? 'now' : 'today';
  }),
  flag(
    'radiating_pain',
    always('soon', ({ neuro }) => neuro.includes('radiating')),
  ),
  flag(
    'numbness',
    always('soon', ({ neuro }) => neuro.includes('numbness')),
  ),
  flag(
    'tingling',
    always('soon', ({ neuro }) => neuro.includes('tingling')),
  ),
  // A nerve that has just lost its strength may not get it back.
  flag('progressive_weakness', (told) =>
    told.neuro.includes('weakness') ? (isNew(told) ? 'today' : 'soon') : null,
  ),
  flag(
    'night_pain',
    always('soon', ({ nightPain }) => nightPain),
  ),
  // A stiff neck makes it a possible meningitis; who is treated for cancer may have no defences left.
  flag('fever_systemic', (told) => {
    if (!told.systemic.includes('fever')) return null;
    return hurtsAt(told, ['cervical']) || told.history.includes('active_cancer') ? 'now' : 'today';
  }),
  flag(
    'night_sweats',
    always('soon', ({ systemic }) => systemic.includes('night_sweats')),
  ),
  flag(
    'unexplained_weight_loss',
    always('soon', ({ systemic }) => systemic.includes('weight_loss')),
  ),
  flag('persistent_swelling', (told) => {
    if (!told.swelling || told.swellingWeeks < PERSISTENT_WEEKS) return null;
    return told.history.includes('pregnant') ? 'today' : 'soon';
  }),
  // Who can't stand on a leg after a fall has it x-rayed that day.
  flag(
    'cant_load',
    always('today', ({ history }) => history.includes('cant_load')),
  ),
  // Something may be broken, or bleed inside. An old hip breaks in a fall from standing, and may still carry.
  flag('recent_trauma_severe', (told) => {
    if (!told.history.includes('recent_trauma')) return null;
    const isFragile = ['osteoporosis', 'anticoagulants', OLD].some((one) => told.history.includes(one));
    return isFragile || isSevere(told) || hurtsAt(told, ['cervical']) ? 'today' : 'soon';
  }),
  flag(
    'anticoagulant_with_swelling',
    always('today', (told) => told.history.includes('anticoagulants') && told.swelling),
  ),
  // It may press on the spinal cord.
  flag('active_cancer', (told) => {
    if (!told.history.includes('active_cancer')) return null;
    if (!hurtsAt(told, SPINE)) return 'soon';
    return losesFeeling(told) ? 'now' : 'today';
  }),
  flag(
    'immunocompromised',
    always('soon', ({ history }) => history.includes('immunocompromised')),
  ),
  // A vertebra breaks without any fall.
  flag('thin_bones', (told) => {
    if (!told.history.includes('osteoporosis') || !hurtsAt(told, BACK)) return null;
    return isNew(told) ? 'soon' : 'nextVisit';
  }),
  // Without osteoporosis, too, a vertebra may have broken; and no healthy back hurts for weeks at sixteen.
  flag(
    'new_at_that_age',
    always('soon', (told) => told.history.includes(OLD) && isNew(told) && hurtsAt(told, BACK)),
  ),
  flag(
    'young_back',
    always('nextVisit', (told) => told.history.includes(YOUNG) && !isNew(told) && hurtsAt(told, BACK)),
  ),
  flag(
    'prosthesis',
    always('nextVisit', (told) => told.history.includes('prosthesis') && hurtsAt(told, JOINTS)),
  ),
  flag(
    'lasting_pain',
    always('nextVisit', ({ onset }) => onset === 'chronic'),
  ),
  // The back of a pregnant woman that begins to hurt may be the birth.
  flag('pregnancy_restricted_zone', (told) => {
    if (!told.history.includes('pregnant')) return null;
    const isAlarming = isNew(told) || isSevere(told);
    return isAlarming && hurtsAt(told, THERAPY_PREGNANCY_RESTRICTED) ? 'today' : 'nextVisit';
  }),
];

export const THERAPY_PREGNANCY_RESTRICTED: readonly string[] = ['lumbar', 'abdomen', 'sacrum'];

const REFERRALS: Record<Urgency, Pair> = {
  nextVisit: {
    es: 'PRECAUCIÓN: Basado en tu información médica, esta función tiene limitaciones. Procede con cuidado. Si sientes cualquier molestia nueva o empeoramiento, detén inmediatamente.',
    en: 'CAUTION: Based on your medical information, this feature has limitations. Proceed carefully. If you feel any new discomfort or worsening, stop immediately.',
  },
  soon: {
    es: 'ATENCIÓN: Hemos detectado síntomas que requieren evaluación profesional. No es seguro continuar con la terapia muscular en este momento. Por favor, consulta a un fisioterapeuta o médico antes de usar esta función.',
    en: 'ALERT: We detected symptoms that require professional evaluation. It is not safe to continue with muscle therapy at this time. Please consult a physical therapist or doctor before using this feature.',
  },
  today: {
    es: 'ATENCIÓN: estos síntomas tiene que valorarlos un médico hoy. Hasta entonces, nada de ejercicios ni masajes.',
    en: 'ALERT: a doctor has to look at these symptoms today. Until then, no exercises and no massage.',
  },
  now: {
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

type Sign = { id: string; urgency: Urgency; isWhole: boolean };

const signsIn = (told: TherapyAssessment): Sign[] =>
  THERAPY_RED_FLAGS.flatMap(({ id, isWhole, urgency }) => {
    const found = urgency(told);
    return found ? [{ id, isWhole, urgency: found }] : [];
  });

const weight = ({ urgency, isWhole }: Sign) => 2 * SOONEST.indexOf(urgency) + Number(isWhole);
const mostUrgent = (signs: readonly Sign[]) => [...signs].sort((a, b) => weight(b) - weight(a));

/** What speaks against exercises, the most urgent first: a fever before a pain in the knee. */
export const warningSigns = (told: TherapyAssessment): string[] =>
  mostUrgent(signsIn(told)).flatMap(({ id, urgency }) => (urgency === 'nextVisit' ? [] : id));

/** Whether no muscle at all should be trained until a professional has looked at it. */
export const restsWhole = (told: TherapyAssessment): boolean => signsIn(told).some(({ isWhole }) => isWhole);

/** What is known of somebody's body beside these answers, wherever it was told: `app.limits`. */
export type KnownBody = {
  isPregnant?: boolean;
  hasThinBones?: boolean;
  isOld?: boolean;
  isMinor?: boolean;
};

const answersFor = (known: Readonly<Record<string, boolean | undefined>>): string[] =>
  Object.keys(known).filter((answer) => known[answer]);

/** As answers to the question for somebody's history. They count whatever is ticked there. */
const historyOf = ({ isPregnant, hasThinBones, isOld, isMinor }: KnownBody) =>
  answersFor({
    pregnant: isPregnant,
    osteoporosis: hasThinBones,
    [OLD]: isOld,
    [YOUNG]: isMinor,
  });

/** The answers, with what was told elsewhere. */
export const withKnown = (told: TherapyAssessment, known: KnownBody): TherapyAssessment => ({
  ...told,
  history: [...new Set([...told.history, ...historyOf(known)])],
});

/** What that question shows as ticked, because it was told elsewhere, for whoever hurts in these regions. */
export const knownHistory = (
  known: KnownBody & {
    takesSteroids?: boolean;
    takesBloodThinners?: boolean;
    isImmunocompromised?: boolean;
    hadCancer?: boolean;
    artificialJoints?: readonly string[];
  },
  regions: readonly string[] = [],
): string[] => [
  ...historyOf({
    ...known,
    hasThinBones: known.hasThinBones || known.takesSteroids,
    isOld: false,
    isMinor: false,
  }),
  ...answersFor({
    active_cancer: known.hadCancer,
    prosthesis: known.artificialJoints?.some((joint) => regions.includes(joint)),
    anticoagulants: known.takesBloodThinners,
    immunocompromised: known.isImmunocompromised,
  }),
];

/** The regions that are for a doctor, whatever they feel like. */
const restrictedFor = (history: readonly string[]): string[] => [
  ...new Set([
    ...(history.includes('pregnant') ? THERAPY_PREGNANCY_RESTRICTED : []),
    ...(history.includes('osteoporosis') ? BACK : []),
    ...(history.includes('prosthesis') ? JOINTS : []),
  ]),
];

export const restrictedRegions = (known: KnownBody): string[] => restrictedFor(historyOf(known));

/** Whether somebody has to be seen by a doctor, and how soon: it is asked before any exercise is chosen. */
export function therapyScreening(answers: TherapyAssessment, known: KnownBody = {}): TherapyScreeningResult {
  const told = withKnown(answers, known);
  if (!regionOf(told) || told.severity === null) {
    return {
      allowed: false,
      level: 'block',
      urgency: null,
      blockedBy: ['incomplete_assessment'],
      restrictedRegions: [],
      referral: null,
    };
  }
  const found = signsIn(told);
  const urgency = mostUrgent(found)[0]?.urgency ?? null;
  const level = urgency ? LEVEL[urgency] : 'ok';
  return {
    allowed: level === 'ok' || level === 'caution',
    level,
    urgency,
    blockedBy: found.map(({ id }) => id),
    restrictedRegions: restrictedFor(told.history),
    referral: urgency && REFERRALS[urgency],
  };
}

const LASTING_DAYS = 21;

/** Whether an ache has stayed so long that somebody should look at it, unless it is getting better. */
export function lastsTooLong({ since, onset, trend }: BodyCareRegion, today: DayKey = dayKey()): boolean {
  const first = dayOf(since);
  return (
    trend !== 'better' &&
    (onset === 'chronic' || (first !== null && daysBetween(first, today) >= LASTING_DAYS))
  );
}

/**
 * Whether what feels like panic may be something else: a heart that was told to hurt, or a clot in the leg that has gone
 * to the lungs. Then calling for help comes before any exercise.
 */
export const panicMayBeMore = (
  stop: TherapyAssessment | null | undefined,
  { hasChestPain }: { hasChestPain: boolean },
): 'chest' | 'breath' | null => {
  if (hasChestPain) return 'chest';
  return stop?.history.includes('swollen_leg') || stop?.systemic.includes('short_breath') ? 'breath' : null;
};
