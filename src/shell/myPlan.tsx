import type { ScreenProps } from '#/data/routes';
import { createCode, useCode } from '#/ui/code';
import type { Screen } from './areas/area';

const team = createCode(() => import('#/features/coach/team/CoachTeam').then((m) => m.CoachTeam));

function Team() {
  const CoachTeam = useCode(team);
  return CoachTeam ? <CoachTeam /> : null;
}

/** My Plan with its team of coaches, who belong to another area. */
export async function loadMyPlan(): Promise<Screen> {
  const { MyPlanScreen } = await import('#/features/plan/MyPlanScreen');
  return (props: ScreenProps<'MyPlan'>) => <MyPlanScreen {...props} Team={Team} />;
}
