import 'fake-indexeddb/auto';
import { createClient, type SupabaseClient } from '@supabase/supabase-js';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import WebSocket from 'ws';
import { followCouple } from '#/features/community/couple/follow';
import { settings } from '#/platform/settings';
import { coupleBalances } from '#/rules/money/withOthers/couple';
import { DISCONNECTED, EMPTY_BUDGET, planIdIn } from '#/rules/money/withOthers/coupleSpace';
import {
  coupleChanges,
  coupleSpace,
  createCoupleSpace,
  joinCoupleSpace,
  leftSpace,
} from '#/services/community/couple';
import { leaveGroup } from '#/services/community/groups';
import { liveGroup } from '#/services/community/live';
import { uuid } from '#/services/device';
import {
  COUPLE_PARTS,
  changeCoupleBudget,
  changeCoupleSpace,
  enterCoupleSpace,
  followCoupleSpace,
  leaveCoupleSpace,
  noteShared,
  settleShared,
  syncCouple,
  tellOfOlderCopy,
} from '#/state/actions/couple';
import { createRunningApp } from '#/state/running';
import { type Backend, startBackend } from './server';

/** The app's services act as Ana; Eva's requests go directly to the backend. */
let backend: Backend;
const { state: ana } = createRunningApp();
let eva: SupabaseClient;
let evaId = '';

beforeAll(async () => {
  vi.stubGlobal('WebSocket', WebSocket);
  backend = await startBackend();
  Object.assign(settings, { supabaseUrl: backend.url, supabaseAnonKey: 'public-key' });
  eva = createClient(backend.url, 'public-key', { auth: { persistSession: false } });
  evaId = (await eva.auth.signInAnonymously()).data.user!.id;
});
afterAll(() => backend.close());

const half = (amount: number) => ({
  label: 'Cena',
  amount,
  paidBy: 'me' as const,
  split: { me: amount / 2, partner: amount / 2 },
  category: null,
  date: '2026-05-12',
});
const owed = () => coupleBalances(ana.coupleLedger).meBalance;
/** What Eva reads of Ana in a space: each time that it is awaited, it is asked again. */
const statusIn = (groupId: string) =>
  eva.from('community_memberships').select('status').eq('group_id', groupId).neq('user_id', evaId);

async function connect() {
  const made = await createCoupleSpace('Ana', { currency: 'EUR' });
  if (!made.ok) throw new Error(made.error);
  expect(await enterCoupleSpace(ana, made.groupId, false)).toEqual({ ok: true });
  const join = () => eva.rpc('join_group', { p_code: made.joinCode, p_alias: 'Eva', p_kind: 'pair' });
  const items = async (type: string) =>
    (await eva.from('community_items').select().eq('group_id', made.groupId).eq('type', type)).data!;
  return { ...made, join, items };
}

test('a debt is sent when the partner joins, stays when they leave, and settling only includes expenses that were seen', async () => {
  const { groupId, join, items } = await connect();
  noteShared(ana, half(90));
  await followCoupleSpace(ana);
  expect([owed(), await coupleChanges.get()]).toMatchObject([45, [{ what: 'expense' }]]);

  await join();
  await followCoupleSpace(ana);
  const [dinner] = await items('couple_expense');
  expect([dinner.payload.shares[evaId], await coupleChanges.get()]).toEqual([45, []]);

  const seen = ana.coupleLedger;
  const payload = {
    ...dinner.payload,
    paidByUser: evaId,
    amount: 20,
    shares: { [evaId]: 10, [dinner.created_by]: 10 },
  };
  await eva
    .from('community_items')
    .insert({ id: uuid(), group_id: groupId, type: 'couple_expense', payload });
  settleShared(ana, seen);
  await followCoupleSpace(ana);
  expect(owed()).toBe(-10);

  await eva.from('community_memberships').delete().eq('user_id', evaId);
  noteShared(ana, half(8));
  await followCoupleSpace(ana);
  expect([owed(), await coupleChanges.get()]).toEqual([-6, []]);
});

