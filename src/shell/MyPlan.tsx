import type { ScreenProps } from '#/data/routes';
import { MyPlanScreen } from '#/features/plan/MyPlanScreen';
import { createCode } from '#/ui/code';
import { framed } from './homeBlocks';

const Habits = framed(
  'plan habits',
  createCode(() => import('#/features/habits/today/PlanHabits').then((m) => m.PlanHabits)),
);

const Team = framed(
  'plan team',
  createCode(() => import('#/features/coach/team/CoachTeam').then((m) => m.CoachTeam)),
);

/** My Plan, with the parts about habits and coaches, which belong to other areas. */
export const MyPlan = (props: ScreenProps<'MyPlan'> | ScreenProps<'MiPlanTab'>) => (
  <MyPlanScreen {...props} Habits={Habits} Team={Team} />
);
