import { type DayKey, dayKey } from '#/core/days';
import { remember } from '#/core/remember';
import { anyWord, fold, plain, wordsOf } from '#/core/text';
import { isRaceNamed } from '#/data/agenda/races';
import { habitKeyFor, isExercise } from '#/data/habits/kinds';
import {
  BEFORE_BREAKFAST,
  BENDS,
  BESIDE_MEAL,
  BESIDE_SPORT,
  BUYS_DRINKS,
  COLD_SHOWERS,
  COUNTS,
  DRINKS,
  DRINKS_OUT,
  DRIVES,
  EASY,
  EATS,
  FASTS,
  FOR_WELL,
  GENTLE,
  HARD,
  HEALING,
  HEATS,
  KNEADS,
  LIFTS,
  LOADS,
  MAYBE_SPORT,
  NO_SPORT_ALONE,
  OUTDOORS,
  RESTRICTS,
  RISKY_ALONE,
  RISKY_FOR_TWO,
  SIGNS,
  SIGNS_UP,
  SLIMS,
  speaksOf,
  UNFED,
  WALKS,
  WEIGHS_THEM,
  WITH_OR_AT,
} from '#/data/habits/unfitWords';
import { MOVED_TO_CARE } from '#/data/mood/whoIsGone';
import { t } from '#/i18n/t';
import { isOfficeClosed } from '#/rules/agenda/officeClosed';
import { isMedicalTitle } from '#/rules/agenda/titles';
import { drinksNothingAt, isFastDay, keepsFastAt } from '#/rules/fasting/fastDay';
import { type NoFoodRecords, waitsToEatAt } from '#/rules/fasting/noFood';
import { answerFor } from '#/rules/mood/answers';
import { tellsDeath } from '#/rules/mood/hardNews';
import { lossesLately } from '#/rules/mood/lately';
import { tellsCancerOfRelative } from '#/rules/profile/illRelative';
import type { Limits } from '#/rules/profile/safety';
import { type KnownByName, whoseIs } from '#/rules/profile/whose';
import type { DayNow } from '#/rules/today/dayNow';
import { isTooHotByNotes } from '#/rules/today/heat';
import { isForPatient } from '#/rules/today/inHospital';
import { isCallToBereaved, tellsLostBabyOfAnother } from '#/rules/today/lostChild';
import { isOfWork } from '#/rules/today/lostPlace';
import { worksAt } from '#/rules/today/nightShifts';
import type { Notes } from '#/rules/today/notesAbout';
import { isCallToClose, isDuty, isPrayer } from './duty';
import { type Exams, examsAt, isForExamOver } from './examOver';
import { toldDoneOn } from './hints';
import { countsLapsed, drankLately, hasLapsed, type Lapses } from './lapse';
import type { Habit } from './record';
import { seedDisplayName } from './seeds';
import { type StreakInfo, streakInfo } from './streak';

/** Whether somebody wants to weigh less with a habit or goal of this name. */
export const weighsLess = (name: string): boolean => speaksOf(SLIMS, name);

const isOnly = (kind: RegExp, name: string): boolean => kind.test(fold(name)) && !HARD.test(fold(name));

const isStrain = (name: string): boolean => isExercise(name) && !isOnly(GENTLE, name);

/** What is done on one's feet. An outing in the wheelchair, or with the dog, is none of it. */
const ON_FEET = anyWord(
  'camin(ar|ata|o)s?|andar|correr|trotar|pasos|escaleras',
  'walk(s|ing)?(?! (the|my|our) )|run(ning)?|jog(ging)?|steps|stairs',
);
const SEATED = anyWord('silla|handbike', '(wheel)?chair');

const isOnFeet = (name: string): boolean =>
  isExercise(name) && ON_FEET.test(fold(name)) && !SEATED.test(fold(name));

/** "10k steps", "8.000 pasos": who should not move more isn't reminded of those that are missing, though a walk does good. */
const MANY_STEPS = /\b\d+( ?k| mil|[.,]?\d{3}) (steps|pasos)\b/;

