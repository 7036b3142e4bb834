import { spawnSync } from 'node:child_process';
import { accessSync, constants, existsSync, readFileSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { parseEnv } from 'node:util';

const NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome'];
const MAC = '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome';

const ENV_FILE = fileURLToPath(new URL('../.env', import.meta.url));
/** The setting CHROMIUM. Of the file `.env` nothing else is read: the tests have settings of their own. */
const CHOSEN =
  process.env.CHROMIUM || (existsSync(ENV_FILE) && parseEnv(readFileSync(ENV_FILE, 'utf8')).CHROMIUM);

/**
 * Switches off features that the tests don't need. The first two are parts of the address bar that Chromium loads in
 * every window, and that cost more than the app itself. The others are Playwright's own list, repeated here because
 * this option replaces it.
 */
const UNUSED = [
  'WebUIOmniboxPopup,WebUIOmniboxAimPopup',
  'AvoidUnnecessaryBeforeUnloadCheckSync,DestroyProfileOnBrowserClose,HttpsUpgrades',
  'HttpsFirstBalancedModeAutoEnable,LensOverlay,MediaRouter,PaintHolding,SuppressFullscreenFromUnfocusedView',
  'ThirdPartyStoragePartitioning,AvoidCorsURLLoaderRestartOnRedirect,OptimizationHints',
  'NetworkTimeServiceQuerying,AimEnabled,PreconnectToSearch',
];

export const CHROMIUM_ARGS = [`--disable-features=${UNUSED}`];

function isProgram(path) {
  try {
    accessSync(path, constants.X_OK);
    return true;
  } catch {
    return false;
  }
}

/** The browser given by the setting CHROMIUM, or the one on the PATH; null if there is none. */
export function findChromium() {
  if (CHOSEN) return isProgram(CHOSEN) ? CHOSEN : null;
  const folders = (process.env.PATH ?? '').split(delimiter);
  const found = folders.flatMap((folder) => NAMES.map((name) => join(folder, name))).find(isProgram);
  return found ?? (existsSync(MAC) ? MAC : null);
}

/**
 * The path of the browser. On Debian it is installed if necessary and possible; otherwise this throws with
 * instructions.
 */
export function needChromium() {
  const found = findChromium();
  if (found) return found;
  if (!CHOSEN && process.getuid?.() === 0 && existsSync('/usr/bin/apt-get')) {
    const env = { ...process.env, DEBIAN_FRONTEND: 'noninteractive' };
    for (const args of [
      ['update'],
      ['install', '-y', '--no-install-recommends', 'chromium', 'fonts-noto-color-emoji'],
    ]) {
      spawnSync('apt-get', ['-o', 'DPkg::Lock::Timeout=300', ...args], { env, stdio: 'inherit' });
    }
    const installed = findChromium();
    if (installed) return installed;
  }
  throw new Error(
    CHOSEN
      ? `There is no program at ${CHOSEN}: let CHROMIUM say where Chromium is.`
      : 'Chromium is missing: install it, or let the setting CHROMIUM say where it is.',
  );
}

if (process.argv[1] === fileURLToPath(import.meta.url)) {
  try {
    console.log(needChromium());
  } catch (error) {
    console.error(error.message);
    process.exit(1);
  }
}
