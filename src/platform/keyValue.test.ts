import 'fake-indexeddb/auto';
import { fileURLToPath } from 'node:url';
import { describe, expect, test, vi } from 'vitest';
import { type KeyValue, keyValue } from './keyValue';
import { phoneDatabase } from './phoneDatabase.fixture';

const database = await phoneDatabase();
vi.mock('expo-sqlite', () => ({ openDatabaseSync: () => database }));
const phone = await vi.importActual<{ keyValue: KeyValue }>(
  fileURLToPath(new URL('./keyValue.ts', import.meta.url)),
);

describe.each([
  ['browser', keyValue],
  ['phone', phone.keyValue],
])('the store of the %s', (_, store) => {
  test('a step happens as a whole, and only while its condition holds', async () => {
    const days = [
      ['day#1', 'a'],
      ['day#2', 'b'],
    ] as const;
    await store.write({ set: [...days, ['daylight', 'c']] });
    expect(await store.write({ when: [['daylight', 'x']], clear: ['day#'] })).toBe(false);
    expect(await store.entries('day#')).toEqual(days);
    const when = [
      ['daylight', 'c'],
      ['missing', null],
    ] as const;
    expect(await store.write({ when, clear: ['day#'], remove: ['daylight'], set: [['day#3', 'd']] })).toBe(
      true,
    );
    expect(await store.keys()).toEqual(['day#3']);
    expect(await store.getMany(['daylight', 'day#3'])).toEqual([null, 'd']);
    await store.remove('day#3');
  });

  test('a step of which a part can not be done changes nothing', async () => {
    await store.set('day#1', 'a');
    const nowhere = [null as never, 'c'] as const;
    await expect(store.write({ clear: ['day#'], set: [['day#2', 'b'], nowhere] })).rejects.toThrow();
    expect(await store.entries('day#')).toEqual([['day#1', 'a']]);
    await store.remove('day#1');
  });

  test('twenty megabytes under one key, a thousand keys at once, and any letter come back as they were', async () => {
    const large = 'ñ🍎"\n'.repeat(4_000_000);
    await store.set('large', large);
    expect((await store.get('large')) === large).toBe(true);
    const many = Array.from(
      { length: 1000 },
      (_, at) => [`many#${String(at).padStart(4, '0')}`, `${at}`] as const,
    );
    await store.write({ set: many, remove: ['large'] });
    expect(await store.entries('many#')).toEqual(many);
    expect(await store.getMany(many.map(([key]) => key))).toEqual(many.map(([, text]) => text));
  });
});

test('a step that fails half-way leaves the phone as it was', async () => {
  const store = phone.keyValue;
  await store.set('a', 'before');
  vi.spyOn(database, 'runAsync').mockImplementationOnce(() => Promise.reject(new Error('The disk is full')));
  await expect(store.write({ set: [['a', 'after']] })).rejects.toThrow('The disk is full');
  expect(await store.get('a')).toBe('before');
  expect(await store.write({ when: [['a', 'before']], set: [['a', 'after']] })).toBe(true);
});
