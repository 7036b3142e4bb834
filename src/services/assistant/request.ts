import type { ActionChip } from '#/rules/assistant/chat';
import type { ToolAction } from '#/rules/assistant/record';
import { asData, dataLine } from '../ai/ask';
import { heedLimits } from '../ai/person';
import { _withSafety } from '../ai/prompts/voice';
import { type ChatMessage, isOffline, isSilence, prose, SYSTEM_PROMPTS, sendMessage } from '../ai/transport';
import { aiAssistantActions } from './places';
import { aiOrchestrate, type Known, nowLine, planReads, type ReadResult, type ToolEntry } from './planner';

export type ChatAnswer = {
  text: string;
  areas: string[];
  actions: ToolAction[];
  chips: ActionChip[];
  /** How many deeds the text may promise that nobody can do. */
  dropped?: number;
};

export type ChatRequest = {
  intent: string;
  known: Known;
  /** The whole talk, for an answer that is nothing but talk. */
  history: readonly ChatMessage[];
  tools: readonly ToolEntry[];
  /** Looks something up; changes nothing. */
  read: (toolId: string, params: Record<string, unknown>) => Promise<{ ok: boolean; data?: unknown }>;
  canOpen: (route: string) => boolean;
  /** Told which areas are looked at, while the person waits. */
  onLook?: (areas: string[]) => void;
  signal?: AbortSignal;
};

async function lookUp({ intent, tools, known, read, onLook, signal }: ChatRequest): Promise<ReadResult[]> {
  const plan = await planReads(intent, tools, known, signal);
  if (!plan?.reads.length) return [];
  onLook?.(plan.reads.flatMap(({ toolId }) => tools.find(({ id }) => id === toolId)?.module ?? []));
  const found = await Promise.all(
    plan.reads.map(async (call) => ({ ...call, result: await read(call.toolId, call.params) })),
  );
  return found.flatMap(({ toolId, params, result }) =>
    result.ok ? [{ toolId, params, data: result.data ?? null }] : [],
  );
}

async function propose(request: ChatRequest): Promise<ChatAnswer | null> {
  const { intent, tools, known, signal } = request;
  const reply = await aiOrchestrate(intent, tools, known, await lookUp(request), signal);
  if (!reply || !(reply.summary || reply.actions.length)) return null;
  const { summary, neurons, actions, dropped } = reply;
  return { text: summary, areas: neurons, actions, chips: [], dropped };
}

/**
 * The answer to what somebody asks for: deeds to agree to, else buttons that lead to the right screens, else a few
 * words. Without a connection the first try fails for all of them, and its error says why.
 */
export async function answerChat(request: ChatRequest): Promise<ChatAnswer> {
  const { intent, known, history, canOpen, signal } = request;
  let failure: unknown = null;
  try {
    const proposal = await propose(request);
    if (proposal) return proposal;
  } catch (error) {
    if (isOffline(error) || isSilence(error) || signal?.aborted) throw error;
    failure = error;
  }
  try {
    const led = await aiAssistantActions(intent, canOpen, signal);
    if (led) return { text: led.reply, areas: [], actions: [], chips: led.actions };
  } catch (error) {
    failure ??= isOffline(error) || isSilence(error) ? error : null;
  }
  // A plain answer comes from the same endpoint as the proposals: what has just failed there would fail again.
  if (failure) throw failure;
  const { text } = await sendMessage({
    messages: [...history],
    system: _withSafety(
      [
        SYSTEM_PROMPTS.assistant,
        nowLine(),
        known.limits && `${asData(known.limits)}\n${dataLine()}`,
        heedLimits(),
      ]
        .filter(Boolean)
        .join('\n\n'),
    ),
    signal,
  });
  return { text: prose(text).trim(), areas: [], actions: [], chips: [] };
}
