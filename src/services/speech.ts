import { instead } from '#/core/failure';
import { djb2 } from '#/core/ids';
import { isRecord } from '#/core/read';
import { getLang } from '#/i18n/language';
import { settings } from '#/platform/settings';
import { findSound, readSound, saveSound } from '#/platform/soundFiles';
import { isProxyConfigured, proxyPost } from './proxy';

/** As much as the speech service reads at once: some five minutes. */
const LONGEST = 4500;
/** It takes its time over a long text. */
const TIMEOUT_MS = 90_000;

/** The pieces in which a text is read: whole sentences, as many as fit. */
export function splitForTTS(text: string, max = LONGEST): string[] {
  const whole = text.trim();
  if (whole.length <= max) return whole ? [whole] : [];
  const pieces: string[] = [];
  let open = '';
  for (const sentence of whole.match(/[^.!?…\n]+[.!?…\n]*\s*/g) ?? [whole]) {
    if (open.length + sentence.length <= max) {
      open += sentence;
      continue;
    }
    pieces.push(open);
    open = '';
    if (sentence.length <= max) open = sentence;
    // A sentence without an end is cut between two words, and only one without words anywhere.
    else pieces.push(...(sentence.match(new RegExp(`.{1,${max}}(?!\\S)|.{1,${max}}`, 'gs')) ?? []));
  }
  return [...pieces, open].map((piece) => piece.trim()).filter(Boolean);
}

/** A sound file is named after its whole text: two texts may well begin alike. */
export const soundName = (text: string) => `${djb2(text)}${text.length.toString(36)}`;
const plain = (name: string) => name.replace(/[^\w-]/g, '');

async function askForSpeech(text: string): Promise<string> {
  const voiceId = getLang() === 'en' ? settings.voiceEN : '';
  const answer = await proxyPost(
    '/tts',
    ({ deviceId }) => ({ text, deviceId, ...(voiceId && { voiceId }) }),
    {
      timeoutMs: TIMEOUT_MS,
    },
  );
  if (!answer.ok) throw new Error(answer.error);
  const audio = isRecord(answer.data) ? answer.data.audio : null;
  if (typeof audio !== 'string' || !audio) throw new Error('The answer holds no sound');
  return audio;
}

const spokenName = (text: string) => `coach-${getLang()}-${soundName(text)}.mp3`;

/** Where the spoken text lies. What was read lately is not asked for again. */
export async function synthToFile(text: string): Promise<string> {
  const name = spokenName(text);
  return (
    (await findSound('passing', name).catch(instead(null))) ??
    (await saveSound('passing', name, await askForSpeech(text)))
  );
}

/** The spoken text as a file that stays, for a record to hold on to; null where that can't be had, or is too long. */
export async function synthesizeToFile(text: string, name?: string): Promise<string | null> {
  const [piece, ...more] = splitForTTS(text);
  if (!piece || more.length || !isProxyConfigured()) return null;
  const kept = `refl-${plain(name ?? '') || soundName(piece)}.mp3`;
  try {
    const known = await findSound('kept', kept);
    if (known) return known;
    const passing = await findSound('passing', spokenName(piece));
    const audio = (passing && (await readSound(passing))) || (await askForSpeech(piece));
    return await saveSound('kept', kept, audio);
  } catch (error) {
    console.warn('The text could not be spoken', error);
    return null;
  }
}

/** Keeps a podcast that came as Base64. Answers where it lies, or null. */
export async function savePodcastMp3(base64: string, name?: string): Promise<string | null> {
  if (!base64) return null;
  return saveSound('kept', `podcast-${plain(name ?? '') || soundName(base64)}.mp3`, base64).catch((error) => {
    console.warn('The podcast could not be kept', error);
    return null;
  });
}
