/*
 * Answers for any day which mark a calendar gives it. The ranges for written periods and for the
 * two foreseen ones are laid out once, and the returned function then tests a day against them in
 * a fixed order, where the first match wins.
 */
import { addDays, type DayKey } from '#/core/days';
import { lastDayOf } from './cyclePhase';
import { type CycleToday, shownAhead } from './cycleToday';
import { type CyclePrediction, learnedPeriodLength } from './prediction';
import type { CyclePeriod, CycleState } from './record';

export type CalendarPhase = 'menstrual' | 'fertile' | 'ovulation' | 'pms';
export type CalendarMark = { phase: CalendarPhase; projected: boolean };

/**
 * With a period foreseen for 12 May these are 8 to 11 May.
 */
const PMS_DAYS = 4;

type Range = readonly [from: DayKey | null | undefined, to: DayKey | null | undefined];

/**
 * Day keys in ISO form sort as text, so plain comparison works. Both ends belong to the range,
 * ends in the wrong order are swapped, and a missing end matches no day.
 */
function inRangeISO(day: DayKey, [a, b]: Range): boolean {
  if (!a || !b) return false;
  return a <= b ? day >= a && day <= b : day >= b && day <= a;
}

/** What a day of the calendar is, or probably will be. A period that was written down outweighs all that is foreseen. */
export function buildPhaseClassifier(
  prediction: CyclePrediction,
  periods: readonly CyclePeriod[],
  avgPeriod: number,
): (day: DayKey) => CalendarMark | null {
  // Minus one because the first day counts: five days from 14 April end on 18 April.
  const lasting = (start: DayKey): Range => [start, addDays(start, avgPeriod - 1)];
  const logged = periods.map(
    ({ startISO, endISO }): Range => (endISO ? [startISO, endISO] : lasting(startISO)),
  );
  const { hasData, nextPeriodISO: next, cycleLength, ovulationISO } = prediction;
  const starts = hasData && next ? [next, addDays(next, cycleLength)] : [];
  const projected = starts.map(lasting);
  const pms = starts.map((start): Range => [addDays(start, -PMS_DAYS), addDays(start, -1)]);
  const fertile: Range = [prediction.fertileStartISO, prediction.fertileEndISO];

  return (day) => {
    const isIn = (range: Range) => inRangeISO(day, range);
    if (!day) return null;
    if (logged.some(isIn)) return { phase: 'menstrual', projected: false };
    // Asked before the fertile range, which would otherwise hide this day wherever it lies inside.
    if (day === ovulationISO) return { phase: 'ovulation', projected: true };
    if (isIn(fertile)) return { phase: 'fertile', projected: true };
    if (projected.some(isIn)) return { phase: 'menstrual', projected: true };
    return pms.some(isIn) ? { phase: 'pms', projected: true } : null;
  };
}

/** What the calendars show, where `now` tells how the next period stands. */
export function calendarOf(cycle: CycleState, now: CycleToday): (day: DayKey) => CalendarMark | null {
  const periods = cycle.periods.map((period) => ({ ...period, endISO: lastDayOf(period, cycle) }));
  return buildPhaseClassifier(
    shownAhead(now),
    periods,
    learnedPeriodLength(cycle.periods, cycle.avgPeriod).learned,
  );
}
