import { afterEach, vi } from 'vitest';
import { changeLang } from '#/i18n/language';

changeLang('es');

afterEach(() => {
  changeLang('es');
  vi.useRealTimers();
  vi.restoreAllMocks();
});
