import {
  addDays,
  type DayKey,
  dayKey,
  dayOf,
  isStillNight,
  lastDays,
  MINUTE,
  minuteOfDay,
} from '#/core/days';
import { rememberFor, rememberNamed } from '#/core/remember';
import { sum } from '#/core/stats';
import { fold } from '#/core/text';
import { NIGHT_AT_WORK } from '#/data/agenda/nightWork';
import { isRaceNamed } from '#/data/agenda/races';
import type { Meaning } from '#/data/health/conditions';
import type { EventLike } from '#/rules/agenda/calendar';
import { mergeIntervals, restedFrom, runningInto, shownOn, spanOf } from '#/rules/agenda/day';
import { takesTime } from '#/rules/agenda/titles';
import { drains, isHardToBear, weakens } from '#/rules/agenda/treatments';
import { fastAt, isFastDay } from '#/rules/fasting/fastDay';
import { emptyingOn, waitsToEatAt } from '#/rules/fasting/noFood';
import type { FastingState } from '#/rules/fasting/record';
import { countedFast } from '#/rules/fasting/running';
import { isOfFreeDay } from '#/rules/freeday/plan';
import { dayOfLastNight, hoursAsleep, nightOn } from '#/rules/health/lastNight';
import { isBadNight, isDoubted, isShortNight } from '#/rules/health/night';
import type { HealthDays, HealthEvent, HealthReading, SleepNight } from '#/rules/health/record';
import { sleepNeed } from '#/rules/health/sleepNeed';
import { isBadMood, moodNow, moodOn } from '#/rules/mood/day';
import { tells, tellsDeath, tellsHardNews, tellsLoss, tellsPanic } from '#/rules/mood/hardNews';
import { textsOf, type Written, writtenOn } from '#/rules/mood/journal';
import { isAshamedOfFood, makesUpForFood } from '#/rules/mood/leftOut';
import { spo2Alert } from '#/rules/mood/oxygen';
import type { JournalEntry, MoodEntry } from '#/rules/mood/record';
import {
  heardOfBody,
  isFaceOlder,
  isHardOnBody,
  isToldNews,
  isToldOrdinary,
  MOURNING,
  type ToldNews,
  wasToldInTalk,
} from '#/rules/mood/toldNews';
import { wellAgainOn } from '#/rules/mood/wellAgain';
import { toldOfGonePet } from '#/rules/pets/gone';
import { ADULT } from '#/rules/profile/age';
import { HURT, meaningsOf } from '#/rules/profile/conditionWords';
import { notedConditions, withSalud } from '#/rules/profile/notedInSalud';
import { ownBodyOn } from '#/rules/profile/ownBody';
import type { UserProfile } from '#/rules/profile/record';
import { type KnownByName, whoseIs } from '#/rules/profile/whose';
import { wellnessAnalysisOpts } from '#/rules/questionnaire/section';
import { dayPhase, isAtWork, isUpTonight, wasUpAllNight } from './day';
import { withFunerals } from './funerals';
import { tellsFound, tellsWaking } from './whereabouts';

/** What sort of day it is. Whatever proposes, praises, cheers or plans asks this, and works out none of it by itself. */
export type DayNow = {
  /**
   * Somebody feels bad, hasn't slept, has a fever, a funeral or a treatment, or tells of a loss. Then the app asks for no streak and no workout, praises
   * nothing and offers nothing new.
   */
  isHard: boolean;
  /** So is today, or a loss was told these seven days, after which nobody has felt well yet: it was no good week. */
  isHardWeek: boolean;
  /** The night was under six hours, or its sleeper calls it bad: no hard training. */
  isNightBad: boolean;
  /** Something speaks against praising the night, if only an hour less than somebody needs: no praise for it. */
  isNightDoubted: boolean;
  /** A marathon or another race of theirs is tomorrow or today, or was these days: their legs rest. */
  isNearRace: boolean;
  /** They had a fever or an ill stomach these days: nothing that strains them yet, however well they feel. */
  isAfterFever: boolean;
  /** Blood was given, an anaesthetic wears off, or a colonoscopy is prepared: until tomorrow nobody is sent to exercise. */
  restsToday: boolean;
  /**
   * The night isn't for resting yet: a shift, a party or a train is still to come, or goes on since yesterday. Only said in
   * the evening and at night.
   */
  isUpTonight: boolean;
  /** A shift has begun and isn't over, also one since yesterday. */
  isAtWork: boolean;
  /** A night of work or on the road ends this morning. */
  wasUpAllNight: boolean;
  /** A sugar that was too low was noted these hours: insulin would lower it further. */
  isSugarLow: boolean;
  /** Nothing is eaten now, for a faith, a blood test or by choice: insulin for a meal has none. */
  isFasting: boolean;
  /** A fast for a faith, or the days of a colonoscopy, at whatever hour: the hours of a fasting plan don't hold. */
  isFastDay: boolean;
  /** The minute of today until which something goes on that began yesterday, say a night shift; 0 without any. */
  busyUntil: number;
};

