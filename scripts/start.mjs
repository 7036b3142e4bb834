/**
 * Starts the app in the browser with its own local backend and proxy. The app and the backend keep their data. With "dev"
 * the bundler serves the app: changes of the code show at once, but pages load more slowly.
 */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { connect, createServer } from 'node:net';
import { tsImport } from 'tsx/esm/api';
import { EXPO, exportOwnApp, ROOT } from './export.mjs';
import { serveFolder } from './serve.mjs';

if (existsSync(`${ROOT}.env`)) process.loadEnvFile(`${ROOT}.env`);

/** The proxy's own settings. Nobody else gets them: the bundler writes files that anybody can read. */
const proxySettings = {};
for (const name of ['AI_KEY', 'AI_URL', 'AI_MODEL', 'AI_PICTURES', 'MARKET_KEY', 'FOOD_KEY']) {
  if (process.env[name]) proxySettings[name] = process.env[name];
  delete process.env[name];
}

const isForWork = process.argv[2] === 'dev';
const appPort = Number(process.env.PORT ?? 8081);
const [backendPort, proxyPort] = [appPort + 1, appPort + 2];
const address = `http://localhost:${appPort}`;
const dataFolder = `${ROOT}.data`;
const hasOwnProxy = !process.env.TOLVEX_PROXY_URL;
/** Settings from the environment replace those for the local servers. */
const settings = {
  TOLVEX_SUPABASE_URL: `http://localhost:${backendPort}`,
  TOLVEX_SUPABASE_ANON_KEY: 'public-key-of-this-machine',
  // Otherwise the app would take the proxy's host for its public site, and share links that only work here.
  ...(hasOwnProxy && { TOLVEX_SITE_URL: '' }),
  ...process.env,
  ...(hasOwnProxy && { TOLVEX_PROXY_URL: `http://localhost:${proxyPort}` }),
};

function stop(reason) {
  console.error(reason);
  process.exit(1);
}

const isTaken = (port) =>
  new Promise((resolve) => {
    const socket = connect(port, 'localhost');
    socket.on('connect', () => resolve(socket.destroy() !== null));
    socket.on('error', () => resolve(false));
  });

function isAlive(pid) {
  try {
    return process.kill(pid, 0);
  } catch (error) {
    return error.code === 'EPERM';
  }
}

/** Who has the data, or had it last. */
function lastOwner(path) {
  try {
    return JSON.parse(readFileSync(path, 'utf8'));
  } catch {
    return null;
  }
}

/**
 * Two of these commands at once would destroy the database, so the first one leaves its process and its address beside it.
 * It also keeps a port open: after a restart of the machine another process may have its number.
 */
async function claimData() {
  const path = `${dataFolder}/running.json`;
  const sign = createServer((socket) => socket.destroy()).listen(0, 'localhost');
  await once(sign, 'listening');
  const owner = lastOwner(path);
  if (owner && isAlive(owner.pid) && (await isTaken(owner.port))) {
    stop(
      `TOLVEX already runs at ${owner.address}. To start it anew, end that one first (process ${owner.pid}).`,
    );
  }
  mkdirSync(dataFolder, { recursive: true });
  writeFileSync(path, JSON.stringify({ pid: process.pid, address, port: sign.address().port }));
}

function openBrowser() {
  const program = { darwin: 'open', win32: 'explorer' }[process.platform] ?? 'xdg-open';
  const browser = spawn(program, [address], { stdio: 'ignore', detached: true });
  browser.on('error', () => {}); // Without a browser to open, the address in the terminal is enough.
  browser.unref();
}

/** The bundler's last line before the messages of the app. */
const READY = 'Logs for your project will appear below.';

/** Ends when the bundler is ready; from then on its output is shown in the terminal. */
function startBundler() {
  const expo = spawn(process.execPath, [EXPO, 'start', '--port', String(appPort)], {
    cwd: ROOT,
    stdio: ['ignore', 'pipe', 'pipe'],
    env: {
      ...settings,
      EXPO_NO_DOTENV: '1',
      EXPO_OFFLINE: '1',
      EXPO_NO_TELEMETRY: '1',
      EXPO_NO_TYPESCRIPT_SETUP: '1',
    },
  });
  process.once('exit', () => expo.kill());
  let said = '';
  let isReady = false;
  return new Promise((resolve, reject) => {
    for (const stream of [expo.stdout, expo.stderr]) {
      stream.on('data', (data) => {
        if (isReady) return process.stdout.write(data);
        said += data;
        isReady = said.includes(READY);
        if (isReady) resolve();
      });
    }
    expo.on('close', (code) => (isReady ? end(code ?? 0) : reject(new Error(said.trim()))));
  });
}

async function serveFinished() {
  const folder = await exportOwnApp(settings, () =>
    console.log('Building the app. That takes a minute, the first time and after a change …'),
  );
  await serveFolder(folder, appPort);
}

await claimData();
for (const port of hasOwnProxy ? [appPort, backendPort, proxyPort] : [appPort, backendPort]) {
  if (await isTaken(port)) {
    stop(`Port ${port} is taken: end what runs there, or start with PORT=${port + 10} npm start.`);
  }
}

const { startBackend } = await tsImport('../backend/server.ts', import.meta.url);
const backend = await startBackend({ port: backendPort, folder: dataFolder }).catch((error) =>
  stop(`The backend could not start: ${error.message}`),
);
const { startProxy } = await tsImport('../backend/proxy/server.ts', import.meta.url);
const proxy = hasOwnProxy
  ? await startProxy({
      port: proxyPort,
      app: address,
      backend: settings.TOLVEX_SUPABASE_URL,
      settings: proxySettings,
    }).catch((error) => stop(`The proxy could not start: ${error.message}`))
  : null;

let isEnding = false;
/** Ctrl+C also ends the bundler, which calls this function a second time while the database is still closing. */
async function end(code) {
  if (isEnding) return;
  isEnding = true;
  await backend.close();
  process.exit(code);
}
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => void end(0));

try {
  await (isForWork ? startBundler() : serveFinished());
  if (proxy) console.log(await proxy.connected());
  console.log(`TOLVEX runs at ${address} (Ctrl+C ends it)`);
  if (process.stdout.isTTY && !process.env.CI) openBrowser();
} catch (error) {
  if (!isEnding) console.error(`The app could not start.\n${error.message}`);
  await end(1);
}
