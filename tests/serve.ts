import { startBackend } from '../backend/server';
import { exportApp } from '../scripts/export.mjs';
import { serveFolder } from '../scripts/serve.mjs';

/** Runs once before all journeys: bundles the app if necessary, and starts a server for it and the local backend. */
export default async function setup() {
  const [app, backend] = await Promise.all([
    exportApp().then((folder) => serveFolder(folder)),
    startBackend(),
  ]);
  process.env.TOLVEX_TEST_APP = app.url;
  process.env.TOLVEX_TEST_BACKEND = new URL(backend.url).host;
  return async () => {
    app.server.close();
    await backend.close();
  };
}
