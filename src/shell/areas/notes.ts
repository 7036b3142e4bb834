import { type Area, meanwhile, soon } from './area';
import { food } from './food';

export const notes = {
  screens: {
    Documents: soon,
    Notes: soon,
    QuickAdd: soon,
    Recorder: soon,
    SmartCapture: meanwhile(food.screens.FoodCamera),
  },
} satisfies Area;
