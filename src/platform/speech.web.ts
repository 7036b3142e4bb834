/*
 * Gives the browser's speech recognition the same shape as on a phone: words go out through
 * `onWords`, and `ended` resolves when the recogniser reports its end. An error is only noted when
 * it comes; the end event hands it over. `silenceMs` has no effect here.
 */
import type { Hearing, HearingFailure, HearingOptions } from './speech';

type Sentence = { isFinal: boolean; 0?: { transcript: string } };
type Recogniser = {
  lang: string;
  interimResults: boolean;
  continuous: boolean;
  onresult: (event: { resultIndex: number; results: ArrayLike<Sentence> }) => void;
  onerror: (event: { error: string; message: string }) => void;
  onend: () => void;
  start: () => void;
  abort: () => void;
};

const LASTING = ['not-allowed', 'service-not-allowed', 'language-not-supported'];

/** Looked up each time, because a journey may add one later. */
function recogniser(): (new () => Recogniser) | undefined {
  const browser = globalThis as Record<string, unknown>;
  return (browser.SpeechRecognition ?? browser.webkitSpeechRecognition) as never;
}

export const canHear = (): boolean => recogniser() !== undefined;

/** The browser asks by itself when listening begins; here we only learn of an earlier no. */
export async function allowMicrophone(): Promise<boolean> {
  if (!canHear()) return false;
  // Without a Permissions API, or when the query fails, there is no state to read and the answer
  // is yes, as it is for `prompt`.
  const answer = await navigator.permissions?.query({ name: 'microphone' }).catch(() => null);
  return answer?.state !== 'denied';
}

export function hear({ locale, onWords }: HearingOptions): Hearing {
  const Recogniser = recogniser();
  if (!Recogniser) throw new Error('This browser has no speech recogniser');
  const listener = new Recogniser();
  listener.lang = locale;
  listener.interimResults = true;
  // Continuous listening loses no words between sentences, but on Android it repeats every sentence.
  listener.continuous = !/Android/i.test(navigator.userAgent);
  listener.onresult = ({ resultIndex, results }) => {
    // `results` keeps the session's earlier sentences too. With three of them and a `resultIndex`
    // of 2, only the third is taken; otherwise finished ones would be told again.
    const sentences = Array.from(results).slice(resultIndex);
    const said = (isFinal: boolean) =>
      sentences
        .filter((sentence) => sentence.isFinal === isFinal)
        .map((sentence) => sentence[0]?.transcript.trim())
        .join(' ');
    // One event can hold finished and unfinished sentences: the finished go first, and an empty
    // side is not told.
    if (said(true)) onWords(said(true), true);
    if (said(false)) onWords(said(false), false);
  };
  const ended = new Promise<HearingFailure | null>((resolve) => {
    let failure: HearingFailure | null = null;
    listener.onerror = ({ error, message }) => {
      failure = { code: error, message, isLasting: LASTING.includes(error) };
    };
    listener.onend = () => resolve(failure);
  });
  listener.start();
  return { ended, stop: () => listener.abort() };
}

/** Browsers don't beep. */
export const hushRecogniser = (_quiet: boolean): void => {};
