import { useMemo } from 'react';
import { type DayKey, lastDays } from '#/core/days';
import { round } from '#/core/read';
import { rememberFor } from '#/core/remember';
import { measured } from '#/rules/health/day';
import { dayOfLastNight, hoursAsleep, readingOf } from '#/rules/health/lastNight';
import { clampHours, clampQuality, qualityOfHours, sleepDebt } from '#/rules/health/night';
import type { SleepNight } from '#/rules/health/record';
import { sleepNeed } from '#/rules/health/sleepNeed';
import { useApp } from '#/state/app';
import { useNow } from '#/ui/useNow';

export type KnownNight = { day: DayKey; hours: number | null; quality: number };

/** The values of the form. `wasOn` is the day under which the night is already stored, null for a new one. */
export type NightDraft = { wasOn: DayKey | null; dateISO: DayKey; hours: number; quality: number };

const USUAL_NIGHT = { hours: 7.5, quality: 3 };

const newestFirst = rememberFor((nights: readonly SleepNight[]): readonly SleepNight[] =>
  [...nights].sort((a, b) => (a.dateISO < b.dateISO ? 1 : -1)),
);

/** The stored nights, and this week's nights including those measured by the phone. */
export function useNights() {
  const { sleep, healthDaily, healthLive, profile } = useApp();
  const today = dayOfLastNight({ healthDaily, healthLive, sleep }, useNow());
  const nights = newestFirst(sleep);
  const week = useMemo(
    () =>
      lastDays(today, 7).map((day): KnownNight => {
        const hours = hoursAsleep({ healthDaily, healthLive, sleep }, day);
        const written = nights.find(({ dateISO }) => dateISO === day);
        return { day, hours, quality: written ? clampQuality(written.quality) : qualityOfHours(hours ?? 0) };
      }),
    [healthDaily, healthLive, sleep, nights, today],
  );
  const isKept = nights.some(({ dateISO }) => dateISO === today);
  const asleep = round(measured(readingOf(healthLive, today)?.sleepMin) / 60, 1);
  const need = sleepNeed({ healthDaily, sleep, profile }, today) / 60;
  return {
    /** The day on which last night ended. */
    today,
    nights,
    week,
    /** The hours of sleep that the user needs per night. */
    need,
    /** Last night's hours measured by the phone, if that night isn't stored yet. */
    offered: !isKept && asleep >= 1 ? asleep : null,
    debt: sleepDebt(
      week.flatMap(({ hours }) => hours ?? []),
      need,
    ),
    /** The sleep debt of the week if the night of `day` were changed to `slept` hours. */
    debtWith: (day: DayKey, slept: number, movedFrom?: DayKey | null) =>
      sleepDebt(
        week.flatMap((night) =>
          night.day === day ? slept : night.day === movedFrom ? [] : (night.hours ?? []),
        ),
        need,
      ),
    /** The initial values of the form: those of the stored night, or the measured ones, or usual ones. */
    draftOn(day: DayKey): NightDraft {
      const written = nights.find(({ dateISO }) => dateISO === day);
      const hours = hoursAsleep({ healthDaily, healthLive, sleep }, day);
      if (written)
        return {
          wasOn: day,
          dateISO: day,
          hours: clampHours(written.hours),
          quality: clampQuality(written.quality),
        };
      const measuredNight = hours === null ? USUAL_NIGHT : { hours, quality: qualityOfHours(hours) };
      return { wasOn: null, dateISO: day, ...measuredNight };
    },
  };
}
