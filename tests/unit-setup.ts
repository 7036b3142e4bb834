import { afterEach, vi } from 'vitest';
import { changeLang } from '#/i18n/language';

changeLang('es');

// Sets a region, because it decides how amounts are written.
if (typeof navigator !== 'undefined')
  Object.defineProperty(navigator, 'languages', { value: ['es-ES'], configurable: true });

// jsdom, which simulates a browser for component tests, has no `matchMedia`.
if (typeof window !== 'undefined') {
  window.matchMedia ??= () => Object.assign(new EventTarget(), { matches: false }) as MediaQueryList;
}

afterEach(() => {
  changeLang('es');
  vi.useRealTimers();
  vi.restoreAllMocks();
});
