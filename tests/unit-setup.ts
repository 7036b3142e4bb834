import { afterEach, vi } from 'vitest';
import { changeLang } from '#/i18n/language';

changeLang('es');

// The pretended browser of component tests has no media queries.
if (typeof window !== 'undefined') {
  window.matchMedia ??= () => Object.assign(new EventTarget(), { matches: false }) as MediaQueryList;
}

afterEach(() => {
  changeLang('es');
  vi.useRealTimers();
  vi.restoreAllMocks();
});