test('both partners can change the budget at the same time, and a failed request deletes nothing', async () => {
  const { groupId, join, items } = await connect();
  await join();
  const plan = (key: string, planned: number) => ({ key, label: key, planned });
  changeCoupleBudget(ana, { incomeMe: 2000, categories: [plan('super', 300), plan('salidas', 80)] });
  await followCoupleSpace(ana);
  const [{ id, payload }] = (await items('couple_budget')) as [{ id: string; payload: { incomes: object } }];

  // Eva changes the plan while Ana's app still has the old version.
  const theirs = {
    ...payload,
    incomes: { ...payload.incomes, [evaId]: 1000 },
    categories: [plan('super', 450), plan('salidas', 80)],
  };
  await eva.from('community_items').update({ payload: theirs }).eq('id', id);
  changeCoupleBudget(ana, { categories: [plan('super', 300), plan('salidas', 120)] });
  await followCoupleSpace(ana);
  const both = {
    incomeMe: 2000,
    incomePartner: 1000,
    currency: 'EUR',
    categories: [plan('super', 450), plan('salidas', 120)],
  };
  expect(ana.coupleBudget).toMatchObject(both);
  expect(await items('couple_budget')).toHaveLength(1);

  noteShared(ana, half(30));
  const fetched = vi.spyOn(globalThis, 'fetch').mockRejectedValue(new TypeError('Failed to fetch'));
  await followCoupleSpace(ana);
  expect([owed(), ana.coupleBudget]).toMatchObject([15, both]);
  fetched.mockRestore();
  await followCoupleSpace(ana);
  expect([owed(), await coupleChanges.get()]).toEqual([15, []]);

  // Leaving and joining again with the same code must not duplicate anything.
  const before = [ana.coupleLedger, ana.coupleBudget];
  await leaveCoupleSpace();
  expect(await enterCoupleSpace(ana, groupId, true)).toEqual({ ok: true });
  await followCoupleSpace(ana);
  expect([ana.coupleLedger, ana.coupleBudget]).toEqual(before);

  // What has been paid back meanwhile isn't owed again.
  await leaveCoupleSpace();
  settleShared(ana, ana.coupleLedger);
  expect(await enterCoupleSpace(ana, groupId, true)).toEqual({ ok: true });
  await followCoupleSpace(ana);
  expect([owed(), (await items('couple_expense'))[0]!.payload.settled]).toEqual([0, true]);
});

test('somebody who has left the space can join again and isn’t removed by outdated data', async () => {
  const { groupId, joinCode } = await connect();
  const live = liveGroup(groupId);
  const stop = live.watch(COUPLE_PARTS, () => undefined);
  await leaveGroup(groupId);
  await live.reload();
  await syncCouple(ana);
  // Is still being read when nobody watches any more.
  const late = live.reload();
  await Promise.resolve();
  stop();
  await late;
  expect(await coupleSpace.get()).toBeNull();

  await joinCoupleSpace(joinCode, 'Ana');
  await enterCoupleSpace(ana, groupId, true);
  await syncCouple(ana);
  expect(await coupleSpace.get()).toMatchObject({ groupId });
});

test('whoever disconnects stays so on a phone with an older copy, until they type the code', async () => {
  const { groupId, join } = await connect();
  await join();
  const mine = statusIn(groupId);
  const copy = await coupleSpace.get();
  await leaveCoupleSpace();
  await Promise.all([coupleSpace.set(copy), leftSpace.set(null)]);
  await followCoupleSpace(ana);
  expect([await coupleSpace.get(), (await mine).data]).toEqual([null, [{ status: DISCONNECTED }]]);
  // A page that shows the group meanwhile.
  const stop = liveGroup(groupId).watch(COUPLE_PARTS, () => undefined);
  await liveGroup(groupId).reload();
  await enterCoupleSpace(ana, groupId, true);
  await syncCouple(ana);
  stop();
  expect([await coupleSpace.get(), (await mine).data]).toMatchObject([{ groupId }, [{ status: null }]]);
});

