import {
  APICallError,
  generateImage,
  generateText,
  type ModelMessage,
  Output,
  RetryError,
  UnsupportedFunctionalityError,
} from 'ai';
import { readText, recordOr, recordsOf } from '#/core/read';
import { BRIEFLY, type Provider, providerAt, providerOfKey } from './providers';
import { Refusal } from './refusal';

// The library's warnings contain parts of the question.
Object.assign(globalThis, { AI_SDK_LOG_WARNINGS: false });

export type Question = {
  messages: ModelMessage[];
  system?: string;
  /** What the app calls the model. "haiku" and "flash" mean a quick one. */
  wish?: string;
  maxTokens: number;
  /** The answer is JSON, perhaps of this form. */
  json?: { schema?: Record<string, unknown> };
  signal: AbortSignal;
};

type Reply = { text: string; usage: object; stopReason: string };

export type AI = {
  readsPdf: boolean;
  /** Whether it can be asked, or why not. */
  state: () => Promise<State>;
  ask: (question: Question) => Promise<Reply>;
  /** A picture in base64. */
  draw: (prompt: string, signal: AbortSignal) => Promise<string>;
};

/** "silent": the provider doesn't answer now, but may do so later. */
export type State = 'ready' | 'refused' | 'silent';

export type AISettings = { AI_KEY?: string; AI_URL?: string; AI_MODEL?: string; AI_PICTURES?: string };

/** Null without a key or an address, and with a key that only an address would make sense of. */
export function connectAI({ AI_KEY = '', AI_URL, AI_MODEL, AI_PICTURES }: AISettings): AI | null {
  const key = AI_KEY.trim();
  const provider = AI_URL ? providerAt(AI_URL, key) : providerOfKey(key);
  if (!provider) return null;
  let models: string[] | null = null;

  async function state(): Promise<State> {
    if (models) return 'ready';
    const listed = await listModels(provider!);
    if (typeof listed === 'string') return listed;
    models = listed;
    return 'ready';
  }

  async function modelFor(wish = '') {
    const name = AI_MODEL || provider![/haiku|flash/.test(wish) ? 'quick' : 'good'];
    if (name) return provider!.model(name);
    const now = await state();
    if (now !== 'ready') throw new Refusal(now === 'refused' ? 'badKey' : 'silent');
    if (!models?.[0]) throw new Refusal('noModel');
    return provider!.model(models[0]);
  }

  return {
    readsPdf: provider.readsPdf,
    state,

    async ask({ wish, messages, system, maxTokens, json, signal }) {
      const question = {
        model: await modelFor(wish),
        system,
        messages,
        maxOutputTokens: maxTokens + THINKING_TOKENS,
        maxRetries: 1,
        abortSignal: signal,
      };
      try {
        const { text, usage, finishReason } = await generateText({
          ...question,
          providerOptions: BRIEFLY,
          output: json && asWritten(json.schema),
        }).catch((error) => {
          // Not every model knows these options. The question itself asks for JSON too.
          if (statusOf(error) !== 400) throw error;
          return generateText(question);
        });
        return { text, usage, stopReason: finishReason };
      } catch (error) {
        throw refusalOf(error, hasFile(messages));
      }
    },

    async draw(prompt, signal) {
      if (AI_PICTURES !== '1' || !provider.picture) throw new Refusal('unknown');
      try {
        const { image } = await generateImage({ model: provider.picture, prompt, abortSignal: signal });
        return image.base64;
      } catch (error) {
        throw refusalOf(error, false);
      }
    },
  };
}

/** With many models, thinking counts towards the limit, and a short answer would come back empty. */
const THINKING_TOKENS = 4096;

const LIST_TIMEOUT_MS = 5000;

async function listModels({ list }: Provider): Promise<string[] | Exclude<State, 'ready'>> {
  try {
    const response = await fetch(list.url, {
      headers: list.headers,
      signal: AbortSignal.timeout(LIST_TIMEOUT_MS),
    });
    if (response.ok)
      return recordsOf(recordOr(await response.json()).data).flatMap(({ id }) => readText(id) ?? []);
    // Google calls a wrong key a bad request. A server without such a list may still answer questions.
    if ([400, 401, 403].includes(response.status)) return 'refused';
    return response.status === 404 ? [] : 'silent';
  } catch {
    return 'silent';
  }
}

/**
 * Asks for JSON and passes it on as the model wrote it. The library would reject an answer with a mistake in it, of which
 * the app can still read most.
 */
const asWritten = (schema?: Record<string, unknown>) => ({
  ...Output.text(),
  responseFormat: Promise.resolve({ type: 'json' as const, schema }),
});

const hasFile = (messages: ModelMessage[]) =>
  messages.some(({ content }) => typeof content !== 'string' && content.some(({ type }) => type === 'file'));

const causeOf = (error: unknown) => (RetryError.isInstance(error) ? error.lastError : error);

function statusOf(error: unknown): number | undefined {
  const cause = causeOf(error);
  return APICallError.isInstance(cause) ? cause.statusCode : undefined;
}

/** Providers say it with different numbers, so their words count first. */
function refusalOf(error: unknown, withFile: boolean): Refusal {
  if (error instanceof Refusal) return error;
  const cause = causeOf(error);
  if (UnsupportedFunctionalityError.isInstance(cause)) return new Refusal('unreadable');
  const status = statusOf(error) ?? 0;
  const said = APICallError.isInstance(cause) ? (cause.responseBody ?? '') : '';
  if (status === 402 || /insufficient_quota|credit balance is too low/i.test(said))
    return new Refusal('noCredit');
  if (status === 401 || status === 403 || /API_KEY_INVALID/.test(said)) return new Refusal('badKey');
  // Google names the quota that was reached, such as "GenerateRequestsPerDayPerProjectPerModel-FreeTier".
  if (status === 429 && /PerDay/.test(said)) return new Refusal('usedUp');
  if ([429, 503, 529].includes(status)) return new Refusal('busy');
  if (status === 413 || /context.?(length|window|size)|prompt is too long/i.test(said))
    return new Refusal('tooLong');
  if (status === 404) return new Refusal('noModel');
  // A model that can't see says so in its own way.
  if (status && withFile) return new Refusal('unreadable');
  return new Refusal('silent');
}
