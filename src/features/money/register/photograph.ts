import { t } from '#/i18n/t';
import { captureImageForVision, pickImageForVision, shrinkForVision } from '#/platform/images';
import { chooseOption } from '#/services/optionSheet';
import { showToast } from '#/services/toast';

/** Explains why a photo could not be read. */
export const sayUnread = (message: string) => showToast({ message, tone: 'warn', icon: 'receipt-outline' });

/** Takes or picks a photo of a document and reduces it for upload. Null if the user cancels. */
export async function photograph({ title, message }: { title: string; message: string }) {
  const from = await chooseOption({
    title,
    message,
    icon: 'receipt-outline',
    options: [
      { label: t('budget.receipt.camera'), icon: 'camera-outline', value: 'camera' },
      { label: t('budget.receipt.gallery'), icon: 'images-outline', value: 'gallery' },
    ],
  });
  if (!from) return null;
  const take = from === 'camera' ? captureImageForVision : pickImageForVision;
  const photo = await take({ base64: false, quality: 0.7 }).catch(() => null);
  if (!photo) sayUnread(t('budget.receipt.noCamera'));
  if (!photo || photo.canceled) return null;
  const base64 = await shrinkForVision(photo.uri);
  if (!base64) sayUnread(t('budget.receipt.noPhoto'));
  return base64;
}
