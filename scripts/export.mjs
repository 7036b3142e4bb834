/** Bundles the app for the browser or the phone into dist/, unless what lies there is newer than the code. */
import { spawn } from 'node:child_process';
import { readdirSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';

export const ROOT = fileURLToPath(new URL('..', import.meta.url));
export const EXPO = join(ROOT, 'node_modules/expo/bin/cli');

/** Addresses that lead nowhere by themselves: the browser of the tests maps them to what runs on this machine. */
export const TEST_SETTINGS = {
  TOLVEX_PROXY_URL: 'http://proxy.test',
  TOLVEX_API_SECRET: 'a-secret-for-tests',
  TOLVEX_SUPABASE_URL: 'http://backend.test',
  TOLVEX_SUPABASE_ANON_KEY: 'a-public-key-for-tests',
};

const SOURCES = [
  'src',
  'public',
  'assets',
  'index.ts',
  'app.config.ts',
  'metro.config.cjs',
  'scripts/export.mjs',
  'package-lock.json',
];

function changedAt(path) {
  const stat = statSync(path, { throwIfNoEntry: false });
  if (!stat) return 0;
  if (!stat.isDirectory()) return stat.mtimeMs;
  return Math.max(stat.mtimeMs, ...readdirSync(path).map((name) => changedAt(join(path, name))));
}

const isFresh = (folder, sources) =>
  changedAt(join(folder, 'metadata.json')) > Math.max(...sources.map((path) => changedAt(join(ROOT, path))));

async function exportProject({ project, platform, folder, sources, options = [] }) {
  if (isFresh(folder, sources)) return folder;
  const expo = spawn(
    process.execPath,
    [EXPO, 'export', '--platform', platform, '--output-dir', folder, ...options],
    {
      cwd: join(ROOT, project),
      env: {
        ...process.env,
        ...TEST_SETTINGS,
        EXPO_OFFLINE: '1',
        EXPO_NO_TELEMETRY: '1',
        EXPO_NO_TYPESCRIPT_SETUP: '1',
        CI: '1',
      },
      stdio: ['ignore', 'pipe', 'pipe'],
    },
  );
  let said = '';
  for (const stream of [expo.stdout, expo.stderr]) stream.on('data', (data) => (said += data));
  const code = await new Promise((resolve) => expo.on('close', resolve));
  if (code !== 0) throw new Error(`The bundle for ${platform} could not be made.\n${said}`);
  return folder;
}

/** The folder that holds the app for the browser. */
export const exportApp = () =>
  exportProject({
    project: '.',
    platform: 'web',
    folder: join(ROOT, 'dist/web'),
    sources: SOURCES,
    options: ['--source-maps'],
  });

/** The phone's bundle as a readable script: it is compiled from there, and the tests run it without a phone. */
export async function exportScript() {
  const folder = await exportProject({
    project: '.',
    platform: 'android',
    folder: join(ROOT, 'dist/android'),
    sources: SOURCES,
    options: ['--no-bytecode', '--no-minify'],
  });
  const scripts = join(folder, '_expo/static/js/android');
  return join(
    scripts,
    readdirSync(scripts).find((name) => name.endsWith('.js')),
  );
}

/** The same for the empty app that the bench compares with. */
export const exportEmptyApp = () =>
  exportProject({
    project: 'tests/empty',
    platform: 'web',
    folder: join(ROOT, 'dist/empty'),
    sources: ['tests/empty', 'package-lock.json'],
  });

if (process.argv[1] === fileURLToPath(import.meta.url)) {
  try {
    console.log(await (process.argv[2] === 'android' ? exportScript() : exportApp()));
  } catch (error) {
    console.error(error.message);
    process.exit(1);
  }
}
