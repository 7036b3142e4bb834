import 'fake-indexeddb/auto';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import WebSocket from 'ws';
import { settings } from '#/platform/settings';
import { ensureSession, getClient } from '#/services/backend';
import { cancelRemote, scheduleRemoteAt, sweepRemoteOrphans } from '#/services/notifications/mirror';
import {
  cancel,
  cancelAll,
  scheduleAt,
  scheduleDaily,
  scheduleWeekly,
} from '#/services/notifications/schedule';
import { type Backend, startBackend } from './server';

/** Tests what the backend stores when the phone schedules notifications. */
let backend: Backend;

beforeAll(async () => {
  vi.stubGlobal('WebSocket', WebSocket);
  backend = await startBackend();
});
afterAll(() => backend.close());

/** Requests are sent one after the other, so when this one has ended, all earlier ones have too. */
const rows = async () => {
  await sweepRemoteOrphans('nothing');
  const { data } = await getClient()!.from('scheduled_pushes').select().order('dedupe_key');
  return data!;
};

const kinds = async () => (await rows()).map((row) => row.dedupe_key.replace(/[0-9a-f]{32}$/, '#'));

const inMinutes = (minutes: number) => new Date(Date.now() + minutes * 60_000);

test('without a backend no push is scheduled there', async () => {
  const push = { key: 'a', title: 'a', fireAt: inMinutes(5) };
  expect([await scheduleRemoteAt(push), await cancelRemote('a')]).toEqual([false, false]);
  Object.assign(settings, { supabaseUrl: backend.url, supabaseAnonKey: 'public-key' });
});

test('the backend stores the time and the kind of a push, but no text of the user', async () => {
  // A row written by an earlier version of the app, whose names contained personal data.
  const table = getClient()!.from('scheduled_pushes');
  const user_id = await ensureSession();
  const old = { user_id, dedupe_key: 'nat:med:8-0:1x2y3z', title: 'Toma', fire_at: inMinutes(5) };
  expect((await table.insert(old)).error).toBeNull();

  const when = inMinutes(60);
  const secret = { title: 'Dentista', body: 'Dr. Sanz', data: { kind: 'agenda-reminder' } };
  const id = await scheduleAt(when, secret);
  await scheduleAt(inMinutes(60), { title: 'Recompra', data: { kind: 'medRefill' } });
  const [row, ...others] = await rows();
  expect(others).toEqual([]);
  expect(row).toMatchObject({
    user_id,
    kind: 'agenda',
    title: 'En tu agenda',
    repeat_daily: false,
    sent_at: null,
    dedupe_key: expect.stringMatching(/^nat:agenda-reminder:[0-9a-f]{32}$/),
  });
  expect(new Date(row.fire_at)).toEqual(when);
  expect(JSON.stringify(row)).not.toMatch(new RegExp(`Dentista|Sanz|${id!.split(':').at(-1)}`));
});

test('a push cancelled right after scheduling is gone; others with a similar id stay', async () => {
  await cancelAll();
  const dose = (body: string) => ({ title: 'Toma', body, data: { kind: 'med' } });
  const ids = [await scheduleDaily(8, 5, dose('a')), await scheduleDaily(8, 50, dose('b'))];
  void cancel(ids[0]);
  expect(await kinds()).toEqual(['nat:med:#']);
  await cancelRemote('nat:med:8-5');
  expect(await rows()).toHaveLength(1);
  await cancel(ids[1]);
  expect(await rows()).toEqual([]);
});

test('a weekly notice has its next four dates there, which stay and go with it', async () => {
  await cancelAll();
  const dose = { title: 'Toma', data: { kind: 'med' } };
  const [sunday, monday] = [await scheduleWeekly(0, 8, 5, dose), await scheduleWeekly(1, 8, 5, dose)];
  expect(await rows()).toHaveLength(8);
  await sweepRemoteOrphans('nat:', [monday!]);
  const days = (await rows()).map(({ fire_at }) => new Date(fire_at));
  expect(days.map((day) => day.getDay())).toEqual([1, 1, 1, 1]);
  expect(new Set(days.map(Number)).size).toBe(4);
  expect(sunday).not.toBe(monday);
  await cancel(monday);
  expect(await rows()).toEqual([]);
});

test('a cleanup keeps the given ids, and treats "_" and "%" as normal characters', async () => {
  await cancelAll();
  for (const key of ['nat:a_b:1', 'nat:a_b:2', 'nat:aXb:3'])
    void scheduleRemoteAt({ key, title: 'a', fireAt: inMinutes(5) });
  await sweepRemoteOrphans('nat:a_b', ['nat:a_b:2']);
  expect(await kinds()).toEqual(['nat:aXb:#', 'nat:a_b:#']);
  await sweepRemoteOrphans('nat:', ['nat:a_b:2']);
  expect(await kinds()).toEqual(['nat:a_b:#']);
});

test('turning notifications off removes all pushes from the backend; later ones are scheduled again', async () => {
  await scheduleDaily(8, 5, { title: 'Toma' });
  await cancelAll();
  await scheduleDaily(9, 0, { title: 'Toma' });
  expect(await kinds()).toEqual(['nat:reminder:#']);
  expect(await scheduleRemoteAt({ key: 'a', title: 'a', fireAt: new Date(Date.now() + 20_000) })).toBe(false);
});
