import { type RefObject, useEffect, useRef } from 'react';
import { noteFailure } from '#/core/failure';
import type { Scene } from '#/rules/body/preflight';
import { glance } from '#/services/body';
import type { Camera } from '#/ui/camera/LiveCamera';

const FIRST_MS = 1200;
const PERIOD_MS = 700;

/**
 * Looks through the camera again and again, and hands each look to `see`: null where there was nothing to be seen. The
 * next look waits until the last one has been judged.
 */
export function useGlances(
  camera: RefObject<Camera | null>,
  enabled: boolean,
  see: (scene: Scene | null) => void,
  /** A change begins anew. */
  round: unknown = null,
): void {
  const judge = useRef(see);
  judge.current = see;
  // biome-ignore lint/correctness/useExhaustiveDependencies: another round is another start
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
      judge.current(scene);
      timer = setTimeout(look, PERIOD_MS);
    };
    timer = setTimeout(look, FIRST_MS);
    return () => {
      isWanted = false;
      clearTimeout(timer);
    };
  }, [camera, enabled, round]);
}