/** A day without hard training: a planned workout waits for a better one. */
export const isGentleDay = ({
  isHard,
  isNightBad,
  isNearRace,
  isAfterFever,
  restsToday,
}: Pick<DayNow, 'isHard' | 'isNightBad' | 'isNearRace' | 'isAfterFever' | 'restsToday'>): boolean =>
  isHard || isNightBad || isNearRace || isAfterFever || restsToday;

/**
 * Whether words that were written before may be shown now. A review that praises the week waits while the day is a hard one,
 * unless it was made for such a day.
 */
export const mayBeTold = (written: { isHard?: unknown }, { isHard }: Pick<DayNow, 'isHard'>): boolean =>
  !isHard || written.isHard === true;

export type DayRecords = KnownByName & {
  mood: readonly MoodEntry[];
  /** As it counts today: see `asLived`. */
  agenda: readonly EventLike[];
  sleep: readonly SleepNight[];
  healthDaily: HealthDays;
  healthLive: HealthReading | null;
  profile: UserProfile | null;
  healthEvents?: readonly HealthEvent[];
  journal?: readonly JournalEntry[];
  toldNews?: ToldNews;
  fasting?: FastingState;
};

// ---------- a hard day ----------

/** Whether a day is a hard one by its agenda alone, which is also known of days to come. */
export const hasHardEvent = (agenda: readonly EventLike[], day: DayKey): boolean =>
  shownOn(agenda, day).some(isHardToBear);

/** Who feels like that has got over it. */
const WELL = 4;
const WEEK = 7;

const isSad = (written: string) => tellsHardNews(written) || tellsPanic(written);
const isSadNote = rememberFor((written: Written) => textsOf(written).some(isSad));
const isOfLoss = rememberFor((written: Written) => textsOf(written).some(tellsLoss));

const tellsRelief = rememberFor((written: Written) =>
  textsOf(written).some((text) => tellsWaking(text) || tellsFound(text)),
);
/** A face from the morning says nothing of the news that came at noon. */
const feltWell = ({ mood, toldNews = {} }: Pick<DayRecords, 'mood' | 'toldNews'>, day: DayKey): boolean =>
  (moodOn(mood, day)?.score ?? 0) >= WELL && !isFaceOlder(toldNews, day);
/**
 * Whoever writes "He has woken up!!" or "Found him!!" needs no face for it. It says nothing of their own fever, nor of somebody else who
 * has died that week.
 */
const isRelieved = (records: DayRecords, day: DayKey): boolean =>
  feltWell(records, day) ||
  (writtenOn(records.journal ?? [], records.mood, day).some(
    (note) => tellsRelief(note) && !isToldNews(records.toldNews ?? {}, note),
  ) &&
    !lastDays(day, WEEK).some((on) => toldOfDeath(records, on) || toldOfGonePet(records, on)));

/**
 * Whether the diary of a day, a word beside a mood or a talk tells hard news or of a panic attack. With `lasts`, only what
 * weighs longer counts: a death, a miscarriage, a love that is over. Who ended that day well hasn't told any.
 */
function hasHardNews(records: DayRecords, day: DayKey, lasts = false): boolean {
  if (isRelieved(records, day)) return false;
  const { journal = [], mood, toldNews = {} } = records;
  const isNews = lasts ? isOfLoss : isSadNote;
  const written = writtenOn(journal, mood, day);
  return (
    wasToldInTalk(toldNews, day, lasts) ||
    written.some(
      (note) => isToldNews(toldNews, note, lasts) || (isNews(note) && !isToldOrdinary(toldNews, note)),
    )
  );
}

/** Whether a loss was told on one of so many days until this one. */
const toldOfLoss = (records: DayRecords, until: DayKey, days: number): boolean =>
  lastDays(until, days).some(
    (day) => hasHardNews(records, day, true) || toldOfDeath(records, day) || toldOfGonePet(records, day),
  );

