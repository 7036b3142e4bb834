import { useRef, useState } from 'react';
import { t } from '#/i18n/t';
import { pickImageForVision, shrinkForVision } from '#/platform/images';
import { readBarcode } from '#/rules/food/barcode';
import type { ScannedFood } from '#/rules/food/record';
import { identifyByBarcode, identifyByPhoto } from '#/services/food/identify';
import { showToast } from '#/services/toast';
import { useApp } from '#/state/app';
import { type Camera, takePicture } from '#/ui/camera/LiveCamera';
import { useNewest } from '#/ui/useNewest';

export type CaptureMode = 'photo' | 'barcode' | 'manual';

/** A code that nobody knows stays before the camera for a while: it is said once. */
const UNKNOWN_MS = 20_000;
/** A product that was shown is shown anew once it has been away for this long, not while it still lies there. */
const AWAY_MS = 2000;

/** Finds a food by one picture, one code or one photo of the gallery at a time, and holds it until it is logged. */
export function useFoodCamera() {
  const { userFoods } = useApp();
  const { busy, ask, stop } = useNewest();
  const camera = useRef<Camera>(null);
  const isTaken = useRef(false);
  const unknown = useRef(new Map<string, number>());
  const shown = useRef({ code: '', seenAt: 0 });
  const [mode, setMode] = useState<CaptureMode>('photo');
  const [isReady, setIsReady] = useState(false);
  const [food, setFood] = useState<ScannedFood | null>(null);

  /** The lock is taken before anything is awaited: a second tap or another frame finds it closed. */
  async function find(
    question: (signal: AbortSignal) => Promise<ScannedFood | null>,
    onMissing: (why?: string) => void,
  ): Promise<void> {
    if (isTaken.current) return;
    isTaken.current = true;
    const told = await ask(question);
    if (!told) return;
    if (told.answer) return setFood(told.answer);
    isTaken.current = false;
    onMissing(told.problem?.message);
  }

  const look = (imageBase64: string | null, signal: AbortSignal) => {
    if (!imageBase64) throw new Error(t('vision.captureFailed'));
    return identifyByPhoto({ imageBase64, mode: 'product', signal });
  };
  const tellTrouble = (message?: string) => message && showToast({ tone: 'warn', message });

  const pick = () =>
    find(async (signal) => {
      const picked = await pickImageForVision();
      if (picked.canceled) return null;
      return look(picked.base64 ?? (await shrinkForVision(picked.uri)), signal);
    }, tellTrouble);

  const shoot = () =>
    find(async (signal) => {
      const picture = await takePicture(camera.current, { quality: 0.5, skipProcessing: true });
      return look((await shrinkForVision(picture?.uri)) ?? picture?.base64 ?? null, signal);
    }, tellTrouble);

  function read(text: string): void {
    const code = readBarcode(text);
    if (!code) return;
    const isKnownUnknown = Date.now() - (unknown.current.get(code) ?? 0) < UNKNOWN_MS;
    const isStillThere = shown.current.code === code && Date.now() - shown.current.seenAt < AWAY_MS;
    if (isStillThere) shown.current.seenAt = Date.now();
    if (mode !== 'barcode' || isKnownUnknown || isStillThere) return;
    void find(
      async (signal) => {
        const known = await identifyByBarcode(code, { userFoods, signal });
        if (known) shown.current = { code, seenAt: Date.now() };
        return known;
      },
      (problem) => {
        unknown.current.set(code, Date.now());
        showToast({ tone: 'warn', message: problem || t('food.camera.unknownCode', { code }) });
      },
    );
  }

  return {
    camera,
    mode,
    /** Whoever changes the way does not wait for the former one. */
    choose(next: CaptureMode) {
      stop();
      isTaken.current = false;
      shown.current.code = '';
      setMode(next);
    },
    food,
    busy: busy || food !== null,
    setIsReady,
    /** Codes are read without the shutter, and the gallery needs no camera. */
    canShoot: mode === 'manual' || (mode === 'photo' && isReady),
    read,
    pick,
    shoot: () => void (mode === 'manual' ? pick() : mode === 'photo' ? shoot() : null),
    /** The food was logged or turned down: the camera is ready again. */
    release() {
      setFood(null);
      isTaken.current = false;
    },
  };
}
