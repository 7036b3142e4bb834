import { type Area, meanwhile, soon } from './area';
import { food } from './food';

export const meals = {
  screens: {
    MealPrep: soon,
    MealPrepDetail: soon,
    MealPrepHistory: soon,
    Meals: meanwhile(food.screens.FoodDiary),
    Pantry: soon,
    Recipes: soon,
    Shopping: soon,
    ComidasTab: meanwhile(food.screens.FoodDiary),
  },
} satisfies Area;
