import { type DayKey, dayKey, lastDays } from '#/core/days';
import { own } from '#/core/read';
import { mean, rank } from '#/core/stats';
import {
  AREA_OF_MODULE,
  NUDGE_ORDER,
  WEEK_BEGINS,
  WEEKLY_AREAS,
  type WeeklyArea,
} from '#/data/companion/words';
import { pick, pickText } from '#/i18n/pick';
import { adherenceOfAll, isDoneOn } from '#/rules/agenda/routine';
import { isGoalReached } from '#/rules/food/water';
import { fittingHabits } from '#/rules/habits/unfit';
import { liesAwake } from '#/rules/health/sleepStats';
import { duesOf, isLate } from '#/rules/money/bills/dues';
import { isBadMood, scoresOn } from '#/rules/mood/day';
import { type ActivityLogEntry, dayOfActivity } from '#/rules/today/record';
import { relationsIn } from './relations';
import {
  ateWellOn,
  hasBaby,
  hasLeftHabits,
  keepsMoney,
  keepsToBudget,
  lacksSleep,
  movedOn,
  restsWell,
  type WeekRecords,
  wantsRest,
} from './truth';

export type WeeklyReading = {
  /** Null in a week of which no praise would be true. */
  highlight: string | null;
  gentleNudge: string;
  correlations: string[];
};

const WINDOW = 7;
/** On so many of the seven days. */
const MOSTLY = 4;
const GOOD_MOOD = 3.75;
/** So many percent of the habits that were due. */
const KEPT = 60;
const FASTS = 2;
/** So many bad days make no week to praise. */
const HARD_DAYS = 2;

type Week = { days: readonly DayKey[]; today: DayKey; log: readonly ActivityLogEntry[]; fasts: number };

/** Whether what Vazu says of the week's best area is true of it. How often something was noted tells nothing of how it went. */
const SHONE: Record<WeeklyArea, (records: WeekRecords, week: Week) => boolean> = {
  cuerpo: (records, { days }) =>
    days.filter((day) => movedOn(records, day) || isGoalReached(records.water, day)).length >= MOSTLY,
  alimentacion: (records, { days, fasts }) =>
    fasts >= FASTS || days.filter((day) => ateWellOn(records, day)).length >= MOSTLY,
  descanso: (records, { today }) => restsWell(records, today),
  animo: ({ mood }, { days }) => {
    const felt = scoresOn(mood, days);
    return felt.length >= MOSTLY && mean(felt)! >= GOOD_MOOD && !felt.some(isBadMood);
  },
  finanzas: (records, { today, log }) =>
    daysOf(log.filter(({ module }) => areaOf(module) === 'finanzas')) >= MOSTLY &&
    keepsToBudget(records, today),
  habitos: ({ habits, limits }, { days, today }) => {
    const fitting = fittingHabits(habits, limits);
    const kept = days.filter((day) => fitting.some(({ dates }) => isDoneOn(dates, day)));
    return kept.length >= MOSTLY && adherenceOfAll(fitting, WINDOW, today).pct >= KEPT;
  },
  organizacion: (records, { today, log }) =>
    daysOf(log.filter(({ module, kind }) => areaOf(module) === 'organizacion' && DONE.test(kind))) >=
      MOSTLY && !duesOf(records, today).some(isLate),
};
const DONE = /\.(done|complete)$/;

const areaOf = (module: string): WeeklyArea => own(AREA_OF_MODULE, module) ?? 'organizacion';
const daysOf = (log: readonly ActivityLogEntry[]): number => new Set(log.map(dayOfActivity)).size;

const FEW_MOODS = 3;
/** Whether a wink at an area makes sense: nobody who trains is sent for a walk, nor told to rest who can't. */
const WANTS: Partial<Record<WeeklyArea, (records: WeekRecords, week: Week) => boolean>> = {
  cuerpo: (records, { days }) => !days.some((day) => movedOn(records, day)),
  descanso: (records, { today }) =>
    wantsRest(records, today) && !hasBaby(records) && !liesAwake(records.sleep, records.limits, today),
  animo: ({ mood }, { days }) => scoresOn(mood, days).length < FEW_MOODS,
  finanzas: (records, { days, today }) =>
    keepsMoney(records) &&
    (!records.budget.expenses.some(({ date }) => date >= days[0]!) || !keepsToBudget(records, today)),
  habitos: (records, { today }) => hasLeftHabits(records, today),
};

const byKey = <T extends { key: string; count: number }>(list: readonly T[]): T[] =>
  [...list].sort((a, b) => b.count - a.count || (a.key < b.key ? -1 : 1));

/** What the last seven days tell: which area shone, which one wants a wink, and which go together. */
export function weeklyReading(records: WeekRecords, today: DayKey = dayKey()): WeeklyReading {
  const { mustNotFast, mustRest, mustNotMoveMore, mustSpareLegs, usesWheelchair, mustNotLose } =
    records.limits;
  const isSpared = mustRest || mustNotMoveMore || mustSpareLegs;
  const days = lastDays(today, WINDOW);
  // Nobody is praised for how they eat whom eating less would harm.
  const log = records.activityLog.filter(
    (entry) =>
      days.includes(dayOfActivity(entry) ?? '') && !(mustNotLose && areaOf(entry.module) === 'alimentacion'),
  );
  const counts = new Map<WeeklyArea, number>();
  for (const { module } of log) counts.set(areaOf(module), (counts.get(areaOf(module)) ?? 0) + 1);
  const areas = byKey([...counts].map(([key, count]) => ({ key, count })));
  // After a single day nobody can tell how a week was.
  if (daysOf(log) < 2) {
    // Who comes back after a pause has told their story before.
    const isBack = records.activityLog.some((entry) => (dayOfActivity(entry) ?? today) < days[0]!);
    return {
      highlight: isBack ? null : pickText(WEEK_BEGINS.highlight),
      gentleNudge: pickText(isBack ? WEEK_BEGINS.back : WEEK_BEGINS.nudge),
      correlations: [],
    };
  }
  const fasts = mustNotFast ? 0 : log.filter(({ kind }) => kind === 'fasting.completed').length;
  const week = { days, today, log, fasts };
  // After days in bed nobody hears that their rest took centre stage.
  const wasHard = scoresOn(records.mood, days).filter(isBadMood).length >= HARD_DAYS;
  const best = wasHard ? undefined : areas.find(({ key }) => SHONE[key](records, week))?.key;
  // "A short walk this week" isn't for whom nobody urges to move, nor a word on food for whom eating less would harm.
  const unsaid = [(isSpared || usesWheelchair) && 'cuerpo', mustNotLose && 'alimentacion'];
  const nudges = NUDGE_ORDER.filter(
    (area) => !unsaid.includes(area) && (WANTS[area]?.(records, week) ?? area !== best),
  );
  const least = rank(nudges, (area) =>
    area === 'descanso' && lacksSleep(records, today) ? 0 : -(counts.get(area) ?? 0),
  )[0];
  return {
    highlight: !best
      ? null
      : best === 'alimentacion' && fasts >= FASTS
        ? pick(
            `Completaste ${fasts} ayunos en siete días — constancia de verdad.`,
            `You completed ${fasts} fasts in seven days — real consistency.`,
          )
        : pickText(WEEKLY_AREAS[best].highlight),
    gentleNudge: pickText(WEEKLY_AREAS[least ?? 'organizacion'].nudge),
    correlations: relationsIn(
      records,
      today,
      // "The days you move" are no days for whom nobody urges to move.
      (pair) => !(isSpared && pair.includes('cuerpo')) && !(mustNotLose && pair.includes('alimentacion')),
    ),
  };
}
