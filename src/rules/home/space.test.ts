import { expect, test } from 'vitest';
import type { ActivityLogEntry } from '#/rules/today/record';
import { buildSpace, discoveryPick, usedModules } from './space';

test('the space holds exactly what was chosen, and until then first what suits its user', () => {
  const profile = { interests: { areas: ['water', 'sleep'] } } as never;
  expect(buildSpace({ pins: ['Budget', 'Inicio', 'Budget'], profile })).toEqual(['Budget']);
  expect(buildSpace({ wanted: ['Work'], profile }).slice(0, 3)).toEqual(['Work', 'Water', 'Sleep']);
  expect(buildSpace({ hidden: ['Travel'], profile: null })).toHaveLength(5);
});

test('a module that is not used is suggested, the same one all day', () => {
  const log = [{ module: 'water', createdAt: '2026-05-10T10:00:00.000Z' }] as ActivityLogEntry[];
  const used = usedModules(log, 30, new Date('2026-05-12T10:00:00.000Z'));
  const [water, sleep] = [{ route: 'Water' }, { route: 'Sleep' }] as const;
  expect(discoveryPick([water, sleep], used, '2026-05-12')).toBe(sleep);
  expect(discoveryPick([water], used, '2026-05-12')).toBe(water);
  expect(discoveryPick([], used)).toBeNull();
  expect(usedModules(log, 1, new Date('2026-05-12T10:00:00.000Z')).size).toBe(0);
});
