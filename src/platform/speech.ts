import { requireOptionalNativeModule } from 'expo';
import type { ExpoSpeechRecognitionModule } from 'expo-speech-recognition';
import { NativeModules } from 'react-native';

/** Why the recogniser gave up. With a lasting reason, trying again doesn't help. */
export type HearingFailure = { code: string; message: string; isLasting: boolean };

export type Hearing = {
  /** Answers when the recogniser is through and the microphone free, with what went wrong. */
  ended: Promise<HearingFailure | null>;
  stop: () => void;
};

export type HearingOptions = {
  locale: string;
  /** How long a speaker may pause before their sentence counts as finished. */
  silenceMs: number;
  /** What is being said: the whole sentence so far, at last as it stands. */
  onWords: (sentence: string, isFinal: boolean) => void;
};

/** A sentence is not over before this. */
const SHORTEST_MS = 1500;
const LASTING = ['not-allowed', 'service-not-allowed', 'language-not-supported'];

const recogniser = requireOptionalNativeModule<typeof ExpoSpeechRecognitionModule>('ExpoSpeechRecognition');

export function canHear(): boolean {
  try {
    return recogniser?.isRecognitionAvailable() ?? false;
  } catch {
    return false;
  }
}

/** Asks for the microphone, unless it may be used already. */
export async function allowMicrophone(): Promise<boolean> {
  if (!recogniser) return false;
  const { granted } = await recogniser.getPermissionsAsync();
  return granted || (await recogniser.requestPermissionsAsync()).granted;
}

/** Listens to one sentence. The recogniser is one for the whole phone: the next may begin when this has ended. */
export function hear({ locale, silenceMs, onWords }: HearingOptions): Hearing {
  if (!recogniser) throw new Error('This phone has no speech recogniser');
  let failure: HearingFailure | null = null;
  let isOver = false;
  const listeners: { remove: () => void }[] = [];
  const end = () => {
    isOver = true;
    for (const listener of listeners) listener.remove();
  };
  const ended = new Promise<HearingFailure | null>((resolve) => {
    listeners.push(
      recogniser.addListener('result', ({ results, isFinal }) =>
        onWords(results[0]?.transcript ?? '', isFinal),
      ),
      recogniser.addListener('error', ({ error, message }) => {
        failure = { code: error, message, isLasting: LASTING.includes(error) };
      }),
      recogniser.addListener('end', () => {
        end();
        resolve(failure);
      }),
    );
  });
  try {
    recogniser.start({
      lang: locale,
      interimResults: true,
      addsPunctuation: true,
      androidIntentOptions: {
        EXTRA_SPEECH_INPUT_COMPLETE_SILENCE_LENGTH_MILLIS: silenceMs,
        EXTRA_SPEECH_INPUT_POSSIBLY_COMPLETE_SILENCE_LENGTH_MILLIS: silenceMs,
        EXTRA_SPEECH_INPUT_MINIMUM_LENGTH_MILLIS: SHORTEST_MS,
      },
    });
  } catch (error) {
    end();
    throw error;
  }
  return { ended, stop: () => !isOver && recogniser.abort() };
}

/** The recogniser beeps at every start. A native module mutes that, in builds that have it. */
export function hushRecogniser(quiet: boolean): void {
  const silencer = NativeModules.GavroMicSilencer;
  try {
    if (quiet) silencer?.mute?.();
    else silencer?.reset?.();
  } catch {
    // Without the module's help the user hears a beep, and dictating works all the same.
  }
}
