/** Prints which ordinary lines the app reads otherwise than in an older state: npm run compare -- HEAD */
import { execFile, execFileSync, spawnSync } from 'node:child_process';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { promisify } from 'node:util';
import { buildSync } from 'esbuild';
import { ROOT } from '../export.mjs';

const inRoot = { cwd: ROOT, maxBuffer: Infinity };
const older = spawnSync('git', ['archive', process.argv[2] ?? '', 'src'], inRoot);
if (older.status !== 0) {
  console.error('Name a commit or a branch that exists, for example: npm run compare -- HEAD');
  process.exit(1);
}

const folder = mkdtempSync(join(tmpdir(), 'readings-'));
process.on('exit', () => rmSync(folder, { recursive: true }));
process.on('SIGINT', () => process.exit(130));
execFileSync('tar', ['-xf', '-', '-C', folder], { input: older.stdout });

/** Each line, and what the code in `src` reads in it. */
async function readingsBy(src: string, name: string): Promise<[line: string, reading: string][]> {
  const outfile = join(folder, name);
  buildSync({
    entryPoints: [join(ROOT, 'scripts/readings/read.ts')],
    outfile,
    bundle: true,
    format: 'esm',
    platform: 'node',
    alias: { '#': src },
    nodePaths: [join(ROOT, 'node_modules')],
    resolveExtensions: ['.web.ts', '.ts', '.js'],
    define: { __DEV__: 'true' },
    logLevel: 'silent',
  });
  const { stdout } = await promisify(execFile)(process.execPath, [outfile], inRoot);
  return JSON.parse(stdout);
}

const [before, now] = await Promise.all([
  readingsBy(join(folder, 'src'), 'before.mjs'),
  readingsBy(join(ROOT, 'src'), 'now.mjs'),
]);
const changed = now.flatMap(([line, reading], at) => {
  const old = before[at]![1];
  return reading === old ? [] : `${line}\n  before: ${old}\n  now:    ${reading}`;
});
console.log([...changed, `${changed.length} of ${now.length} lines are read otherwise.`].join('\n'));
