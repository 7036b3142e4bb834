import { noteFailure } from '#/core/failure';
import { t } from '#/i18n/t';
import { catDisplayLabel, categoriesToChoose, keyMeant } from '#/rules/money/category';
import { currencyNamed } from '#/rules/money/currency';
import type { Budget } from '#/rules/money/record';
import { failureText, orFailure } from '#/services/ai/ask';
import { needAI } from '#/services/ai/needAI';
import { analyzeReceiptLines, type ReceiptBreakdown } from '#/services/ai/vision/receipts';
import { getMerchantCategory } from '#/services/merchantRules';
import { worthInBudget } from '#/services/money/rates';
import { photograph } from '#/ui/camera/photograph';
import { useNewest } from '#/ui/useNewest';
import { sayUnread } from './sayUnread';

export type ReadReceipt = ReceiptBreakdown & {
  category: string;
  /** That of the receipt: its lines are shown as they were paid. */
  currency: string;
  /** The total in the budget's money; null if there is no rate for it. */
  worth: number | null;
};

/**
 * Reads amount, date and category from the photo of a receipt. The photo isn't kept. `onRead` is also given what stood in
 * the form when the photo was taken: reading takes a while, and the user may go on typing. After `stop`, or once the form
 * is closed, a late answer is ignored.
 */
export function useReceipt<Form>(
  budget: Budget,
  formNow: () => Form,
  onRead: (receipt: ReadReceipt, before: Form) => void,
) {
  const { busy, ask, stop } = useNewest();

  async function understand(base64: string): Promise<ReadReceipt | null> {
    const categories = categoriesToChoose(budget);
    const receipt = await orFailure((onFailure) =>
      analyzeReceiptLines({ base64, onFailure }, categories.map(catDisplayLabel)),
    );
    if (!receipt?.total) return null;
    const known = await getMerchantCategory(receipt.merchant).catch(() => null);
    const currency = currencyNamed(receipt.currency, budget.currency);
    return {
      ...receipt,
      currency,
      worth: await worthInBudget(budget, receipt.total, currency),
      category: keyMeant(categories, known ?? receipt.category),
    };
  }

  async function look() {
    if (!(await needAI(t('budget.receipt.byHand')))) return;
    const photo = await photograph({
      title: t('budget.receipt.title'),
      message: t('budget.receipt.hint'),
      icon: 'receipt-outline',
    });
    if (!photo) return;
    const before = formNow();
    const told = await ask(() => understand(photo.base64));
    if (!told) return;
    if (told.answer) return onRead(told.answer, before);
    if (told.problem) noteFailure(told.problem);
    sayUnread(failureText(told.problem, t('budget.receipt.unreadable')));
  }

  const read = () => {
    if (!busy) void look().catch(noteFailure);
  };
  return { isReading: busy, read, stop };
}
