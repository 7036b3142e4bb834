import { useEffect, useState } from 'react';
import { Platform } from 'react-native';
import { noteFailure } from '#/core/failure';
import { isVoiceAvailable, startListening, stopListening } from '#/services/dictation';

/** Longer silences belong to a meeting. */
const SILENCE_MS = 10 * 60_000;

/** A phone has one microphone: there the words would be taken from the recording. */
const CAN_BOTH = Platform.OS === 'web';

/** What is being said while it is recorded, as far as the browser understands it. */
export function useLiveWords(isListening: boolean): string {
  const [words, setWords] = useState('');
  useEffect(() => {
    if (!isListening || !CAN_BOTH || !isVoiceAvailable()) return;
    setWords('');
    startListening({
      besideRecorder: true,
      silenceMs: SILENCE_MS,
      onPartial: setWords,
      onResult: setWords,
    }).catch(noteFailure);
    return () => void stopListening().catch(noteFailure);
  }, [isListening]);
  return words;
}