/**
 * Whether a loss was told these weeks. Who or what is gone isn't always said, so nobody is called to congratulate then, nor
 * hears of the child they expect.
 */
export const isMourning = (records: DayRecords, day: DayKey = dayKey()): boolean =>
  toldOfLoss(
    Object.create(records, { journal: { value: withFunerals(records.journal, records.agenda) } }),
    day,
    MOURNING,
  );

/** So many of the last seven days have gone by since somebody last felt well, with that day: its evening may have been another. */
function daysSinceWell(
  records: DayRecords,
  today: DayKey,
  isWell: (records: DayRecords, day: DayKey) => boolean = feltWell,
): number {
  const at = lastDays(today, WEEK).findLastIndex((day) => isWell(records, day));
  return WEEK - Math.max(0, at);
}

const isOfDeath = rememberFor((written: Written) => textsOf(written).some(tellsDeath));

const toldOfDeath = ({ journal = [], mood, toldNews = {} }: DayRecords, day: DayKey): boolean =>
  writtenOn(journal, mood, day).some((note) => isOfDeath(note) && !isToldOrdinary(toldNews, note));

/** Until then the day before still weighs, unless somebody has said since how they feel. */
const NOON = 12;
/** So many days a loss weighs, unless somebody feels well by then. */
const LOSS_DAYS = 3;
/** From then on the next day does. */
const EVE = 18;
/** An illness lasts for so many days at least. */
const ILL_DAYS = 3;

/** Also after an event that was ticked: on the way back from a funeral nobody is asked for a workout. */
function hasHardDay(records: DayRecords, now: Date): boolean {
  const { agenda, mood } = records;
  const today = dayKey(now);
  const [yesterday, tomorrow] = [addDays(today, -1), addDays(today, 1)];
  const days = now.getHours() < NOON && !moodOn(mood, today) ? [today, yesterday] : [today];
  if (days.some((day) => hasHardEvent(agenda, day))) return true;
  // A good mood may be from the morning, before the call from the hospital.
  if (toldOfDeath(records, today) || toldOfGonePet(records, today)) return true;
  if (isRelieved(records, today)) return false;
  // What comes every week, such as dialysis, weighs on its own day only.
  const once = (day: DayKey) => shownOn(agenda, day).filter(({ recur }) => !recur);
  const isWeak = (day: DayKey) => shownOn(agenda, day).some((event) => weakens(event, records));
  return (
    days.some((day) => hasHardNews(records, day)) ||
    toldOfLoss(records, today, Math.min(LOSS_DAYS, daysSinceWell(records, today, isRelieved))) ||
    (now.getHours() >= EVE && (once(tomorrow).some(isHardToBear) || isWeak(tomorrow))) ||
    lastDays(today, ILL_DAYS + 1).some(isWeak)
  );
}

/** Over on the next day. */
const OF_A_DAY = /migran|migraine|jaqueca|\bdolor(es)?\b|\b(pains?|cramps)\b|ache\b|colico/;
const DRAINED: readonly Meaning[] = ['drained'];
const BRIEF: readonly Meaning[] = ['lowSugar', 'dizziness'];
/** Over as soon as somebody writes that they are well again. */
const OVER_WHEN_WELL: readonly Meaning[] = ['shortIllness', 'infection'];
const PASSING: readonly Meaning[] = ['shortIllness', 'infection', 'chestPain', 'cancerNow', ...HURT];
/** Whoever notes one of these with its day has just been told of it. */
const GRAVE: readonly Meaning[] = ['cancer', 'dementia', 'illHeart', 'weakHeart', 'lostPregnancy'];

/** What was noted in Salud with this day. */
const conditionsOn = (records: DayRecords, day: DayKey) =>
  notedConditions(records).filter(({ whenISO }) => dayOf(whenISO) === day);

/** What the words of a day tell of somebody's own body, wherever they stand. */
const bodyOn = (records: DayRecords, day: DayKey): ReadonlySet<Meaning> =>
  new Set([
    ...ownBodyOn(records, day),
    ...conditionsOn(records, day)
      .filter(({ title }) => whoseIs(title, records) === 'mine')
      .flatMap(({ title }) => [...meaningsOf(title)]),
  ]);

