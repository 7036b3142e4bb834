import { addDays, addMonths, type DayKey, dayKey, dayOf, lastDays } from '#/core/days';
import { uidTime } from '#/core/ids';
import { isGiven, isRecord, listOr, readAmount, readText } from '#/core/read';
import { rememberFor } from '#/core/remember';
import { anyWord, plain } from '#/core/text';
import type { Meaning } from '#/data/health/conditions';
import {
  ANTIPLATELETS,
  BETA_BLOCKERS,
  BLOOD_THINNERS,
  BONE_MEDICINES,
  CANCER_MEDICINES,
  CHEMOTHERAPIES,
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
  LIFE_SAVERS,
  LITHIUM,
  LIVER_AND_GUT,
  LUNG_MEDICINES,
  METFORMINS,
  METHOTREXATE,
  mayName,
  PRENATALS,
  PRESSURE_PILLS,
  SEIZURE_MEDICINES,
  STEROIDS,
  SUGAR_PILLS,
  WATER_PILLS,
} from '#/data/health/medicines';
import { shownOn } from '#/rules/agenda/day';
import type { AgendaEvent, Child } from '#/rules/agenda/record';
import { treatsCancer } from '#/rules/agenda/treatments';
import type { Body } from '#/rules/body/record';
import { latestWeightKg } from '#/rules/body/weight';
import type { Goal } from '#/rules/habits/record';
import { isFinished } from '#/rules/health/medication';
import { NOT_SO, TAKES } from '#/rules/health/medicationBleeding';
import type { HealthEvent, Medication } from '#/rules/health/record';
import { textsOf, type Written, writtenOn } from '#/rules/mood/journal';
import type { JournalEntry, MoodEntry } from '#/rules/mood/record';
import type { ToldNews } from '#/rules/mood/toldNews';
import { wellAgainOn } from '#/rules/mood/wellAgain';
import type { Pet } from '#/rules/pets/record';
import type { MiPlanIntake } from '#/rules/plan/record';
import { wellnessAnalysisOpts } from '#/rules/questionnaire/section';
import { hasChestPain, PREGNANCY_MONTHS } from '#/rules/therapy/bodyCare';
import type { BodyCare, TherapyProgram } from '#/rules/therapy/record';
import { ADULT } from './age';
import { HURT, MEANINGS, meaningsOf } from './conditionWords';
import { mayFaintAgain } from './driving';
import { notedConditions, withSalud } from './notedInSalud';
import { ownBodyOn } from './ownBody';
import type { User, UserProfile } from './record';
import { AFTER_PREGNANCY_MONTHS, pregnancyEndIn, type Seeming, toldInNotes } from './toldInNotes';
import { whoseIs } from './whose';
import { whoseMedicine } from './whoseMedicine';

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

/** The questions which notes answer otherwise than the profile: they are asked anew, and a no takes the notes back. */
export const doubtedQuestions = ({ seeming }: { seeming: readonly Seeming[] }) =>
  HEALTH_QUESTIONS.filter(
    (question) =>
      seeming.some((what) => what === question) ||
      (seeming.includes('carries') && ['pregnant', 'breastfeeding'].includes(question)),
  );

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
  /** Kilos that came within days, with swollen legs: nobody diets them away. */
  holdsWater?: boolean;
  /** … and one, or lungs, that only must not be strained. */
  illHeart?: boolean;
  chestPain?: boolean;
  /** Told these days in the diary: nobody may have looked at it yet. */
  newChestPain?: boolean;
  /** Fainted these days: it may be the heart. */
  fainted?: boolean;
  /** It was told today or yesterday, and nobody has written since that they are well again. */
  isIll?: boolean;
  /** A fever or a flu that was told these days. */
  wasIll?: boolean;
  dizziness?: boolean;
  /** Told in words: the weight may stand nowhere, or be an old one. */
  lowWeight?: boolean;
  /**
   * A pregnancy that was told more than nine months ago: who has lost the child isn't sent to lose weight, either; nor who
   * takes vitamins for one, and may only hope for it.
   */
  afterPregnancy?: boolean;
  /** Told to nobody, but notes and appointments say so: only what would harm is left out. */
  seeming?: readonly Seeming[];
  bloodPressure?: boolean;
  betaBlockers?: boolean;
  diabetes?: boolean;
  /** Without food they are in danger: by an ill liver, a sugar that falls, lithium. */
  mustEat?: boolean;
  /** A short fast, and only with their doctor's word: with gout, epilepsy, or a stomach that was made smaller. */
  fastDoubted?: boolean;
  /** After an operation or a birth, or with a stomach that keeps nothing: for some weeks they neither fast nor strain themselves. */
  recovering?: boolean;
  /** An eye, a belly or anything else, these weeks; or a birth. */
  operated?: boolean;
  /** A leg that is broken or sprained, or was operated. */
  hurtLeg?: boolean;
  /** Strain makes them ill for days, or tears something. */
  noStrain?: boolean;
  wheelchair?: boolean;
  waterPills?: boolean;
  gliflozins?: boolean;
  thinBones?: boolean;
  bloodThinners?: boolean;
  steroids?: boolean;
  artificialJoints?: string[];
  cancer?: boolean;
  /** Ill with it, or in treatment. */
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
  /** Of a pregnancy, an operation or a broken leg some only tell there. */
  agenda: readonly AgendaEvent[];
  journal: readonly JournalEntry[];
  mood: readonly MoodEntry[];
  toldNews: ToldNews;
  /** Who wants to lose the weight of a pregnancy was pregnant lately. */
  goals: readonly Goal[];
};

