import { avisoSnoozed, snoozeAviso } from '#/rules/home/blockOrder';
import { useApp } from '#/state/app';

/** Removes the notices that the user has hidden until tomorrow. */
export function useNotices<Notice extends { key: string }>(notices: readonly Notice[]): Notice[] {
  const { personalization } = useApp();
  return notices.filter(({ key }) => !avisoSnoozed(personalization.avisoSnooze, key));
}

/** Hides a notice until tomorrow. */
export function useSnooze(): (key: string) => void {
  const { setPersonalization } = useApp();
  return (key) => setPersonalization((all) => ({ ...all, avisoSnooze: snoozeAviso(all.avisoSnooze, key) }));
}
