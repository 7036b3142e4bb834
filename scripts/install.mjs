/** Installs missing packages. It runs before everything else, so it can only use Node itself. */
import { spawnSync } from 'node:child_process';
import { existsSync, readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';

const OLDEST_NODE = [20, 19, 4];

const root = fileURLToPath(new URL('..', import.meta.url));
const packagesOf = (lockfile) =>
  existsSync(root + lockfile) ? JSON.parse(readFileSync(root + lockfile, 'utf8')).packages : {};

/** Optional packages may be missing: npm leaves out those for other operating systems. */
function isComplete() {
  const installed = packagesOf('node_modules/.package-lock.json');
  return Object.entries(packagesOf('package-lock.json')).every(
    ([path, wanted]) => !path || wanted.optional || installed[path]?.version === wanted.version,
  );
}

function isOldNode() {
  const version = process.versions.node.split('.').map(Number);
  const at = OLDEST_NODE.findIndex((part, index) => part !== version[index]);
  return at >= 0 && version[at] < OLDEST_NODE[at];
}

function stop(reason) {
  console.error(reason);
  process.exit(1);
}

if (isOldNode()) stop(`Node ${process.versions.node} is too old: install ${OLDEST_NODE.join('.')} or later.`);

if (!isComplete()) {
  console.log('Installing the packages (a minute the first time) …');
  const npm = spawnSync('npm', ['install', '--no-audit', '--no-fund', '--loglevel=error'], {
    cwd: root,
    encoding: 'utf8',
    shell: process.platform === 'win32',
  });
  if (npm.status !== 0) {
    const said = `${npm.stderr ?? ''}${npm.error ?? ''}`.split('\n');
    const reason = said.find((line) => line && !/^npm error (code|errno|syscall|path)/.test(line));
    stop(`The packages could not be installed: ${reason?.replace('npm error ', '') ?? 'npm gave no reason'}`);
  }
}
