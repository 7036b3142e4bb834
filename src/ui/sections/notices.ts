import { avisoSnoozed, snoozeAviso } from '#/rules/home/blockOrder';
import { useApp } from '#/state/app';

/** The notices without those that the user has put off until tomorrow. */
export function useNotices<Notice extends { key: string }>(notices: readonly Notice[]): Notice[] {
  const { personalization } = useApp();
  return notices.filter(({ key }) => !avisoSnoozed(personalization.avisoSnooze, key));
}

/** Puts a notice off until tomorrow. */
export function useSnooze(): (key: string) => void {
  const { setPersonalization } = useApp();
  return (key) => setPersonalization((all) => ({ ...all, avisoSnooze: snoozeAviso(all.avisoSnooze, key) }));
}
