import type { Condition } from '#/data/meditation/programs';
import { conditionsOf } from '#/rules/meditation/session';
import { useApp } from '#/state/app';

/** What the user has told anywhere that speaks against some breathing exercises and meditations. */
export const useConditions = (): Condition[] => conditionsOf(useApp().limits);
