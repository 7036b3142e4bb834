import { useEffect, useState } from 'react';
import { Platform } from 'react-native';
import { noteFailure } from '#/core/failure';
import { isVoiceAvailable, startListening, stopListening } from '#/services/dictation';

/** In a meeting, long pauses are normal. */
const SILENCE_MS = 10 * 60_000;

/** A phone's microphone can't be used for recording and speech recognition at the same time. */
const CAN_BOTH = Platform.OS === 'web';

/** The text of what is being said while recording. Only in browsers with speech recognition. */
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
