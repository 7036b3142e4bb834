import { attempt, isRecord, readNumber, readText } from '#/core/read';
import { t } from '#/i18n/t';
import { hearOut, repeatsCry } from '../crisisHelp';
import { proxyPost, type Sender } from '../proxy';
import type { Answer } from '../request';
import { findAI, hasAI } from './hasAI';

/** The time limit of an AI call. */
export const AI_TIMEOUT_MS = 90_000;

export type ChatMessage = { role: 'user' | 'assistant'; content: string };

type Common = {
  maxTokens?: number;
  model?: string;
  /** A short tag of the calling feature, for the proxy's own accounts. */
  feature?: string;
  signal?: AbortSignal;
  timeoutMs?: number;
};

export type ChatOptions = Common & { messages: ChatMessage[]; system?: string };

export type ChatReply = { text: string; raw: unknown; usage: unknown; stopReason: unknown };

export type TextOptions = Common & {
  system?: string;
  prompt: string;
  /** Asks the model for JSON and nothing else. */
  json?: boolean;
  thinkingLevel?: string;
  thinkingBudget?: number;
};

export type VisionOptions = Common & {
  prompt: string;
  /** The file itself, in base64. Wins over `fileUrl`. */
  base64?: string | null;
  /** A short-lived link to the file. */
  fileUrl?: string | null;
  mime?: string;
  json?: boolean;
  thinkingBudget?: number;
  responseSchema?: Record<string, unknown>;
};

const finite = (value: unknown) => readNumber(value) ?? undefined;

/**
 * A failure whose message is written for the user: there is no connection, no credit left, no AI. Any other error is a
 * mistake in the code, and its message tells them nothing. `failureText` distinguishes them.
 */
export class AIError extends Error {}

/** The AI answers nothing at all just now: no credit is left, too much was asked, or it is down. */
export class AIRefusal extends AIError {}

type Failure = Answer & { ok: false };

/** What a server answers when this one question is wrong or too large. The next one may succeed. */
const OWN_FAULT: readonly number[] = [400, 413, 415, 422];

/** The answer's record, or the failure as an error. */
function orThrow(answer: Answer): Record<string, unknown> {
  if (answer.ok) return isRecord(answer.data) ? answer.data : {};
  const isRefusal = answer.reason === 'http' && !OWN_FAULT.includes(answer.status ?? 0);
  const error = new (isRefusal ? AIRefusal : AIError)(
    answer.reason === 'http' ? refusalText(answer) : answer.error,
  );
  // Callers tell a cancelled call by this name, and show no message.
  if (answer.reason === 'cancelled') error.name = 'AbortError';
  if (answer.reason === 'timeout') error.name = 'TimeoutError';
  if (answer.reason === 'offline') error.name = 'OfflineError';
  throw error;
}

/**
 * Whether a call ran into its time limit. Where a result takes several calls, the others aren't made then: each would
 * take as long.
 */
export const isSilence = (error: unknown): boolean => error instanceof Error && error.name === 'TimeoutError';

export const isCancelled = (error: unknown): boolean => error instanceof Error && error.name === 'AbortError';

export const isOffline = (error: unknown): boolean => error instanceof Error && error.name === 'OfflineError';

const textOf = (body: Record<string, unknown>) => (typeof body.text === 'string' ? body.text : '');

/**
 * Comes before every question. A cry for help in a field is heard first, also where there is no AI to ask. It is
 * answered with help lines, and goes to nobody else.
 */
async function begin(question: unknown): Promise<void> {
  hearOut();
  if (repeatsCry(String(question))) throw new AIError(t('guides.notSent'));
  if (!(await findAI())) throw new AIError(t('errors.noAi'));
}

/** One turn of a conversation. */
export async function sendMessage(options: ChatOptions): Promise<ChatReply> {
  const said = options.messages.filter(({ role }) => role === 'user').map(({ content }) => content);
  await begin(said.join('\n'));
  const { messages, system, maxTokens = 1024, model, feature, signal, timeoutMs = AI_TIMEOUT_MS } = options;
  const answer = await proxyPost(
    '/chat',
    ({ deviceId }: Sender) => ({
      messages,
      system: system || undefined,
      maxTokens,
      deviceId,
      model,
      feature,
    }),
    { signal, timeoutMs },
  );
  const body = orThrow(answer);
  return { text: textOf(body), raw: body, usage: body.usage ?? null, stopReason: body.stopReason ?? null };
}

