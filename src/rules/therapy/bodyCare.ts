import { addMonths, type DayKey, dayKey, dayOf, daysBetween, HOUR } from '#/core/days';
import { clamp, own, round } from '#/core/read';
import {
  type BodyRegion,
  GROUP_LABELS,
  REGION_LABELS,
  REGION_TO_TRAINING_GROUPS,
  SLUG_TO_REGION,
  type TrainingGroup,
} from '#/data/therapy/regions';
import type { Pair } from '#/i18n/pick';
import { localMoment } from '#/rules/moment';
import type { BodyCare, BodyCareRegion, Feeling, TherapyAssessment } from './record';
import { regionsOf, restsWhole, THERAPY_PREGNANCY_RESTRICTED, therapyScreening } from './screening';

/** Below this an ache is gone. */
export const RESOLVED_BELOW = 0.5;

/** How long after the last answer it is worth asking again. */
const ASK_AGAIN_AFTER = 20 * HOUR;

/** From these severities on, training spares the region or leaves it out. */
const SPARED_FROM = 2;
const AVOIDED_FROM = 5;

/** What an answer changes. "The same" heals nothing. */
const STEPS: Record<Feeling, number> = { better: -2, same: 0, worse: 1.5 };

export const emptyBodyCare = (): BodyCare => ({
  regions: [],
  anyRedFlag: false,
  stop: null,
  pregnantOn: null,
  updatedAt: null,
});

const entryOf = (care: BodyCare, region: string) => care.regions.find((entry) => entry.region === region);

const withEntry = (care: BodyCare, entry: BodyCareRegion): BodyCareRegion[] => [
  ...care.regions.filter(({ region }) => region !== entry.region),
  entry,
];

/** Notes what an assessment has told of a region. Since when it hurts stays as it was first told. */
export function upsertRegion(
  care: BodyCare,
  told: {
    region: string;
    severity: number;
    now: Date;
    muscle?: string | null;
    symptom?: string | null;
    onset?: string | null;
  },
): BodyCare {
  const { region } = told;
  const now = localMoment(told.now);
  const before = entryOf(care, region);
  const severity = clamp(told.severity, 0, 10);
  const trendFrom = (last: number): Feeling =>
    severity < last ? 'better' : severity > last ? 'worse' : 'same';
  // Telling the same pain again doesn't change what was answered today.
  const isSaid = before?.severity === severity && before.answeredOn === dayKey(told.now);
  const entry: BodyCareRegion = {
    region,
    severity,
    muscle: told.muscle ?? before?.muscle ?? null,
    symptom: told.symptom ?? before?.symptom ?? null,
    onset: told.onset ?? before?.onset ?? null,
    since: before?.since ?? now,
    trend: !before ? null : isSaid ? before.trend : trendFrom(before.severity),
    lastCheck: now,
    answeredOn: before?.answeredOn ?? null,
  };
  return { ...care, regions: withEntry(care, entry), updatedAt: now };
}

export const PREGNANCY_MONTHS = 9;

/**
 * Whether the latest answers told of a pregnancy: it limits more than the exercises that were asked for. It keeps the day
 * on which it was first told here, or it would never end, as the app ticks that answer by itself. With `isKnown` another
 * record tells of it, and of its end.
 */
export function withPregnancy(
  care: BodyCare,
  { history }: TherapyAssessment,
  today: DayKey,
  isKnown = false,
): BodyCare {
  const { pregnantOn } = care;
  const isRunning = pregnantOn !== null && today < addMonths(pregnantOn, PREGNANCY_MONTHS);
  const since = isRunning ? pregnantOn : isKnown ? null : today;
  return { ...care, pregnantOn: history.includes('pregnant') ? since : null };
}

/** The answer to "how is it today?", or a session that was stopped because it hurt more. */
export function applyDailyCheck(care: BodyCare, region: string, answer: Feeling, now: Date): BodyCare {
  const before = entryOf(care, region);
  if (!before) return care;
  const severity = clamp(before.severity + STEPS[answer], 0, 10);
  const regions =
    severity < RESOLVED_BELOW
      ? care.regions.filter((entry) => entry !== before)
      : withEntry(care, { ...before, severity, trend: answer, lastCheck: localMoment(now) });
  return { ...care, regions, updatedAt: localMoment(now) };
}