/** Longer than from an early dinner to breakfast. */
const LONG = /\b(1[5-9]|2\d|36|48|72)\b|\bomad\b|una (sola )?comida|one meal/;
const isLongFast = (name: string): boolean => speaksOf(FASTS, name) && LONG.test(fold(name));

/** Muscles at work take the sugar that a night without food has left. */
const isUnfedExercise = (name: string): boolean => isExercise(name) && UNFED.test(fold(name));
const isBeforeBreakfast = (name: string): boolean => isStrain(name) && BEFORE_BREAKFAST.test(fold(name));

/** "Eat a proper lunch" */
const MEALS_BY_DAY = anyWord(
  'desayun\\w*|almorzar|almuerzos?|mediodia|merend\\w+|meriendas?|avena',
  'breakfasts?|lunch(es)?|brunch|midday|noon|oats|porridge',
);

/** "Wind down, no phone", "Leer antes de dormir" */
const BEFORE_BED = anyWord(
  '(antes de|a la hora de) (dormir|acostar\\w*)|(apagar|fuera) (las )?(luces|pantallas)',
  'wind(ing)? down|(before )?(bed|bedtime)|lights out',
);

const isHot = (name: string): boolean => speaksOf(HEATS, name);
const isColdShower = (name: string): boolean => speaksOf(COLD_SHOWERS, name);

const countsFood = (name: string): boolean => speaksOf(COUNTS, name) || speaksOf(RESTRICTS, name);

/** By limit, the habits and goals that it speaks against. */
const AGAINST: readonly (readonly [limit: keyof Unfitting, is: (name: string) => boolean])[] = [
  ['mustRest', isExercise],
  ['mustNotMoveMore', (name) => isStrain(name) || MANY_STEPS.test(fold(name))],
  ['mustGoGently', (name) => (isStrain(name) && !isOnly(EASY, name)) || isHot(name)],
  ['mayCarry', (name) => (isStrain(name) && !isOnly(EASY, name)) || isHot(name)],
  ['isPregnant', (name) => isHot(name) || speaksOf(RISKY_FOR_TWO, name)],
  ['isIll', (name) => (isExercise(name) && !isOnly(WALKS, name)) || speaksOf(FASTS, name)],
  ['wasIll', isHot],
  ['hasWeakHeart', isColdShower],
  ['isRecovering', (name) => isColdShower(name) || speaksOf(LOADS, name)],
  ['mustNotBend', (name) => speaksOf(BENDS, name)],
  ['hasLegClot', (name) => speaksOf(KNEADS, name)],
  ['isSore', isStrain],
  ['mustSpareLegs', (name) => isExercise(name) && !isOnly(HEALING, name)],
  ['usesWheelchair', isOnFeet],
  ['hadSeizure', (name) => speaksOf(RISKY_ALONE, name)],
  ['mustNotDrive', (name) => speaksOf(DRIVES, name)],
  ['mustNotFast', (name) => speaksOf(FASTS, name) || isUnfedExercise(name)],
  ['sugarMedicine', isBeforeBreakfast],
  ['mustFastGently', isLongFast],
  ['keepsWeight', weighsLess],
  ['figuresHarm', countsFood],
  ['isMinor', (name) => speaksOf(COUNTS, name)],
  ['mustNotDrinkMuch', (name) => speaksOf(DRINKS, name)],
  ['restsToday', isExercise],
  ['staysIn', (name) => isExercise(name) && speaksOf(OUTDOORS, name)],
  ['waitsToEat', (name) => speaksOf(EATS, name)],
  ['isAtWork', (name) => habitKeyFor({ name }) === 'sleep' || BEFORE_BED.test(fold(name))],
  ['isOfficeClosed', (name) => isOfWork(name)],
  ['keepsFast', (name) => speaksOf(EATS, name) || isStrain(name)],
  ['hasFasted', (name) => speaksOf(EATS, name) && MEALS_BY_DAY.test(fold(name))],
  ['drinksNothing', (name) => speaksOf(DRINKS, name)],
];

