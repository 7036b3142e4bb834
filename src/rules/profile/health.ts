import { addDays, addMonths, at, type DayKey, dayKey, dayOf } from '#/core/days';
import { uidTime } from '#/core/ids';
import { isGiven, isRecord, listOr, readAmount, readText } from '#/core/read';
import type { Meaning } from '#/data/health/conditions';
import {
  ANTIPLATELETS,
  BETA_BLOCKERS,
  BLOOD_THINNERS,
  BONE_MEDICINES,
  CANCER_MEDICINES,
  CHEMOTHERAPIES,
  COMBINED_PILLS,
  DEMENTIA_MEDICINES,
  GLIFLOZINS,
  GLUTIDES,
  GOUT_MEDICINES,
  HEART_PILLS,
  IMMUNOSUPPRESSANTS,
  INSULINS,
  isAnyOf,
  KIDNEY_MEDICINES,
  type Kind,
  kindsNamedIn,
  LATER_MINIPILLS,
  LIFE_SAVERS,
  LITHIUM,
  LIVER_AND_GUT,
  LUNG_MEDICINES,
  METFORMINS,
  METHOTREXATE,
  MINIPILLS,
  PRENATALS,
  PRESSURE_PILLS,
  SEIZURE_MEDICINES,
  STEROIDS,
  SUGAR_PILLS,
  WATER_PILLS,
} from '#/data/health/medicines';
import type { Child } from '#/rules/agenda/record';
import type { Body } from '#/rules/body/record';
import { latestWeightKg } from '#/rules/body/weight';
import { isFinished } from '#/rules/health/medication';
import type { HealthEvent, Medication } from '#/rules/health/record';
import type { Pet } from '#/rules/pets/record';
import type { MiPlanIntake } from '#/rules/plan/record';
import { wellnessAnalysisOpts } from '#/rules/questionnaire/section';
import { hasChestPain, PREGNANCY_MONTHS } from '#/rules/therapy/bodyCare';
import type { BodyCare, TherapyProgram } from '#/rules/therapy/record';
import { MEANINGS, meaningsOf } from './conditionWords';
import type { User, UserProfile } from './record';
import { whoseIs } from './whose';

export const ADULT = 18;

/** Questions about health. For whoever answers one of them with yes, fasting is unsafe. */
export const HEALTH_QUESTIONS = [
  'pregnant',
  'breastfeeding',
  'diabetesInsulin',
  'sulfonylureas',
  'edHistory',
  'elderlyFrail',
  'immunocompromised',
  'dementia',
  'minor',
] as const;
const FACTS = ['fastingBlocked', ...HEALTH_QUESTIONS] as const;
export type HealthFact = (typeof FACTS)[number];

/** The health answers that a plan heeds. */
export type SafetyAnswers = Partial<
  Pick<
    MiPlanIntake,
    | 'scoff'
    | 'parq'
    | 'age'
    | 'weightKg'
    | 'heightCm'
    | 'pregnant'
    | 'breastfeeding'
    | 'diabetesInsulin'
    | 'sulfonylureas'
    | 'edHistory'
    | 'elderlyFrail'
    | 'immunocompromised'
    | 'dementia'
    | 'minor'
    | 'conditions'
  >
