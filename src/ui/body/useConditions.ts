import type { Condition } from '#/data/meditation/programs';
import { conditionsOf } from '#/rules/meditation/session';
import { hasChestPain } from '#/rules/therapy/bodyCare';
import { bodyCare } from '#/services/therapy/store';
import { useApp } from '#/state/app';
import { useStored } from '#/storage/stored';

/** What the user has told anywhere that speaks against some breathing exercises and meditations. */
export function useConditions(): Condition[] {
  const { miplanIntake, limits } = useApp();
  const care = useStored(bodyCare);
  return conditionsOf(miplanIntake, {
    hasChestPain: hasChestPain(care),
    isPregnant: limits.isPregnant,
    hasWeakHeart: limits.hasWeakHeart,
  });
}
