import { AppState } from 'react-native';

/** "closing" comes only in the browser: nothing that takes a moment will still be done. */
export type AppPhase = 'active' | 'background' | 'closing';

/** Tells when the app comes to the front and when it leaves it. Answers how to stop. */
export function watchAppPhase(listener: (phase: AppPhase) => void): () => void {
  const subscription = AppState.addEventListener('change', (state) =>
    listener(state === 'active' ? 'active' : 'background'),
  );
  return () => subscription.remove();
}
