/** The app in the browser, with a backend of its own on this machine. What either keeps is there the next time. */
import { spawn } from 'node:child_process';
import { connect } from 'node:net';
import { tsImport } from 'tsx/esm/api';
import { EXPO, ROOT } from './export.mjs';

const appPort = Number(process.env.PORT ?? 8081);
const backendPort = appPort + 1;
const address = `http://localhost:${appPort}`;
/** What the bundler says last before it shows the app's own messages. */
const READY = 'Logs for your project will appear below.';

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

for (const port of [appPort, backendPort]) {
  if (await isTaken(port)) {
    stop(`Port ${port} is taken: end what runs there, or start with PORT=${port + 10} npm start.`);
  }
}

const { startBackend } = await tsImport('../backend/server.ts', import.meta.url);
const backend = await startBackend({ port: backendPort, folder: `${ROOT}.data` }).catch((error) =>
  stop(`The backend could not start: ${error.message}`),
);

const expo = spawn(process.execPath, [EXPO, 'start', '--port', String(appPort)], {
  cwd: ROOT,
  stdio: ['ignore', 'pipe', 'pipe'],
  env: {
    TOLVEX_SUPABASE_URL: backend.url,
    TOLVEX_SUPABASE_ANON_KEY: 'public-key-of-this-machine',
    ...process.env,
    EXPO_OFFLINE: '1',
    EXPO_NO_TELEMETRY: '1',
    EXPO_NO_TYPESCRIPT_SETUP: '1',
  },
});

let said = '';
let isReady = false;
for (const stream of [expo.stdout, expo.stderr]) {
  stream.on('data', (data) => {
    if (isReady) return process.stdout.write(data);
    said += data;
    if (!said.includes(READY)) return;
    isReady = true;
    console.log(`TOLVEX runs at ${address} (Ctrl+C ends it)`);
    if (process.stdout.isTTY && !process.env.CI) openBrowser();
  });
}

let isEnding = false;
/** Ctrl+C ends the bundler as well, which calls this again while the database is still being closed. */
async function end(code) {
  if (isEnding) return;
  isEnding = true;
  expo.kill();
  await backend.close();
  process.exit(code);
}
expo.on('close', (code) => {
  if (!isReady) console.error(`The app could not start.\n${said.trim()}`);
  void end(code ?? 0);
});
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => void end(0));