test('whoever types the code of a space that their partner has just left stays with them, unless a new phone waits there', async () => {
  const { groupId, join } = await connect();
  await join();
  const [left, leo] = [uuid(), createClient(backend.url, 'public-key', { auth: { persistSession: false } })];
  await leo.auth.signInAnonymously();
  await leo.from('community_groups').insert({ id: left, kind: 'pair', join_code: 'LEFTONE' });
  const type = async () => {
    await joinCoupleSpace('LEFTONE', 'Ana');
    expect(await changeCoupleSpace(ana, left, true)).toEqual({ ok: true });
    return (await coupleSpace.get())?.groupId;
  };
  expect(await type()).toBe(groupId);
  await leo.from('community_memberships').insert({ group_id: left });
  const pot = { id: uuid(), group_id: groupId, type: 'trip', title: 'Roma' };
  await eva.from('community_items').insert(pot);
  expect(await type()).toBe(left);
  // The pot of their trip stays within reach.
  const mine = statusIn(groupId);
  await vi.waitFor(async () => expect((await mine).data).toEqual([{ status: DISCONNECTED }]));
});

test('after restoring a copy from before they connected, the partner reads that nothing reaches them', async () => {
  const { groupId, join } = await connect();
  await join();
  const mine = statusIn(groupId);
  await tellOfOlderCopy();
  expect((await mine).data).toEqual([{ status: null }]);
  await Promise.all([coupleSpace.set(null), leftSpace.set(null)]);
  await tellOfOlderCopy();
  expect((await mine).data).toEqual([{ status: DISCONNECTED }]);
});

test('what both had planned is one thing, in the currency of the space, and what was deleted meanwhile stays away', async () => {
  const { fetch } = globalThis;
  const rates = { USD: 1, EUR: 1, MXN: 20, GBP: 1, ARS: 1 };
  vi.stubGlobal('fetch', async (url: string, init?: RequestInit) =>
    url.startsWith('https://open.er-api') ? Response.json({ rates }) : fetch(url, init),
  );
  const made = await createCoupleSpace('Ana', { currency: 'MXN' });
  if (!made.ok) throw new Error(made.error);
  const { groupId, joinCode } = made;
  await eva.rpc('join_group', { p_code: joinCode, p_alias: 'Eva', p_kind: 'pair' });
  const space = eva.from('community_items');
  const items = () => eva.from('community_items').select().eq('group_id', groupId);
  const [budget] = (await items()).data!;
  const sofa = { id: planIdIn(groupId, 'goal', 'Sofá', new Set()), name: 'Sofá', target: 9000 };
  const theirs = { currency: 'MXN', goals: [{ ...sofa, contrib: { [evaId]: 600 } }] };
  await space.update({ payload: theirs }).eq('id', budget.id);

  const goal = {
    id: 'own',
    name: 'sofá',
    target: 500,
    deadline: null,
    contributions: { me: 40, partner: 0 },
  };
  ana.setCoupleBudget({ ...EMPTY_BUDGET, currency: 'EUR', goals: [goal] });
  ana.setCoupleLedger([{ ...half(50), id: 'old', settled: false }]);
  expect(await enterCoupleSpace(ana, groupId, true)).toEqual({ ok: true });
  await followCoupleSpace(ana);
  expect(owed()).toBe(500);
  const both = { currency: 'MXN', goals: [{ target: 9000, contributions: { me: 800, partner: 600 } }] };
  expect(ana.coupleBudget).toMatchObject(both);

  const stop = liveGroup(groupId).watch(COUPLE_PARTS, () => undefined);
  await liveGroup(groupId).reload();
  const fetched = vi.spyOn(globalThis, 'fetch').mockRejectedValue(new TypeError('Failed to fetch'));
  await leaveCoupleSpace();
  fetched.mockRestore();
  stop();
  const status = async () =>
    (await eva.from('community_memberships').select().eq('group_id', groupId).neq('user_id', evaId)).data![0]
      .status;
  expect(await status()).toBeNull();
  await followCouple();
  expect(await status()).toBe(DISCONNECTED);
  await space.delete().eq('type', 'couple_expense').eq('group_id', groupId);
  await enterCoupleSpace(ana, groupId, true);
  await followCoupleSpace(ana);
  expect([owed(), await status()]).toEqual([0, null]);
  expect(ana.coupleBudget).toMatchObject(both);
});
