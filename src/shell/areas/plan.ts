import { type Area, soon } from './area';

export const plan = {
  screens: {
    MiPlanIntake: () => import('#/features/plan/intake/IntakeScreen').then((m) => m.IntakeScreen),
    MyPlan: soon,
    PlanDetail: soon,
    PlanHistory: soon,
    ModulosTab: soon,
    MiPlanTab: soon,
  },
} satisfies Area;