/** Whether a fever, a pain or a cancer was noted these days, and nobody has said since that they feel well. */
function isIll(records: DayRecords, now: Date): boolean {
  const today = dayKey(now);
  if (feltWell(records, today)) return false;
  const journal = withSalud(records.journal, records.healthEvents);
  // What only sounds like an illness is none beside a smile: "Smashed it today. Even the bathroom".
  const heard = heardOfBody({ ...records, journal }, today).filter(
    ({ what, day }) => isHardOnBody(what) && (what === 'eats' || !feltWell(records, day)),
  );
  const wellOn = wellAgainOn(records, today, ILL_DAYS) ?? '';
  return lastDays(today, Math.min(ILL_DAYS, daysSinceWell(records, today))).some((day) => {
    const means = bodyOn(records, day);
    const isOver = (illness: Meaning) => day < wellOn && OVER_WHEN_WELL.includes(illness);
    const titles = conditionsOn(records, day).map(({ title }) => title);
    return (
      PASSING.some((illness) => means.has(illness) && !isOver(illness)) ||
      heard.some((one) => one.day === day) ||
      // A mother's cancer weighs as much as one's own.
      titles.some((title) => GRAVE.some((grave) => meaningsOf(title).has(grave))) ||
      (day === today &&
        (BRIEF.some((illness) => means.has(illness)) ||
          titles.some((title) => OF_A_DAY.test(fold(title)) && whoseIs(title, records) === 'mine')))
    );
  });
}

/** Who leaves out food for what they ate keeps no fast, whatever they call it. */
const makesUp = ({ journal = [], mood }: DayRecords, today: DayKey): readonly Written[] =>
  lastDays(today, 2).flatMap((day) => writtenOn(journal, mood, day).filter(makesUpForFood));

const isTroubledByFood = (records: DayRecords, today: DayKey): boolean =>
  makesUp(records, today).some(
    (written) => (records.profile?.age ?? ADULT) < ADULT || isAshamedOfFood(written),
  );

/** So many days after a fever a body isn't strained: the heart takes longer than the thermometer. */
const FEVER_DAYS = 3;
const isAfterFever = (records: DayRecords, today: DayKey): boolean =>
  lastDays(today, FEVER_DAYS + 1).some((day) => ownBodyOn(records, day, OVER_WHEN_WELL).size > 0);

const isDrained = (records: DayRecords, today: DayKey): boolean =>
  shownOn(records.agenda, today).some((event) => drains(event, records)) ||
  ownBodyOn(records, today, DRAINED).size > 0;

/** Whether nobody is sent to exercise on a day: an anaesthetic wears off, blood was given, a colonoscopy is prepared. */
export const restsOn = (records: DayRecords, day: DayKey): boolean =>
  emptyingOn(records, day) !== null || isDrained(records, day);

// ---------- food and sugar ----------

/** Whether a sugar that was too low was noted today, or last evening. */
const isSugarLow = (records: DayRecords, now: Date): boolean =>
  lastDays(dayKey(now), isStillNight(now) ? 2 : 1).some((day) => bodyOn(records, day).has('lowSugar'));

/** Whether somebody eats nothing now: on a day of fasting, for a blood test, or in a fast of the app. */
function isFasting(records: DayRecords, now: Date): boolean {
  const { fasting } = records;
  return (
    (!makesUp(records, dayKey(now)).length &&
      (fastAt(records, now) !== null || waitsToEatAt(records, now))) ||
    Boolean(fasting && countedFast(fasting, now))
  );
}

// ---------- a race ----------

/** So many days legs are sore. */
const SORE_DAYS = 2;

const isRace = rememberFor(({ title, recur }: EventLike): boolean => !recur && isRaceNamed(title ?? ''));

/** From the day before a race of their own until the legs are rested. */
const isNearRace = ({ agenda, ...known }: DayRecords, today: DayKey): boolean =>
  lastDays(addDays(today, 1), SORE_DAYS + 2).some((day) =>
    shownOn(agenda, day).some((event) => isRace(event) && whoseIs(event.title, known) === 'mine'),
  );

// ---------- the night ----------

/** With less sleep than this, in hours, getting through the day is enough. */
const SLEEPLESS = 4;

const isOfNightAtWork = rememberFor((written: Written) =>
  textsOf(written).some((text) => tells(text, NIGHT_AT_WORK)),
);
/** Who comes home in the morning sleeps until then. */
const SLEPT_BY = 16 * 60;

/** Whether somebody has written since the morning that they come from a night of work. */
const toldOfNightAtWork = ({ journal = [], mood }: DayRecords, now: Date): boolean =>
  !isStillNight(now) &&
  minuteOfDay(now) < SLEPT_BY &&
  writtenOn(journal, mood, dayKey(now)).some(isOfNightAtWork);

