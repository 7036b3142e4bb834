import { beforeEach, expect, test, vi } from 'vitest';
import { changeLang } from '#/i18n/language';
import { settings } from '#/platform/settings';
import { clearEnvCache, getEnvContext, getForecast } from './weather';

const SUNNY = { weather: { tempC: 24, condition: 'Soleado' }, air: null };
const sent: Record<string, unknown>[] = [];
let reply: () => unknown;

beforeEach(() => {
  settings.proxyUrl = 'https://proxy.test';
  vi.stubGlobal('fetch', async (_: string, { body }: { body: string }) => {
    sent.push(JSON.parse(body));
    const said = reply();
    return said ? Response.json(said) : new Response('', { status: 500 });
  });
  vi.useFakeTimers({ now: new Date(2026, 4, 12, 23, 40) });
  clearEnvCache();
  sent.length = 0;
  reply = () => SUNNY;
});

const at = (lat: number, lng: number) => getEnvContext({ lat, lng });

test('the weather of a street is asked for once in half an hour, also by two cards at the same time', async () => {
  const [one, other] = await Promise.all([at(40.4168, -3.7038), at(40.4171, -3.7042)]);
  expect(one).toMatchObject({
    weather: { tempC: 24, condition: 'Soleado', icon: null },
    air: null,
    pollen: null,
  });
  expect(other).toBe(one);
  vi.advanceTimersByTime(19 * 60_000);
  await at(40.4168, -3.7038);
  expect(sent).toEqual([{ lat: 40.42, lng: -3.7, lang: 'es' }]);

  changeLang('en');
  await at(40.4168, -3.7038);
  expect(sent).toHaveLength(2);
  changeLang('es');
  vi.advanceTimersByTime(60_000); // Midnight.
  await at(40.4168, -3.7038);
  vi.advanceTimersByTime(30 * 60_000);
  await at(40.4168, -3.7038);
  expect(sent).toHaveLength(4);
});

test('an answer that failed or says nothing is asked for again', async () => {
  reply = () => null;
  expect(await at(1, 1)).toBeNull();
  reply = () => ({ weather: null });
  expect(await at(1, 1)).toMatchObject({ weather: null, air: null, pollen: null });
  reply = () => SUNNY;
  expect(await at(1, 1)).toMatchObject({ weather: { tempC: 24 } });
  expect(await at(Number.NaN, 1)).toBeNull();
  expect(sent).toHaveLength(3);
});

test('a forecast is for one to ten days from today', async () => {
  reply = () => ({ days: [{ dateISO: '2026-05-13', condition: 'Lluvia', maxC: 18, rainPct: 80 }, 'x'] });
  for (const days of [0, -2, 30, 2.6]) await getForecast({ lat: 1, lng: 1, days });
  expect(sent.map(({ days }) => days)).toEqual([7, 1, 10, 3]);
  expect((await getForecast({ lat: 1, lng: 1 })).days).toHaveLength(1);
  expect(sent).toHaveLength(4);
  vi.advanceTimersByTime(25 * 60_000); // Past midnight its first day would be yesterday.
  await getForecast({ lat: 1, lng: 1 });
  expect(sent).toHaveLength(5);
});
