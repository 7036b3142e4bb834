import { speak, stop } from 'expo-speech';

/** Says something in the voice that the phone has. Answers whether it was heard to its end. */
export const sayByDevice = (text: string, language: string): Promise<boolean> =>
  new Promise((resolve) => {
    const ended = (isHeard: boolean) => () => resolve(isHeard);
    speak(text, { language, onDone: ended(true), onStopped: ended(false), onError: ended(false) });
  });

export const hushDevice = (): void => void stop();
