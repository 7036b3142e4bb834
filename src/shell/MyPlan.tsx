import type { ScreenProps } from '#/data/routes';
import { MyPlanScreen } from '#/features/plan/MyPlanScreen';
import { createCode } from '#/ui/code';
import { framed } from './homeBlocks';

const Habits = framed(
  'plan habits',
  createCode(() => import('#/features/habits/today/PlanHabits').then((m) => m.PlanHabits)),
);

/** My Plan, with the habits that their own area brings. */
export const MyPlan = (props: ScreenProps<'MyPlan'> | ScreenProps<'MiPlanTab'>) => (
  <MyPlanScreen {...props} Habits={Habits} />
);
