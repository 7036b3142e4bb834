import { attempt, isRecord, recordOr } from '#/core/read';
import { getLang, type Lang } from '#/i18n/language';
import { pick } from '#/i18n/pick';
import { type ProxyOptions, proxyPost } from './proxy';

/** One spoken paragraph. What stands in square brackets directs the voice and isn't read aloud. */
export type PodcastSegment = { speaker: string; text: string };

/** Two minutes of speech take their time. */
const TIMEOUT_MS = 5 * 60_000;
const POLL_MS = 6000;

/** The answer of the speech service; null where it refuses or can't be reached. */
async function ask(body: object, options: ProxyOptions = {}): Promise<Record<string, unknown> | null> {
  const answer = await proxyPost('/tts', ({ deviceId }) => ({ ...body, deviceId }), {
    timeoutMs: TIMEOUT_MS,
    ...options,
  });
  if (answer.ok) return recordOr(answer.data);
  // It agreed, but its answer can't be read: that counts as an empty one.
  return answer.reason === 'unreadable' ? {} : null;
}

const audioOf = (answer: Record<string, unknown> | null): string | null =>
  typeof answer?.audio === 'string' && answer.audio ? answer.audio : null;

/** A script as spoken audio in Base64; null where that can't be had. */
export async function generatePodcastTwoVoices({
  segments,
  languageCode = 'es',
  single = false,
  signal,
}: {
  segments: readonly PodcastSegment[];
  languageCode?: Lang;
  /** One voice for everything. */
  single?: boolean;
  signal?: AbortSignal;
}): Promise<string | null> {
  if (!segments?.length) return null;
  const body = { action: 'podcastVoices', segments, languageCode, ...(single && { single }) };
  return audioOf(await ask(body, { signal }));
}

/** A text as a podcast that the service makes in its own time: it is asked for every few seconds. */
export async function generatePodcastAudio({
  text,
  languageCode = getLang(),
  title = pick('Resumen', 'Summary'),
  onProgress,
  signal,
}: {
  text: string;
  languageCode?: Lang;
  title?: string;
  onProgress?: (step: 'started' | 'working') => void;
  signal?: AbortSignal;
}): Promise<string | null> {
  if (!text) return null;
  const tell = (step: 'started' | 'working') =>
    attempt(
      () => onProgress?.(step),
      () => undefined,
    );
  const started = await ask({ action: 'podcastStart', text, languageCode, title }, { signal });
  const operation = started?.operation;
  if (!operation) return null;
  tell('started');
  const until = Date.now() + TIMEOUT_MS;
  while (Date.now() < until && !signal?.aborted) {
    await new Promise((resolve) => setTimeout(resolve, POLL_MS));
    const status = await ask({ action: 'podcastStatus', operation }, { signal });
    if (!status) return null;
    if (status.done === true) return status.failed === true ? null : audioOf(status);
    tell('working');
  }
  return null;
}

/** What is read aloud of a script by a voice that doesn't know its marks. */
export const scriptToNarration = (script: unknown): string =>
  (Array.isArray(script) ? script : [])
    .flatMap((segment) => (isRecord(segment) && typeof segment.text === 'string' ? segment.text : []))
    .map((text) =>
      text
        .replace(/\[[^\]]*\]/g, ' ')
        .replace(/\s+/g, ' ')
        .trim(),
    )
    .filter(Boolean)
    .join('\n');
