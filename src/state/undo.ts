import { t } from '#/i18n/t';
import { showToast, type ToastRequest } from '#/services/toast';
import type { Live } from './store';

type Note = string | ToastRequest;

/** Tells what was done, with a button that takes it back. */
export const offerUndo = (note: Note, takeBack: () => void): void =>
  showToast({
    ...(typeof note === 'string' ? { message: note } : note),
    action: { label: t('common.undo'), onPress: takeBack },
  });

/**
 * Does something and shows a toast with "undo": `withUndo(app, t('…removed'), () => removeFoodEntry(app, id))`. Undoing
 * puts back what was there, and keeps what was changed since then. A note that tells of the outcome is a function.
 * `putBack` does the same for what is kept outside the app state.
 */
export function withUndo(app: Live, note: Note | (() => Note), deed: () => void, putBack?: () => void): void {
  const takeBack = app.undoable(deed);
  offerUndo(typeof note === 'function' ? note() : note, () => {
    takeBack();
    putBack?.();
  });
}