/** Whoever puts together what is known of somebody's health takes all of these. */
export const HEALTH_RECORDS = [
  'profile',
  'miplanIntake',
  'meds',
  'body',
  'healthEvents',
  'user',
  'children',
  'pets',
  'agenda',
  'journal',
  'mood',
  'toldNews',
  'goals',
] as const satisfies readonly (keyof HealthRecords)[];

/** What was told to Therapy stands outside of the app's records. */
export type ToldOfHealth = Pick<HealthRecords, 'profile' | 'miplanIntake'> &
  Partial<HealthRecords> & { care?: BodyCare; program?: TherapyProgram | null };

const BREASTFEEDING_MONTHS = 24;
const INFECTION_MONTHS = 1;
const OPERATION_MONTHS = 2;
const SPRAIN_MONTHS = 0.75;
const INJURY_MONTHS = 1;
/** Longer than most are treated for a cancer. Whose treatment goes on has it in the agenda, or among the medicines. */
const CANCER_MONTHS = 12;
const TREATED_SOON = 31;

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
  // Whoever takes it back on the same day only chose the wrong answer.
  const hasEnded =
    question === 'pregnant' && before && isKnown && !answer && (profile?.[field] ?? today) < today;
  return {
    [question]: answer,
    [field]: (isSame && profile?.[field]) || today,
    ...(hasEnded && { pregnancyEndedOn: today }),
  };
}

/** What somebody has hurt, as My Plan's answers call it. */
export const injuriesOf = ({ profile, miplanIntake }: Pick<HealthRecords, 'profile' | 'miplanIntake'>) =>
  listOr<string>(profile?.injuries ?? miplanIntake?.injuries);

/**
 * Whether a condition still holds. A pregnancy counts from its day, or from when it was noted. A day that was still to
 * come then is that of the birth. `more` months are added at the end.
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
  postpartum: AFTER_PREGNANCY_MONTHS,
  infection: INFECTION_MONTHS,
  shortIllness: 0.5,
  healing: OPERATION_MONTHS,
  operation: OPERATION_MONTHS,
  birth: OPERATION_MONTHS,
  eyeOperation: SPRAIN_MONTHS,
  brokenLeg: OPERATION_MONTHS,
  sprainedLeg: SPRAIN_MONTHS,
  lame: 0.5,
  injury: INJURY_MONTHS,
  cancerNow: CANCER_MONTHS,
};

const HURT_LEGS: readonly Meaning[] = ['brokenLeg', 'sprainedLeg', 'lame'];

/** What was operated matters to whoever proposes an exercise, also when it has healed. */
const STAYS_TOLD: ReadonlySet<Meaning> = new Set<Meaning>([
  'healing',
  'operation',
  'eyeOperation',
  'birth',
  'brokenLeg',
  'sprainedLeg',
  'cancerNow',
]);

