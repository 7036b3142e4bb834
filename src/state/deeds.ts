import { useEffect, useState } from 'react';
import { noteFailure } from '#/core/failure';
import type { DeedResult, ToolAction } from '#/rules/assistant/record';
import { type AppState, running } from './running';
import { type Executor, slots } from './slots';

/**
 * The assistant's executor, for a component that proposes actions; null until it is loaded. It brings the tools of all
 * areas along, so a component that may have nothing to propose first finds out whether it is needed.
 */
export function useExecutor(isNeeded = true): Executor | null {
  const [executor, setExecutor] = useState<Executor | null>(null);
  useEffect(() => {
    if (isNeeded) slots.executor?.().then((loaded) => setExecutor(loaded), noteFailure);
  }, [isNeeded]);
  return executor;
}

/** A deed as a card tells of it before the user agrees. */
export type Offer = {
  params: Record<string, unknown>;
  /** What it will do. */
  title: string;
  /** What speaks against it. */
  caution: string;
  isPossible: boolean;
  /** Where there are several, what this answer is called. */
  name: string;
};

/**
 * What is offered for a proposed deed. Where only the user can say which record is meant, or how often, `question` asks, and
 * there is one offer for each answer.
 */
export function offersOf(
  executor: Executor,
  { toolId, params: told }: ToolAction,
): { question: string; offers: Offer[] } {
  const names = executor.names(toolId, told);
  return {
    question: names.length ? executor.caution(toolId, told) : '',
    offers: executor.choices(toolId, told).map((params, at) => ({
      params,
      title: executor.summarize(toolId, params),
      caution: executor.caution(toolId, params),
      isPossible: executor.can(toolId, params),
      name: names[at] ?? '',
    })),
  };
}

/**
 * Carries out actions that the user has agreed to, one after the other: a later one may build on an earlier one. Each
 * is remembered as accepted, also where it then fails. `onDone` is called after each; `undo` takes all of them back.
 */
export async function doAgreed(
  app: AppState,
  actions: readonly ToolAction[],
  onDone?: (result: DeedResult, at: number) => void,
): Promise<{ results: DeedResult[]; undo: () => void }> {
  // A deed finds its record by name and builds on what is there: right after the start some records aren't read yet.
  const [executor] = await Promise.all([slots.executor?.().catch(noteFailure), running.store.load()]);
  const results: DeedResult[] = [];
  const undos: (() => void)[] = [];
  for (const [at, { toolId, params }] of actions.entries()) {
    app.recordActionOutcome(toolId, true);
    const { ok, message, id, undo } = (await executor?.run(toolId, params)) ?? { ok: false };
    const result = { toolId, ok, ...(message && { message }), ...(id && { id }) };
    results.push(result);
    if (undo) undos.unshift(undo);
    onDone?.(result, at);
  }
  const undoAll = () => {
    for (const undo of undos) undo();
  };
  return { results, undo: undoAll };
}
