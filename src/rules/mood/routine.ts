import type { SavedPlan, SavedPlanStep } from '#/rules/plan/record';

export type RoutineBlock =
  | { type: 'heading'; text: string }
  | { type: 'step'; step: SavedPlanStep; number: number }
  | { type: 'text'; text: string };

/**
 * A routine in the order in which it was written: a line that is also a step can be ticked where it stands. Steps that
 * no line names come last.
 */
export function routineBlocks({ sections, steps }: SavedPlan): {
  blocks: RoutineBlock[];
  others: RoutineBlock[];
} {
  const open = steps.map((step, at) => ({ type: 'step' as const, step, number: at + 1 }));
  const blocks = sections.flatMap(({ heading, items }): RoutineBlock[] => [
    ...(heading ? [{ type: 'heading' as const, text: heading }] : []),
    ...items.map((text): RoutineBlock => {
      const at = open.findIndex(({ step }) => step.task === text);
      return at < 0 ? { type: 'text', text } : open.splice(at, 1)[0]!;
    }),
  ]);
  return { blocks, others: open };
}
