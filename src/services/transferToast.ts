import { numberOr } from '#/core/read';
import { t, tx } from '#/i18n/t';
import { returnTo } from './navigation';
import { showToast } from './toast';

/** What moved from one area of the app into another. */
export type TransferSummary = {
  added?: number;
  skipped?: number;
  messageKey?: string;
  /** Where the new entries are; without it there is nothing to open. */
  targetRoute?: string;
  highlight?: string[];
  toneColor?: string;
};

/** Says what was added elsewhere, and leads there with the new entries marked. */
export function showTransferToast(summary: TransferSummary): void {
  const { added, messageKey, targetRoute, highlight = [], toneColor } = summary;
  showToast({
    tone: 'success',
    color: toneColor,
    message: messageKey && tx(messageKey, { count: numberOr(added, 0) }),
    action: targetRoute
      ? { label: t('transfer.open'), onPress: () => returnTo(targetRoute, { highlight }) }
      : undefined,
  });
}
