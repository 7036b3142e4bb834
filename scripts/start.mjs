/**
 * The app in the browser, with a backend of its own on this machine. What either keeps is there the next time. With
 * "dev" the bundler serves the app: a change of the code shows at once, but each page has to wait for it.
 */
import { spawn } from 'node:child_process';
import { connect } from 'node:net';
import { tsImport } from 'tsx/esm/api';
import { EXPO, exportOwnApp, ROOT } from './export.mjs';
import { serveFolder } from './serve.mjs';

const isForWork = process.argv[2] === 'dev';
const appPort = Number(process.env.PORT ?? 8081);
const backendPort = appPort + 1;
const address = `http://localhost:${appPort}`;
/** The user's own settings go before those of this machine. */
const settings = {
  TOLVEX_SUPABASE_URL: `http://localhost:${backendPort}`,
  TOLVEX_SUPABASE_ANON_KEY: 'public-key-of-this-machine',
  ...process.env,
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

function openBrowser() {
  const program = { darwin: 'open', win32: 'explorer' }[process.platform] ?? 'xdg-open';
  const browser = spawn(program, [address], { stdio: 'ignore', detached: true });
  browser.on('error', () => {}); // The address stands in the terminal.
  browser.unref();
}

/** What the bundler says last before it shows the app's own messages. */
const READY = 'Logs for your project will appear below.';

/** Ends when the bundler is ready; from then on the terminal shows what it says. */
function startBundler() {
  const expo = spawn(process.execPath, [EXPO, 'start', '--port', String(appPort)], {
    cwd: ROOT,
    stdio: ['ignore', 'pipe', 'pipe'],
    env: { ...settings, EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', EXPO_NO_TYPESCRIPT_SETUP: '1' },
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

for (const port of [appPort, backendPort]) {
  if (await isTaken(port)) {
    stop(`Port ${port} is taken: end what runs there, or start with PORT=${port + 10} npm start.`);
  }
}

const { startBackend } = await tsImport('../backend/server.ts', import.meta.url);
const backend = await startBackend({ port: backendPort, folder: `${ROOT}.data` }).catch((error) =>
  stop(`The backend could not start: ${error.message}`),
);

let isEnding = false;
/** Ctrl+C ends the bundler as well, which calls this again while the database is still being closed. */
async function end(code) {
  if (isEnding) return;
  isEnding = true;
  await backend.close();
  process.exit(code);
}
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => void end(0));

try {
  await (isForWork ? startBundler() : serveFinished());
  console.log(`TOLVEX runs at ${address} (Ctrl+C ends it)`);
  if (process.stdout.isTTY && !process.env.CI) openBrowser();
} catch (error) {
  if (!isEnding) console.error(`The app could not start.\n${error.message}`);
  await end(1);
}
