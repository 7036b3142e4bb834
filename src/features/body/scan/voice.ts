import { tx } from '#/i18n/t';
import type { FramingIssue } from '#/rules/body/framing';
import { pauseSound } from '#/services/sound/floor';
import { say, type VoiceEnd } from '#/services/sound/say';
import { createStored } from '#/storage/stored';

export type ScanWord = FramingIssue | 'three' | 'two' | 'one' | 'front-done' | 'side-done' | 'rescue';

/** Two words that nobody waits for come at least so far apart. */
const LEAST_GAP_MS = 1500;

let isOn = true;
let last: ScanWord | null = null;
let lastAt = 0;
let sentences = 0;

async function speak(text: string): Promise<VoiceEnd> {
  sentences++;
  try {
    return await say(text);
  } finally {
    sentences--;
  }
}

/**
 * Speaks to somebody who stands away from the phone. A word that isn't `urgent` is left out when it would only repeat
 * the last one, or come right after it.
 */
export async function sayScan(word: ScanWord, { urgent = false } = {}): Promise<VoiceEnd | null> {
  const now = Date.now();
  if (!isOn || (!urgent && (word === last || now - lastAt < LEAST_GAP_MS))) return null;
  [last, lastAt] = [word, now];
  return speak(tx(`bodyScan.voice.${word}`));
}

/** For what isn't one of its words: why a photo has to be taken again. */
export const saySentence = async (sentence: string): Promise<void> => {
  if (isOn) await speak(sentence);
};

/** Whatever else is playing goes on: somebody may listen while they reach for the tape. */
export function stopScanVoice(): void {
  last = null;
  if (sentences) pauseSound();
}

export const setScanVoice = (on: boolean): void => {
  isOn = on;
  if (!on) stopScanVoice();
};

type Heard = { v: 1; state: 'heard' | 'dismissed'; atMs: number };

/** Whether somebody has heard the voice, or waved the question away: they are asked once. */
export const soundCheck = createStored<Heard | null>({
  key: '@velmora:bodyscan_sound_check',
  initial: null,
  read: (stored) => {
    const { v, state, atMs } = (stored ?? {}) as Partial<Heard>;
    return v === 1 && (state === 'heard' || state === 'dismissed')
      ? { v, state, atMs: Number(atMs) || 0 }
      : null;
  },
});
