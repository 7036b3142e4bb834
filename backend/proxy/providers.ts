import { createAnthropic } from '@ai-sdk/anthropic';
import { createGoogleGenerativeAI } from '@ai-sdk/google';
import { createOpenAI } from '@ai-sdk/openai';
import { createOpenAICompatible } from '@ai-sdk/openai-compatible';
import type { ImageModel, LanguageModel } from 'ai';

/**
 * The app wishes for a quick model or a good one. With a free key, Google has only the quick ones; the better of them is
 * good enough. A picture is drawn by the third model.
 */
const MODELS = {
  anthropic: { quick: 'claude-haiku-5-5', good: 'claude-sonnet-5-5', picture: null },
  openai: { quick: 'gpt-5.4-mini', good: 'gpt-5.5', picture: 'gpt-image-1.5' },
  google: { quick: 'gemini-flash-latest', good: 'gemini-flash-latest', picture: 'gemini-3.1-flash-image' },
} as const;

/** Somebody is waiting for the answer, so the models shouldn't think about it for long. */
export const BRIEFLY = {
  anthropic: { effort: 'low' },
  openai: { reasoningEffort: 'low', strictJsonSchema: false },
  google: { thinkingConfig: { thinkingLevel: 'low' } },
  compatible: { strictJsonSchema: false },
};

export type Provider = {
  quick: string;
  good: string;
  model: (name: string) => LanguageModel;
  picture: ImageModel | null;
  readsPdf: boolean;
  /** Its list of models, which it only shows for a valid key. */
  list: { url: string; headers: Record<string, string> };
};

/** Each provider's keys begin in their own way. A key of another kind is sent to none of them. */
const KEYS: [RegExp, (key: string) => Provider][] = [
  [
    /^sk-ant-/,
    (apiKey) => ({
      ...MODELS.anthropic,
      model: createAnthropic({ apiKey }),
      readsPdf: true,
      list: {
        url: 'https://api.anthropic.com/v1/models',
        headers: { 'x-api-key': apiKey, 'anthropic-version': '2023-06-01' },
      },
    }),
  ],
  [
    /^sk-(proj|svcacct)-/,
    (apiKey) => {
      const openai = createOpenAI({ apiKey });
      return {
        ...MODELS.openai,
        model: openai,
        picture: openai.image(MODELS.openai.picture),
        readsPdf: true,
        list: { url: 'https://api.openai.com/v1/models', headers: { authorization: `Bearer ${apiKey}` } },
      };
    },
  ],
  [
    /^(AIza|AQ\.)/,
    (apiKey) => {
      const google = createGoogleGenerativeAI({ apiKey });
      return {
        ...MODELS.google,
        model: google,
        picture: google.image(MODELS.google.picture),
        readsPdf: true,
        list: {
          url: 'https://generativelanguage.googleapis.com/v1beta/models',
          headers: { 'x-goog-api-key': apiKey },
        },
      };
    },
  ],
];

export const providerOfKey = (key: string): Provider | null =>
  KEYS.find(([beginning]) => beginning.test(key))?.[1](key) ?? null;

/** A server with the usual chat interface, on this machine or elsewhere. It says itself which models it has. */
export function providerAt(address: string, apiKey: string): Provider | null {
  if (!/^https?:/.test(address) || !URL.canParse(address)) return null;
  const { origin, pathname } = new URL(address);
  const baseURL = origin + (pathname === '/' ? '/v1' : pathname.replace(/\/+$/, ''));
  const compatible = createOpenAICompatible({
    name: 'compatible',
    baseURL,
    apiKey: apiKey || undefined,
    supportsStructuredOutputs: true,
  });
  return {
    quick: '',
    good: '',
    model: compatible,
    picture: null,
    readsPdf: false,
    list: { url: `${baseURL}/models`, headers: apiKey ? { authorization: `Bearer ${apiKey}` } : {} },
  };
}
