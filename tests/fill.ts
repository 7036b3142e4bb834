import type { Page } from '@playwright/test';
import { buildSync } from 'esbuild';
import { ROOT } from '../scripts/export.mjs';

/** What a phone holds before the app opens. */
export type Filling = {
  /** Values of the app state by their storage names. */
  state?: Record<string, unknown>;
  /** Texts under keys of their own, settings for instance. */
  keys?: Record<string, string>;
};

let writer: string | null = null;

/** The app's own storage code, alone on an empty page: whatever way it keeps things, it can read them again. */
function writerScript(): string {
  writer ??= buildSync({
    stdin: {
      contents: `
        import { keyValue } from '#/platform/keyValue';
        import { storage } from '#/storage/storage';
        globalThis.fill = async ({ state = {}, keys = {} }) => {
          for (const [name, value] of Object.entries(state)) await storage.set(name, value);
          for (const [key, text] of Object.entries(keys)) await keyValue.set(key, text);
        };`,
      resolveDir: ROOT,
    },
    bundle: true,
    write: false,
    format: 'iife',
    target: 'es2022',
    resolveExtensions: ['.web.ts', '.ts', '.js'],
    tsconfig: `${ROOT}tsconfig.json`,
  }).outputFiles[0]!.text;
  return writer;
}

export async function fillStorage(page: Page, filling: Filling): Promise<void> {
  const address = '**/__fill';
  await page.route(address, (route) =>
    route.fulfill({ contentType: 'text/html', body: `<script>${writerScript()}</script>` }),
  );
  await page.goto('/__fill');
  await page.evaluate(
    (what) => (globalThis as unknown as { fill(what: Filling): Promise<void> }).fill(what),
    filling,
  );
  await page.unroute(address);
}