/** The question is asked in two places and answered once a day: a second "better" would heal what still hurts. */
export const isAnswered = (care: BodyCare, region: string, today: DayKey): boolean =>
  entryOf(care, region)?.answeredOn === today;

export const withAnswered = (care: BodyCare, region: string, today: DayKey): BodyCare => ({
  ...care,
  regions: care.regions.map((entry) => (entry.region === region ? { ...entry, answeredOn: today } : entry)),
});

const stopped = (care: BodyCare, told: TherapyAssessment | null, at: string, now: Date): BodyCare => ({
  ...care,
  anyRedFlag: told !== null,
  stop: told && { at, told },
  updatedAt: localMoment(now),
});

/** Asked with every ache, wherever it is. */
const OF_WHOLE_BODY = ['anticoagulants', 'swollen_leg', 'hot_joint'];

/**
 * What still holds of an earlier stop after these answers. They only speak for the spots they are about: an ankle that is
 * fine says nothing of a back with pain down the leg. Signs that concern the whole body, like a fever, are asked every
 * time, so the newest answer counts.
 */
function leftOfStop({ stop }: BodyCare, told: TherapyAssessment): TherapyAssessment | null {
  if (!stop) return null;
  const asked = regionsOf(told);
  const regions = regionsOf(stop.told).filter((region) => !asked.includes(region));
  if (!regions.length) return null;
  const left: TherapyAssessment = {
    ...stop.told,
    region: regions[0]!,
    regions,
    muscles: stop.told.muscles.filter((muscle) => !asked.includes(own(SLUG_TO_REGION, muscle) ?? '')),
    systemic: told.systemic,
    incontinence: told.incontinence,
    history: stop.told.history.filter((one) => !OF_WHOLE_BODY.includes(one) || told.history.includes(one)),
  };
  return therapyScreening(left).allowed ? null : left;
}

/** Two spots that must both be left alone, as one record. */
const together = (told: TherapyAssessment, left: TherapyAssessment): TherapyAssessment => ({
  ...told,
  regions: [...regionsOf(told), ...left.regions],
  muscles: [...told.muscles, ...left.muscles],
  severity: Math.max(told.severity ?? 0, left.severity ?? 0),
  neuro: [...new Set([...told.neuro, ...left.neuro])],
  history: [...new Set([...told.history, ...left.history])],
  nightPain: told.nightPain || left.nightPain,
  swelling: told.swelling || left.swelling,
  swellingWeeks: Math.max(told.swellingWeeks, left.swellingWeeks),
});

/** Keeps what an assessment has told of something serious, beside what was told of other spots. */
export function setRedFlag(care: BodyCare, told: TherapyAssessment, now: Date): BodyCare {
  const left = leftOfStop(care, told);
  return stopped(care, left ? together(told, left) : told, localMoment(now), now);
}

/** Somebody has answered the questions again, this time without warning signs: that lifts a stop for the same spot. */
export function withoutStop(care: BodyCare, told: TherapyAssessment, now: Date): BodyCare {
  return care.anyRedFlag
    ? stopped(care, leftOfStop(care, told), care.stop?.at ?? localMoment(now), now)
    : care;
}

/** Whether no exercise at all is right until a professional has looked at what was told. */
export const mustRest = ({ stop }: BodyCare): boolean => stop !== null && restsWhole(stop.told);

/** Whether somebody has told of chest pain, and nothing since then speaks against it. */
export const hasChestPain = ({ stop }: BodyCare): boolean =>
  stop?.told.systemic.includes('chest_pain') ?? false;

/** Whether it is time to ask how a region feels. */
export function needsRecheck(care: BodyCare, region: string, now: Date = new Date()): boolean {
  const entry = entryOf(care, region);
  if (!entry) return false;
  const age = now.getTime() - Date.parse(entry.lastCheck ?? '');
  return !(age < ASK_AGAIN_AFTER);
}

