import type { Area } from './area';

export const food = {
  screens: {
    FoodCamera: () => import('#/features/food/FoodCameraScreen').then((m) => m.FoodCameraScreen),
    FoodDiary: () => import('#/features/food/FoodDiaryScreen').then((m) => m.FoodDiaryScreen),
    FoodScanner: () => import('#/features/food/FoodScannerScreen').then((m) => m.FoodScannerScreen),
    Water: () => import('#/features/food/WaterScreen').then((m) => m.WaterScreen),
  },
  widgets: {
    water: () => import('#/features/food/WaterWidget').then((m) => m.WaterWidget),
    FoodScanner: () => import('#/features/food/FoodScannerWidget').then((m) => m.FoodScannerWidget),
  },
} satisfies Area;
