import { type Area, soon } from './area';

export const plan = {
  screens: {
    MyPlan: soon,
    PlanDetail: soon,
    PlanHistory: soon,
    ModulosTab: soon,
    MiPlanTab: soon,
  },
} satisfies Area;
