import { tx } from '#/i18n/t';
import { vibrate } from '#/platform/haptics';
import type { FramingIssue } from '#/rules/body/framing';
import { pauseSound } from '#/services/sound/floor';
import { say, type VoiceEnd } from '#/services/sound/say';
import { createStored } from '#/storage/stored';

type ScanWord = FramingIssue | 'three' | 'two' | 'one' | 'front-done' | 'side-done' | 'rescue';

/** The minimum time between two instructions that aren't urgent. */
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
 * Speaks an instruction to a user who stands away from the phone. Unless it is `urgent`, it is skipped if it repeats
 * the last one or follows it too soon.
 */
export async function sayScan(word: ScanWord, { urgent = false } = {}): Promise<VoiceEnd | null> {
  const now = Date.now();
  if (!isOn || (!urgent && (word === last || now - lastAt < LEAST_GAP_MS))) return null;
  [last, lastAt] = [word, now];
  return speak(tx(`bodyScan.voice.${word}`));
}

const DIGITS = ['one', 'two', 'three'] as const;

/** The last three seconds before a photo can be heard and felt. */
export function sayDigit(left: number): void {
  const word = DIGITS[left - 1];
  if (!word) return;
  vibrate(12);
  void sayScan(word, { urgent: true });
}

/** Speaks any other text, such as the reason why a photo has to be taken again. */
export const saySentence = async (sentence: string): Promise<void> => {
  if (isOn) await speak(sentence);
};

/** Only stops the app's own voice, not the user's music. */
export function stopScanVoice(): void {
  last = null;
  if (sentences) pauseSound();
}

export const setScanVoice = (on: boolean): void => {
  isOn = on;
  if (!on) stopScanVoice();
};

type Heard = { v: 1; state: 'heard' | 'dismissed'; atMs: number };

/** Whether the user has heard the voice. The check is repeated until they have. */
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
