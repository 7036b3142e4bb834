import { useRef, useState } from 'react';
import { t } from '#/i18n/t';
import { pickImageForVision, shrinkForVision } from '#/platform/images';
import { readBarcode } from '#/rules/food/barcode';
import type { ScannedFood } from '#/rules/food/record';
import { failureText } from '#/services/ai/ask';
import { hasAI } from '#/services/ai/hasAI';
import { needAI } from '#/services/ai/needAI';
import { AIError } from '#/services/ai/transport';
import { identifyByBarcode, identifyByPhoto, NoFoodSeen } from '#/services/food/identify';
import { showToast } from '#/services/toast';
import { useApp } from '#/state/app';
import { type Camera, takePicture } from '#/ui/camera/LiveCamera';
import { useHasAI } from '#/ui/useHasAI';
import { useNewest } from '#/ui/useNewest';

export type CaptureMode = 'photo' | 'label' | 'barcode' | 'manual';

/** An unknown product may stay in front of the camera: its message is shown only once in this time. */
const UNKNOWN_MS = 20_000;
/** The same product is only shown again after it was out of the picture for this long. */
const AWAY_MS = 2000;
/** Why a photo was refused takes a whole sentence. */
const TIME_TO_READ_MS = 6000;

/**
 * Identifies one food at a time, from a picture of it or of its label, a barcode or a photo of the gallery, and keeps it
 * until it is logged.
 */
export function useFoodCamera() {
  const { userFoods } = useApp();
  const { busy, ask, stop } = useNewest();
  const camera = useRef<Camera>(null);
  const isLocked = useRef(false);
  const unknown = useRef(new Map<string, number>());
  const shown = useRef({ code: '', seenAt: 0 });
  // Only the AI knows what is in a picture. A barcode needs none.
  const [chosen, setMode] = useState<CaptureMode>(() => (hasAI() ? 'photo' : 'barcode'));
  const mode = useHasAI() ? chosen : 'barcode';
  const [isReady, setIsReady] = useState(false);
  const [food, setFood] = useState<ScannedFood | null>(null);
  const isLabel = mode === 'label';

  /** Locked before the first `await`, so that a second tap or the next camera frame can't start another search. */
  async function find(
    question: (signal: AbortSignal) => Promise<ScannedFood | null>,
    onMissing: (problem?: Error | null) => void,
  ): Promise<void> {
    if (isLocked.current) return;
    isLocked.current = true;
    const told = await ask(question);
    if (!told) return;
    if (told.answer) return setFood(told.answer);
    isLocked.current = false;
    onMissing(told.problem);
  }

  const look = (imageBase64: string | null, signal: AbortSignal) => {
    if (!imageBase64) throw new AIError(t('vision.captureFailed'));
    return identifyByPhoto({ imageBase64, mode: isLabel ? 'label' : 'product', signal });
  };
  const showProblem = (problem?: Error | null) => {
    if (!problem) return;
    const message =
      isLabel && problem instanceof NoFoodSeen
        ? t('food.add.error.noLabel')
        : failureText(problem, t('vision.captureFailed'));
    showToast({ tone: 'warn', message, durationMs: TIME_TO_READ_MS });
  };

  const pick = () =>
    find(async (signal) => {
      if (!(await needAI(t('food.camera.codeWorks')))) return null;
      const picked = await pickImageForVision();
      if (picked.canceled) return null;
      // Never the file itself: it says where the photo was taken.
      return look(await shrinkForVision(picked.uri), signal);
    }, showProblem);

  const shoot = () =>
    find(async (signal) => {
      if (!(await needAI(t('food.camera.codeWorks')))) return null;
      const picture = await takePicture(camera.current, {
        // The figures of a label are small.
        quality: isLabel ? 0.7 : 0.5,
        skipProcessing: true,
      });
      return look((await shrinkForVision(picture?.uri)) ?? picture?.base64 ?? null, signal);
    }, showProblem);

  function read(text: string): void {
    const code = readBarcode(text);
    if (!code) return;
    const isStillUnknown = Date.now() - (unknown.current.get(code) ?? 0) < UNKNOWN_MS;
    const isStillThere = shown.current.code === code && Date.now() - shown.current.seenAt < AWAY_MS;
    if (isStillThere) shown.current.seenAt = Date.now();
    if (mode !== 'barcode' || isStillUnknown || isStillThere) return;
    void find(
      async (signal) => {
        const known = await identifyByBarcode(code, { userFoods, signal });
        if (known) shown.current = { code, seenAt: Date.now() };
        return known;
      },
      (problem) => {
        unknown.current.set(code, Date.now());
        showToast({ tone: 'warn', message: failureText(problem, t('food.camera.unknownCode', { code })) });
      },
    );
  }

  return {
    camera,
    mode,
    /** Switching the mode cancels the search that is running. */
    async choose(next: CaptureMode) {
      if (next !== 'barcode' && !(await needAI(t('food.camera.codeWorks')))) return;
      stop();
      isLocked.current = false;
      shown.current.code = '';
      setMode(next);
    },
    food,
    busy: busy || food !== null,
    setIsReady,
    /** Whether the shutter button works: barcodes are read without it, and the gallery needs no camera. */
    canShoot: mode === 'manual' || (mode !== 'barcode' && isReady),
    read,
    pick,
    shoot: () => void (mode === 'manual' ? pick() : mode !== 'barcode' ? shoot() : null),
    /** Call it when the food was logged or dismissed: the camera can then identify the next one. */
    release() {
      setFood(null);
      isLocked.current = false;
    },
  };
}
