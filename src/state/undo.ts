import { t } from '#/i18n/t';
import { showToast, type ToastRequest } from '#/services/toast';
import type { Live } from './store';

/** How long the toast with "undo" stays: long enough to read it and to decide. */
export const UNDO_MS = 6000;

/**
 * Does something and shows a toast with "undo": `withUndo(app, t('…removed'), () => removeFoodEntry(app, id))`. Undoing
 * puts back what was there, and keeps what was changed since then.
 */
export function withUndo(app: Live, note: string | ToastRequest, deed: () => void): void {
  const takeBack = app.undoable(deed);
  showToast({
    durationMs: UNDO_MS,
    ...(typeof note === 'string' ? { message: note } : note),
    action: { label: t('common.undo'), onPress: takeBack },
  });
}