/** "Padres hipertensos", "Family: heart disease". In an appointment the same words mean a school, or the family's doctor. */
const OF_PARENTS = /^(family|familia|((both|ambos|my|mis) )?(parents|padres))\b/i;

/** A condition with the user's own among the lines below it. */
type Noted = { event: HealthEvent; beside: readonly string[] };

type Conditions = {
  noted: readonly Noted[];
  holds: (event: HealthEvent, meaning: Meaning, more?: number) => boolean;
  /** The day on which the loss of a pregnancy was noted in Salud. */
  lostOn: DayKey | undefined;
  /** The day on which a pregnancy of these months has ended, by a birth or a loss. */
  ended: DayKey | undefined;
  /** What was told of a pregnancy until then no longer counts. */
  notPregnantOn: DayKey | undefined;
};

const latest = (...days: readonly (DayKey | null | undefined)[]): DayKey | undefined =>
  days
    .flatMap((day) => day ?? [])
    .sort()
    .at(-1);

/** The day of a condition, or the one on which it was noted if that was earlier: "D&C" stands there before it is done. */
const firstDayOf = ({ id, whenISO }: HealthEvent): DayKey | undefined =>
  [dayOf(whenISO), dayOf(uidTime(id))].flatMap((day) => day ?? []).sort()[0];

/** Whether Therapy or Salud were told of a pregnancy, over or not. */
const isToldOfPregnancy = ({ care }: ToldOfHealth, noted: readonly Noted[]): boolean =>
  Boolean(care?.pregnantOn) || noted.some(({ event }) => meaningsOf(event.title).has('pregnant'));

