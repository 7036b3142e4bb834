import { useState } from 'react';
import { t } from '#/i18n/t';
import { vibrate } from '#/platform/haptics';
import { captureImageForVision, shrinkForVision } from '#/platform/images';
import type { UserFood } from '#/rules/food/record';
import { normalizeScannedFood } from '#/rules/food/scanned';
import { normalizeUserFood } from '#/rules/food/userFood';
import { identifyByPhoto } from '#/services/food/identify';
import { useNewest } from '#/ui/useNewest';

/** What a picture of a nutrition label says. */
async function readLabel(uri: string, signal: AbortSignal): Promise<UserFood | null> {
  const imageBase64 = await shrinkForVision(uri);
  if (!imageBase64) throw new Error(t('vision.captureFailed'));
  const label = await identifyByPhoto({ imageBase64, mode: 'label', signal }).catch(() => null);
  return normalizeUserFood({ ...normalizeScannedFood(label), servingLabel: label?.servingSize });
}

/** Copies a food's label with the camera. A photo that isn't taken changes nothing. */
export function useLabel(onRead: (food: UserFood) => void) {
  const { busy, ask } = useNewest();
  const [error, setError] = useState<string | null>(null);

  async function read(): Promise<void> {
    const taken = await captureImageForVision({ base64: false, quality: 0.7 }).catch(() => null);
    if (taken?.canceled) {
      if (taken.denied) setError(t('vision.denied'));
      return;
    }
    setError(null);
    const told = await ask(async (signal) => (taken ? readLabel(taken.uri, signal) : null));
    if (!told) return;
    if (told.answer) {
      vibrate(12);
      onRead(told.answer);
    } else {
      setError(told.problem?.message || t(taken ? 'food.add.error.noLabel' : 'food.add.error.scanFailed'));
    }
  }
  return { busy, error, read };
}
