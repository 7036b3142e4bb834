import type { Area } from './area';

export const body = {
  screens: {
    Body: () => import('#/features/body/BodyScreen').then((m) => m.BodyScreen),
    BodyScan: () => import('#/features/body/scan/BodyScanScreen').then((m) => m.BodyScanScreen),
  },
  widgets: {
    Body: () => import('#/features/body/WeightWidget').then((m) => m.WeightWidget),
  },
} satisfies Area;
