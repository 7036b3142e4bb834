import { useMemo } from 'react';
import { type DayKey, lastDays } from '#/core/days';
import { round } from '#/core/read';
import { rememberFor } from '#/core/remember';
import { measured } from '#/rules/health/day';
import { readingOf } from '#/rules/health/lastNight';
import { clampHours, clampQuality, qualityOfHours, sleepDebt } from '#/rules/health/night';
import type { SleepNight } from '#/rules/health/record';
import { sleepAsWritten } from '#/rules/health/sleepStats';
import { useApp } from '#/state/app';
import { useToday } from '#/ui/useToday';

export type KnownNight = { day: DayKey; hours: number | null; quality: number };

const newestFirst = rememberFor((nights: readonly SleepNight[]): readonly SleepNight[] =>
  [...nights].sort((a, b) => (a.dateISO < b.dateISO ? 1 : -1)),
);

/** The stored nights, and this week's nights including those measured by the phone. */
export function useNights() {
  const { sleep, healthDaily, healthLive } = useApp();
  const today = useToday();
  const nights = newestFirst(sleep);
  const week = useMemo(
    () =>
      lastDays(today, 7).map((day): KnownNight => {
        const minutes = sleepAsWritten({ healthDaily, sleep }).get(day);
        const hours = minutes ? clampHours(minutes / 60) : null;
        const written = nights.find(({ dateISO }) => dateISO === day);
        return { day, hours, quality: written ? clampQuality(written.quality) : qualityOfHours(hours ?? 0) };
      }),
    [healthDaily, sleep, nights, today],
  );
  const isKept = nights.some(({ dateISO }) => dateISO === today);
  const asleep = round(measured(readingOf(healthLive, today)?.sleepMin) / 60, 1);
  return {
    today,
    nights,
    week,
    /** Last night's hours measured by the phone, if that night isn't stored yet. */
    offered: !isKept && asleep >= 1 ? asleep : null,
    debt: sleepDebt(week.flatMap(({ hours }) => hours ?? [])),
    /** The sleep debt of the week if the night of `day` were changed to `slept` hours. */
    debtWith: (day: DayKey, slept: number, movedFrom?: DayKey | null) =>
      sleepDebt(
        week.flatMap((night) =>
          night.day === day ? slept : night.day === movedFrom ? [] : (night.hours ?? []),
        ),
      ),
  };
}
