import { uid } from '#/core/ids';
import { own, readNumber, readText } from '#/core/read';
import { FIRST_STEPS, type FirstStep, STEPS_BY_RHYTHM } from '#/data/profile/firstSteps';
import { chosenCurrency } from '#/i18n/money';
import { type Pair, pickText } from '#/i18n/pick';
import { hasMovements } from '#/rules/money/budget/budget';
import type { Budget } from '#/rules/money/record';
import { normalizeSteps, type SavedPlan } from '#/rules/plan/record';
import type { UserProfile } from './record';

const TITLE = { es: 'Tu primera semana', en: 'Your first week' };

/** What the plan of the first week may say. */
export const FIRST_WEEK_WORDS: readonly Pair[] = [TITLE, ...Object.values(FIRST_STEPS).flat()];

/**
 * The first week's plan: the first step of everything wanted, then the second ones, as many as there is time for. Nobody
 * is sent to the scale whom losing weight would harm, or who has just said what they weigh. Who lives apart from their
 * partner has no shopping list with them.
 */
export function firstWeekPlan(
  intents: readonly string[],
  rhythm?: string | null,
  {
    mustNotLose = false,
    weightKg,
    relationship,
  }: { mustNotLose?: boolean } & Pick<Partial<UserProfile>, 'weightKg' | 'relationship'> = {},
  now: Date = new Date(),
): SavedPlan | null {
  const isFit = ({ deeds, route }: FirstStep) =>
    (!deeds?.includes('body.weight.add') || (!mustNotLose && !weightKg)) &&
    (route !== 'Shopping' || relationship !== 'coupleDistance');
  const wanted = intents.flatMap((intent) =>
    Object.hasOwn(FIRST_STEPS, intent) ? [FIRST_STEPS[intent as keyof typeof FIRST_STEPS].filter(isFit)] : [],
  );
  const rounds = Math.max(0, ...wanted.map((steps) => steps.length));
  const inTurn = Array.from({ length: rounds }, (_, round) => wanted.flatMap((steps) => steps[round] ?? []));
  const most = own(STEPS_BY_RHYTHM, rhythm) ?? STEPS_BY_RHYTHM['15min'];
  const steps = inTurn
    .flat()
    .slice(0, most)
    .map(({ es, en, ...step }) => ({ ...step, task: pickText({ es, en }) }));
  if (!steps.length) return null;
  return {
    id: uid(),
    kind: 'habits',
    title: pickText(TITLE),
    meta: {},
    sections: [],
    steps: normalizeSteps(steps),
    source: 'ai',
    createdAt: now.toISOString(),
    done: false,
    checksByDay: {},
  };
}

/** A budget that nobody has set up yet, in the user's currency and with the cap that they named, as they answered. */
export function firstBudget(budget: Budget, { currency, monthly }: Record<string, unknown>): Budget {
  if (budget.setup) return budget;
  const cap = readNumber(monthly);
  return {
    ...budget,
    ...(!hasMovements(budget) && readText(currency) && { currency: chosenCurrency(currency) }),
    ...(cap !== null && cap > 0 && { monthlyLimit: cap }),
  };
}
