import { useRef } from 'react';
import { noteFailure } from '#/core/failure';
import { numberOr, round } from '#/core/read';
import { SAVINGS_KEY } from '#/data/money/categories';
import { t } from '#/i18n/t';
import type { CommunityItem, EntryKind } from '#/rules/community/record';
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
 * Puts money into a shared goal or the pot of a trip, and notes what was spent from that pot. What the user has paid is booked
 * as an expense in their own budget. Both functions answer whether the group has it; until then the amount must stay in the
 * field.
 */
export function useGiving(goal: CommunityItem, reload: () => Promise<void>) {
  const app = useAppNow();
  const giving = useRef(createSendingId()).current;
  const spending = useRef(createSendingId('spending')).current;

  async function send(kind: EntryKind, value: object, id: string): Promise<{ beyond?: unknown } | null> {
    const sent = await addItemEntry(goal.id, goal.group_id, kind, value, { id });
    if (sent.ok) return sent.entry?.value ?? {};
    // There all the same, if only the answer got lost.
    if (isOutOfReach(sent.error) && (await hasEntry({ id, item_id: goal.id, group_id: goal.group_id })))
      return {};
    showToast({ title: t('community.error.title'), message: problemText(sent.error), tone: 'error' });
    return null;
  }

  /** The expense has the id of the entry, so it is only booked once, and goes when the entry is taken back. */
  async function book(amount: number, id: string): Promise<void> {
    const own = ownCurrency(app.budget);
    const booked = await convertCurrency(amount, currencyOf(goal) ?? own, own);
    const note = { es: `Aporte: ${goal.title}`, en: `Contribution: ${goal.title}` };
    if (booked)
      bookAutoExpense(app, giftTo(goal.id, id), { amount: round(booked, 2), category: SAVINGS_KEY, note });
  }

  return {
    async give(amount: number): Promise<boolean> {
      const id = await giving.of([goal.id, amount]);
      if (!(await send(goal.type === 'trip' ? 'contribution' : 'tick', { amount }, id))) return false;
      giving.done();
      void book(amount, id).catch(noteFailure);
      await reload();
      return true;
    },
    async spend(spent: PotSpending): Promise<boolean> {
      // What was beyond the pot is another amount once the pot knows of the expense.
      const id = await spending.of([goal.id, spent.amount, spent.label]);
      const known = await send('expense', spent, id);
      if (!known) return false;
      spending.done();
      const beyond = numberOr(known.beyond, spent.beyond);
      if (beyond > 0) void book(beyond, id).catch(noteFailure);
      await reload();
      return true;
    },
  };
}
