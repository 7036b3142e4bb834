import type { Page } from '@playwright/test';
import { buildSync } from 'esbuild';
import type { Collections } from '#/state/collections';
import { ROOT } from '../scripts/export.mjs';

/** What is stored on the phone before the app opens. */
export type Filling = {
  /** The number of years for which there is data. */
  years?: number;
  /** Collections that replace those of the generated data. */
  state?: Partial<Collections>;
  /** Raw texts by their storage keys: settings, or damaged data. */
  keys?: Record<string, string>;
};

type Writing = Filling & { now: string | null; language: 'es' | 'en' };

const bundled = new Map<string, string>();

/** Bundles code of the app without any screen, so that it can run on an empty page. */
export function scriptOf(contents: string): string {
  const known = bundled.get(contents);
  if (known) return known;
  const script = buildSync({
    stdin: { contents, resolveDir: ROOT },
    bundle: true,
    write: false,
    format: 'iife',
    target: 'es2022',
    resolveExtensions: ['.web.tsx', '.web.ts', '.tsx', '.ts', '.js'],
    define: { __DEV__: 'false', 'process.env.NODE_ENV': '"production"' },
    alias: { 'react-native': 'react-native-web' },
    tsconfig: `${ROOT}tsconfig.json`,
  }).outputFiles[0]!.text;
  bundled.set(contents, script);
  return script;
}

/** Writes collections with the app's own code, so that they are stored in the right format. */
const WRITER = `
  import { dayKey } from '#/core/days';
  import { keyValue } from '#/platform/keyValue';
  import { Store } from '#/state/store';
  import { keyOf } from '#/storage/storage';
  import { STORAGE_KEYS } from '#/storage/keys';
  import { person } from './tests/person';
  import { coachDiary } from './tests/person/coach';
  import { meditationDays } from './tests/person/calm';
  globalThis.fill = async ({ years, state, keys = {}, now, language }) => {
    const today = dayKey(now ? new Date(now) : new Date());
    const store = new Store();
    await store.load();
    const all = { ...(years ? person(today, years, language) : {}), ...state };
    for (const [name, value] of Object.entries(all))
      store.live['set' + name[0].toUpperCase() + name.slice(1)](value);
    await store.keeper.flush();
    const kept = years
      ? {
          [keyOf(STORAGE_KEYS.DAILY_COACH)]: coachDiary(today, years, language),
          'gavro.meditation.log.v1': meditationDays(today, years),
        }
      : {};
    const texts = Object.entries({ ...kept, ...keys });
    if (texts.length) await keyValue.write({ set: texts });
  };`;

export async function fillStorage(page: Page, writing: Writing): Promise<void> {
  const address = '**/__fill';
  await page.route(address, (route) =>
    route.fulfill({ contentType: 'text/html; charset=utf-8', body: `<script>${scriptOf(WRITER)}</script>` }),
  );
  await page.goto('/__fill');
  await page.evaluate(
    (what) => (globalThis as unknown as { fill(what: Writing): Promise<void> }).fill(what),
    writing,
  );
  await page.unroute(address);
}
