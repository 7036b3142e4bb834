import { useRef, useState } from 'react';
import { instead } from '#/core/failure';
import { type TextKey, t } from '#/i18n/t';
import { vibrate } from '#/platform/haptics';
import { captureImageForVision, shrinkForVision } from '#/platform/images';
import { readBarcode } from '#/rules/food/barcode';
import type { ScannedFood } from '#/rules/food/record';
import { failureText } from '#/services/ai/ask';
import { needAI } from '#/services/ai/needAI';
import { wholeFood } from '#/services/food/database';
import { identifyByBarcode, identifyByName, identifyByPhoto, NoFoodSeen } from '#/services/food/identify';
import { showToast } from '#/services/toast';
import { useApp } from '#/state/app';
import { useNewest } from '#/ui/useNewest';

export type ScannerMode = 'barcode' | 'product' | 'label' | 'manual';

/** The food; 'missing' if it is unknown; 'unasked' if nobody could be asked, for example without a connection. */
type Result = ScannedFood | 'missing' | 'unasked' | null;

/** The camera reports a barcode many times a second. */
const SAME_CODE_MS = 1000;

/**
 * Identifies a food by barcode, picture or name, one search at a time. A barcode is only looked up again after `again`.
 */
export function useScanner() {
  const { userFoods } = useApp();
  const { busy, ask, stop } = useNewest();
  const [mode, setMode] = useState<ScannerMode>('barcode');
  const [result, setResult] = useState<Result>(null);
  const [code, setCode] = useState('');
  const [photo, setPhoto] = useState<string | null>(null);
  const readAt = useRef(0);

  async function look(
    question: (signal: AbortSignal) => Promise<ScannedFood | null>,
    trouble: TextKey = 'food.scanner.error.identify',
  ): Promise<void> {
    setResult(null);
    const told = await ask(question);
    if (!told) return;
    const isAsked = !told.problem || told.problem instanceof NoFoodSeen;
    setResult(told.answer ?? (isAsked ? 'missing' : 'unasked'));
    if (!told.problem) return;
    showToast({
      tone: 'error',
      title: t('food.scanner.error.title'),
      message: failureText(told.problem, t(trouble)),
    });
  }

  function forget(): void {
    stop();
    setResult(null);
    setCode('');
    setPhoto(null);
  }

  return {
    mode,
    busy,
    code,
    photo,
    food: typeof result === 'string' ? null : result,
    isMissing: typeof result === 'string',
    /** The search failed, so it is worth trying again later. */
    isUnasked: result === 'unasked',

    async choose(next: ScannerMode) {
      const isPicture = next === 'product' || next === 'label';
      if (isPicture && !(await needAI(t('food.scanner.codeWorks')))) return;
      forget();
      setMode(next);
    },
    again: forget,
    /** Shows a food from the user's own or the recent ones. */
    show(food: ScannedFood) {
      // Search results contain only a few values, so the complete food is loaded first.
      if (food.source === 'openfoodfacts') void look((signal) => wholeFood(food, { signal }));
      else setResult(food);
    },
    /** Called for everything the camera reads. A package may also carry a web address as QR code, which is ignored. */
    read(text: string) {
      const [next, now] = [readBarcode(text), Date.now()];
      if (!next || busy || result || now - readAt.current < SAME_CODE_MS) return;
      readAt.current = now;
      vibrate(10);
      setCode(next);
      void look(
        (signal) => identifyByBarcode(next, { userFoods, signal }),
        'food.scanner.error.identifyBarcode',
      );
    },
    name(text: string, aiFallback = false) {
      if (text.trim()) return look((signal) => identifyByName(text, { userFoods, aiFallback, signal }));
      showToast({
        tone: 'warn',
        title: t('food.scanner.missingName.title'),
        message: t('food.scanner.missingName.message'),
      });
    },
    async takePhoto() {
      const taken = await captureImageForVision({ quality: 0.7 }).catch(instead(null));
      if (taken && !taken.canceled) {
        setResult(null);
        setPhoto(taken.uri);
      } else if (!taken || taken.denied) {
        showToast({ tone: 'error', message: t(taken ? 'vision.denied' : 'vision.captureFailed') });
      }
    },
    identifyPhoto: () =>
      look(async (signal) => {
        const imageBase64 = await shrinkForVision(photo);
        return identifyByPhoto({ imageBase64, mode, signal });
      }),
  };
}

export type Scanner = ReturnType<typeof useScanner>;