> & {
  /** A heart for which even much water is too much … */
  weakHeart?: boolean;
  /** … and one, or lungs, that only must not be strained. */
  illHeart?: boolean;
  chestPain?: boolean;
  dizziness?: boolean;
  /** Told in words: the weight may stand nowhere, or be an old one. */
  lowWeight?: boolean;
  /**
   * A pregnancy that was told more than nine months ago: who has lost the child isn't sent to lose weight, either; nor who
   * takes vitamins for one, and may only hope for it.
   */
  afterPregnancy?: boolean;
  bloodPressure?: boolean;
  betaBlockers?: boolean;
  diabetes?: boolean;
  /** Without food they are in danger: by an ill liver, a sugar that falls, lithium. */
  mustEat?: boolean;
  /** A short fast, and only with their doctor's word: with gout, epilepsy, or a stomach that was made smaller. */
  fastDoubted?: boolean;
  /**
   * After an operation or a birth, with a broken bone or a stomach that keeps nothing, or in treatment for a cancer: for some
   * time they neither fast nor strain themselves.
   */
  recovering?: boolean;
  /** Broken, sprained, operated or with gout: no walk until it has healed. */
  hurtLeg?: boolean;
  seizures?: boolean;
  /** Strain makes them ill for days, or tears something. */
  noStrain?: boolean;
  wheelchair?: boolean;
  waterPills?: boolean;
  gliflozins?: boolean;
  thinBones?: boolean;
  bloodThinners?: boolean;
  steroids?: boolean;
  contraceptive?: boolean;
  artificialJoints?: string[];
  cancer?: boolean;
  /** In treatment. */
  cancerNow?: boolean;
};

/** The records of the app in which a person has told something that limits them, or tells whose an illness is. */
type HealthRecords = {
  profile: UserProfile | null;
  miplanIntake: MiPlanIntake | null;
  meds: readonly Medication[];
  body: Pick<Body, 'weightLog'>;
  /** Among them the conditions that were noted in Salud. */
  healthEvents: readonly HealthEvent[];
  user: Partial<User>;
  children: readonly Child[];
  pets: readonly Pet[];
};

/** What was told to Therapy stands outside of the app's records. */
export type ToldOfHealth = Pick<HealthRecords, 'profile' | 'miplanIntake'> &
  Partial<HealthRecords> & { care?: BodyCare; program?: TherapyProgram | null };

const AFTER_PREGNANCY_MONTHS = 6;
const BREASTFEEDING_MONTHS = 24;
const INFECTION_MONTHS = 1;
const OPERATION_MONTHS = 2;

const WEEK = 0.25;
/** Longer than most are treated for a cancer, and as long as nobody may drive after a seizure. */
const YEAR = 12;

/** Half a month is two weeks. */
const isWithin = (months: number, since: DayKey, today: DayKey) =>
  today < (months < 1 ? addDays(since, months * 28) : addMonths(since, months));

/** Nobody thinks of taking these answers back, say after the birth: a yes ends by itself. */
const ENDING = {
  pregnant: ['pregnantOn', PREGNANCY_MONTHS],
  breastfeeding: ['breastfeedingOn', BREASTFEEDING_MONTHS],
} as const;

/** What the profile answers to a question about health; null where it says nothing. */
export function toldToProfile(
  profile: UserProfile | null,
  question: (typeof HEALTH_QUESTIONS)[number],
  today: DayKey = dayKey(),
): boolean | null {
  const answer = profile?.[question];
  if (!isGiven(answer)) return null;
  if (answer !== true && answer !== 'yes') return false;
  if (question !== 'pregnant' && question !== 'breastfeeding') return true;
  const [field, months] = ENDING[question];
  const since = profile?.[field];
  return !since || isWithin(months, since, today);
}

/**
 * A pregnancy or the time of breastfeeding as the profile keeps it: with the day of the answer, which stays while the
 * answer does. `isKnown`: also before this answer somebody was told of it.
 */
export function endingFact(
  profile: UserProfile | null,
  question: keyof typeof ENDING,
  answer: boolean,
  isKnown: boolean,
  today: DayKey = dayKey(),
): Partial<UserProfile> {
  const [field] = ENDING[question];
  const before = toldToProfile(profile, question, today);
  // Therapy or Salud were told, and still are the ones to know when it ends.
  if (answer && isKnown && !before) return { [question]: false, [field]: undefined };
  const isSame = answer === before && answer === isKnown;
  return { [question]: answer, [field]: (isSame && profile?.[field]) || today };
}

/** What somebody has hurt, as My Plan's answers call it. */
export const injuriesOf = ({ profile, miplanIntake }: Pick<HealthRecords, 'profile' | 'miplanIntake'>) =>
  listOr<string>(profile?.injuries ?? miplanIntake?.injuries);

