import { useMemo } from 'react';
import type { DayKey } from '#/core/days';
import { holidayFor } from '#/rules/agenda/holidays';
import { workBusyIntervals } from '#/rules/agenda/workHours';
import { isFreeDay } from '#/rules/freeday/freeTime';
import { useApp } from '#/state/app';

/** Whether a day is free, its public holiday, and its work hours. */
export function useDayFrame(day: DayKey) {
  const { freeTime, profile, personalization } = useApp();
  const country = profile?.country;
  const { workHours } = personalization;
  return useMemo(() => {
    const isFree = isFreeDay(day, freeTime, { country });
    return {
      isFree,
      workHours,
      work: workBusyIntervals(workHours, { isFreeDay: isFree }),
      holiday: holidayFor(day, { country })?.name ?? null,
    };
  }, [day, freeTime, country, workHours]);
}
