import { useEffect, useState } from 'react';
import { noteFailure } from '#/core/failure';
import type { DeedResult, ToolAction } from '#/rules/assistant/record';
import type { AppState } from './running';
import { type Executor, slots } from './slots';

/** What carries out the deeds that a component proposes; null until it is loaded. */
export function useExecutor(): Executor | null {
  const [executor, setExecutor] = useState<Executor | null>(null);
  useEffect(() => {
    slots.executor?.().then((loaded) => setExecutor(loaded), noteFailure);
  }, []);
  return executor;
}

/**
 * Does what somebody has agreed to, one deed after another: a later one may build on an earlier one. A yes is remembered
 * as a yes, also where the deed then fails. `onDone` is told each as soon as it is over.
 */
export async function doAgreed(
  app: AppState,
  actions: readonly ToolAction[],
  onDone?: (result: DeedResult, at: number) => void,
): Promise<DeedResult[]> {
  const executor = await slots.executor?.().catch(noteFailure);
  const results: DeedResult[] = [];
  for (const [at, { toolId, params }] of actions.entries()) {
    app.recordActionOutcome(toolId, true);
    const { ok, message, id } = (await executor?.run(toolId, params)) ?? { ok: false };
    const result = { toolId, ok, ...(message && { message }), ...(id && { id }) };
    results.push(result);
    onDone?.(result, at);
  }
  return results;
}
