import { addDays, at, type DayKey, dayKey, dayOf, lastDays, MINUTE, minuteOfDay } from '#/core/days';
import { rememberFor, rememberNamed } from '#/core/remember';
import { sum } from '#/core/stats';
import { fold } from '#/core/text';
import { FAREWELL, HARD_TO_BEAR, TREATMENTS, WATCHED } from '#/data/agenda/hardDays';
import { NO_RACE, RACES } from '#/data/agenda/races';
import type { EventLike } from '#/rules/agenda/calendar';
import { mergeIntervals, restedFrom, runningInto, shownOn, spanOf } from '#/rules/agenda/day';
import { isShift, isStudied } from '#/rules/agenda/titles';
import { isOfFreeDay } from '#/rules/freeday/plan';
import { dayOfLastNight, hoursAsleep, nightOn } from '#/rules/health/lastNight';
import { isBadNight, isDoubted, isShortNight } from '#/rules/health/night';
import type { HealthDays, HealthEvent, HealthReading, SleepNight } from '#/rules/health/record';
import { sleepNeed } from '#/rules/health/sleepNeed';
import { isBadMood, moodNow, moodOn } from '#/rules/mood/day';
import { tellsHardNews, tellsPanic } from '#/rules/mood/hardNews';
import { textsOf, type Written, writtenOn } from '#/rules/mood/journal';
import { spo2Alert } from '#/rules/mood/oxygen';
import type { JournalEntry, MoodEntry } from '#/rules/mood/record';
import { meaningsOf } from '#/rules/profile/conditionWords';
import type { UserProfile } from '#/rules/profile/record';
import { type KnownByName, whoseIs } from '#/rules/profile/whose';
import { wellnessAnalysisOpts } from '#/rules/questionnaire/section';
import { dayPhase, isAtWork, isUpTonight, wasUpAllNight } from './day';

/** What sort of day it is. Whatever proposes, praises, cheers or plans asks this, and works out none of it by itself. */
export type DayNow = {
  /**
   * Somebody feels bad, hasn't slept, has a fever, a funeral or a treatment, or tells of a loss. Then the app asks for no streak and no workout, praises
   * nothing and offers nothing new.
   */
  isHard: boolean;
  /** The night was under six hours, or its sleeper calls it bad: no hard training. */
  isNightBad: boolean;
  /** Something speaks against praising the night, if only an hour less than somebody needs: no praise for it. */
  isNightDoubted: boolean;
  /** A marathon or another race of theirs is tomorrow or today, or was these days: their legs rest. */
  isNearRace: boolean;
  /**
   * The night isn't for resting yet: a shift, a party or a train is still to come, or goes on since yesterday. By day only
   * what goes on at eleven counts.
   */
  isUpTonight: boolean;
  /** A shift has begun and isn't over, also one since yesterday. */
  isAtWork: boolean;
  /** A night of work or on the road ends this morning. */
  wasUpAllNight: boolean;
  /** The minute of today until which something goes on that began yesterday, say a night shift; 0 without any. */
  busyUntil: number;
};

/** A day without hard training: a planned workout waits for a better one. */
export const isGentleDay = ({
  isHard,
  isNightBad,
  isNearRace,
}: Pick<DayNow, 'isHard' | 'isNightBad' | 'isNearRace'>): boolean => isHard || isNightBad || isNearRace;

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
};

// ---------- a hard day ----------

/** Whether an event makes its day a hard one. The shift of a nurse in the dialysis ward doesn't. */
const isHardToBear = rememberFor((event: EventLike): boolean => {
  const title = fold(event.title);
  const isHard =
    HARD_TO_BEAR.some((words) => words.test(title)) ||
    (!event.recur && FAREWELL.some((words) => words.test(event.title ?? '')));
  return isHard && !WATCHED.test(title) && !isStudied(title) && !isShift(event);
});

/** Whether a day is a hard one by its agenda alone, which is also known of days to come. */
export const hasHardEvent = (agenda: readonly EventLike[], day: DayKey): boolean =>
  shownOn(agenda, day).some(isHardToBear);

const isSad = (written: string) => tellsHardNews(written) || tellsPanic(written);
const isSadNote = rememberFor((written: Written) => textsOf(written).some(isSad));

/** Whether the diary of a day, or a word beside a mood, tells of a loss or a panic attack. */
const hasHardNews = ({ journal = [], mood }: DayRecords, day: DayKey): boolean =>
  writtenOn(journal, mood, day).some(isSadNote);

/** An operation or a chemotherapy, after which somebody needs some days. A mother's is hers. */
const weakens = (event: EventLike, known: KnownByName): boolean => {
  const title = fold(event.title);
  return (
    isHardToBear(event) &&
    TREATMENTS.some((words) => words.test(title)) &&
    whoseIs(event.title, known) === 'mine'
  );
};

/** Who feels like that has got over it. */
const WELL = 4;