/**
 * Whether a condition still holds: from its day, or from when it was noted. A day of a pregnancy that was still to come then
 * is that of the birth. `more` months are added at the end.
 */
function lasts({ id, title, whenISO }: HealthEvent, months: number, today: DayKey, more = 0): boolean {
  const [day, noted] = [dayOf(whenISO), dayOf(uidTime(id))];
  // "Covid 2021"
  const year = /\b(19|20)\d\d\b/.exec(title)?.[0];
  if (!day && year && year < today.slice(0, 4)) return isWithin(months + more, `${year}-12-31`, today);
  if (day && noted && day > noted) return today <= (more ? addMonths(day, more) : day);
  const since = day ?? noted;
  return !since || isWithin(months + more, since, today);
}

/** How long a condition holds that ends by itself. */
const MONTHS: Partial<Record<Meaning, number>> = {
  pregnant: PREGNANCY_MONTHS,
  breastfeeding: BREASTFEEDING_MONTHS,
  birth: OPERATION_MONTHS,
  postpartum: AFTER_PREGNANCY_MONTHS,
  lostPregnancy: AFTER_PREGNANCY_MONTHS,
  infection: INFECTION_MONTHS,
  shortIllness: 2 * WEEK,
  healing: OPERATION_MONTHS,
  operation: OPERATION_MONTHS,
  brokenBone: OPERATION_MONTHS,
  sprain: 3 * WEEK,
  fainted: WEEK,
  seizures: YEAR,
  cancerNow: YEAR,
};

/** What matters to whoever proposes an exercise, also when it has healed or is long past. */
const STAYS_TOLD: ReadonlySet<Meaning> = new Set<Meaning>([
  'healing',
  'operation',
  'brokenBone',
  'sprain',
  'fainted',
  'seizures',
  'cancerNow',
]);

/** With these there is no walk if it is a leg. */
const HURTS: readonly Meaning[] = ['healing', 'operation', 'brokenBone', 'sprain'];

/** "Padres hipertensos", "Family: heart disease". In an appointment the same words mean a school, or the family's doctor. */
const OF_PARENTS = /^(family|familia|((both|ambos|my|mis) )?(parents|padres))\b/i;

/** A condition with the user's own among the lines below it. */
type Noted = { event: HealthEvent; beside: readonly string[] };

type Conditions = {
  noted: readonly Noted[];
  holds: (event: HealthEvent, meaning: Meaning, more?: number) => boolean;
  /** When a pregnancy was lost, in ms; 0 without one. What was told of it until then no longer counts. */
  lostAt: number;
};

/** The end of the day that stands beside a loss, or the moment at which it was noted if that was earlier. */
function momentOfLoss({ id, whenISO }: HealthEvent): number {
  const day = dayOf(whenISO);
  const known = [uidTime(id), day && at(day, '23:59')].flatMap((moment) => (moment ? Number(moment) : []));
  return known.length ? Math.min(...known) : 0;
}

/** This person's own conditions among those noted in Salud, and whether one still holds in what it means. */
function conditionsOf(known: ToldOfHealth, today: DayKey): Conditions {
  const notPregnantOn = saidNo(known.profile);
  const noted = (known.healthEvents ?? [])
    .filter(
      ({ type, title }) =>
        type === 'condition' && !OF_PARENTS.test(title.trim()) && whoseIs(title, known) === 'mine',
    )
    .map((event) => ({ event, beside: linesBeside(event, known) }));
  const holds = (event: HealthEvent, meaning: Meaning, more = 0): boolean => {
    const months = MONTHS[meaning];
    if (!months) return true;
    if (meaning === 'pregnant') {
      const notedAt = uidTime(event.id);
      const isOver = notedAt && (notedAt < lostAt || (notPregnantOn && dayKey(notedAt) < notPregnantOn));
      return !isOver && lasts(event, months, today, more);
    }
    // An operation that is still to come limits nobody yet.
    const day = dayOf(event.whenISO);
    if (day) return day <= today && isWithin(months, day, today);
    return meaning !== 'operation' && lasts(event, months, today);
  };
  const isLoss = ({ event }: Noted) =>
    meaningsOf(event.title).has('lostPregnancy') && holds(event, 'lostPregnancy');
  const lostAt = Math.max(0, ...noted.filter(isLoss).map(({ event }) => momentOfLoss(event)));
  return { noted, holds, lostAt };
}

