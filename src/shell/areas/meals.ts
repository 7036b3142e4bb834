import { type Area, meanwhile, soon } from './area';
import { food } from './food';

export const meals = {
  screens: {
    MealPrep: soon,
    MealPrepDetail: soon,
    MealPrepHistory: soon,
    Meals: meanwhile(food.screens.FoodDiary),
    Pantry: () => import('#/features/meals/PantryScreen').then((m) => m.PantryScreen),
    Recipes: soon,
    Shopping: () => import('#/features/meals/ShoppingScreen').then((m) => m.ShoppingScreen),
    ComidasTab: meanwhile(food.screens.FoodDiary),
  },
  widgets: {
    Pantry: () => import('#/features/meals/PantryWidget').then((m) => m.PantryWidget),
    Shopping: () => import('#/features/meals/ShoppingWidget').then((m) => m.ShoppingWidget),
  },
} satisfies Area;
