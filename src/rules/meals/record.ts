import type { OpenRecord } from '#/rules/open';

export type WeeklyMealPlan = OpenRecord;
export type ShoppingItem = OpenRecord;
export type PantryItem = OpenRecord;
export type MealPrepPlan = OpenRecord;
export type SavedRecipe = OpenRecord;
