import { noteFailure } from '#/core/failure';
import type { CommunityItemEntry } from '#/rules/community/record';
import { isOutOfReach } from '#/services/community/call';
import { hasEntry, removeItemEntry, restoreItemEntry } from '#/services/community/items';
import { problemText } from '#/services/community/problem';
import { showToast } from '#/services/toast';
import { forgetAdded } from '#/state/actions/activity';
import { giftTo, unbookAutoExpense } from '#/state/actions/ledger';
import type { AppState } from '#/state/running';
import { withUndo } from '#/state/undo';

/**
 * Removes something that the user has put in or told, and offers to undo it. If it was also booked as an expense in their
 * own budget, that goes too.
 */
export async function takeBack(
  app: AppState,
  entry: CommunityItemEntry,
  note: string,
  reload: () => Promise<void>,
): Promise<void> {
  const told = (answer: { ok: boolean; error?: string }) => {
    if (!answer.ok) showToast({ message: problemText(answer.error), tone: 'error' });
    return answer.ok;
  };
  const removed = await removeItemEntry(entry.id);
  // Gone all the same, if only the answer got lost.
  const isGone = !removed.ok && isOutOfReach(removed.error) && (await hasEntry(entry)) === false;
  if (!isGone && !told(removed)) return;
  const putBack = async () => {
    if (told(await restoreItemEntry(entry))) await reload();
  };
  withUndo(
    app,
    note,
    () => {
      unbookAutoExpense(app, giftTo(entry.item_id, entry.id));
      forgetAdded(app, entry.id);
    },
    () => void putBack().catch(noteFailure),
  );
  await reload();
}
