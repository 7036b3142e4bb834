/*
 * Turns loosely shaped cooking sessions, an AI's answer or a stored record, into a full
 * `MealPrepPlan`, and formats its minutes for display. Each list has its own reader, which drops
 * entries it can't use; `normalizePrep` joins their results and fills gaps in the plan from its
 * dishes and steps. `readMealPrep` goes the same way but hashes the record's JSON where the id is
 * missing, so an unchanged record keeps its id from one read to the next.
 */
import { dayOf } from '#/core/days';
import { djb2 } from '#/core/ids';
import { isRecord, listOr, readNumber, readText, recordOr, round, textList, textOr } from '#/core/read';
import { sum } from '#/core/stats';
import { t } from '#/i18n/t';
import { readOnce } from '#/rules/readOnce';
import type { MealPrepDish, MealPrepPlan, MealPrepShoppingLine, MealPrepStep } from './record';

const whole = (value: unknown) => Math.max(0, round(readNumber(value) ?? 0));

/** A bare text in a list of records is the name of one. */
const named = (value: unknown) => (typeof value === 'string' ? { name: value } : recordOr(value));

/**
 * A dish without a name or label is dropped here, so its days don't reach the plan's days either.
 */
const readDishes = (value: unknown): MealPrepDish[] =>
  listOr(value)
    .map(named)
    .map((dish) => ({
      name: readText(dish.name) ?? textOr(dish.label),
      days: textList(dish.days),
      ingredients: textList(dish.ingredients),
    }))
    .filter(({ name }) => name);

/**
 * A step without an order takes its place among the kept ones: orders 3, none, 1 become 3, 2, 1
 * and are then sorted. A step with an order but no task gets a numbered fallback title.
 */
const readSteps = (value: unknown): MealPrepStep[] =>
  listOr(value)
    .filter(isRecord)
    .filter((step) => readText(step.task) || step.order != null)
    .map((step, at) => ({
      order: typeof step.order === 'number' && Number.isFinite(step.order) ? step.order : at + 1,
      task: textOr(step.task, t('mealPrepPrint.stepFallback', { n: at + 1 })),
      minutes: whole(step.minutes),
      done: !!step.done,
    }))
    .sort((a, b) => a.order - b.order);

const readShopping = (value: unknown): MealPrepShoppingLine[] =>
  listOr(value)
    .map(named)
    .map((line) => ({ name: textOr(line.name), qty: textOr(line.qty) }))
    .filter(({ name }) => name);

export const sumStepMinutes = (steps: readonly MealPrepStep[]): number =>
  sum(steps.map(({ minutes }) => minutes));

export const doneCount = (steps: readonly MealPrepStep[]): number => steps.filter(({ done }) => done).length;

/** A cooking session out of an AI's answer or a stored record. A given id stands over its own. */
export function normalizePrep(value: unknown, { id }: { id?: string } = {}): MealPrepPlan {
  const plan = recordOr(value);
  const dishes = readDishes(plan.dishes);
  const steps = readSteps(plan.steps);
  const days = textList(plan.days);
  const ownId = id ?? readText(plan.id);
  const cookedOn = dayOf(plan.cookedOn);
  // A total of 0 counts as unstated, so steps of 20 and 25 minutes give 45. Days that aren't
  // stated are gathered from the dishes, each once.
  return {
    ...(ownId && { id: ownId }),
    title: textOr(plan.title, t('mealPrepPrint.defaultTitle')),
    servings: whole(plan.servings),
    totalMinutes: whole(readNumber(plan.totalMinutes) || sumStepMinutes(steps)),
    days: days.length ? days : [...new Set(dishes.flatMap((dish) => dish.days))],
    dishes,
    steps,
    shopping: readShopping(plan.shopping),
    createdAt: readText(plan.createdAt),
    done: !!plan.done,
    ...(cookedOn && { cookedOn }),
  };
}

/** "45 min", "1 h 30 min", "2 h" */
export function fmtMins(minutes: number): string {
  // Rounded before it is split: 119.7 becomes 120 and so "2 h", where splitting first would leave
  // 1 h and 60 min.
  const n = round(minutes);
  const [h, r] = [Math.floor(n / 60), n % 60];
  if (!h) return t('mealPrepPrint.minsShort', { n });
  return r ? t('mealPrepPrint.hoursMins', { h, r }) : t('mealPrepPrint.hoursShort', { h });
}

/** A stored session. One without an id gets one of its own, or it could not be opened, ticked or removed. */
export const readMealPrep = readOnce(
  (plan): MealPrepPlan =>
    normalizePrep(plan, { id: readText(plan.id) ?? `prep_${djb2(JSON.stringify(plan))}` }),
);
