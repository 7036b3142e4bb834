import { beforeEach, expect, test, vi } from 'vitest';
import { settings } from '#/platform/settings';
import { geocode, hotelsNear, nearby, normalizeSearchPlace, searchPlaces, topRatedNear } from './places';

const MADRID = { lat: 40.42, lng: -3.7 };
const sent: Record<string, unknown>[] = [];
const replies: Response[] = [];

beforeEach(() => {
  settings.proxyUrl = 'https://proxy.test';
  sent.length = 0;
  vi.stubGlobal('fetch', async (_: string, { body }: { body: string }) => {
    sent.push(JSON.parse(body));
    return replies.shift();
  });
});

test.each([
  ['a server without the search', 404, '', 'not_configured', 'Aquí todavía no se pueden buscar sitios.'],
  ['a bad moment', 500, '', 'request_failed', 'El servidor no pudo atender la petición (500).'],
  ['a refusal that says why', 400, '{"error":"bad type"}', 'request_failed', 'bad type'],
])('%s is told as such', async (_, status, body, code, message) => {
  replies.push(new Response(body, { status }));
  await expect(nearby({ ...MADRID, category: 'gym' })).rejects.toMatchObject({
    name: 'PlacesError',
    code,
    message,
  });
});

test('without a server, and without anything to look for, nothing is asked', async () => {
  await expect(geocode('  ')).rejects.toMatchObject({ code: 'request_failed' });
  await expect(topRatedNear({ city: ' ' })).rejects.toMatchObject({ code: 'request_failed' });
  await expect(searchPlaces({ query: 'pan', lat: Number.NaN, lng: 0 })).rejects.toMatchObject({
    code: 'request_failed',
  });
  settings.proxyUrl = '';
  await expect(geocode('Lugo')).rejects.toMatchObject({ code: 'not_configured' });
  expect(sent).toEqual([]);
});

test('hotels are looked for in the quarter that was named, the best rated first', async () => {
  const rated = (name: string, rating?: number, userRatingCount?: number) => ({
    name,
    rating,
    userRatingCount,
  });
  const places = [rated('few', 4.5, 120), rated('many', 4.5, 900), rated('unrated'), rated('best', 4.8, 3)];
  replies.push(Response.json(MADRID), Response.json({ places }));
  const found = await hotelsNear({ city: 'Madrid', area: ' Lavapiés ', interest: 'wellness', limit: 3.9 });
  expect(found.map(({ name }) => name)).toEqual(['best', 'many', 'few']);
  expect(sent).toEqual([
    { op: 'geocode', query: 'Lavapiés' },
    { ...MADRID, type: 'spa' },
  ]);
});

test('a field of the wrong type is null', () => {
  const row = normalizeSearchPlace({
    rating: '4.5',
    priceLevel: 0,
    openNow: 'yes',
    name: '  ',
    phone: ' 91 ',
  });
  expect(row).toMatchObject({ rating: null, priceLevel: null, openNow: null, name: null, phone: '91' });
  expect(normalizeSearchPlace('x')).toBeNull();
});
