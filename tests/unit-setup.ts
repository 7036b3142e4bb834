import { afterEach, vi } from 'vitest';
import { changeLang } from '#/i18n/language';

changeLang('es');

// Amounts are written with the marks of the country.
if (typeof navigator !== 'undefined')
  Object.defineProperty(navigator, 'languages', { value: ['es-ES'], configurable: true });

// The pretended browser of component tests has no media queries.
if (typeof window !== 'undefined') {
  window.matchMedia ??= () => Object.assign(new EventTarget(), { matches: false }) as MediaQueryList;
}

afterEach(() => {
  changeLang('es');
  vi.useRealTimers();
  vi.restoreAllMocks();
});
