import type { RouteName } from '#/data/routes';

/** What can be logged from the section's page, and the screen it belongs to. */
export const LOG_KINDS = [
  { key: 'sleep', icon: 'moon-outline', route: 'Sleep' },
  { key: 'body', icon: 'body-outline', route: 'HabitsTab' },
  { key: 'med', icon: 'medkit-outline', route: 'Meds' },
  { key: 'health', icon: 'calendar-outline', route: 'Health' },
  { key: 'period', icon: 'water-outline', route: 'Cycle' },
  { key: 'feel', icon: 'heart-outline', route: 'Cycle' },
  { key: 'selfcare', icon: 'flower-outline', route: 'SelfCare' },
] as const satisfies readonly { key: string; icon: string; route: RouteName }[];

export type LogKind = (typeof LOG_KINDS)[number]['key'];
