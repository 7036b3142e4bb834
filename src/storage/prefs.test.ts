import { beforeEach, expect, test, vi } from 'vitest';
import { keyValue, readAtStart } from '#/platform/keyValue';
import { getLangPrefSync, langPref, loadLangPref, saveLangPref, themePref } from './prefs';

vi.mock('#/platform/keyValue', () => ({ keyValue: { get: vi.fn(), set: vi.fn() }, readAtStart: vi.fn() }));

beforeEach(() => {
  vi.mocked(keyValue.set).mockReset().mockResolvedValue();
  (globalThis as { __GAVRO_LANG_PREF__?: string }).__GAVRO_LANG_PREF__ = undefined;
});

test.each([
  ['dark', 'dark'],
  ['Dark', 'auto'],
  ['"dark"', 'auto'],
  [null, 'auto'],
])('the stored theme %s starts the app in %s', (stored, expected) => {
  vi.mocked(readAtStart).mockReturnValue(stored);
  themePref.publish();
  expect(themePref.getSync()).toBe(expected);
});

test('a choice holds although the device cannot store or read it', async () => {
  vi.mocked(keyValue.set).mockRejectedValue(new Error('full'));
  vi.mocked(keyValue.get).mockRejectedValue(new Error('broken'));
  expect(getLangPrefSync()).toBe('auto');
  expect(await saveLangPref('en')).toBe('en');
  expect(getLangPrefSync()).toBe('en');
  expect(await loadLangPref()).toBe('auto');
  expect(await saveLangPref('fr')).toBe('auto');
});

test('of two quick choices the last one stays, however slow the first is written', async () => {
  const stored: string[] = [];
  vi.mocked(keyValue.set).mockImplementation(async (_, word) => {
    await new Promise((done) => setTimeout(done, word === 'en' ? 20 : 0));
    stored.push(word);
  });
  await Promise.all([langPref.save('en'), langPref.save('es')]);
  expect([stored.at(-1), getLangPrefSync()]).toEqual(['es', 'es']);
});
