import 'fake-indexeddb/auto';
import { expect, test } from 'vitest';
import { normalizeRideBilling } from '#/rules/records/record';
import { STORAGE_KEYS } from '#/storage/keys';
import { storage } from '#/storage/storage';
import { Vault } from '#/storage/vault';
import { createRunningApp } from '../running';
import { Store } from '../store';
import { toggleRide } from './rides';

test('a day marked while the record is still being read is added to what was stored', async () => {
  const day = (dateISO: string) => ({ id: dateISO, dateISO, status: 'pending', concept: '', price: 25 });
  const entries = [day('2026-05-11'), day('2026-05-12')];
  await storage.set(STORAGE_KEYS.RIDE_BILLING, { defaultPrice: 25, entries });
  const { state, store } = createRunningApp(new Store(new Vault({ quiet: 20, most: 100 })));
  toggleRide(state, '2026-05-12');
  toggleRide(state, '2026-05-13');
  await store.load();
  const rides = normalizeRideBilling(state.rideBilling);
  expect(rides.defaultPrice).toBe(25);
  expect(rides.entries.map(({ dateISO }) => dateISO)).toEqual(['2026-05-11', '2026-05-12', '2026-05-13']);
});
