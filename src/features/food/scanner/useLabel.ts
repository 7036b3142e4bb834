import { useState } from 'react';
import { instead } from '#/core/failure';
import { t } from '#/i18n/t';
import { vibrate } from '#/platform/haptics';
import { captureImageForVision, shrinkForVision } from '#/platform/images';
import type { UserFood } from '#/rules/food/record';
import { makeUserFoodFromLabel } from '#/rules/food/userFood';
import { failureText, orFailure } from '#/services/ai/ask';
import { needAI } from '#/services/ai/needAI';
import { AIError } from '#/services/ai/transport';
import { scanNutritionLabel } from '#/services/ai/vision/labels';
import { useNewest } from '#/ui/useNewest';

/**
 * Reads the photo of a nutrition label. Null if there is no label in it; throws if the photo could not be examined or
 * too little was readable.
 */
async function readLabel(uri: string, signal: AbortSignal): Promise<UserFood | null> {
  const base64 = await shrinkForVision(uri);
  if (!base64) throw new AIError(t('vision.captureFailed'));
  const label = await orFailure((onFailure) => scanNutritionLabel({ base64, signal, onFailure }));
  const food = makeUserFoodFromLabel(label);
  if (label && !food) throw new AIError(t('food.add.error.scanFailed'));
  return food;
}

/** Reads a food's label with the camera. Cancelling the camera changes nothing. */
export function useLabel(onRead: (food: UserFood) => void) {
  const { busy, ask } = useNewest();
  const [error, setError] = useState<string | null>(null);

  async function read(): Promise<void> {
    if (!(await needAI(t('food.add.label.byHand')))) return;
    const taken = await captureImageForVision({ quality: 0.7 }).catch(instead(null));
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
      const otherwise = t(taken ? 'food.add.error.noLabel' : 'food.add.error.scanFailed');
      setError(failureText(told.problem, otherwise));
    }
  }
  return { busy, error, read };
}
