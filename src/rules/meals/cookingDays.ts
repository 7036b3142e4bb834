import { addDays, type DayKey, dayKey, firstOn, WEEKDAYS } from '#/core/days';
import { isUnderway } from '#/rules/travel/order';
import type { Trip } from '#/rules/travel/record';

type Household = { trips: readonly Trip[]; people: number };

/** Whether all are on a trip. On the days on which they leave and come back they eat at home as well. */
const isEmpty = ({ trips, people }: Household, day: DayKey): boolean =>
  trips.some(
    (trip) =>
      (trip.travelers ?? people) >= people && [-1, 0, 1].every((by) => isUnderway(trip, addDays(day, by))),
  );

/**
 * The days for which one shops, and those of the week of `monday` on which something was cooked, today among both. The
 * week repeats: on a Thursday its Monday is the next one, unless one has shopped (`since`) for the Monday that is over.
 */
export function cookingDays(
  household: Household,
  { monday, since, today = dayKey() }: { monday: DayKey; since: DayKey | null; today?: DayKey },
): { toCome: DayKey[]; cooked: DayKey[] } {
  const isHome = (day: DayKey) => !isEmpty(household, day);
  const isBoughtFor = (day: DayKey) => since !== null && day >= since && day >= monday;
  const next = WEEKDAYS.map((weekday) => firstOn(weekday, today > monday ? today : monday));
  const ofWeek = WEEKDAYS.map((_, at) => addDays(monday, at));
  return {
    toCome: next.filter((day) => isHome(day) && !isBoughtFor(addDays(day, -7))),
    cooked: ofWeek.filter((day) => day <= today && isHome(day)),
  };
}
