import 'fake-indexeddb/auto';
import { createClient, type SupabaseClient } from '@supabase/supabase-js';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import WebSocket from 'ws';
import { followSharedPlan } from '#/features/household/shared/follow';
import { settings } from '#/platform/settings';
import { readCleaningTask } from '#/rules/household/chore';
import { toShare } from '#/rules/household/sharedPlan';
import {
  createSharedPlan,
  endSharedPlan,
  fetchSharedPlan,
  subscribeSharedPlan,
  toggleSharedTask,
} from '#/services/household/sharedPlan';
import { getSharedToken, sharedToken } from '#/services/household/sharedToken';
import { toggleChore } from '#/state/actions/household';
import { running } from '#/state/running';
import { type Backend, startBackend } from './server';

/** The app shares its plan; of the other users some have the link and some don't. */
let backend: Backend;
let eva: SupabaseClient;
let stranger: SupabaseClient;

async function somebodyElse(): Promise<SupabaseClient> {
  const made = createClient(backend.url, 'public-key', { auth: { persistSession: false } });
  await made.auth.signInAnonymously();
  return made;
}

beforeAll(async () => {
  vi.stubGlobal('WebSocket', WebSocket);
  backend = await startBackend();
  Object.assign(settings, {
    supabaseUrl: backend.url,
    supabaseAnonKey: 'public-key',
    updatePageUrl: 'https://tolvex.test/',
  });
  [eva, stranger] = await Promise.all([somebodyElse(), somebodyElse()]);
  await running.store.load();
});
afterAll(() => backend.close());

const chores = ['Platos', 'Basura'].map(
  (title) => readCleaningTask({ id: title, title, frequency: 'daily', assignee: ' ' })!,
);

async function share(): Promise<string> {
  const shared = await createSharedPlan(running.state.cleaning);
  if (!shared.ok) throw new Error(shared.error);
  return shared.token;
}

const rows = async (who: SupabaseClient) =>
  (await who.from('shared_plan_tasks').select('title_es,done,assignee').order('place')).data;

test('whoever opens a link on a new phone hears of every later tick', async () => {
  const token = 'a'.repeat(32);
  expect((await eva.rpc('share_plan', { p_token: token, p_tasks: toShare(chores.slice(1)) })).data).toBe(
    true,
  );
  // Reading the plan signs in, while the phone already begins to listen.
  const heard = vi.fn();
  const stop = subscribeSharedPlan(token, heard);
  expect(await fetchSharedPlan(token)).toMatchObject({ ok: true });
  await vi.waitFor(() => expect(heard).toHaveBeenCalledTimes(1));
  await eva.from('shared_plan_tasks').update({ done: true }).eq('token', token);
  await vi.waitFor(() => expect(heard).toHaveBeenCalledTimes(2));
  stop();
  await eva.from('shared_plans').delete().eq('token', token);
});

test('whoever has the link can read and tick the plan but change nothing else; others can’t read it', async () => {
  running.state.setCleaning(chores);
  const token = await share();
  expect(await createSharedPlan(chores)).toEqual({
    ok: true,
    token,
    url: `https://tolvex.test/plan.html?t=${token}`,
  });
  expect([await rows(eva), await rows(stranger)]).toEqual([[], []]);
  expect((await eva.rpc('join_plan', { p_token: token })).data).toBe(true);
  expect(await rows(eva)).toEqual([
    { title_es: 'Platos', done: false, assignee: null },
    { title_es: 'Basura', done: false, assignee: null },
  ]);
  expect((await eva.from('shared_plans').select()).data).toEqual([]);
  expect((await eva.from('shared_plan_tasks').update({ title_es: 'x' }).eq('token', token)).error?.code).toBe(
    '42501',
  );
  expect((await eva.rpc('share_plan', { p_token: token, p_tasks: [] })).data).toBe(false);
  await eva.from('shared_plans').delete().eq('token', token);
  expect(await rows(eva)).toHaveLength(2);
  expect((await stranger.rpc('join_plan', { p_token: 'x'.repeat(32) })).data).toBe(false);
  // If a session can't be renewed, the plan must not be reported as deleted.
  const nobody = createClient(backend.url, 'public-key', { auth: { persistSession: false } });
  expect((await nobody.rpc('join_plan', { p_token: token })).error?.message).toBe('no-session');
  const unknown = { done: true, done_at: null, changed_at: new Date().toISOString() };
  expect(await toggleSharedTask('00000000-0000-4000-8000-000000000000', unknown)).toEqual({
    ok: false,
    error: 'missing',
  });
});

test('ticks are synchronised between the own list and the shared plan, and the later change counts', async () => {
  running.state.setCleaning(chores);
  const token = await share();
  await followSharedPlan();
  await eva.rpc('join_plan', { p_token: token });
  toggleChore(running.state, 'Platos');
  await vi.waitFor(async () => expect(await rows(eva)).toMatchObject([{ done: true }, { done: false }]));

  const now = new Date().toISOString();
  const tick = { done: true, done_at: now, changed_at: now };
  await eva.from('shared_plan_tasks').update(tick).eq('local_id', 'Basura');
  const done = () => running.state.cleaning.map((chore) => chore.dates.length);
  await vi.waitFor(() => expect(done()).toEqual([1, 1]));

  // The tick is removed on the shared plan. An older tick that arrives later must not change that.
  const later = new Date(Date.now() + 1).toISOString();
  await eva
    .from('shared_plan_tasks')
    .update({ done: false, done_at: null, changed_at: later })
    .eq('local_id', 'Basura');
  await eva.from('shared_plan_tasks').update(tick).eq('local_id', 'Basura');
  await vi.waitFor(() => expect(done()).toEqual([1, 0]));
  expect(await rows(eva)).toMatchObject([{ done: true }, { done: false }]);
});

test('a plan that is no longer shared is gone for everybody, and the next one has another link', async () => {
  const token = await share();
  expect(await endSharedPlan()).toBe(true);
  expect([await getSharedToken(), await rows(eva)]).toEqual([null, []]);
  expect(await fetchSharedPlan(token)).toEqual({ ok: false, error: 'gone' });
  // The token comes from another user's backup, so this phone must not change that plan.
  const foreign = 'f'.repeat(32);
  await eva.rpc('share_plan', { p_token: foreign, p_tasks: [] });
  await sharedToken.set(foreign);
  expect([token, foreign]).not.toContain(await share());
});