/** An ache that nobody has spoken of for so many days is over, unless it has always hurt. */
const OVER_AFTER = 28;

/** What still hurts. Warning signs stay until somebody answers the questions without them. */
export function withoutPastAches(care: BodyCare, today: DayKey = dayKey()): BodyCare {
  const regions = care.regions.filter(({ onset, lastCheck }) => {
    const last = dayOf(lastCheck);
    return onset === 'chronic' || !last || daysBetween(last, today) < OVER_AFTER;
  });
  return regions.length < care.regions.length ? { ...care, regions } : care;
}

export type ActiveBodyCare = {
  active: BodyCareRegion[];
  hasActive: boolean;
  maxSeverity: number;
  anyRedFlag: boolean;
};

export function getActiveBodyCare(care: BodyCare): ActiveBodyCare {
  const active = care.regions.filter(({ severity }) => severity >= RESOLVED_BELOW);
  return {
    active,
    hasActive: active.length > 0,
    maxSeverity: Math.max(0, ...active.map(({ severity }) => severity)),
    anyRedFlag: care.anyRedFlag,
  };
}

/** The parts of the body that are looked after: what hurts, and what a professional should see. */
export const sparedRegions = (care: BodyCare): string[] => [
  ...new Set([
    ...getActiveBodyCare(care).active.map(({ region }) => region),
    ...(care.stop ? regionsOf(care.stop.told) : []),
  ]),
];

const WALKED_ON: readonly string[] = ['hip', 'knee', 'ankle'];

/** What rules out a walk by itself: see `Limits`. */
type NoWalk = { mustRest?: boolean; usesWheelchair?: boolean; hasHurtLeg?: boolean };

/**
 * Whether a walk may be proposed: not while all exercise rests, nor in a wheelchair, nor while something in the legs heals or
 * is looked after.
 */
export const mayWalk = (care: BodyCare, limits: NoWalk = {}): boolean =>
  !(limits.mustRest || limits.usesWheelchair || limits.hasHurtLeg) &&
  !mustRest(care) &&
  !sparedRegions(care).some((region) => WALKED_ON.includes(region));

/** What else is known of a body than its aches. */
export type ToldOfBody = {
  /** As My Plan's answers call them. */
  injuries?: readonly string[];
  isPregnant?: boolean;
};

/** Where My Plan has another word for a region. */
const INJURED: Readonly<Record<string, BodyRegion>> = {
  lowerBack: 'lumbar',
  neck: 'cervical',
  wrist: 'forearm',
};

/**
 * What a ready-made habit must not strain: what hurts, as My Plan's answers call it, and how much effort is too much.
 * "moving" rules out any exercise, "walking" what is done on one's feet, "effort" what is hard on the heart.
 */
export function strained(
  care: BodyCare,
  { injuries = [], isPregnant = false }: ToldOfBody,
  limits: NoWalk & { mustGoGently: boolean; mustNotDrinkMuch?: boolean; hasKidneyDisease?: boolean },
): string[] {
  const { mustGoGently, mustNotDrinkMuch, hasKidneyDisease } = limits;
  const regions = [...sparedRegions(care), ...(isPregnant ? THERAPY_PREGNANCY_RESTRICTED : [])];
  const inPlan = (region: string) => Object.keys(INJURED).find((key) => INJURED[key] === region) ?? region;
  return [
    ...new Set([
      ...injuries,
      ...regions.map(inPlan),
      ...(mustRest(care) || limits.mustRest ? ['moving'] : []),
      ...(mayWalk(care, limits) ? [] : ['walking']),
      ...(mustGoGently ? ['effort'] : []),
      ...(mustNotDrinkMuch ? ['drinking'] : []),
      ...(hasKidneyDisease ? ['protein'] : []),
    ]),
  ];
}

const groupsOf = (regions: readonly string[]): TrainingGroup[] => [
  ...new Set(regions.flatMap((region) => own(REGION_TO_TRAINING_GROUPS, region) ?? [])),
];