/**
 * What lasts is also believed from the lines beside a condition: "Diabetes", and below it "Tipo 1, con bomba". What may
 * pass, such as a cough that sometimes takes the breath, is only there what the illness feels like.
 */
const TOLD_BESIDE: ReadonlySet<Meaning> = new Set<Meaning>([
  'eatingDisorder',
  'insulin',
  'diabetes',
  'mustEat',
  'weakHeart',
  'illHeart',
  'illLungs',
  'illKidneys',
  'thinBones',
  'bleeds',
  'cancer',
  'immunocompromised',
  'dementia',
]);

/** The user's own among the lines beside a condition, each with what it is about. */
const linesBeside = ({ title, notes }: HealthEvent, known: ToldOfHealth): string[] =>
  // Old records may lack it.
  (notes ?? '')
    .split(/[.;\n]+\s*/)
    .filter((line) => line.trim() && whoseIs(line, known) === 'mine')
    .map((line) => `${title}, ${line}`);

/** Those that still hold, as they were written. */
export const ownConditions = (known: ToldOfHealth, today: DayKey = dayKey()): string[] =>
  stillHeld(conditionsOf(known, today)).map(({ event }) => event.title);

/** What is noted of those for whom somebody cares: their illnesses and what they take, as it was written. */
export const othersHealth = (known: ToldOfHealth, today: DayKey = dayKey()): string[] =>
  [
    ...(known.healthEvents ?? []).filter(({ type }) => type === 'condition').map(({ title }) => title),
    ...(known.meds ?? []).filter((medicine) => !isFinished(medicine, today)).map(({ name }) => name),
  ].filter((noted) => whoseIs(noted, known) !== 'mine');

const stillHeld = ({ noted, holds }: Conditions): Noted[] =>
  noted.filter(({ event }) =>
    [...meaningsOf(event.title)].every((meaning) => STAYS_TOLD.has(meaning) || holds(event, meaning)),
  );

/** What they mean. */
function meaningsIn({ noted, holds }: Conditions) {
  const isTold = (meaning: Meaning, more = 0) =>
    noted.some(
      ({ event, beside }) =>
        (meaningsOf(event.title).has(meaning) ||
          (TOLD_BESIDE.has(meaning) && beside.some((line) => meaningsOf(line).has(meaning)))) &&
        // "Cáncer de mama", and below it "En remisión"
        !(meaning === 'cancerNow' && beside.some((line) => !meaningsOf(line).has(meaning))) &&
        holds(event, meaning, more),
    );
  const isLegHurt = ({ event }: Noted) => {
    const means = meaningsOf(event.title);
    return means.has('leg') && HURTS.some((meaning) => means.has(meaning) && holds(event, meaning));
  };
  return {
    noted: new Set(MEANINGS.filter((meaning) => isTold(meaning))),
    hurtLeg: noted.some(isLegHurt),
    wasPregnant: isTold('pregnant', AFTER_PREGNANCY_MONTHS),
  };
}

/** "Pastilla blanca", and below it "para la tensión". A supplement may be for a healthy heart. */
function withPurpose({ name, notes, category }: Readonly<Record<string, unknown>>): string {
  const purpose = category === 'supplement' ? null : /^\s*(para|for)\b[^.,;\n]*/i.exec(readText(notes) ?? '');
  return purpose ? `${name} ${purpose[0]}` : String(name);
}

