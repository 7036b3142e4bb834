import 'fake-indexeddb/auto';
import { afterEach, vi } from 'vitest';
import { keyValue } from '#/platform/keyValue';
import { Vault } from '#/storage/vault';
import { createRunningApp, type RunningApp } from './running';
import { Store } from './store';

const started: RunningApp[] = [];

/** An app of a test's own, beside the running one. It saves at once, so that no test waits for it. */
export function newApp(): RunningApp {
  const app = createRunningApp(new Store(new Vault({ quiet: 20, most: 100 })));
  started.push(app);
  return app;
}

// Else the last changes of one test would turn up in the next one's app.
afterEach(async () => {
  vi.useRealTimers();
  for (const { store } of started.splice(0)) await store.keeper.flush();
  await keyValue.write({ clear: [''] });
});
