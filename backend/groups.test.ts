import 'fake-indexeddb/auto';
import { createClient, type SupabaseClient } from '@supabase/supabase-js';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import WebSocket from 'ws';
import { settings } from '#/platform/settings';
import type { CommunityItem } from '#/rules/community/record';
import { createSendingId } from '#/services/community/call';
import {
  createGroup,
  joinByCode,
  leaveGroup,
  listMyGroups,
  publishSnapshot,
} from '#/services/community/groups';
import {
  addItemEntry,
  changeItem,
  createItem,
  fetchCheers,
  fetchEntries,
  fetchItems,
} from '#/services/community/items';
import { liveGroup } from '#/services/community/live';
import { sendWaitingCheers, waitingCheers } from '#/services/community/waiting';
import { type Backend, startBackend } from './server';

/** One member uses the app's services; the others send their requests directly to the backend. */
let backend: Backend;

beforeAll(async () => {
  vi.stubGlobal('WebSocket', WebSocket);
  backend = await startBackend();
  expect(await createGroup({ name: 'Casa' })).toEqual({ ok: false, error: 'not-configured' });
  Object.assign(settings, { supabaseUrl: backend.url, supabaseAnonKey: 'public-key' });
});
afterAll(() => backend.close());

async function somebodyElse(): Promise<SupabaseClient> {
  const made = createClient(backend.url, 'public-key', { auth: { persistSession: false } });
  await made.auth.signInAnonymously();
  return made;
}

const join = async (who: SupabaseClient, code: string, kind?: string) =>
  (await who.rpc('join_group', { p_code: code, p_alias: 'Eva', ...(kind && { p_kind: kind }) })).error
    ?.message;

async function newGroup(kind: 'group' | 'pair' = 'group') {
  const made = await createGroup({ name: 'Casa', alias: 'Ana', kind });
  if (!made.ok) throw new Error(made.error);
  return made.group;
}

test('a request sent again after a lost answer is only booked once, and a day is only ticked once', async () => {
  const { id } = await newGroup();
  const sending = createSendingId();
  const goal = { type: 'goal', title: 'Viaje' } as const;
  const made = await createItem(id, { ...goal, id: await sending.of(goal) });
  expect(await createItem(id, { ...goal, id: await sending.of(goal) })).toEqual(made);
  const { item } = made as { ok: true; item: CommunityItem };
  const own = { id: await sending.of({ amount: 12.5 }) };
  for (let at = 0; at < 2; at++) await addItemEntry(item.id, id, 'contribution', { amount: 12.5 }, own);
  const tick = () => addItemEntry(item.id, id, 'tick', { dateKey: '2026-05-12' });
  expect([await tick(), await tick()]).toMatchObject([{ ok: true }, { ok: true, dup: true }]);
  expect((await fetchEntries(id)).entries.map(({ kind }) => kind)).toEqual(['contribution', 'tick']);
});

test('what is sent again after the app was closed is still the same, and something new after it has arrived', async () => {
  const idOf = (text: string, name?: string) => createSendingId(name).of(text);
  const id = await idOf('Hola', 'moment');
  expect(await idOf('Hola', 'moment')).toBe(id);
  expect(await idOf('Hola a todos', 'moment')).not.toBe(id);
  // An amount without a form that is kept: ten euros more are ten euros more.
  expect(await idOf('10')).not.toBe(await idOf('10'));
  const sending = createSendingId('moment');
  await sending.of('Hola');
  sending.done();
  expect(await idOf('Hola', 'moment')).not.toBe(id);
});

test('a cheer given without a connection arrives once, also when two parts of the app send it', async () => {
  const { id, created_by: to } = await newGroup();
  const cheer = { id: 'c', groupId: id, to, kind: 'applause' as const };
  await waitingCheers.set([cheer]);
  await Promise.all([sendWaitingCheers(), sendWaitingCheers()]);
  // Its answer got lost, so it is sent again.
  await waitingCheers.set([cheer]);
  await sendWaitingCheers();
  expect((await fetchCheers(id)).cheers).toMatchObject([{ kind: 'applause' }]);
  expect(waitingCheers.peek()).toEqual([]);
});