/** What speaks against a habit for some hours only. Who urges to something now asks it: see `unfitNow`. */
type Passing = {
  /** They keep a strict fast at this hour. */
  keepsFast?: boolean;
  /** The evening of such a fast: its lunch was left out on purpose. */
  hasFasted?: boolean;
  /** Not even water. */
  drinksNothing?: boolean;
  /** A blood test or an operation wants them with an empty stomach. */
  waitsToEat?: boolean;
  /** An anaesthetic wears off today. */
  isDazed?: boolean;
  /** They gave blood today. */
  restsToday?: boolean;
  /** On a holiday nobody clocks in. */
  isOfficeClosed?: boolean;
  /** On a night shift nobody goes to bed early. */
  isAtWork?: boolean;
  /** Nobody should run outside now. */
  staysIn?: boolean;
  /** Nobody revises for an exam that is over. */
  exams?: Exams;
  /** Whoever has written today that they ran isn't told to run. */
  toldDone?: (name: string) => boolean;
};

/** What `isUnfit` asks of somebody's limits. */
export type Unfitting = Partial<Limits> & Passing & { lapses?: Lapses };

type Moment = {
  dayNow?: Partial<Pick<DayNow, 'restsToday' | 'isNearRace' | 'isAfterFever'>>;
  staysIn?: boolean;
  now?: Date;
};

const EVENING = 18;
const NO_PAGES: readonly never[] = [];

/** Somebody's limits with what else speaks against a habit at this moment: Ramadan by day, a race tomorrow, 40 °C. */
export const unfitNow = (
  limits: Unfitting,
  records: NoFoodRecords,
  { dayNow, staysIn, now = new Date() }: Moment,
): Unfitting => ({
  ...limits,
  isSore: limits.isSore || dayNow?.isNearRace || dayNow?.isAfterFever,
  restsToday: dayNow?.restsToday,
  keepsFast: keepsFastAt(records, now),
  hasFasted: now.getHours() >= EVENING && isFastDay(records, dayKey(now)),
  drinksNothing: drinksNothingAt(records, now),
  waitsToEat: waitsToEatAt(records, now),
  isOfficeClosed: isOfficeClosed(records, dayKey(now)),
  isAtWork: worksAt(records, now),
  staysIn: staysIn ?? isTooHotByNotes(records, dayKey(now)),
  exams: examsAt(records, now),
  toldDone: toldDoneOn(records.journal ?? NO_PAGES, dayKey(now)),
});

/** Whether a habit or a goal speaks against somebody's health, or against this hour. */
export const isHarmful = (name: string, limits: Unfitting): boolean =>
  AGAINST.some(([limit, is]) => limits[limit] && is(name));

/**
 * Whether nobody should urge this person to a habit or a goal of their own, nor remind them of it: a run for who has to
 * rest, a fast for who must not fast, "No alcohol" for who has just written that they drank, revising after the exam. It stays on their list all the
 * same, and they can tick it.
 */
export const isUnfit = (name: string, limits: Unfitting): boolean =>
  hasLapsed(name, limits.lapses) ||
  isForExamOver(name, limits.exams) ||
  isHarmful(name, limits) ||
  Boolean(limits.toldDone?.(name));

/** What keeps a body from moving, or from heat. */
const EXERTIONS = [
  'mustRest',
  'mustNotMoveMore',
  'mustGoGently',
  'mayCarry',
  'isPregnant',
  'isIll',
  'wasIll',
  'hasWeakHeart',
  'isRecovering',
  'mustNotBend',
  'isSore',
  'mustSpareLegs',
  'usesWheelchair',
  'hadSeizure',
  'restsToday',
  'staysIn',
] as const satisfies readonly (keyof Unfitting)[];

