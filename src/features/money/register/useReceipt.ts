import { useState } from 'react';
import { noteFailure } from '#/core/failure';
import { t } from '#/i18n/t';
import { captureImageForVision, pickImageForVision, shrinkForVision } from '#/platform/images';
import { resolveBudgetCategory } from '#/rules/money/category';
import type { BudgetCategory } from '#/rules/money/record';
import { isVisionConfigured } from '#/services/ai/transport';
import { analyzeReceiptLines, type ReceiptBreakdown } from '#/services/ai/vision/receipts';
import { getMerchantCategory } from '#/services/merchantRules';
import { chooseOption } from '#/services/optionSheet';
import { showToast } from '#/services/toast';

export type ReadReceipt = ReceiptBreakdown & { total: number; category: string };

const say = (message: string) => showToast({ message, tone: 'warn', icon: 'receipt-outline' });

async function photograph(): Promise<string | null> {
  const from = await chooseOption({
    title: t('budget.receipt.title'),
    message: t('budget.receipt.hint'),
    icon: 'receipt-outline',
    options: [
      { label: t('budget.receipt.camera'), icon: 'camera-outline', value: 'camera' },
      { label: t('budget.receipt.gallery'), icon: 'images-outline', value: 'gallery' },
    ],
  });
  if (!from) return null;
  const take = from === 'camera' ? captureImageForVision : pickImageForVision;
  const photo = await take({ base64: false, quality: 0.7 }).catch(() => null);
  if (!photo) say(t('budget.receipt.noCamera'));
  if (!photo || photo.canceled) return null;
  const base64 = await shrinkForVision(photo.uri);
  if (!base64) say(t('budget.receipt.noPhoto'));
  return base64;
}

/** From the photo of a receipt to what was paid, when, and under which category. The photo itself is kept nowhere. */
export function useReceipt(categories: readonly BudgetCategory[], onRead: (receipt: ReadReceipt) => void) {
  const [isReading, setReading] = useState(false);

  async function look() {
    const base64 = await photograph();
    if (!base64) return;
    setReading(true);
    const receipt = await analyzeReceiptLines({ base64 });
    if (!receipt?.total) return say(t('budget.receipt.unreadable'));
    const known = await getMerchantCategory(receipt.merchant).catch(() => null);
    onRead({
      ...receipt,
      total: receipt.total,
      category: resolveBudgetCategory(categories, known ?? receipt.category),
    });
  }

  const read = () => {
    if (!isVisionConfigured()) return say(t('budget.receipt.off'));
    if (!isReading)
      look()
        .catch((error) => {
          noteFailure(error);
          say(t('budget.receipt.unreadable'));
        })
        .finally(() => setReading(false));
  };
  return { isReading, read };
}