/** What a medicine tells of whoever takes it. */
const TOLD_BY: Partial<Record<Meaning, readonly Kind[]>> = {
  insulin: [INSULINS],
  mustEat: [LITHIUM, LIFE_SAVERS],
  fastDoubted: [METFORMINS, GLUTIDES, SEIZURE_MEDICINES, GOUT_MEDICINES, LIVER_AND_GUT],
  illHeart: [HEART_PILLS],
  illLungs: [LUNG_MEDICINES],
  illKidneys: [KIDNEY_MEDICINES],
  thinBones: [BONE_MEDICINES],
  bleeds: [BLOOD_THINNERS, ANTIPLATELETS],
  cancer: [CANCER_MEDICINES, CHEMOTHERAPIES],
  immunocompromised: [CHEMOTHERAPIES, IMMUNOSUPPRESSANTS, METHOTREXATE],
  dementia: [DEMENTIA_MEDICINES],
};

/** "Alergia a la insulina", "Ya no tomo Sintrom" */
const NOT_TAKEN =
  /al+erg|intoler|\b(no (tom[aeo]r?|take|uso|longer)|ya no|dej[eé]|stopped|used to|antes|off)\b/i;

/** The day on which somebody has answered that they aren't pregnant: what was told before no longer counts. */
const saidNo = (profile: UserProfile | null) =>
  profile?.pregnant === false ? profile.pregnantOn : undefined;

/** What was told to Therapy: what stopped the exercises, and the answers before a program. */
export function toldToTherapy({ care, program, profile }: ToldOfHealth) {
  const stop = care?.stop;
  const isRunning = program?.status === 'active' || program?.status === 'paused';
  const told = [...(stop ? [stop.told] : []), ...(program && isRunning ? [program.assessment] : [])];
  // A pregnancy goes on after the exercises have ended. Its day stands beside the aches; only where these are missing does
  // it count from the program.
  const day = care
    ? care.pregnantOn
    : program?.assessment.history.includes('pregnant') && (dayOf(program.startedAt) ?? program.startDate);
  const notPregnantOn = saidNo(profile);
  return {
    pregnantOn: day && !(notPregnantOn && day <= notPregnantOn) ? day : null,
    isImmunocompromised: told.some(({ history }) => history.includes('immunocompromised')),
    losesWeight: told.some(({ systemic }) => systemic.includes('weight_loss')),
  };
}

/**
 * Everything that is known of somebody's health, as one set of answers. What My Plan asks is kept in the profile; its own
 * answers only count where the profile has none, as in older data. What was noted in Salud or told to Therapy is added.
 */
