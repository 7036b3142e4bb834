import 'fake-indexeddb/auto';
import { expect, test, vi } from 'vitest';
import { djb2 } from '#/core/ids';
import { storage } from '#/storage/storage';
import {
  budgetAnalysisSlot,
  cachedFreePlan,
  freeIdeasSlot,
  readAnalysisSlot,
  readPlanSlot,
  writeAnalysisSlot,
  writeFreeSlot,
} from './caches';

test('the key of an answer changes with what it depends on, and with nothing else', () => {
  expect([djb2('abc'), djb2('')]).toEqual(['3772q3', '45h']);
  const [food, home] = [
    { key: 'food', limit: 300.4, spent: 20 },
    { key: 'home', limit: 900, spent: 0 },
  ];
  const slot = budgetAnalysisSlot({ categories: [food, home], income: 1000 });
  expect(budgetAnalysisSlot({ categories: [home, food], income: 1000 })).toBe(slot);
  expect(budgetAnalysisSlot({ categories: [home, { ...food, limit: 301 }], income: 1000 })).not.toBe(slot);
  const ideas = (days: unknown) => freeIdeasSlot({ days });
  expect([ideas(0), ideas(15), ideas(3.6)]).toEqual([ideas(1), ideas(14), ideas(4)]);
});

test('the oldest answers are dropped, and an analysis without a time is still kept', () => {
  let map: unknown = {};
  for (let at = 1; at <= 9; at++) map = writeFreeSlot(map, `s${at}`, ['idea'], 'es', at);
  expect(Object.keys(map as object)).toEqual(['s2', 's3', 's4', 's5', 's6', 's7', 's8', 's9']);
  let analyses: unknown = {};
  for (let at = 1; at <= 6; at++)
    analyses = writeAnalysisSlot(analyses, `s${at}`, { text: 'a', lang: 'es', nowMs: at });
  analyses = writeAnalysisSlot(analyses, 'new', { text: ' b ', lang: 'ES' });
  expect([readAnalysisSlot(analyses, 'new', 'es'), Object.keys(analyses as object).length]).toEqual(['b', 7]);
  expect(readPlanSlot({ s: { plan: null, lang: 'es' } }, 's', 'es')).toBeNull();
});

test('the same question asked twice is one request; answers that end together are all kept', async () => {
  const ask = vi.fn(async () => ({ title: 'Playa' }));
  const question = (slot: string, force = false) => cachedFreePlan({ slot, lang: 'es', force, ask });
  await Promise.all([question('a'), question('a'), question('b')]);
  expect(ask).toHaveBeenCalledTimes(2);
  expect(Object.keys((await storage.get('ai_freeday_plan'))!).sort()).toEqual(['a', 'b']);
  expect(await question('a')).toEqual({ title: 'Playa' });
  expect(ask).toHaveBeenCalledTimes(2);
  await question('a', true);
  expect(ask).toHaveBeenCalledTimes(3);
});
