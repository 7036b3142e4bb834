import type { AppPhase } from './appState';

export type { AppPhase };

export function watchAppPhase(listener: (phase: AppPhase) => void): () => void {
  if (typeof document === 'undefined') return () => undefined;
  const changed = () => listener(document.visibilityState === 'hidden' ? 'background' : 'active');
  const closing = () => listener('closing');
  /** The browser shows a closed page again, from its memory. The event also comes after every start. */
  const shownAgain = ({ persisted }: PageTransitionEvent) => persisted && changed();
  document.addEventListener('visibilitychange', changed);
  window.addEventListener('pagehide', closing);
  window.addEventListener('pageshow', shownAgain);
  return () => {
    document.removeEventListener('visibilitychange', changed);
    window.removeEventListener('pagehide', closing);
    window.removeEventListener('pageshow', shownAgain);
  };
}
