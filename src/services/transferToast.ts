import { noteFailure } from '#/core/failure';
import { numberOr } from '#/core/read';
import { listed } from '#/i18n/listed';
import { t, tx } from '#/i18n/t';
import { shoppingGroup, toOthers } from './community/shoppingGroup';
import { returnTo } from './navigation';
import { showToast, type ToastRequest } from './toast';

/** What moved from one area of the app into another. */
export type TransferSummary = {
  added?: number;
  skipped?: number;
  messageKey?: string;
  /** Where the new entries are; without it there is nothing to open. */
  targetRoute?: string;
  highlight?: string[];
  toneColor?: string;
  /** What can be done next, in the place of opening the new entries. */
  action?: ToastRequest['action'];
  /** Dishes that couldn't be shopped for: nobody knows what they are made of. */
  unknownDishes?: string[];
};

const MOST_DISHES = 3;

/**
 * Says what was added elsewhere, and leads there with the new entries marked. What is to be bought goes on the user's own
 * list: while they share another one, they can pass it on, or nobody else sees it.
 */
export function showTransferToast(summary: TransferSummary): void {
  const { targetRoute, highlight = [], action } = summary;
  const { handOver } = toOthers;
  if (targetRoute !== 'Shopping' || !highlight.length || action || !handOver) {
    tell(summary);
    return;
  }
  const pass = { label: t('transfer.share'), onPress: () => void handOver(highlight).catch(noteFailure) };
  shoppingGroup.get().then((group) => tell(group ? { ...summary, action: pass } : summary), noteFailure);
}

function tell(summary: TransferSummary): void {
  const { added, skipped, messageKey, targetRoute, highlight = [], toneColor, unknownDishes = [] } = summary;
  const isNothing = unknownDishes.length > 0 && !added && !skipped;
  const done = messageKey && !isNothing ? tx(messageKey, { count: numberOr(added, 0) }) : '';
  const dishes = listed(unknownDishes.slice(0, MOST_DISHES));
  const open =
    dishes &&
    t(summary.action ? 'transfer.unknown' : 'transfer.unknownDishes', {
      dishes,
      count: unknownDishes.length,
    });
  showToast({
    tone: isNothing ? 'info' : 'success',
    color: toneColor,
    message: [done, open].filter(Boolean).join(' ') || undefined,
    action:
      summary.action ??
      (targetRoute
        ? { label: t('transfer.open'), onPress: () => returnTo(targetRoute, { highlight }) }
        : undefined),
  });
}