/** This person's own conditions among those noted in Salud, and whether one still holds in what it means. */
function conditionsOf(known: ToldOfHealth, today: DayKey): Conditions {
  const noted = notedConditions(known)
    .filter(({ title }) => !OF_PARENTS.test(title.trim()) && whoseIs(title, known) === 'mine')
    .map((event) => ({ event, beside: linesBeside(event, known) }));
  const lost = noted.flatMap(({ event }) => {
    if (!meaningsOf(event.title).has('lostPregnancy')) return [];
    // "Aborto en 2019" often stands there with the day on which it was noted.
    const year = /\b(?:19|20)\d\d\b/.exec(event.title)?.[0];
    const isOld = year && year < today.slice(0, 4);
    const loss = isOld ? { ...event, whenISO: '' } : event;
    return lasts(loss, 0, today, AFTER_PREGNANCY_MONTHS) ? (firstDayOf(event) ?? []) : [];
  });
  const answered = known.profile?.pregnancyEndedOn;
  const ended = latest(
    pregnancyEndIn(known, today, isToldOfPregnancy(known, noted)),
    answered && isWithin(AFTER_PREGNANCY_MONTHS, answered, today) ? answered : null,
    ...lost,
  );
  const notPregnantOn = latest(saidNo(known.profile), ended);
  const holds = (event: HealthEvent, meaning: Meaning, more = 0): boolean => {
    const notedOn = dayOf(uidTime(event.id));
    if (meaning === 'pregnant' && notPregnantOn && notedOn && notedOn < notPregnantOn) return false;
    // One that is still to come limits nobody yet.
    const operatedOn = STAYS_TOLD.has(meaning) && dayOf(event.whenISO);
    if (operatedOn) return operatedOn <= today && isWithin(MONTHS[meaning]!, operatedOn, today);
    if (meaning === 'operation' || meaning === 'eyeOperation') return false;
    return !MONTHS[meaning] || lasts(event, MONTHS[meaning], today, more);
  };
  return { noted, holds, lostOn: latest(...lost), ended, notPregnantOn };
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
  'cancerNow',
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

const stillHeld = ({ noted, holds }: Conditions): Noted[] =>
  noted.filter(({ event }) =>
    [...meaningsOf(event.title)].every((meaning) => STAYS_TOLD.has(meaning) || holds(event, meaning)),
  );

const isOver = (title: string, line: string): boolean =>
  meaningsOf(title).has('cancerNow') && !meaningsOf(line).has('cancerNow');

/** What they mean. */
function meaningsIn({ noted, holds }: Conditions) {
  const isTold = (meaning: Meaning, more = 0) =>
    noted.some(
      ({ event, beside }) =>
        // "Cáncer de mama", and below it "En remisión desde 2018"
        !(meaning === 'cancerNow' && beside.some((line) => isOver(event.title, line))) &&
        (meaningsOf(event.title).has(meaning) ||
          (TOLD_BESIDE.has(meaning) && beside.some((line) => meaningsOf(line).has(meaning)))) &&
        holds(event, meaning, more),
    );
  return {
    noted: new Set(MEANINGS.filter((meaning) => isTold(meaning))),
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
export function toldToTherapy(
  { care, program, profile }: ToldOfHealth,
  notPregnantOn: DayKey | undefined = saidNo(profile),
) {
  const stop = care?.stop;
  const isRunning = program?.status === 'active' || program?.status === 'paused';
  const told = [...(stop ? [stop.told] : []), ...(program && isRunning ? [program.assessment] : [])];
  // A pregnancy goes on after the exercises have ended. Its day stands beside the aches; only where these are missing does
  // it count from the program.
  const day = care
    ? care.pregnantOn
    : program?.assessment.history.includes('pregnant') && (dayOf(program.startedAt) ?? program.startDate);
  return {
    pregnantOn: day && !(notPregnantOn && day <= notPregnantOn) ? day : null,
    isImmunocompromised: told.some(({ history }) => history.includes('immunocompromised')),
    losesWeight: told.some(({ systemic }) => systemic.includes('weight_loss')),
  };
}

const CHEMO = /\b(quimio|chemo)\w*/gi;

const LAME_DAYS = 14;
const HEALING: readonly Meaning[] = [...HURT, 'cancerNow'];

/** What the agenda and the diary tell of a body that still heals: it rests as long as after the same words in Salud. */
function healingOf(known: ToldOfHealth, today: DayKey): ReadonlySet<Meaning> {
  const told = lastDays(today, OPERATION_MONTHS * 31).flatMap((day) =>
    [...ownBodyOn(known, day, HEALING)].flatMap((hurt) =>
      isWithin(MONTHS[hurt]!, day, today) ? { hurt, day } : [],
    ),
  );
  // Whoever danced on Saturday is no longer spared for Tuesday's back. A broken leg takes its weeks.
  const wellOn = told.some(({ hurt }) => hurt === 'lame') ? wellAgainOn(known, today, LAME_DAYS) : undefined;
  return new Set(told.flatMap(({ hurt, day }) => (hurt === 'lame' && wellOn && day < wellOn ? [] : hurt)));
}

/** So many days a chest that hurt keeps from exercise, however well somebody feels: a heart gives no second warning. */
const CHEST_DAYS = 7;
const CHEST: readonly Meaning[] = ['chestPain'];
const toldOfChest = (known: ToldOfHealth, today: DayKey): boolean =>
  lastDays(today, CHEST_DAYS).some((day) => ownBodyOn(known, day, CHEST).has('chestPain'));

/** So does one that made somebody faint, unless it was the needle. */
const toldOfFaint = (known: ToldOfHealth, today: DayKey): boolean =>
  lastDays(today, CHEST_DAYS).some((day) => mayFaintAgain(known, day, today, CHEST_DAYS));

/** A fever strains the heart for longer than it is felt: so many days after it was last told of nobody is sent into heat or ice. */
const FEVER_DAYS = 7;
const FEVER: readonly Meaning[] = ['infection', 'shortIllness'];
const toldOfFever = (known: ToldOfHealth, today: DayKey): boolean =>
  lastDays(today, FEVER_DAYS).some((day) => ownBodyOn(known, day, FEVER).size > 0);

/**
 * So many days somebody is ill unless they write that they are well: a stomach settles within three, a flu or a high fever takes
 * a week, inflamed lungs two.
 */
const ILL_DAYS = { stomach: 3, flu: 7, lungs: 14 };
const HIGH_FEVER = /\b(39|4[01])(?:[.,]\d)?\b|\b10[2-5](?:\.\d)?\b/;
const LUNGS = anyWord('neumonia|pulmonia|pneumonia|mononucleosis|glandular fever|sepsis|meningitis');
const saysOf = (words: RegExp) =>
  rememberFor((written: Written) => textsOf(written).some((text) => words.test(plain(text))));
const [saysHighFever, saysLungs] = [saysOf(HIGH_FEVER), saysOf(LUNGS)];

/** "Up 5 lbs since Tuesday and my ankles are huge": so fast only water comes, which a weak heart can't get rid of. */
const WATER_DAYS = 7;
const WATER = [
  anyWord('tobillos?|pies|piernas?|zapatos|ankles?|feet|legs?|shoes'),
  anyWord('up|put on|gained|heavier|mas|h?e (subido|cogido|engordado|ganado|pillado)|subi|engorde|gane'),
  anyWord(
    '(\\d[\\d.,]*|an?|una?|dos|tres|cuatro|cinco|two|three|four|five|six)( ?(y medio|and a half))? ?(kg|kgs|kilos?|lbs?|pounds?|libras)',
  ),
].map(saysOf);
const toldOfWater = ({ journal = [], mood = [] }: ToldOfHealth, today: DayKey): boolean =>
  lastDays(today, WATER_DAYS).some((day) =>
    writtenOn(journal, mood, day).some((note) => WATER.every((says) => says(note))),
  );

/** In bed, or near a bathroom. */
function isIllNow(known: ToldOfHealth, today: DayKey): boolean {
  const told = lastDays(today, ILL_DAYS.lungs).filter((day) => {
    const means = ownBodyOn(known, day, FEVER);
    if (!means.size) return false;
    const notes = writtenOn(known.journal ?? [], known.mood ?? [], day);
    const days = notes.some(saysLungs)
      ? ILL_DAYS.lungs
      : means.has('infection') || notes.some(saysHighFever)
        ? ILL_DAYS.flu
        : ILL_DAYS.stomach;
    return today < addDays(day, days);
  });
  if (!told.length) return false;
  const wellOn = wellAgainOn(known, today, ILL_DAYS.lungs) ?? '';
  return told.some((day) => day >= wellOn);
}

/** What was found and prescribed these weeks often stands in the diary before it stands in any list. */
const SUGAR_DAYS = 60;
const SUGAR: readonly Meaning[] = ['diabetes', 'insulin'];
const INSULIN = /\binsulin/;
const mayNameSugarPill = mayName(SUGAR_PILLS, INSULINS);
/** "Doctor started me on glimepiride" */
const startsIn = rememberFor((written: Written) =>
  textsOf(written)
    .flatMap((text) => text.split(/[.!?;\n]+/))
    .filter((sentence) => INSULIN.test(plain(sentence)) || mayNameSugarPill(plain(sentence)))
    .filter((sentence) => TAKES.test(plain(sentence)) && !NOT_SO.test(plain(sentence)))
    .map((sentence) => ({ sentence, kinds: kindsNamedIn(sentence) })),
);
function toldOfSugar(known: ToldOfHealth, today: DayKey) {
  const days = lastDays(today, SUGAR_DAYS);
  const means = days.flatMap((day) => [...ownBodyOn(known, day, SUGAR)]);
  const started = days
    .flatMap((day) => writtenOn(known.journal ?? [], known.mood ?? [], day).flatMap(startsIn))
    .filter(({ sentence }) => whoseIs(sentence, known) === 'mine');
  return {
    hasDiabetes: means.includes('diabetes'),
    takesInsulin:
      means.includes('insulin') ||
      started.some(({ sentence, kinds }) => kinds.has(INSULINS) || INSULIN.test(plain(sentence))),
    takesPills: started.some(({ kinds }) => kinds.has(SUGAR_PILLS)),
  };
}

/** So many days the wound of a tooth that was taken out may bleed again. */
const TOOTH_DAYS = 5;
const TOOTH: readonly Meaning[] = ['toothOut'];
const toldOfTooth = (known: ToldOfHealth, today: DayKey): boolean =>
  lastDays(today, TOOTH_DAYS).some((day) => ownBodyOn(known, day, TOOTH).size > 0);

/** Who has sat in a wheelchair for years seldom writes of it. */
const CHAIR_DAYS = 90;
const CHAIR: readonly Meaning[] = ['wheelchair'];
const toldOfChair = (known: ToldOfHealth, today: DayKey): boolean =>
  lastDays(today, CHAIR_DAYS).some((day) => ownBodyOn(known, day, CHAIR).has('wheelchair'));

/** Whether they were treated for a cancer these weeks, or soon will be. */
function isTreatedForCancer(known: ToldOfHealth, today: DayKey): boolean {
  const treatments = (known.agenda ?? []).filter((event) => treatsCancer(event, known));
  const days = lastDays(addDays(today, TREATED_SOON), OPERATION_MONTHS * 31 + TREATED_SOON);
  return treatments.length > 0 && days.some((day) => shownOn(treatments, day).length > 0);
}

/**
 * Everything that is known of somebody's health, as one set of answers. What My Plan asks is kept in the profile; its own
 * answers only count where the profile has none, as in older data. What was noted in Salud or told to Therapy is added.
 */
export function healthOf(told: ToldOfHealth, today: DayKey = dayKey()): SafetyAnswers {
  const known = { ...told, journal: withSalud(told.journal, told.healthEvents) };
  const { profile, miplanIntake: plan, meds = [], body } = known;
  const said = (fact: (typeof HEALTH_QUESTIONS)[number]) =>
    toldToProfile(profile, fact, today) ?? plan?.[fact] === true;
  const takes = [
    ...meds.filter((medicine) => !isFinished(medicine, today)),
    ...listOr(profile?.meds ?? plan?.meds),
  ]
    .map((medicine) => (isRecord(medicine) ? withPurpose(medicine) : medicine))
    .filter((name) => whoseMedicine(name, known) === 'mine');
  // "Diabetes, con Lantus"
  const conditionsNoted = conditionsOf(known, today);
  const named = stillHeld(conditionsNoted)
    .flatMap(({ event, beside }) => {
      const lines = [event.title, ...beside];
      // The chemotherapy of years ago is over, whatever else they still take.
      return conditionsNoted.holds(event, 'cancerNow') ? lines : lines.map((line) => line.replace(CHEMO, ''));
    })
    .filter((line) => !NOT_TAKEN.test(line))
    .map(kindsNamedIn);
  const isTaking = (...kinds: readonly Kind[]) =>
    kinds.some((kind) => takes.some(isAnyOf(kind)) || named.some((kinds) => kinds.has(kind)));
  const { noted, wasPregnant } = meaningsIn(conditionsNoted);
  const has = (...meanings: readonly Meaning[]) =>
    meanings.some((meaning) => noted.has(meaning) || isTaking(...(TOLD_BY[meaning] ?? [])));
  const healing = healingOf(known, today);
  const newChestPain = toldOfChest(known, today);
  const fainted = toldOfFaint(known, today);
  const sugar = toldOfSugar(known, today);
  const cancerNow =
    noted.has('cancerNow') ||
    healing.has('cancerNow') ||
    takes.some(isAnyOf(CHEMOTHERAPIES)) ||
    isTreatedForCancer(known, today);
  const { respCondition, medsAffectingHR } = wellnessAnalysisOpts(profile);
  const betaBlockers = medsAffectingHR.includes('betaBlocker') || isTaking(BETA_BLOCKERS);
  const { ended, notPregnantOn } = conditionsNoted;
  const therapy = toldToTherapy(known, notPregnantOn);
  const toldWithin = (months: number, day?: DayKey | null) => Boolean(day && isWithin(months, day, today));
  const pregnant =
    (said('pregnant') && !(ended && ended >= (profile?.pregnantOn ?? ''))) ||
    noted.has('pregnant') ||
    toldWithin(PREGNANCY_MONTHS, therapy.pregnantOn);
  const isKnown = {
    pregnant,
    breastfeeding: said('breastfeeding') || noted.has('breastfeeding'),
    edHistory: said('edHistory') || noted.has('eatingDisorder'),
    fertility: pregnant,
    birth: false,
    unwell: false,
    hurtLeg: false,
    carries: pregnant || said('breastfeeding') || noted.has('breastfeeding'),
  };
  const notes = toldInNotes(
    {
      ...known,
      lostOn: conditionsNoted.lostOn,
      endedOn: ended,
      isExpecting: isToldOfPregnancy(known, conditionsNoted.noted),
    },
    today,
  );
  const age = readAmount(profile?.age) || plan?.age;
  const conditions = [
    ...listOr<string>(profile?.conditions ?? plan?.conditions),
    ...(has('illKidneys') ? ['kidney'] : []),
    ...(noted.has('hypertension') || profile?.highBP || profile?.hypertension ? ['hypertension'] : []),
    ...(noted.has('diabetes') || sugar.hasDiabetes ? ['diabetes'] : []),
  ];
  return {
    age,
    heightCm: readAmount(profile?.heightCm) || plan?.heightCm,
    weightKg: latestWeightKg(body?.weightLog ?? []) ?? (readAmount(profile?.weightKg) || plan?.weightKg),
    scoff: profile?.scoff ?? plan?.scoff,
    parq: profile?.parq ?? plan?.parq,
    conditions,
    weakHeart: noted.has('weakHeart'),
    holdsWater: noted.has('weakHeart') && toldOfWater(known, today),
    illHeart:
      has('illHeart', 'illLungs', 'infection') ||
      respCondition.some((told) => told === 'heart' || told === 'copd'),
    chestPain: newChestPain || noted.has('chestPain') || (known.care ? hasChestPain(known.care) : false),
    newChestPain,
    fainted,
    isIll: isIllNow(known, today),
    wasIll: toldOfFever(known, today),
    dizziness: noted.has('dizziness') || fainted,
    bloodPressure: conditions.includes('hypertension') || betaBlockers || isTaking(PRESSURE_PILLS),
    betaBlockers,
    diabetes: conditions.includes('diabetes'),
    mustEat: has('mustEat'),
    fastDoubted: has('fastDoubted'),
    recovering:
      has('shortIllness', 'healing', 'operation', 'eyeOperation', 'injury', 'birth') ||
      healing.has('injury') ||
      toldOfTooth(known, today) ||
      healing.has('operation') ||
      healing.has('eyeOperation') ||
      notes.has('birth'),
    operated:
      has('operation', 'eyeOperation', 'birth') ||
      healing.has('operation') ||
      healing.has('eyeOperation') ||
      notes.has('birth'),
    hurtLeg: HURT_LEGS.some((hurt) => has(hurt) || healing.has(hurt)),
    noStrain: has('noStrain', 'lame') || healing.has('lame'),
    wheelchair: noted.has('wheelchair') || toldOfChair(known, today),
    gliflozins: isTaking(GLIFLOZINS),
    waterPills: isTaking(WATER_PILLS),
    thinBones: has('thinBones'),
    bloodThinners: has('bleeds'),
    steroids: isTaking(STEROIDS),
    artificialJoints: [
      ...(noted.has('newHip') ? ['hip'] : []),
      ...(noted.has('newKnee') ? ['knee'] : []),
      ...(noted.has('newShoulder') ? ['shoulder'] : []),
    ],
    cancer: has('cancer') || cancerNow,
    cancerNow,
    lowWeight: noted.has('underweight'),
    pregnant,
    afterPregnancy:
      !pregnant &&
      (ended !== undefined ||
        wasPregnant ||
        noted.has('postpartum') ||
        isTaking(PRENATALS) ||
        [therapy.pregnantOn, profile?.pregnant ? profile.pregnantOn : null].some((day) =>
          toldWithin(PREGNANCY_MONTHS + AFTER_PREGNANCY_MONTHS, day),
        )),
    seeming: [...notes].filter((what) => !isKnown[what]),
    breastfeeding: isKnown.breastfeeding,
    diabetesInsulin: said('diabetesInsulin') || has('insulin') || sugar.takesInsulin,
    sulfonylureas: said('sulfonylureas') || isTaking(SUGAR_PILLS) || sugar.takesPills,
    edHistory: isKnown.edHistory,
    elderlyFrail: said('elderlyFrail'),
    immunocompromised: said('immunocompromised') || therapy.isImmunocompromised || has('immunocompromised'),
    dementia: said('dementia') || has('dementia'),
    // An age says more than a box that was ticked years ago.
    minor: age ? age < ADULT : said('minor'),
  };
}
