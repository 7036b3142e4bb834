import { t } from '#/i18n/t';
import { showToast, type ToastRequest } from '#/services/toast';
import type { Live } from './store';

/** Long enough to read the note, and to think about it. */
const TIME_TO_REGRET_MS = 6000;

/**
 * Does what somebody may regret, says so, and takes it back on a tap: `withUndo(app, t('…removed'), () =>
 * removeFoodEntry(app, id))`. What was there returns to its place and day; whatever has changed since then stays.
 */
export function withUndo(app: Live, note: string | ToastRequest, deed: () => void): void {
  const takeBack = app.undoable(deed);
  showToast({
    durationMs: TIME_TO_REGRET_MS,
    ...(typeof note === 'string' ? { message: note } : note),
    action: { label: t('common.undo'), onPress: takeBack },
  });
}