export function healthOf(known: ToldOfHealth, today: DayKey = dayKey()): SafetyAnswers {
  const { profile, miplanIntake: plan, meds = [], body } = known;
  const said = (fact: (typeof HEALTH_QUESTIONS)[number]) =>
    toldToProfile(profile, fact, today) ?? plan?.[fact] === true;
  const takes = [
    ...meds.filter((medicine) => !isFinished(medicine, today)),
    ...listOr(profile?.meds ?? plan?.meds),
  ]
    .map((medicine) => (isRecord(medicine) ? withPurpose(medicine) : medicine))
    .filter((name) => whoseIs(name, known) === 'mine');
  // "Diabetes, con Lantus"
  const conditionsNoted = conditionsOf(known, today);
  const named = stillHeld(conditionsNoted)
    .flatMap(({ event, beside }) => [event.title, ...beside])
    .filter((line) => !NOT_TAKEN.test(line))
    .map(kindsNamedIn);
  const isTaking = (...kinds: readonly Kind[]) =>
    kinds.some((kind) => takes.some(isAnyOf(kind)) || named.some((kinds) => kinds.has(kind)));
  const { noted, wasPregnant, hurtLeg } = meaningsIn(conditionsNoted);
  const has = (...meanings: readonly Meaning[]) =>
    meanings.some((meaning) => noted.has(meaning) || isTaking(...(TOLD_BY[meaning] ?? [])));
  const { respCondition, medsAffectingHR } = wellnessAnalysisOpts(profile);
  const betaBlockers = medsAffectingHR.includes('betaBlocker') || isTaking(BETA_BLOCKERS);
  const therapy = toldToTherapy(known);
  const toldWithin = (months: number, day?: DayKey | null) => Boolean(day && isWithin(months, day, today));
  const { lostAt } = conditionsNoted;
  const isLost = (toldOn: unknown) => lostAt > 0 && (dayOf(toldOn) ?? '') <= dayKey(lostAt);
  const pregnant =
    (said('pregnant') && !isLost(profile?.pregnantOn ?? plan?.completedAt)) ||
    noted.has('pregnant') ||
    (toldWithin(PREGNANCY_MONTHS, therapy.pregnantOn) && !isLost(therapy.pregnantOn));
  const age = readAmount(profile?.age) || plan?.age;
  const conditions = [
    ...listOr<string>(profile?.conditions ?? plan?.conditions),
    ...(has('illKidneys') ? ['kidney'] : []),
    ...(noted.has('hypertension') || profile?.highBP || profile?.hypertension ? ['hypertension'] : []),
    ...(noted.has('diabetes') ? ['diabetes'] : []),
  ];
  return {
    age,
    heightCm: readAmount(profile?.heightCm) || plan?.heightCm,
    weightKg: latestWeightKg(body?.weightLog ?? []) ?? (readAmount(profile?.weightKg) || plan?.weightKg),
    scoff: profile?.scoff ?? plan?.scoff,
    parq: profile?.parq ?? plan?.parq,
    conditions,
    weakHeart: noted.has('weakHeart'),
    illHeart:
      has('illHeart', 'illLungs', 'infection') ||
      respCondition.some((told) => told === 'heart' || told === 'copd'),
    chestPain: noted.has('chestPain') || (known.care ? hasChestPain(known.care) : false),
    dizziness: noted.has('dizziness') || noted.has('fainted'),
    bloodPressure: conditions.includes('hypertension') || betaBlockers || isTaking(PRESSURE_PILLS),
    betaBlockers,
    diabetes: conditions.includes('diabetes'),
    mustEat: has('mustEat'),
    fastDoubted: has('fastDoubted'),
    recovering: has(
      ...(['shortIllness', 'healing', 'operation', 'brokenBone', 'birth', 'fainted', 'cancerNow'] as const),
    ),
    hurtLeg,
    seizures: noted.has('seizures'),
    noStrain: has('noStrain'),
    wheelchair: noted.has('wheelchair'),
    gliflozins: isTaking(GLIFLOZINS),
    waterPills: isTaking(WATER_PILLS),
    thinBones: has('thinBones'),
    bloodThinners: has('bleeds'),
    steroids: isTaking(STEROIDS),
    contraceptive: isTaking(COMBINED_PILLS, MINIPILLS, LATER_MINIPILLS),
    artificialJoints: [
      ...(noted.has('newHip') ? ['hip'] : []),
      ...(noted.has('newKnee') ? ['knee'] : []),
      ...(noted.has('newShoulder') ? ['shoulder'] : []),
    ],
    cancer: has('cancer'),
    cancerNow: noted.has('cancerNow'),
    lowWeight: noted.has('underweight'),
    pregnant,
    afterPregnancy:
      !pregnant &&
      (wasPregnant ||
        noted.has('postpartum') ||
        noted.has('birth') ||
        noted.has('lostPregnancy') ||
        isTaking(PRENATALS) ||
        [therapy.pregnantOn, profile?.pregnant ? profile.pregnantOn : null].some((day) =>
          toldWithin(PREGNANCY_MONTHS + AFTER_PREGNANCY_MONTHS, day),
        )),
    breastfeeding: said('breastfeeding') || noted.has('breastfeeding'),
    diabetesInsulin: said('diabetesInsulin') || has('insulin'),
    sulfonylureas: said('sulfonylureas') || isTaking(SUGAR_PILLS),
    edHistory: said('edHistory') || noted.has('eatingDisorder'),
    elderlyFrail: said('elderlyFrail'),
    immunocompromised: said('immunocompromised') || therapy.isImmunocompromised || has('immunocompromised'),
    dementia: said('dementia') || has('dementia'),
    // An age says more than a box that was ticked years ago.
    minor: age ? age < ADULT : said('minor'),
  };
}
