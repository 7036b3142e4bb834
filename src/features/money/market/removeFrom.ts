import { t } from '#/i18n/t';
import { showToast } from '#/services/toast';
import type { Stored } from '#/storage/stored';

/** Removes an item from a list, and offers an undo that restores it in its old position. */
export function removeFrom<T>(list: Stored<T[]>, item: T, message: string, remove: () => unknown): void {
  const at = list.peek().indexOf(item);
  remove();
  showToast({
    message,
    action: {
      label: t('common.undo'),
      onPress: () => void list.set((now) => [...now.slice(0, at), item, ...now.slice(at)]),
    },
  });
}