/** What a model says to people. Code, or a gateway's page in its place, is nothing to be read out to them. */
export function prose(text: string): string {
  if (/^\s*(?:```|\{|<[a-z!]|\[\s*["{[])/i.test(text)) throw new AIError(t('request.unreadable'));
  return text;
}

export const askOnce = async (
  content: string,
  options: Omit<ChatOptions, 'messages'> = {},
): Promise<string> => prose((await sendMessage({ ...options, messages: [{ role: 'user', content }] })).text);

/** One prompt, one text. */
export async function askGeminiText(options: TextOptions): Promise<string> {
  const { system, prompt, maxTokens = 1024, signal, timeoutMs = AI_TIMEOUT_MS } = options;
  await begin(prompt);
  const whole = system ? `${system}\n\n${prompt ?? ''}` : String(prompt ?? '');
  if (!whole.trim()) throw new Error(t('errors.text.noPrompt'));
  const answer = await proxyPost(
    '/gemini',
    ({ deviceId }: Sender) => ({
      prompt: whole,
      maxTokens,
      deviceId,
      feature: options.feature,
      model: options.model,
      json: options.json || undefined,
      thinkingLevel: options.thinkingLevel,
      thinkingBudget: finite(options.thinkingBudget),
    }),
    { signal, timeoutMs },
  );
  const isLate = !answer.ok && (answer.reason === 'timeout' || answer.reason === 'cancelled');
  return textOf(orThrow(isLate ? { ...answer, error: t('errors.text.timeout') } : answer));
}

export const sendMessageGemini = async (options: TextOptions) => ({ text: await askGeminiText(options) });

/** A prompt about a picture, a page or a recording; without any of them it is a plain question. */
export async function askGeminiVision(options: VisionOptions): Promise<string> {
  const { prompt, base64, fileUrl, mime = 'image/jpeg', maxTokens = 1024, thinkingBudget = 0 } = options;
  await begin(prompt);
  if (typeof prompt !== 'string' || !prompt) throw new Error(t('aiVision.errors.noPrompt'));
  const media = base64 ? { imageBase64: base64, mime } : fileUrl ? { fileUrl, mime } : {};
  const answer = await proxyPost(
    '/gemini',
    ({ deviceId }: Sender) => ({
      prompt,
      ...media,
      maxTokens,
      deviceId,
      model: options.model || undefined,
      json: options.json || undefined,
      thinkingBudget: finite(thinkingBudget),
      responseSchema: isRecord(options.responseSchema) ? options.responseSchema : undefined,
    }),
    { signal: options.signal, timeoutMs: options.timeoutMs ?? AI_TIMEOUT_MS },
  );
  return textOf(orThrow(answer));
}

/**
 * The server's own reason, such as "no credit left", says more than a status. Without one the beginning of its answer may
 * help. A page, as a gateway sends it, is nothing that people can read.
 */
function refusalText({ error, status, body }: Failure): string {
  if (hasReason(body)) return error;
  const said = body.trimStart().startsWith('<') ? '' : body.slice(0, 160);
  return t('errors.httpError', { status, body: said }).trim();
}

const hasReason = (body: string): boolean =>
  attempt<unknown>(
    () => readText(JSON.parse(body).error),
    () => null,
  ) !== null;

// The proxy holds the key and chooses the model, so these only tell whether there is an AI at all.

export const DEFAULT_MODEL = 'claude-sonnet-4-6';
export const LOCKED_MODEL = DEFAULT_MODEL;
export const AVAILABLE_MODELS = [
  {
    id: DEFAULT_MODEL,
    label: 'Sonnet 4.6',
    get description() {
      return t('errors.modelDescription');
    },
  },
];

export const hasApiKey = async (): Promise<boolean> => hasAI();
export const hasEmbeddedKey = (): boolean => false;
export const getApiKey = async (): Promise<null> => null;
export const setApiKey = async (): Promise<void> => {};
export const getModel = async (): Promise<string> => DEFAULT_MODEL;
export const setModel = async (): Promise<void> => {};

/** What the assistant's conversations begin with, in the language in force. */
export const SYSTEM_PROMPTS = {
  get assistant() {
    return t('errors.systemPrompts.assistant');
  },
  get mealPlanner() {
    return t('errors.systemPrompts.mealPlanner');
  },
  get eventParser() {
    return t('errors.systemPrompts.eventParser');
  },
};