/**
 * What somebody is reminded of on a hard day all the more: to drink with a fever, with a child to come or after an operation, and
 * to weigh themselves with a weak heart, as water shows there first.
 */
export const helpsThem = (
  name: string,
  { isIll, isRecovering, isPregnant, mayCarry, hasWeakHeart }: Unfitting,
): boolean =>
  ([isIll, isRecovering, isPregnant, mayCarry].includes(true) && speaksOf(DRINKS, name)) ||
  (hasWeakHeart === true && WEIGHS_THEM.test(fold(name)));

/** Whether a dog or a child has to be walked by somebody else, as one's own legs don't carry one. */
export const needsOtherLegs = (name: string, known: KnownByName, limits: Unfitting): boolean =>
  WALKS.test(fold(name)) && isDuty(name, known) && isHarmful(name, limits);

/** "Hemos llevado a mamá a la residencia", "Papa has lung cancer": nobody has died. */
const isOfLiving = (note: string): boolean =>
  ((MOVED_TO_CARE.test(plain(note)) || tellsCancerOfRelative(note)) && !tellsDeath(note)) ||
  tellsLostBabyOfAnother(note);

/**
 * Whether a habit waits for a better day, as a run or a book does, unless somebody has said that they want to hear of it. A father in
 * hospital is visited.
 */
export const waitsForBetterDay = (name: string, known: Notes, limits: Unfitting, day: DayKey): boolean =>
  !isDuty(name, known) &&
  !helpsThem(name, limits) &&
  !isPrayer(name) &&
  // After a loss it may be she who has died.
  !(isCallToClose(name) && lossesLately({ ...known, pets: undefined }, day).every(isOfLiving)) &&
  !isCallToBereaved(name, known, day) &&
  !answerFor(name, null, known.toldNews)?.isWanted &&
  !isForPatient(name, known, day);

/** What nobody eats, drinks or does in a fast. */
const FASTED = ['waitsToEat', 'keepsFast', 'drinksNothing'] as const satisfies readonly (keyof Unfitting)[];

/** Whether it is only about what somebody eats or drinks themselves: lunch for a child, a dog or the freezer goes on. */
const isOwnMeal = (title: string, limits: Unfitting): boolean =>
  wordsOf(title).every(
    (word) => BESIDE_MEAL.test(word) || BESIDE_SPORT.test(word) || isHarmful(word, limits),
  );

const ofWeeks = (limits: Unfitting): Unfitting => ({
  ...limits,
  ...{ isIll: false, wasIll: false, isSore: false, hadSeizure: false, restsToday: false, staysIn: false },
});

/**
 * The same for what somebody has noted to do on a day. Who must not fast may still have to come to a blood test without
 * breakfast, and a doctor's appointment is kept, whatever it is called.
 */
export function isUnfitTask(title: string, limits: Unfitting, isOften = false): boolean {
  if (isMedicalTitle(title)) return false;
  const race = fold(title).replace(SIGNS_UP, '');
  // The flu is over by the day of a race, a cancer or a broken leg isn't.
  if (race !== fold(title))
    return limits.isRecovering === true && isUnfitTask(race, ofWeeks(limits), isOften);
  // What was noted for one day only was noted for that day.
  const asked = {
    ...limits,
    mustNotDrive: false,
    isAtWork: false,
    isOfficeClosed: isOften && limits.isOfficeClosed,
  };
  const [others, exertions, fasted] = [
    isOften ? asked : { ...asked, mustNotFast: false, mustFastGently: false },
    {} as Record<string, unknown>,
    {} as Record<string, unknown>,
  ];
  for (const limit of FASTED) {
    fasted[limit] = limits[limit];
    others[limit] = undefined;
  }
  for (const limit of EXERTIONS) {
    exertions[limit] = limits[limit];
    others[limit] = undefined;
  }
  return (
    countsLapsed(title, limits.lapses) ||
    (drankLately(limits.lapses) && speaksOf(BUYS_DRINKS, title)) ||
    isUnfit(title, others) ||
    (isHarmful(title, exertions) && isItself(title, exertions, isOften)) ||
    (isHarmful(title, fasted) && isOwnMeal(title, fasted))
  );
}

