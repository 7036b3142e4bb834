import 'fake-indexeddb/auto';
import { createClient, type SupabaseClient } from '@supabase/supabase-js';
import { afterAll, afterEach, beforeAll, expect, test, vi } from 'vitest';
import WebSocket from 'ws';
import { keyValue } from '#/platform/keyValue';
import { settings } from '#/platform/settings';
import { ensureSession, sessionKey } from '#/services/backend';
import { coupleChanges, createCoupleSpace } from '#/services/community/couple';
import { joinByCode } from '#/services/community/groups';
import { sendCheer } from '#/services/community/items';
import { liveGroup } from '#/services/community/live';
import { problemText } from '#/services/community/problem';
import {
  changeSharedList,
  createSharedList,
  knownSharedList,
  sendShoppingChanges,
  shoppingChanges,
} from '#/services/community/sharedShopping';
import { toOthers } from '#/services/community/shoppingGroup';
import { uuid } from '#/services/device';
import { enterCoupleSpace, followCoupleSpace, noteShared, removeShared } from '#/state/actions/couple';
import { takeBack } from '#/state/actions/sharedList';
import { createRunningApp } from '#/state/running';
import { type Backend, startBackend } from './server';

let backend: Backend;
let eva: SupabaseClient;
const { state: ana } = createRunningApp();

/** What happens to whatever Ana's phone writes, or null on a good network. */
let strange: (() => Response) | null = null;
let doesArrive = false;
let cannotRead = false;
let isOffline = false;
let listId = '';

const dinner = {
  label: 'Cena',
  amount: 500,
  paidBy: 'me' as const,
  split: { me: 250, partner: 250 },
  category: null,
  date: '2026-05-12',
};

beforeAll(async () => {
  const { fetch } = globalThis;
  vi.stubGlobal('WebSocket', WebSocket);
  vi.stubGlobal('fetch', async (url: string, init?: RequestInit) => {
    if (isOffline) throw new TypeError('Failed to fetch');
    const isReading = (init?.method ?? 'GET') === 'GET';
    if (cannotRead && isReading && url.includes('/rest/')) return new Response('', { status: 502 });
    if (!strange || !url.includes('/rest/') || isReading) return fetch(url, init);
    if (doesArrive) await fetch(url, init);
    return strange();
  });
  backend = await startBackend();
  Object.assign(settings, { supabaseUrl: backend.url, supabaseAnonKey: 'public-key' });
  eva = createClient(backend.url, 'public-key', { auth: { persistSession: false }, global: { fetch } });
  await eva.auth.signInAnonymously();
  const [space, list] = [await createCoupleSpace('Ana'), await createSharedList('Ana')];
  if (!space.ok || !list.ok) throw new Error('The groups could not be made');
  for (const { joinCode } of [space, list])
    await eva.rpc('join_group', { p_code: joinCode, p_alias: 'Eva', p_kind: null });
  await enterCoupleSpace(ana, space.groupId, false);
  listId = list.groupId;
});
afterAll(() => backend.close());
afterEach(() => {
  strange = null;
});

const broken =
  (message: string, name = 'TypeError') =>
  () => {
    throw Object.assign(new Error(message), { name });
  };
const json = (status: number, body: object) => () => new Response(JSON.stringify(body), { status });
const page = (status: number, body: string) => () => new Response(body, { status });

/** Also what a deletion answers that has worked, so it only comes after the request has arrived. */
const empty = page(200, '');

const KINDS: [string, () => Response][] = [
  ['no connection', broken('Failed to fetch')],
  ['no connection, in Safari', broken('Load failed')],
  ['no answer in time', broken('The operation was aborted', 'AbortError')],
  ['a gateway without its server', page(502, '<h1>Bad Gateway</h1>')],
  ['a server that restarts', page(503, '')],
  ['a gateway that has waited too long', page(504, 'upstream request timeout')],
  ['too many requests', json(429, { message: 'API rate limit exceeded' })],
  ['an expired session', json(401, { code: 'PGRST303', message: 'JWT expired' })],
  ['a database that can’t be reached', json(503, { code: 'PGRST001', message: 'Connection lost' })],
  ['a database that is too slow', json(500, { code: '57014', message: 'canceling statement' })],
  ['the login page of a hotel', page(200, '<html><title>Welcome</title></html>')],
  ['an empty answer', empty],
  ['an answer cut off half way', page(201, '{"id":"4f1c')],
];

