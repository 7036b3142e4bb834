import 'fake-indexeddb/auto';
import { expect, test, vi } from 'vitest';

const refused = vi.hoisted(() => vi.fn(() => Promise.reject(new Error('refused'))));
vi.mock('#/platform/firstPermissions', () => ({ FIRST_PERMISSIONS: [refused, refused] }));

import { runFirstRunPermissions } from './firstPermissions';

test('everything is asked once, whatever the user answers', async () => {
  expect(await runFirstRunPermissions()).toBe(true);
  expect(refused).toHaveBeenCalledTimes(2);
  expect(await runFirstRunPermissions()).toBe(false);
  expect(refused).toHaveBeenCalledTimes(2);
});
