import type { AppPhase } from './appState';

export type { AppPhase };

export function watchAppPhase(listener: (phase: AppPhase) => void): () => void {
  if (typeof document === 'undefined') return () => undefined;
  const changed = () => listener(document.visibilityState === 'hidden' ? 'background' : 'active');
  const closing = () => listener('closing');
  document.addEventListener('visibilitychange', changed);
  window.addEventListener('pagehide', closing);
  return () => {
    document.removeEventListener('visibilitychange', changed);
    window.removeEventListener('pagehide', closing);
  };
}
