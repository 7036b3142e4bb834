import { beforeEach, expect, test, vi } from 'vitest';
import { changeLang } from '#/i18n/language';
import { settings } from '#/platform/settings';
import { savePodcastMp3, splitForTTS, synthesizeToFile, synthToFile } from './speech';

/** What lies on the device, by its address. */
const files = vi.hoisted(() => new Map<string, string>());
vi.mock('#/platform/soundFiles', () => ({
  findSound: async (shelf: string, name: string) =>
    files.has(`${shelf}/${name}`) ? `${shelf}/${name}` : null,
  readSound: async (uri: string) => files.get(uri) ?? null,
  async saveSound(shelf: string, name: string, base64: string) {
    files.set(`${shelf}/${name}`, base64);
    return `${shelf}/${name}`;
  },
}));

const sent: Record<string, unknown>[] = [];
let reply: () => Response;

beforeEach(() => {
  files.clear();
  sent.length = 0;
  Object.assign(settings, { proxyUrl: 'https://proxy.test', voiceEN: 'english-voice' });
  reply = () => Response.json({ audio: 'SUQz' });
  vi.stubGlobal('fetch', async (_: string, { body }: { body: string }) => {
    sent.push(JSON.parse(body));
    return reply();
  });
  vi.spyOn(console, 'warn').mockImplementation(() => {});
});

test.each([
  ['a short text stays whole', ' Uno.\n\n ¿Dos? ', 20, ['Uno.\n\n ¿Dos?']],
  [
    'whole sentences, as many as fit',
    'Uno dos. Tres. Cuatro cinco…',
    15,
    ['Uno dos. Tres.', 'Cuatro cinco…'],
  ],
  ['a long sentence is cut between words', 'uno dos tres cuatro', 9, ['uno dos', 'tres', 'cuatro']],
  ['and a text without any just there', 'x'.repeat(4501), undefined, ['x'.repeat(4500), 'x']],
  ['nothing is nothing', ' \n', 5, []],
])('%s', (_, text, max, pieces) => {
  expect(splitForTTS(text, max)).toEqual(pieces);
});

test('a text is asked for once in each language, and only English names its voice', async () => {
  const spanish = await synthToFile('Hola');
  expect(await synthToFile('Hola')).toBe(spanish);
  changeLang('en');
  expect(await synthToFile('Hola')).not.toBe(spanish);
  expect(sent.map(({ text, voiceId }) => [text, voiceId])).toEqual([
    ['Hola', undefined],
    ['Hola', 'english-voice'],
  ]);
  reply = () => Response.json({ error: 'no credit' }, { status: 500 });
  await expect(synthToFile('Adiós')).rejects.toThrow('no credit');
});

test('two sounds that begin alike lie in two files, and a text that was just heard is kept without asking again', async () => {
  const begin = 'a'.repeat(200);
  expect(await savePodcastMp3(`${begin}b`)).not.toBe(await savePodcastMp3(`${begin}c`));
  expect(await synthesizeToFile(`${begin}b`)).not.toBe(await synthesizeToFile(`${begin}c`));
  expect(await synthesizeToFile('x'.repeat(4501))).toBeNull();
  expect(sent).toHaveLength(2);

  await synthToFile('Hola');
  expect(await synthesizeToFile('Hola', 'refl_17/../')).toBe('kept/refl-refl_17.mp3');
  expect(files.get('kept/refl-refl_17.mp3')).toBe('SUQz');
  expect(sent).toHaveLength(3);
});
