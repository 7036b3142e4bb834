import { isRecord, listOr, readNumber, readText } from '#/core/read';
import type { Transcript } from '#/rules/notes/transcript';
import { isProxyConfigured, proxyPost } from '../proxy';

/** An hour of sound has to get there, be listened to, and come back as text. */
const TIMEOUT_MS = 10 * 60_000;
const USUAL_SPEAKERS = 2;

export const isSpeechCloudConfigured = isProxyConfigured;

/** Voices are counted from 1; one without a number counts as the first. */
function speakerNumber(value: unknown): number {
  const number = Math.trunc(readNumber(typeof value === 'string' ? /^\s*\d+/.exec(value)?.[0] : value) ?? 0);
  return number > 0 ? number : 1;
}

/** What the speech service has heard in a recording, told apart by voices. Null where it answers nothing of use. */
export async function transcribeAudioCloud({
  base64,
  mime = 'audio/m4a',
  lang = 'es-ES',
  diarization = true,
  maxSpeakers,
  signal,
}: {
  base64?: string | null;
  mime?: string;
  lang?: string;
  /** Whether voices are told apart, and how many there may be. */
  diarization?: boolean;
  maxSpeakers?: number;
  signal?: AbortSignal;
}): Promise<Transcript | null> {
  if (typeof base64 !== 'string' || !base64) return null;
  const answer = await proxyPost(
    '/speech',
    ({ deviceId }) => ({
      audioBase64: base64,
      mime,
      languageCode: lang,
      diarization,
      maxSpeakers: Math.trunc(maxSpeakers || 0) || USUAL_SPEAKERS,
      deviceId,
    }),
    { signal, timeoutMs: TIMEOUT_MS },
  );
  if (!answer.ok || !isRecord(answer.data)) return null;
  const segments = listOr(answer.data.segments)
    .filter(isRecord)
    .flatMap(({ speaker, text }) => {
      const said = typeof text === 'string' ? readText(text) : null;
      return said ? [{ speaker: speakerNumber(speaker), text: said }] : [];
    });
  const written = typeof answer.data.fullText === 'string' ? readText(answer.data.fullText) : null;
  const fullText = written ?? segments.map(({ text }) => text).join(' ');
  return fullText ? { segments, fullText } : null;
}
