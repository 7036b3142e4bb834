import type { SavedPlan } from '#/rules/plan/record';
import { PLAN_KINDS } from '#/rules/plan/saved';
import type { SectionId } from '#/theme/accents';

const BY_KIND: Record<string, [icon: string, section: SectionId]> = {
  [PLAN_KINDS.EXERCISE]: ['barbell', 'miplan'],
  [PLAN_KINDS.MEALS]: ['restaurant', 'miplan'],
  [PLAN_KINDS.LEFTOVERS]: ['restaurant', 'miplan'],
  [PLAN_KINDS.GOAL]: ['flag', 'miplan'],
  [PLAN_KINDS.PROGRAM]: ['reader', 'miplan'],
  [PLAN_KINDS.REVIEW]: ['calendar-number', 'miplan'],
  [PLAN_KINDS.BUDGET]: ['wallet', 'economia'],
  [PLAN_KINDS.HABITS]: ['repeat', 'bienestar'],
  [PLAN_KINDS.MOOD]: ['happy', 'bienestar'],
};

/** The icon of a plan, and the section whose colour it has. Unknown kinds count as self-care. */
export function lookOf({ kind }: SavedPlan) {
  const [icon, section] = BY_KIND[kind] ?? ['flower', 'bienestar'];
  return { icon, section };
}
