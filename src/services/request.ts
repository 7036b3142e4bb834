import { instead, noteFailure } from '#/core/failure';
import { attempt, isRecord, readText } from '#/core/read';
import { t } from '#/i18n/t';

/** The answer to a request, or its failure: `request` never throws. */
export type Answer<T = unknown> =
  | { ok: true; status: number; data: T }
  | {
      ok: false;
      /** "http": the server refused; "unreadable": it agreed, but its answer is not what was asked for;
       * "unconfigured": this build knows no server. */
      reason: 'timeout' | 'cancelled' | 'offline' | 'http' | 'unreadable' | 'unconfigured';
      /** What the server said about it, else a sentence for the user. */
      error: string;
      status: number | null;
      /** The refusal as the server wrote it. */
      body: string;
    };

export type RequestOptions = {
  method?: 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE';
  headers?: Record<string, string>;
  /** Sent as JSON. */
  json?: unknown;
  /** Sent as it is: a form, a file. */
  body?: BodyInit;
  /** The answer must be read whole within this time. */
  timeoutMs?: number;
  signal?: AbortSignal;
};

type Form = { json: unknown; text: string; bytes: ArrayBuffer };

const REQUEST_TIMEOUT_MS = 20_000;

/**
 * Sends a request. It always ends: after its time limit at the latest, also on platforms where a cancelled request
 * neither answers nor fails.
 */
export async function request<T = unknown>(url: string, options?: RequestOptions): Promise<Answer<T>>;
export async function request<F extends keyof Form>(
  url: string,
  options: RequestOptions & { as: F },
): Promise<Answer<Form[F]>>;
export async function request(
  url: string,
  options: RequestOptions & { as?: keyof Form } = {},
): Promise<Answer<unknown>> {
  const { as = 'json', timeoutMs = REQUEST_TIMEOUT_MS, signal } = options;
  const control = new AbortController();
  let stop: (reason: 'timeout' | 'cancelled') => void = () => {};
  const stopped = new Promise<Answer<never>>((resolve) => {
    stop = (reason) => {
      resolve(failure(reason));
      control.abort();
    };
  });
  const cancel = () => stop('cancelled');
  const timer = setTimeout(() => stop('timeout'), timeoutMs);
  signal?.addEventListener('abort', cancel);
  if (signal?.aborted) cancel();
  try {
    return await Promise.race([stopped, send(url, options, as, control.signal)]);
  } finally {
    clearTimeout(timer);
    signal?.removeEventListener('abort', cancel);
  }
}

async function send(
  url: string,
  { method, headers, json, body }: RequestOptions,
  as: keyof Form,
  signal: AbortSignal,
): Promise<Answer<unknown>> {
  if (signal.aborted) return failure('cancelled');
  try {
    const hasBody = json !== undefined || body !== undefined;
    const response = await fetch(url, {
      method: method ?? (hasBody ? 'POST' : 'GET'),
      headers: { ...(json !== undefined && { 'Content-Type': 'application/json' }), ...headers },
      body: json !== undefined ? JSON.stringify(json) : body,
      signal,
    });
    const { status } = response;
    if (!response.ok) return refusal(status, await response.text().catch(instead('')));
    if (as === 'bytes') return { ok: true, status, data: await response.arrayBuffer() };
    const text = await response.text();
    if (as === 'text') return { ok: true, status, data: text };
    return attempt<Answer<unknown>>(
      () => ({ ok: true, status, data: JSON.parse(text) }),
      () => ({ ...failure('unreadable'), status, body: text }),
    );
  } catch (error) {
    noteFailure(error);
    return failure('offline');
  }
}

/** Why a look-up has no answer yet, in words for the user. Null after a refusal: what was asked for isn't known there. */
export function whyUnanswered(answer: Answer): string | null {
  if (answer.ok || answer.reason === 'cancelled') return null;
  const isRefused = answer.reason === 'http' && answer.status !== 429 && (answer.status ?? 0) < 500;
  return isRefused ? null : answer.error;
}

const failure = (reason: 'timeout' | 'cancelled' | 'offline' | 'unreadable') => ({
  ok: false as const,
  reason,
  error: t(`request.${reason}`),
  status: null as number | null,
  body: '',
});

/** A server that refuses mostly says why, in the field "error" of its answer. */
function refusal(status: number, body: string): Answer<never> {
  const said = attempt<unknown>(
    () => JSON.parse(body),
    () => null,
  );
  const error = (isRecord(said) && readText(said.error)) || t('request.http', { status });
  return { ok: false, reason: 'http', error, status, body };
}
