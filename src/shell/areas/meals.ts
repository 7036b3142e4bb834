import { type Area, soon } from './area';

export const meals = {
  screens: {
    MealPrep: soon,
    MealPrepDetail: soon,
    MealPrepHistory: soon,
    Meals: soon,
    Pantry: soon,
    Recipes: soon,
    Shopping: soon,
    ComidasTab: soon,
  },
} satisfies Area;