test('a group with more than a thousand rows is loaded completely, including the latest messages', async () => {
  const group = await newGroup();
  const made = await createItem(group.id, { type: 'feed', title: 'feed' });
  const { item } = made as { ok: true; item: CommunityItem };
  const eva = await somebodyElse();
  await join(eva, group.join_code);
  const rows = (kind: string, count: number, at: string) =>
    eva.from('community_item_entries').insert(
      Array.from({ length: count }, (_, n) => ({
        item_id: item.id,
        group_id: group.id,
        kind,
        value: { n },
        created_at: new Date(Date.parse(at) + n).toISOString(),
      })),
    );
  expect((await rows('contribution', 1600, '2026-01-01')).error).toBeNull();
  await rows('moment', 250, '2025-01-01');
  const { entries } = await fetchEntries(group.id);
  const of = (kind: string) => entries.filter((entry) => entry.kind === kind).map(({ value }) => value.n);
  expect(of('contribution')).toEqual(Array.from({ length: 1600 }, (_, n) => n));
  expect([of('moment').length, of('moment').at(-1)]).toEqual([200, 249]);
});

test('if two members change a plan at the same time, both changes are kept', async () => {
  const { id } = await newGroup();
  const step = (label: string) => ({ id: label, label });
  const payload = { sections: [{ id: 's', items: [step('a')] }] };
  const made = await createItem(id, { type: 'plan', title: 'Mudanza', payload });
  const { item } = made as { ok: true; item: CommunityItem };
  const withStep = (label: string) => ({ sections: [{ id: 's', items: [step('a'), step(label)] }] });
  await Promise.all('bcdefg'.split('').map((label) => changeItem(item, { payload: withStep(label) })));
  const { items } = await fetchItems(id);
  const { sections } = items[0]!.payload as typeof payload;
  expect(sections[0]!.items.map(({ id }) => id).sort()).toEqual('abcdefg'.split(''));
});

test('only the two partners can see their shared money, even after one of them has left', async () => {
  const group = await newGroup();
  const pair = await newGroup('pair');
  const [eva, leo] = await Promise.all([somebodyElse(), somebodyElse()]);
  expect(await join(eva, group.join_code, 'pair')).toBe('wrong-kind');
  expect(await join(eva, pair.join_code, 'pair')).toBeUndefined();
  expect(await join(leo, pair.join_code)).toBe('pair-full');
  await eva.from('community_memberships').delete().eq('group_id', pair.id);
  expect([await join(leo, pair.join_code), await join(eva, pair.join_code)]).toEqual([
    'pair-full',
    undefined,
  ]);
  expect(await joinByCode(` ${pair.join_code.toLowerCase()} `, 'Ana', 'pair')).toMatchObject({ ok: true });
  expect(await joinByCode('ABCDEFG')).toEqual({ ok: false, error: 'invalid-code' });
});

test('members see what others share and are told about changes; leaving deletes everything shared', async () => {
  const group = await newGroup();
  const live = liveGroup(group.id);
  const stop = live.watch(['members', 'snapshots'], () => undefined);
  const eva = await somebodyElse();
  await join(eva, group.join_code);
  await expect
    .poll(() => live.peek().parts.members?.map(({ display_name }) => display_name))
    .toEqual(['Ana', 'Eva']);
  const snapshot = {
    v: 1,
    streak: { current: 4, best: 9 },
    effort: { stepsDone: 1, stepsDue: 2, adherencePct: 50 },
  };
  const seen = async () => (await eva.from('community_snapshots').select('payload')).data?.[0]?.payload;
  await publishSnapshot(group.id, snapshot, { streak: true });
  expect(await seen()).toEqual({ v: 1, streak: snapshot.streak });
  await publishSnapshot(group.id, snapshot, {});
  expect(await seen()).toEqual({ v: 1 });
  stop();
  await leaveGroup(group.id);
  expect(await seen()).toBeUndefined();
  expect((await listMyGroups()).groups.map(({ id }) => id)).not.toContain(group.id);
});
