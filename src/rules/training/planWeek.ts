import { weekdayIndex } from '#/core/days';
import type { WorkoutPlan } from './record';

/** On which days the sessions of a plan fall, by how many there are: Monday is 0. */
const WEEKDAY_SPREAD = [
  [],
  [0],
  [0, 3],
  [0, 2, 4],
  [0, 1, 3, 4],
  [0, 1, 2, 3, 4],
  [0, 1, 2, 3, 4, 5],
  [0, 1, 2, 3, 4, 5, 6],
];

export type PlannedSession = WorkoutPlan['sessions'][number] & { weekday: number };

/** The sessions of a plan from today on: today's, if there is one, and the others as they come up. */
export function sessionsFrom(
  plan: WorkoutPlan | null,
  now: Date = new Date(),
): { today: PlannedSession | null; next: PlannedSession[] } {
  const sessions = plan?.sessions ?? [];
  const spread = WEEKDAY_SPREAD[Math.min(7, sessions.length)]!;
  const todayIndex = weekdayIndex(now);
  const placed = sessions.map((session, at) => ({ ...session, weekday: spread[at] ?? at % 7 }));
  const today = placed.find(({ weekday }) => weekday === todayIndex) ?? null;
  const away = ({ weekday }: PlannedSession) => (weekday - todayIndex + 7) % 7;
  return { today, next: placed.filter((session) => session !== today).sort((a, b) => away(a) - away(b)) };
}
