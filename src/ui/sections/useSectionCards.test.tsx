// @vitest-environment jsdom
import 'fake-indexeddb/auto';
import { renderHook, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { expect, test } from 'vitest';
import { DAY } from '#/core/days';
import type { Personalization } from '#/rules/profile/record';
import { AppProvider } from '#/state/app';
import { createRunningApp } from '#/state/running';
import { blockUse } from '#/storage/blockUse';
import { useSectionCards } from './useSectionCards';

const cards = ['used', 'unused', 'chosen'].map((id, at) => ({
  id,
  icon: '',
  es: id,
  en: id,
  defaultOrder: at,
}));

test.each<[string, Personalization, string[]]>([
  ['ordered by the app', {}, ['unused', 'chosen']],
  ['with one shown by hand', { sectionLayouts: { garden: { chosen: ['chosen'] } } }, ['unused']],
  ['arranged by hand', { autoOrder: { garden: false } }, []],
])('cards that nobody taps are put away after some weeks: %s', async (_, personalization, away) => {
  const now = Date.now();
  await blockUse.set({ garden: { since: now - 30 * DAY, blocks: { used: { w: 5, l: now } } } });
  const app = createRunningApp();
  await app.store.load();
  app.state.setPersonalization(() => personalization);
  const wrapper = ({ children }: { children: ReactNode }) => <AppProvider app={app}>{children}</AppProvider>;
  const { result } = renderHook(() => useSectionCards('garden', cards), { wrapper });
  await waitFor(() => expect(result.current.isReady).toBe(true));
  expect(result.current.dormant).toEqual(away);
});
