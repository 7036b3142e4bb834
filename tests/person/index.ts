import type { DayKey } from '#/core/days';
import type { Collections } from '#/state/collections';
import { body } from './body';
import { cycle } from './cycle';
import { food } from './food';
import { health } from './health';
import { home } from './home';
import { kitchen } from './kitchen';
import { type Life, newLife } from './life';
import { mind } from './mind';
import { money } from './money';
import { plans } from './plans';
import { work } from './work';

/** What an area adds to the life: its collections, whole. */
export type Area = (life: Life) => Partial<Collections>;

const AREAS: readonly Area[] = [plans, food, kitchen, body, health, cycle, mind, money, home, work];

/** Lucía, 34, Madrid: a partner, two children, a dog, an old car, and this app from the first day on. */
export function person(today: DayKey, years: number, language?: 'es' | 'en'): Partial<Collections> {
  const life = newLife(today, years, language);
  return Object.assign({}, ...AREAS.map((area) => area(life)));
}