function lastNight(records: DayRecords, now: Date) {
  const { agenda, mood, sleep, healthDaily, healthLive, profile } = records;
  const day = dayOfLastNight({ sleep, healthDaily, healthLive }, now);
  const written = nightOn(sleep, day);
  const asleep = hoursAsleep({ sleep, healthDaily, healthLive }, day);
  const watched = hoursAsleep({ healthDaily, healthLive }, day);
  // Notices ask for days to come, of which no night is known yet: nobody's usual sleep is worked out for them.
  const need = () => sleepNeed({ healthDaily, sleep, profile }, day) / 60;
  const { respCondition } = wellnessAnalysisOpts(profile);
  // Whoever worked until the morning sleeps first, unless they say that they have.
  const hasNotSlept =
    asleep === null &&
    (minuteOfDay(now) < restedFrom(agenda, dayKey(now)) || toldOfNightAtWork(records, now));
  return {
    isSleepless: asleep !== null && asleep < SLEEPLESS && (moodNow(mood, now) ?? 0) < WELL,
    isNightBad: hasNotSlept || isBadNight(written) || isShortNight(asleep && asleep * 60),
    isNightDoubted:
      hasNotSlept ||
      (written !== undefined && isDoubted(written, watched, need())) ||
      spo2Alert(healthDaily, { today: dayKey(now), respCondition }).alert,
  };
}

// ---------- what is booked ----------

/** So many minutes of a day are booked. A plan made from an idea for a free day leaves it free. */
function bookedOn(agenda: readonly EventLike[], day: DayKey): number {
  const booked = shownOn(agenda, day).filter((event) => takesTime(event) && !isOfFreeDay(event));
  const spans = mergeIntervals(booked.map(spanOf).filter((span) => span !== null));
  return sum(spans.map(([start, end]) => end - start));
}

const HALF_A_DAY = 4 * 60;

/** Whether so much is booked on a day that nobody would call it free: a shift, a wedding. */
export const isBookedUp = (agenda: readonly EventLike[], day: DayKey): boolean =>
  bookedOn(agenda, day) >= HALF_A_DAY;

const isDaytime = (now: Date) => ['morning', 'midday', 'afternoon'].includes(dayPhase(now).key);

const reckon = rememberNamed(({ minute, ...records }: DayRecords & { minute: number }): DayNow => {
  const { agenda, mood } = records;
  const now = new Date(minute * MINUTE);
  const today = dayKey(now);
  const { isSleepless, ...night } = lastNight(records, now);
  // Before a colonoscopy the day isn't for more, however they feel.
  const isPreparing = emptyingOn(records, today) !== null;
  const isHard =
    isPreparing ||
    isBadMood(moodNow(mood, now)) ||
    hasHardDay(records, now) ||
    isIll(records, now) ||
    isTroubledByFood(records, today) ||
    isSleepless;
  return {
    isHard,
    isHardWeek: isHard || toldOfLoss(records, today, daysSinceWell(records, today, isRelieved)),
    ...night,
    isNearRace: isNearRace(records, today),
    isAfterFever: isAfterFever(records, today),
    restsToday: restsOn(records, today),
    // By day each tick in the agenda would change it, and all that asks for the day would be drawn again.
    isUpTonight: !isDaytime(now) && isUpTonight(agenda, now),
    isAtWork: isAtWork(agenda, now),
    wasUpAllNight: wasUpAllNight(agenda, now) || (now.getHours() < 12 && toldOfNightAtWork(records, now)),
    isSugarLow: isSugarLow(records, now),
    isFasting: isFasting(records, now),
    isFastDay: isPreparing || (isFastDay(records, today) && !makesUp(records, today).length),
    busyUntil: Math.max(0, ...runningInto(agenda, today).map(({ span }) => span[1])),
  };
});

/** Reckoned once a minute for all who ask. Screens read `app.dayNow`. */
export const dayNow = (
  {
    mood,
    agenda,
    sleep,
    healthDaily,
    healthLive,
    profile,
    healthEvents,
    journal,
    toldNews,
    fasting,
    children,
    pets,
    user,
  }: DayRecords,
  now: Date = new Date(),
): DayNow =>
  reckon({
    mood,
    agenda,
    sleep,
    healthDaily,
    healthLive,
    profile,
    healthEvents,
    journal: withFunerals(journal, agenda),
    toldNews,
    fasting,
    children,
    pets,
    user,
    minute: Math.floor(now.getTime() / MINUTE),
  });
