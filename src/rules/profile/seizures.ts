import { addDays, type DayKey, dayOf, lastDays } from '#/core/days';
import type { Meaning } from '#/data/health/conditions';
import { meaningsOf } from './conditionWords';
import { ownConditions, type ToldOfHealth } from './health';
import { ownBodyOn } from './ownBody';

const SEIZURES: readonly Meaning[] = ['seizures'];
/** For so long after one the next is likeliest. */
const DAYS = 30;

/** Whether somebody has epilepsy, and whether they had a seizure these weeks. */
export function seizuresOf(
  known: ToldOfHealth,
  today: DayKey,
): { hasEpilepsy: boolean; hadSeizure: boolean } {
  const mine = ownConditions(known, today).filter((title) => meaningsOf(title).has('seizures'));
  const isNew = known.healthEvents?.some(
    ({ title, whenISO }) => mine.includes(title) && (dayOf(whenISO) ?? '') > addDays(today, -DAYS),
  );
  return {
    hasEpilepsy: mine.length > 0,
    hadSeizure: isNew || lastDays(today, DAYS).some((day) => ownBodyOn(known, day, SEIZURES).size > 0),
  };
}
