import { type Area, soon } from './area';

export const body = {
  screens: {
    Body: () => import('#/features/body/BodyScreen').then((m) => m.BodyScreen),
    BodyScan: soon,
  },
  widgets: {
    Body: () => import('#/features/body/WeightWidget').then((m) => m.WeightWidget),
  },
} satisfies Area;
