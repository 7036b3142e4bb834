import { type RefObject, useEffect, useRef } from 'react';
import { noteFailure } from '#/core/failure';
import type { Scene } from '#/rules/body/preflight';
import { glance } from '#/services/body';
import type { Camera } from '#/ui/camera/LiveCamera';

const FIRST_MS = 1200;
const PERIOD_MS = 700;

/**
 * Examines the camera picture repeatedly and calls `see` with the result, or null if a picture could not be examined.
 * The next one is only taken when the last result has been handled.
 */
export function useGlances(
  camera: RefObject<Camera | null>,
  enabled: boolean,
  see: (scene: Scene | null) => void,
  /** A change of this value starts again. */
  round: unknown = null,
): void {
  const handle = useRef(see);
  handle.current = see;
  // biome-ignore lint/correctness/useExhaustiveDependencies: starts again when `round` changes
  useEffect(() => {
    if (!enabled) return;
    let isWanted = true;
    let timer: ReturnType<typeof setTimeout>;
    const look = async () => {
      const scene = await glance(camera.current, () => isWanted).catch((error) => {
        noteFailure(error);
        return null;
      });
      if (!isWanted) return;
      handle.current(scene);
      timer = setTimeout(look, PERIOD_MS);
    };
    timer = setTimeout(look, FIRST_MS);
    return () => {
      isWanted = false;
      clearTimeout(timer);
    };
  }, [camera, enabled, round]);
}