/**
 * Whether somebody who must not drive has noted a drive. They are called to it all the same, and told to let somebody else
 * drive: children may be waiting there, or the garage.
 */
export const needsDriver = (title: string, { mustNotDrive }: Unfitting): boolean =>
  mustNotDrive === true && (speaksOf(DRIVES, title) || speaksOf(LIFTS, title));

/** Whether somebody has noted to sign something that binds them: not on the day of a sedation. */
export const needsClearHead = (title: string): boolean => speaksOf(SIGNS, title);

/**
 * Whether an appointment is itself what the limits speak against. "Bike insurance", "Golf MOT", "Cardio Dr Pérez" and a lift to the
 * airport have such a word, too, and nobody may miss them: in doubt it is none.
 */
function isItself(title: string, limits: Unfitting, isOften = false): boolean {
  if (speaksOf(LOADS, title)) return true;
  const words = wordsOf(title);
  for (let length = 1; length <= words.length; length++)
    for (let at = 0; at + length <= words.length; at++) {
      const those = words.slice(at, at + length);
      const named = those.join(' ');
      const isOther = !isOften && those.some((word) => NO_SPORT_ALONE.test(word));
      if (isOther || !isHarmful(named, limits)) continue;
      const [before, behind] = [words.slice(0, at), words.slice(at + length)];
      const isBeside = (word: string) => BESIDE_SPORT.test(word) || isHarmful(word, limits);
      // "Fútbol 7 con la oficina"
      const others = behind.slice(behind.findIndex((word) => !isBeside(word)));
      const isTogether =
        !MAYBE_SPORT.test(named) && [behind, others].some((rest) => WITH_OR_AT.test(`${rest.join(' ')} `));
      return before.every(isBeside) && (isTogether || behind.every(isBeside));
    }
  return false;
}

/** Behind it stands where: "Parkrun Bushy", "10k Hyde Park" */
const RUN_SOMEWHERE = /^(park ?run|(5|10|15|21|42) ?km?)\b(?!.*\b(volunteer|meeting|committee))/;
const isRun = (title: string): boolean => isRaceNamed(title) || RUN_SOMEWHERE.test(fold(title));
/** "Ruta en bici a Calpe", "Bike ride to Brighton" */
const OUTING =
  /^(ruta|salida|excursion|vuelta|marcha|travesia) (en|de|con la) |\b((bike|cycle|cycling|kayak|canoe) (ride|trip|tour)|hike|trek|walk) (to|round|around|along|up)\b/;

type Arranged = { title: string; childId?: string | null };

const isUnfitOwn = ({ title, childId }: Arranged, limits: Unfitting, known: KnownByName): boolean => {
  if (childId || isMedicalTitle(title)) return false;
  const { isRecovering, isIll, wasIll, mustRest, mustSpareLegs, hadSeizure, mustNotBend, restsToday } =
    limits;
  const passing: Unfitting = {
    ...{ isRecovering, isIll, wasIll, mustRest, mustSpareLegs, hadSeizure, mustNotBend, restsToday },
    mustGoGently: isRecovering && limits.mustGoGently,
    mustNotMoveMore: isRecovering && limits.mustNotMoveMore,
    isPregnant: limits.isPregnant || limits.mayCarry,
  };
  const isUnfitNow = isRun(title)
    ? isHarmful('run', passing)
    : isHarmful(title, passing) && (OUTING.test(fold(title)) || isItself(title, passing));
  return (
    (isUnfitNow || (drankLately(limits.lapses) && speaksOf(DRINKS_OUT, title))) &&
    whoseIs(title, known) === 'mine'
  );
};

