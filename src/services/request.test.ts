import { afterEach, expect, test, vi } from 'vitest';
import { request } from './request';

const answering = (answer: () => Promise<Response>) => vi.stubGlobal('fetch', vi.fn(answer));
/** A server that never answers, behind a platform that doesn't notice the cancelling. */
const silence = () => new Promise<Response>(() => {});

afterEach(() => vi.unstubAllGlobals());

test.each([
  ['an answer', () => Response.json({ n: 1 }), { ok: true, data: { n: 1 } }],
  [
    'a refusal with its reason',
    () => Response.json({ error: 'Cupo agotado' }, { status: 429 }),
    { reason: 'http', status: 429, error: 'Cupo agotado' },
  ],
  [
    'a refusal in another form',
    () => new Response('<html>', { status: 502 }),
    { reason: 'http', error: 'El servidor no pudo atender la petición (502).', body: '<html>' },
  ],
  ['half an answer', () => new Response('{"n":'), { reason: 'unreadable', status: 200, body: '{"n":' }],
  ['no connection', () => Promise.reject(new TypeError('Failed to fetch')), { reason: 'offline' }],
])('%s', async (_, answer, expected) => {
  answering(async () => answer());
  expect(await request('https://a.test')).toMatchObject(expected);
});

test('a request ends after its time limit, and at once when it is cancelled', async () => {
  answering(silence);
  vi.useFakeTimers();
  const slow = request('https://a.test', { timeoutMs: 5000 });
  await vi.advanceTimersByTimeAsync(5000);
  expect(await slow).toMatchObject({ ok: false, reason: 'timeout' });

  const user = new AbortController();
  const dropped = request('https://a.test', { signal: user.signal });
  user.abort();
  expect(await dropped).toMatchObject({ ok: false, reason: 'cancelled' });
  expect(await request('https://a.test', { signal: user.signal })).toMatchObject({ reason: 'cancelled' });
  expect(vi.getTimerCount()).toBe(0);
});
