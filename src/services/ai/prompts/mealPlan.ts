import { WEEKDAYS, type WeekdayKey } from '#/core/days';
import { isRecord, readAmount, readText, recordOr, round } from '#/core/read';
import { sum } from '#/core/stats';
import { getLang } from '#/i18n/language';
import { pick } from '#/i18n/pick';
import { dietStyleText, foodIntakeOf } from '#/rules/food/diet';
import { KCAL_PER_G } from '#/rules/meals/macros';
import { GEMINI_PRESET, promptCall } from '../ask';
import { avoidedFood } from '../avoidedFood';
import { fact } from '../facts';
import { eatersFact } from '../person';
import { AI_TIMEOUT_MS, isSilence } from '../transport';
import { type AiWeekMealPlan, faultsOf, type Limits, readDay, withoutHarm } from './mealPlanDishes';
import { type MealPlanRequest, onlyTheseDays, planPrompt, SYS_MEALPLAN_ADV, target } from './mealPlanPrompt';

/** In two requests: the answer for a whole week would be cut off. */
const BATCHES: readonly (readonly WeekdayKey[])[] = [WEEKDAYS.slice(0, 4), WEEKDAYS.slice(4)];

type Ask = {
  request: MealPlanRequest;
  avoided: string;
  limits: Limits;
  onFailure?: (error: unknown) => void;
};

/**
 * Adds these days to the plan. Days that are missing, or have a dish that must be replaced, are asked for once more.
 * False where the AI didn't answer in time: the next days needn't be asked for then.
 */
async function askDays(plan: AiWeekMealPlan, days: readonly WeekdayKey[], ask: Ask): Promise<boolean> {
  const { request, avoided, limits } = ask;
  const until = Date.now() + AI_TIMEOUT_MS;
  const faults = (day: WeekdayKey) => (plan[day] ? faultsOf(plan[day], limits) : []);
  for (const [again, maxTokens] of [3600, 3200].entries()) {
    const open = days.filter((day) => !plan[day] || faults(day).length);
    const timeoutMs = until - Date.now();
    if (!open.length || timeoutMs <= 0) break;
    let isSilent = false;
    // A second try after no answer at all leaves out the ingredients: a long list confuses some models.
    const withIngredients = !again || days.some((day) => plan[day]);
    const answer = await promptCall({
      ...GEMINI_PRESET,
      system: SYS_MEALPLAN_ADV(),
      prompt: [
        planPrompt(request, avoided, { withIngredients }),
        onlyTheseDays(open),
        fact(
          pick('Estos platos no valen; pon otros', 'These dishes won’t do; choose others'),
          open.flatMap(faults),
        ),
      ]
        .filter(Boolean)
        .join('\n\n'),
      maxTokens,
      timeoutMs,
      read: (said) => (isRecord(said) ? said : null),
      otherwise: (error): Record<string, unknown> => {
        isSilent = isSilence(error);
        ask.onFailure?.(error);
        return {};
      },
    });
    if (isSilent) return days.some((day) => plan[day]);
    for (const day of open) {
      const dishes = readDay(answer[day], limits);
      if (dishes && (!plan[day] || faultsOf(dishes, limits).length < faults(day).length)) plan[day] = dishes;
    }
    plan.calorieTargetPerDay ??= readAmount(answer.calorieTargetPerDay) ?? undefined;
    plan.macroTargets ??= isRecord(answer.macroTargets) ? answer.macroTargets : undefined;
    plan.notes ??= readText(answer.notes) ?? undefined;
  }
  return true;
}

/** The targets worked out on the device replace those of the model. */
function ownTargets(dailyTargets: unknown): Partial<AiWeekMealPlan> {
  const day = recordOr(dailyTargets);
  const kcal = target(day.kcal);
  const energy = [
    (target(day.carbG) ?? 0) * KCAL_PER_G.carbs,
    (target(day.proteinG) ?? 0) * KCAL_PER_G.protein,
    (target(day.fatG) ?? 0) * KCAL_PER_G.fat,
  ];
  const all = sum(energy);
  const [carbs_pct, protein_pct, fat_pct] = energy.map((part) => round((part * 100) / all));
  return {
    ...(kcal && { calorieTargetPerDay: round(kcal) }),
    ...(energy.every((part) => part > 0) && { macroTargets: { carbs_pct, protein_pct, fat_pct } }),
  };
}

/**
 * A week of meals for these wishes and limits. Days that didn't come back are named in `_missingDays`; null when none
 * came. A dish with too much carbohydrate stays, marked with `overCarbs_g`.
 */
export async function aiMealPlanAdvanced(
  request: MealPlanRequest = {},
  /** Told why the AI didn't answer. See `orFailure`. */
  onFailure?: (error: unknown) => void,
): Promise<AiWeekMealPlan | null> {
  const avoided = await avoidedFood(request.restrictions);
  const netCarbCeilingG = target(recordOr(request.dailyTargets).netCarbCeilingG);
  const limits: Limits = { netCarbCeilingG, avoided };
  const about = { ...request, health: await eatersFact() };
  const plan: AiWeekMealPlan = {};
  for (const days of BATCHES)
    if (!(await askDays(plan, days, { request: about, avoided: avoided.text, limits, onFailure }))) break;
  for (const day of WEEKDAYS) {
    const dishes = plan[day] && withoutHarm(plan[day], limits);
    if (dishes) plan[day] = dishes;
    else delete plan[day];
  }
  const missing = WEEKDAYS.filter((day) => !plan[day]);
  if (missing.length === WEEKDAYS.length) return null;
  return {
    ...plan,
    ...ownTargets(request.dailyTargets),
    ...(missing.length && { _partial: true as const, _missingDays: missing }),
  };
}

type AdaptOptions = Pick<MealPlanRequest, 'diet' | 'goal' | 'people' | 'restrictions' | 'trainingDays'> & {
  profile?: unknown;
  contextPack?: unknown;
  tastes?: string;
};

/** A week out of one sentence ("more fish, nothing fried"), with what is known of the user. */
export function aiAdaptDietFromText(
  text: unknown,
  dailyTargets: MealPlanRequest['dailyTargets'] = null,
  options: AdaptOptions = {},
  onFailure?: (error: unknown) => void,
): Promise<AiWeekMealPlan | null> {
  const [profile, context] = [recordOr(options.profile), recordOr(options.contextPack)];
  const first = (...values: unknown[]) => values.map((value) => readText(value)).find(Boolean);
  const wish = typeof text === 'string' ? text.trim() : '';
  const style = dietStyleText(foodIntakeOf(profile).dietStyle, getLang());
  const request = {
    tastes: wish,
    ingredients: wish,
    diet: first(options.diet, profile.diet, style, context.diet),
    goal: first(options.goal, profile.primaryGoal, profile.goal, context.goal),
    people: first(options.people, profile.householdSize, profile.people),
    restrictions: [
      options.restrictions,
      profile.restrictions,
      profile.allergies,
      context.restrictions,
    ].flatMap((avoided) => (Array.isArray(avoided) ? avoided : (readText(avoided) ?? []))),
    dailyTargets,
    trainingDays: options.trainingDays,
  };
  return aiMealPlanAdvanced(request, onFailure);
}
