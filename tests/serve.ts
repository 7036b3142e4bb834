import { startBackend } from '../backend/server';
import { exportApp } from '../scripts/export.mjs';
import { serveFolder } from '../scripts/serve.mjs';

/** Before the first journey: the app is bundled, unless that was done, and served to all of them, backend included. */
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
