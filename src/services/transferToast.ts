import { numberOr } from '#/core/read';
import { listed } from '#/i18n/listed';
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
  /** Dishes that couldn't be shopped for: nobody knows what they are made of. */
  unknownDishes?: string[];
};

const MOST_DISHES = 3;

/** Says what was added elsewhere, and leads there with the new entries marked. */
export function showTransferToast(summary: TransferSummary): void {
  const { added, skipped, messageKey, targetRoute, highlight = [], toneColor, unknownDishes = [] } = summary;
  const isNothing = unknownDishes.length > 0 && !added && !skipped;
  const done = messageKey && !isNothing ? tx(messageKey, { count: numberOr(added, 0) }) : '';
  const dishes = listed(unknownDishes.slice(0, MOST_DISHES));
  const open = dishes && t('transfer.unknownDishes', { dishes });
  showToast({
    tone: isNothing ? 'info' : 'success',
    color: toneColor,
    message: [done, open].filter(Boolean).join(' ') || undefined,
    action: targetRoute
      ? { label: t('transfer.open'), onPress: () => returnTo(targetRoute, { highlight }) }
      : undefined,
  });
}
