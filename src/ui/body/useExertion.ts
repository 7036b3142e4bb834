import { mayWalk, mustRest, trainingAdjustments } from '#/rules/therapy/bodyCare';
import { isGentleDay } from '#/rules/today/dayNow';
import { bodyCare } from '#/services/therapy/store';
import { useApp } from '#/state/app';
import { useStored } from '#/storage/stored';

/** How much the app may ask of this body. It changes at once when something serious is told to Therapy. */
export function useExertion() {
  const care = useStored(bodyCare);
  const { limits, dayNow } = useApp();
  const isResting = mustRest(care) || limits.mustRest;
  // From a pain of five of ten on, nobody is told to push a little.
  const isSore = trainingAdjustments(care).avoidGroups.length > 0;
  const isGentle = isSore || limits.mustGoGently || isGentleDay(dayNow);
  // Who weighs too little, or had an eating disorder, may train hard, but nobody sends them to it.
  const mayPush = !isGentle && !limits.mustNotMoveMore;
  return { limits, isResting, isGentle, mayPush, mayWalk: mayWalk(care, limits) };
}