test.each(KINDS)('after %s nothing is lost, sent twice or overtaken', async (_, answer) => {
  for (doesArrive of answer === empty ? [true] : [false, true]) {
    const [wrong, right] = [uuid(), uuid()];
    const milk = { id: uuid(), name: 'Leche', done: false, category: 'otros' };
    const bread = { ...milk, id: uuid() };
    const ours = <T extends { id: string }>(rows: readonly T[]) =>
      rows.filter(({ id }) => [wrong, right, milk.id, bread.id].includes(id));

    strange = answer;
    noteShared(ana, dinner, wrong);
    await followCoupleSpace(ana);
    removeShared(ana, wrong);
    noteShared(ana, dinner, right);
    await followCoupleSpace(ana);
    expect(ours(ana.coupleLedger)).toMatchObject([{ id: right }]);
    expect(await changeSharedList(listId, 'add', [milk, bread])).toBeNull();
    await changeSharedList(listId, 'tick', [{ ...milk, done: true }]);
    await changeSharedList(listId, 'remove', [bread]);
    expect(ours(await knownSharedList(listId))).toEqual([{ ...milk, done: true }]);
    expect(problemText((await sendCheer(listId, null)).error)).toMatch(/^Sin conexión/);

    strange = null;
    await followCoupleSpace(ana);
    await sendShoppingChanges();
    const there = ours((await eva.from('community_items').select()).data!);
    expect(there.map(({ id }) => id).sort()).toEqual([right, milk.id].sort());
    expect(there.find(({ id }) => id === milk.id).payload.done).toBe(true);
    expect(ours(ana.coupleLedger)).toMatchObject([{ id: right }]);
    expect([coupleChanges.peek(), shoppingChanges.peek()]).toEqual([[], []]);
  }
});

test('what was sent isn’t sent again where the group can’t be read afterwards', async () => {
  const milk = { id: uuid(), name: 'Leche', done: false, category: 'otros' };
  cannotRead = true;
  await changeSharedList(listId, 'add', [milk]);
  await eva.from('community_items').delete().eq('id', milk.id);
  cannotRead = false;
  await liveGroup(listId).reload();
  await sendShoppingChanges();
  expect((await eva.from('community_items').select().eq('id', milk.id)).data).toEqual([]);
});

test('what two add without a connection is bought once, unless an amount comes with it', async () => {
  const line = (name: string) => ({ id: uuid(), name, done: false, category: 'otros' });
  const [salt, more] = [line('sal'), line('2 kg sal')];
  [strange, doesArrive] = [broken('Failed to fetch'), false];
  await changeSharedList(listId, 'add', [salt, more]);
  const ofEva = uuid();
  const row = { id: ofEva, group_id: listId, type: 'shopping_item', title: 'Sal', payload: { name: 'Sal' } };
  await eva.from('community_items').insert(row);
  strange = null;
  await sendShoppingChanges();
  const { data } = await eva.from('community_items').select('id').in('id', [salt.id, more.id, ofEva]);
  expect(data!.map(({ id }) => id).sort()).toEqual([more.id, ofEva].sort());
});

test('what the database refuses isn’t sent again, and is still to be bought', async () => {
  toOthers.takeBack = (names) => takeBack(ana, names);
  strange = json(403, { code: '42501', message: 'new row violates row-level security policy' });
  const item = { id: uuid(), name: 'Pan', done: false, category: 'otros' };
  expect(await changeSharedList(listId, 'add', [item])).toMatch(/row-level/);
  expect([shoppingChanges.peek(), ana.shopping]).toMatchObject([[], [{ name: 'Pan', done: false }]]);
  expect(await joinByCode('ABCDEF')).toMatchObject({ ok: false, error: expect.stringMatching(/row-level/) });
});

test('without a connection, the memory of a group knows whose it is, also after the session has run out', async () => {
  const [userId, session] = [await ensureSession(), await keyValue.get(sessionKey())];
  await keyValue.set(sessionKey(), JSON.stringify({ ...JSON.parse(session!), expires_at: 1 }));
  isOffline = true;
  const live = liveGroup(uuid());
  const stop = live.watch(['members'], () => undefined);
  await vi.waitFor(() => expect(live.peek().userId).toBe(userId));
  stop();
  isOffline = false;
});
