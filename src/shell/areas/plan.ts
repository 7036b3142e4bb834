import type { Area } from './area';

export const plan = {
  screens: {
    MiPlanIntake: () => import('#/features/plan/intake/IntakeScreen').then((m) => m.IntakeScreen),
    MyPlan: () => import('../MyPlan').then((m) => m.MyPlan),
    PlanDetail: () => import('#/features/plan/saved/PlanDetailScreen').then((m) => m.PlanDetailScreen),
    PlanHistory: () => import('#/features/plan/saved/PlanHistoryScreen').then((m) => m.PlanHistoryScreen),
    ModulosTab: () => import('#/features/home/ModulesScreen').then((m) => m.ModulesScreen),
    MiPlanTab: () => import('../MyPlan').then((m) => m.MyPlan),
  },
  reminders: () => import('#/features/plan/reminders').then((m) => m.reminders),
} satisfies Area;
