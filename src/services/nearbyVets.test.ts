import { afterEach, expect, test, vi } from 'vitest';
import { findNearbyVets } from './nearbyVets';

const MADRID = { lat: 40.4168, lon: -3.7038 };
afterEach(() => vi.unstubAllGlobals());

const answering = (...answers: unknown[]) => {
  const fetch = vi.fn(async (_url: string, _options: RequestInit) => {
    const answer = answers.shift();
    return answer ? Response.json(answer) : new Response('', { status: 504 });
  });
  vi.stubGlobal('fetch', fetch);
  return fetch;
};

const clinic = (north: number, tags: object) => ({
  type: 'node',
  id: 1,
  lat: MADRID.lat + north,
  lon: MADRID.lon,
  tags,
});

test('clinics come nearest first, at the same distance those that take emergencies', async () => {
  const fetch = answering(null, {
    elements: [
      clinic(0.02, { name: 'Lejos', opening_hours: 'Mo-Su 00:00-24:00' }),
      clinic(0.01, { name: ' Cerca ', 'contact:phone': '91 1' }),
      clinic(0.01, { name: 'Urgencias Veterinarias' }),
      { type: 'way', id: 7, center: { lat: MADRID.lat, lon: MADRID.lon }, tags: { opening_hours: '24/7' } },
      { type: 'relation', id: 8, tags: { name: 'Sin sitio' } },
    ],
  });
  const { vets, error } = await findNearbyVets({ ...MADRID, radiusKm: 80 });
  expect(error).toBeNull();
  expect(vets.map(({ name, emergency }) => [name, emergency])).toEqual([
    [null, true],
    ['Urgencias Veterinarias', true],
    ['Cerca', false],
    ['Lejos', false],
  ]);
  expect(vets[0]).toMatchObject({ id: 'way/7', distanceKm: 0 });
  expect(vets[2]).toMatchObject({ distanceKm: 1.11, phone: '91 1' });
  expect(fetch).toHaveBeenCalledTimes(2);
  expect(fetch.mock.calls[0]?.[1].body).toContain('(around:50000,40.4168,-3.7038);');
});

test('nobody answers, nothing is there, and a point that is none', async () => {
  const fetch = answering(null, null, { elements: [] });
  expect(await findNearbyVets(MADRID)).toEqual({ vets: [], error: 'network' });
  expect(await findNearbyVets(MADRID)).toEqual({ vets: [], error: 'none' });
  expect(await findNearbyVets({ lat: Number.NaN, lon: 2 })).toEqual({ vets: [], error: null });
  expect(fetch).toHaveBeenCalledTimes(3);
});
