import { useState } from 'react';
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
import { sayUnread } from './sayUnread';

export type ReadReceipt = ReceiptBreakdown & {
  category: string;
  /** That of the receipt: its lines are shown as they were paid. */
  currency: string;
  /** The total in the budget's money; null if there is no rate for it. */
  worth: number | null;
};

/** Reads amount, date and category from the photo of a receipt. The photo isn't kept. */
export function useReceipt(budget: Budget, onRead: (receipt: ReadReceipt) => void) {
  const [isReading, setReading] = useState(false);

  async function look() {
    if (!(await needAI(t('budget.receipt.byHand')))) return;
    const photo = await photograph({
      title: t('budget.receipt.title'),
      message: t('budget.receipt.hint'),
      icon: 'receipt-outline',
    });
    if (!photo) return;
    setReading(true);
    const categories = categoriesToChoose(budget);
    const receipt = await orFailure((onFailure) =>
      analyzeReceiptLines({ base64: photo.base64, onFailure }, categories.map(catDisplayLabel)),
    );
    if (!receipt?.total) return sayUnread(t('budget.receipt.unreadable'));
    const known = await getMerchantCategory(receipt.merchant).catch(() => null);
    const currency = currencyNamed(receipt.currency, budget.currency);
    onRead({
      ...receipt,
      currency,
      worth: await worthInBudget(budget, receipt.total, currency),
      category: keyMeant(categories, known ?? receipt.category),
    });
  }

  const read = () => {
    if (!isReading)
      look()
        .catch((error) => {
          noteFailure(error);
          sayUnread(failureText(error, t('budget.receipt.unreadable')));
        })
        .finally(() => setReading(false));
  };
  return { isReading, read };
}
