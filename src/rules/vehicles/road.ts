import { type DayKey, dayOf } from '#/core/days';
import { capitalise } from '#/core/text';
import { dateWords } from '#/i18n/dayName';
import { figure } from '#/i18n/figure';
import { pick } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { shortDay } from '#/i18n/time';
import type { DueUrgency, VehicleDueItem } from './due';
import { type Garage, type VehicleDues, vehicleDues } from './seenTo';
import { distanceText, dueName, dueWhen } from './words';

// What falls due on a vehicle, in the order in which it will come past it.

const URGENCIES: readonly DueUrgency[] = ['overdue', 'soon', 'ok'];
const LAST = Number.MAX_SAFE_INTEGER;

/** Near by its distance while its date is still far, or without any date. */
const countsDistance = ({ daysLeft, kmLeft, urgency, overdue }: VehicleDueItem): boolean =>
  kmLeft !== null && (daysLeft === null || (overdue ? daysLeft >= 0 : urgency === 'soon' && daysLeft > 14));

const nearness = (due: VehicleDueItem) => (countsDistance(due) && due.urgency !== 'ok' ? 0 : due.daysLeft);

/** What is overdue comes first, then what is near, then all others by their dates. */
export const byNearness = (a: VehicleDueItem, b: VehicleDueItem): number =>
  URGENCIES.indexOf(a.urgency) - URGENCIES.indexOf(b.urgency) ||
  (nearness(a) ?? LAST) - (nearness(b) ?? LAST);

/** Each vehicle with what nobody has seen to yet, the nearest first. */
export const roadsAhead = (garage: Garage, today: DayKey): VehicleDues[] =>
  vehicleDues(garage, today).map((one) => ({ ...one, dues: [...one.dues].sort(byNearness) }));

/** "30 de mayo, en 18 días"; only "30 de mayo" if `short`. Late, or near by its distance, it says by how much. */
export function whenInWords(
  due: VehicleDueItem,
  { today, short = false }: { today: DayKey; short?: boolean },
): string {
  const day = dayOf(due.dueISO);
  if (due.overdue || countsDistance(due) || !day) return dueWhen(due);
  const date = dateWords(day, today);
  if (short || due.daysLeft! < 2) return short ? date : capitalise(date);
  const days = figure(due.daysLeft!);
  return pick(`${date}, en ${days} días`, `${date}, in ${days} days`);
}

/** What stands on its sign below the name: "30 may", "en 2027", "800 km". */
export function signWhen(due: VehicleDueItem, today: DayKey): string {
  if (due.overdue) return t('vehicles.road.late');
  if (countsDistance(due)) return distanceText(due.kmLeft!, due.odoUnit);
  const day = dayOf(due.dueISO);
  if (!day) return '';
  if (day === today) return t('common.today').toLowerCase();
  return day.slice(0, 4) === today.slice(0, 4)
    ? shortDay(day)
    : pick(`en ${day.slice(0, 4)}`, `in ${day.slice(0, 4)}`);
}

/** The next thing as the one number of a page, or as a sentence where no number says it. */
export function nextInWords(due: VehicleDueItem): { number?: string; words: string } {
  const what = dueName(due);
  const { daysLeft, kmLeft, odoUnit, overdue } = due;
  if (overdue) {
    if (!countsDistance(due)) return { words: t('vehicles.road.lateDays', { what, count: -daysLeft! }) };
    if (kmLeft === 0) return { words: t('vehicles.road.dueNow', { what }) };
    return { words: t('vehicles.road.lateDistance', { what, distance: distanceText(-kmLeft!, odoUnit) }) };
  }
  if (countsDistance(due))
    return { number: figure(kmLeft!, 0), words: t('vehicles.road.distanceTo', { unit: odoUnit, what }) };
  if (!daysLeft) return { words: t('vehicles.road.todayTo', { what }) };
  return { number: figure(daysLeft), words: t('vehicles.road.daysTo', { count: daysLeft, what }) };
}