/** What holds for sure: a note that only sounds like an illness may be misread, and somebody waits on the court. */
const surely = (limits: Unfitting): Unfitting =>
  limits.isPerhapsWell ? { ...limits, isRecovering: false, mustSpareLegs: false } : limits;

/**
 * Whether nobody should be called to an appointment of their own: a match after an operation, a sauna after a fever. It stays in the
 * agenda until they call it off. Who has had a weak heart for years arranged theirs knowing that, and a child's match takes place.
 */
export const isUnfitEvent = (event: Arranged, limits: Unfitting, known: KnownByName): boolean =>
  isUnfitOwn(event, surely(limits), known);

/** Whether nobody should count the days to it: a race with a broken ankle. A cold may be over by then. */
export const isUnfitForWeeks = (event: Arranged, limits: Unfitting, known: KnownByName): boolean =>
  isUnfitEvent(event, ofWeeks(limits), known);

/**
 * What is said beside an appointment to which somebody is called: who should drive there, that nothing is eaten yet, or that they go
 * if they are well.
 */
export function adviceFor(event: Arranged, limits: Unfitting, known: KnownByName): string {
  if (needsDriver(event.title, limits)) return t('agenda.driver');
  if (limits.isDazed && needsClearHead(event.title)) return t('agenda.signLater');
  const { waitsToEat, keepsFast } = limits;
  const isMeal = () =>
    !event.childId && !isMedicalTitle(event.title) && isHarmful(event.title, { waitsToEat: true });
  // Colleagues may wait at the table all the same.
  if ((waitsToEat || keepsFast) && isMeal()) return t(waitsToEat ? 'agenda.noFood' : 'agenda.fasting');
  const isForWell =
    (limits.isPerhapsWell && isUnfitOwn(event, limits, known)) ||
    (limits.isIll && !event.childId && !isMedicalTitle(event.title) && FOR_WELL.test(fold(event.title)));
  return isForWell ? t('agenda.ifWell') : '';
}

const NO_STREAK: StreakInfo = { current: 0, best: 0 };

/** How long a habit has been kept, for whoever speaks of it: a week of fasts is no success for who must not fast. */
export const streakToTell = (habit: Habit, limits: Unfitting, today?: DayKey): StreakInfo =>
  isUnfit(seedDisplayName(habit), limits) ? NO_STREAK : streakInfo(habit, today);

/**
 * Whether somebody may hear on how many days in a row they did anything: neither in the week of a loss, nor while they have just
 * written that they couldn't keep to a habit. Those days were the same ones.
 */
export const mayCountDays = (
  { lapses = {} }: Unfitting,
  { isHardWeek }: Pick<DayNow, 'isHardWeek'>,
): boolean => !isHardWeek && !Object.keys(lapses).length;

/**
 * Whether somebody may hear how much of a week they missed, and which day was their busiest: not after a fever, an injury, a loss or
 * a lapse.
 */
export const mayTellMissed = (limits: Unfitting, dayNow: Pick<DayNow, 'isHardWeek'>): boolean =>
  mayCountDays(limits, dayNow) && !limits.isIll && !limits.wasIll && !limits.isRecovering;

/** The habits that somebody may be urged to. */
export const fittingHabits = (habits: readonly Habit[], limits: Unfitting): Habit[] =>
  habits.filter((habit) => !isUnfit(seedDisplayName(habit), limits));

const withoutFigures = remember((habits: readonly Habit[]): readonly Habit[] =>
  habits.filter((habit) => !isHarmful(seedDisplayName(habit), { figuresHarm: true })),
);

/**
 * The habits that a day lists. A run stays on the list of who has to rest, but after an eating disorder a box to tick asks for
 * the calories, too: "Pesarme" only stands among all habits.
 */
export const listedHabits = (habits: readonly Habit[], { figuresHarm }: Unfitting = {}): readonly Habit[] =>
  figuresHarm ? withoutFigures(habits) : habits;
