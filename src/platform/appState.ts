import { AppState } from 'react-native';

/** "closing" comes only in the browser, where a closing page finishes nothing that takes time. */
export type AppPhase = 'active' | 'background' | 'closing';

/** Tells when the app comes to the front and when it leaves it. Returns a function that stops it. */
export function watchAppPhase(listener: (phase: AppPhase) => void): () => void {
  const subscription = AppState.addEventListener('change', (state) =>
    listener(state === 'active' ? 'active' : 'background'),
  );
  return () => subscription.remove();
}
