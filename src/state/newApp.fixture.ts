import { Vault } from '#/storage/vault';
import { createRunningApp, type RunningApp } from './running';
import { Store } from './store';

/** An app of a test's own, beside the running one. It saves at once, so that no test waits for it. */
export const newApp = (): RunningApp => createRunningApp(new Store(new Vault({ quiet: 20, most: 100 })));