/** These carry the spine: an old injury there is a reason for other exercises, not for fewer. */
const CARRYING: readonly TrainingGroup[] = ['back', 'core'];

/**
 * The muscles around an injury named in My Plan, of which a plan trains less. It doesn't leave them out: a bad knee needs
 * strong legs.
 */
export const injuredGroups = (injuries: readonly string[]): TrainingGroup[] =>
  groupsOf(injuries.map((injury) => own(INJURED, injury) ?? injury)).filter(
    (group) => !CARRYING.includes(group),
  );

/**
 * The muscle groups that training leaves out or loads less, because of what hurts now. An injury named in My Plan or a
 * pregnancy, in `told`, only rules out single exercises.
 */
export function trainingAdjustments(
  care: BodyCare,
  { injuries = [], isPregnant = false }: ToldOfBody = {},
): {
  avoidGroups: TrainingGroup[];
  reduceGroups: TrainingGroup[];
  /** Whose exercises aren't right, as My Plan's answers call it, or "pregnancy". */
  heeded: string[];
} {
  const heeded = [...injuries, ...(isPregnant ? ['lowerBack', 'pregnancy'] : [])];
  if (mustRest(care)) {
    return { avoidGroups: Object.keys(GROUP_LABELS) as TrainingGroup[], reduceGroups: [], heeded };
  }
  const regionsFrom = (least: number) =>
    getActiveBodyCare(care).active.flatMap(({ severity, region }) => (severity >= least ? region : []));
  // Where something serious was told, how much it hurts doesn't matter.
  const stopped = care.stop ? regionsOf(care.stop.told) : [];
  const avoidGroups = groupsOf([...regionsFrom(AVOIDED_FROM), ...stopped]);
  const reduceGroups = groupsOf(regionsFrom(SPARED_FROM));
  return { avoidGroups, reduceGroups: reduceGroups.filter((group) => !avoidGroups.includes(group)), heeded };
}

const named = (table: Readonly<Record<string, Pair>>, key: string, english: boolean): string =>
  own(table, key)?.[english ? 'en' : 'es'] ?? key;

/** That somebody has told of something serious; "" where nobody has. */
function stopText(care: BodyCare, english: boolean): string {
  if (!care.stop) return '';
  const regions = regionsOf(care.stop.told).map((region) => named(REGION_LABELS, region, english));
  if (mustRest(care))
    return english
      ? 'Has told of symptoms that a professional must look at first: suggest NO exercise, stretch or workout of any kind, and advise to see a doctor.'
      : 'Ha contado síntomas que antes debe ver un profesional: NO propongas ningún ejercicio, estiramiento ni entreno, y aconseja ir al médico.';
  return english
    ? `Has told of symptoms that a professional must look at first: suggest NO exercise, stretch or massage for ${regions.join(', ')}, and advise to see a professional.`
    : `Ha contado síntomas que antes debe ver un profesional: NO propongas ejercicios, estiramientos ni masajes para ${regions.join(', ')}, y aconseja ver a un profesional.`;
}

/** What an AI that plans something for the body has to spare, in a sentence; "" where nothing hurts. */
export function trainingLimitationsText(care: BodyCare, english = false): string {
  const { active } = getActiveBodyCare(care);
  const stopped = stopText(care, english);
  if (!active.length) return stopped;
  const { avoidGroups, reduceGroups } = trainingAdjustments(care);
  const regions = active
    .map(({ region, severity }) => `${named(REGION_LABELS, region, english)} (${round(severity, 1)}/10)`)
    .join(', ');
  const [avoid, reduce] = [avoidGroups, reduceGroups].map(
    (groups) => groups.map((group) => named(GROUP_LABELS, group, english)).join(', ') || '—',
  );
  const aches = english
    ? `Active discomfort: ${regions}. Do NOT load: ${avoid}. Reduce volume: ${reduce}.`
    : `Molestia activa: ${regions}. NO cargar: ${avoid}. Reducir volumen: ${reduce}.`;
  return [stopped, aches].filter(Boolean).join(' ');
}
