import { addDays, type DayKey } from '#/core/days';
import { chance, newLife } from './life';

/** The days with a meditation: occasionally for years, and on each of the last six evenings. */
export function meditationDays(today: DayKey, years: number): string {
  const { days } = newLife(today, years);
  const lately = addDays(today, -6);
  const own = days.filter((day) => day < today && (day >= lately || chance(`${day}:meditation`) < 0.3));
  return JSON.stringify(Object.fromEntries(own.map((day) => [day, 1])));
}
