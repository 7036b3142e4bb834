import { mayWalk, mustRest } from '#/rules/therapy/bodyCare';
import { bodyCare } from '#/services/therapy/store';
import { useApp } from '#/state/app';
import { useStored } from '#/storage/stored';

/** How much the app may ask of this body. It changes at once when something serious is told to Therapy. */
export function useExertion() {
  const care = useStored(bodyCare);
  const { limits } = useApp();
  const isResting = mustRest(care);
  return { isResting, isGentle: isResting || limits.mustGoGently, mayWalk: mayWalk(care) };
}
