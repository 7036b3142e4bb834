/*
 * Runs the position lookup against a faked phone and a faked option sheet, so that each outcome
 * can be staged. The tests set the fields of `phone` and `goesOn`, call the lookup, then compare
 * its answer with the sheets in `shown` and the system questions in `asked`. These are shared by
 * all tests and changed by the calls themselves, so they are put back before each one.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { Position } from '#/platform/position';
import { getCityRegion, getCoordsDetailed } from './location';
import { optionSheetSlot } from './optionSheet';

const HERE = { lat: 40.4168, lon: -3.7038 };
const EARLIER = { lat: 40.41, lon: -3.7 };

/**
 * Hoisted because `vi.mock` is moved above the imports, and its factory refers to this object.
 */
const phone = vi.hoisted(() => ({
  isGranted: false,
  canAskAgain: true,
  isOn: true,
  asked: 0,
  last: null as Position | null,
  find: async (): Promise<Position | null> => null,
}));

vi.mock('#/platform/position', () => ({
  canLocate: () => true,
  positionPermission: async () => phone,
  askForPosition: async () => {
    phone.asked += 1;
    phone.isGranted = true;
    return phone;
  },
  isLocationOn: async () => phone.isOn,
  lastPosition: async () => phone.last,
  // Looks `find` up at each call, so a test can swap the search after the mock is set up.
  currentPosition: () => phone.find(),
  placeNameAt: async () => ({ city: '', subregion: 'Madrid', country: 'España', isoCountryCode: 'es' }),
}));

const shown: (string | undefined)[] = [];
let goesOn = true;
optionSheetSlot.host(({ title, options }, answer) => {
  shown.push(title);
  answer(goesOn ? (options?.[0] ?? 'cancelled') : 'cancelled');
});

beforeEach(() => {
  Object.assign(phone, { isGranted: false, canAskAgain: true, isOn: true, asked: 0, last: null });
  phone.find = async () => HERE;
  shown.length = 0;
  goesOn = true;
});

test('the user hears what the location is for before the system asks, and only once', async () => {
  expect(await getCoordsDetailed()).toEqual({ coords: HERE, reason: null });
  expect(await getCoordsDetailed()).toEqual({ coords: HERE, reason: null });
  expect(shown).toEqual(['Usar tu ubicación']);
  expect(phone.asked).toBe(1);
  // The empty city is passed over for the subregion, which also stands in for the region that the
  // fake leaves out; 'es' is put in capitals.
  expect(await getCityRegion()).toEqual({
    city: 'Madrid',
    region: 'Madrid',
    country: 'España',
    countryCode: 'ES',
  });
});

test('a "no" is taken as one: the system is not asked, and where it asks no more the way to the settings is shown', async () => {
  goesOn = false;
  expect(await getCoordsDetailed()).toEqual({ coords: null, reason: 'denied' });
  phone.canAskAgain = false;
  expect(await getCoordsDetailed()).toEqual({ coords: null, reason: 'denied' });
  expect(shown).toEqual(['Usar tu ubicación', 'Tu ubicación está bloqueada']);
  expect(await getCoordsDetailed({ ask: false })).toEqual({ coords: null, reason: 'denied' });
  expect(shown).toHaveLength(2);
  expect(phone.asked).toBe(0);
});

test('without a position in time the last one is answered, else the reason', async () => {
  phone.isGranted = true;
  phone.find = () => new Promise(() => {});
  vi.useFakeTimers();
  const wait = async () => {
    // The call is left pending while the clock moves: the search never settles, so awaiting it
    // first would hang.
    const answer = getCoordsDetailed();
    await vi.advanceTimersByTimeAsync(12_000);
    return answer;
  };
  expect(await wait()).toEqual({ coords: null, reason: 'timeout' });
  phone.last = EARLIER;
  expect(await wait()).toEqual({ coords: EARLIER, reason: null });
  // Needs no moving of the clock, since with `recent` a last position is answered before any
  // search starts.
  expect(await getCoordsDetailed({ recent: 60_000 })).toEqual({ coords: EARLIER, reason: null });
  phone.isOn = false;
  expect(await getCoordsDetailed()).toEqual({ coords: null, reason: 'disabled' });
});
