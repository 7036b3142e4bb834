import { useRef } from 'react';
import { noteFailure } from '#/core/failure';
import { numberOr, round } from '#/core/read';
import { SAVINGS_KEY } from '#/data/money/categories';
import { t } from '#/i18n/t';
import type { CommunityItem } from '#/rules/community/record';
import type { PotSpending } from '#/rules/community/together';
import { ownCurrency } from '#/rules/money/currency';
import { createSendingId, isOutOfReach } from '#/services/community/call';
import { addItemEntry, hasEntry } from '#/services/community/items';
import { problemText } from '#/services/community/problem';
import { convertCurrency } from '#/services/money/rates';
import { showToast } from '#/services/toast';
import { bookAutoExpense, giftTo } from '#/state/actions/ledger';
import { useAppNow } from '#/state/app';
import { currencyOf } from './money';

/**
 * Returns a function that puts money into a shared goal or the pot of a trip, and books it as an expense in the user's own
 * budget. So it does with what somebody has paid beyond what was in the pot. It answers whether the group has it; until
 * then the amount must stay in the field.
 */
export function useGiving(goal: CommunityItem, reload: () => Promise<void>) {
  const app = useAppNow();
  const giving = useRef(createSendingId()).current;
  const spending = useRef(createSendingId('spending')).current;

  /** The expense has the id of the entry, so it is only booked once, and goes when the entry is taken back. */
  async function book(amount: number, id: string): Promise<void> {
    const own = ownCurrency(app.budget);
    const booked = await convertCurrency(amount, currencyOf(goal) ?? own, own);
    const note = { es: `Aporte: ${goal.title}`, en: `Contribution: ${goal.title}` };
    if (booked)
      bookAutoExpense(app, giftTo(goal.id, id), { amount: round(booked, 2), category: SAVINGS_KEY, note });
  }

  return async (given: number | PotSpending): Promise<boolean> => {
    const isExpense = typeof given !== 'number';
    const sending = isExpense ? spending : giving;
    // What was beyond the pot is another amount once the pot knows of the expense.
    const id = await sending.of([goal.id, isExpense ? [given.amount, given.label] : given]);
    const value = isExpense ? given : { amount: given };
    const kind = isExpense ? 'expense' : goal.type === 'trip' ? 'contribution' : 'tick';
    const sent = await addItemEntry(goal.id, goal.group_id, kind, value, { id });
    const entry = { id, item_id: goal.id, group_id: goal.group_id };
    // There all the same, if only the answer got lost.
    if (!sent.ok && !(isOutOfReach(sent.error) && (await hasEntry(entry)))) {
      showToast({ title: t('community.error.title'), message: problemText(sent.error), tone: 'error' });
      return false;
    }
    sending.done();
    const own = isExpense ? numberOr(sent.ok && sent.entry?.value.beyond, given.beyond) : given;
    if (own > 0) void book(own, id).catch(noteFailure);
    await reload();
    return true;
  };
}