/** Until then the day before still weighs, unless somebody has said since how they feel. */
const NOON = 12;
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
  if ((moodNow(mood, now) ?? 0) >= WELL) return false;
  // What comes every week, such as dialysis, weighs on its own day only.
  const once = (day: DayKey) => shownOn(agenda, day).filter(({ recur }) => !recur);
  return (
    days.some((day) => hasHardNews(records, day)) ||
    (now.getHours() >= EVE && once(tomorrow).some(isHardToBear)) ||
    lastDays(yesterday, ILL_DAYS).some((day) => once(day).some((event) => weakens(event, records)))
  );
}

/** Over on the next day. */
const OF_A_DAY =
  /migran|migraine|jaqueca|dolor(es)? (menstrual|de (regla|cabeza|muelas|tripa|barriga|estomago))|colico|period pain|cramps|hipoglucemia|\bhypo(gly\w+)?\b/;
const BROKEN = /\b(rot[oa]|fractur\w+|broken|dislocated|dislocad[oa])\b(?! heart)/;

/** Whether a fever, a migraine or a broken leg was noted in Salud these days, and nobody has said since that they feel well. */
function isIll({ healthEvents = [], mood, ...known }: DayRecords, now: Date): boolean {
  const today = dayKey(now);
  const isOfNow = ({ title, whenISO }: HealthEvent) => {
    const day = dayOf(whenISO);
    if (!day || day > today) return false;
    if (OF_A_DAY.test(fold(title))) return day === today;
    const means = meaningsOf(title);
    return (
      day > addDays(today, -ILL_DAYS) &&
      (means.has('shortIllness') || means.has('infection') || BROKEN.test(fold(title)))
    );
  };
  return (
    (moodNow(mood, now) ?? 0) < WELL &&
    healthEvents.some(
      (event) => event.type === 'condition' && isOfNow(event) && whoseIs(event.title, known) === 'mine',
    )
  );
}

// ---------- a race ----------

/** So many days legs are sore. */
const SORE_DAYS = 2;

const isRace = rememberFor(({ title, recur }: EventLike): boolean => {
  const name = fold(title);
  return !recur && RACES.test(name) && !NO_RACE.test(name);
});

/** From the day before a race of their own until the legs are rested. */
const isNearRace = ({ agenda, ...known }: DayRecords, today: DayKey): boolean =>
  lastDays(addDays(today, 1), SORE_DAYS + 2).some((day) =>
    shownOn(agenda, day).some((event) => isRace(event) && whoseIs(event.title, known) === 'mine'),
  );

// ---------- the night ----------

/** With less sleep than this, in hours, getting through the day is enough. */
const SLEEPLESS = 4;

function lastNight({ agenda, mood, sleep, healthDaily, healthLive, profile }: DayRecords, now: Date) {
  const day = dayOfLastNight({ sleep, healthDaily, healthLive }, now);
  const written = nightOn(sleep, day);
  const asleep = hoursAsleep({ sleep, healthDaily, healthLive }, day);
  const watched = hoursAsleep({ healthDaily, healthLive }, day);
  // Notices ask for days to come, of which no night is known yet: nobody's usual sleep is worked out for them.
  const need = () => sleepNeed({ healthDaily, sleep, profile }, day) / 60;
  const { respCondition } = wellnessAnalysisOpts(profile);
  // Whoever worked until the morning sleeps first, unless they say that they have.
  const hasNotSlept = asleep === null && minuteOfDay(now) < restedFrom(agenda, dayKey(now));
  return {
    isSleepless: asleep !== null && asleep < SLEEPLESS && (moodNow(mood, now) ?? 0) < WELL,
    isNightBad: hasNotSlept || isBadNight(written) || isShortNight(asleep && asleep * 60),
    isNightDoubted:
      hasNotSlept ||
      ((written !== undefined || watched !== null) && isDoubted(written, watched, need())) ||
      spo2Alert(healthDaily, { today: dayKey(now), respCondition }).alert,
  };
}

// ---------- what is booked ----------

/** So many minutes of a day are booked. A plan made from an idea for a free day leaves it free. */
function bookedOn(agenda: readonly EventLike[], day: DayKey): number {
  const booked = shownOn(agenda, day).filter((event) => !event.paymentId && !isOfFreeDay(event));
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
  return {
    isHard: isBadMood(moodNow(mood, now)) || hasHardDay(records, now) || isIll(records, now) || isSleepless,
    ...night,
    isNearRace: isNearRace(records, today),
    // By day the lunch is still to come as well.
    isUpTonight: isUpTonight(agenda, isDaytime(now) ? at(today, '23:00')! : now),
    isAtWork: isAtWork(agenda, now),
    wasUpAllNight: wasUpAllNight(agenda, now),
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
    journal,
    children,
    pets,
    user,
    minute: Math.floor(now.getTime() / MINUTE),
  });
