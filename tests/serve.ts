import { createReadStream, statSync } from 'node:fs';
import { createServer, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { extname, join, normalize } from 'node:path';
import { startBackend } from '../backend/server';
import { exportApp } from '../scripts/export.mjs';

const TYPES: Record<string, string> = {
  '.css': 'text/css',
  '.html': 'text/html; charset=utf-8',
  '.ico': 'image/x-icon',
  '.jpg': 'image/jpeg',
  '.js': 'text/javascript; charset=utf-8',
  '.json': 'application/json',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.ttf': 'font/ttf',
  '.wasm': 'application/wasm',
  '.woff2': 'font/woff2',
};

const isFile = (path: string) => statSync(path, { throwIfNoEntry: false })?.isFile() ?? false;

/** Serves a folder as a host of single-page apps does: an address without a file of its own is the app's. */
export async function serveFolder(folder: string, port = 0): Promise<{ url: string; server: Server }> {
  const server = createServer((request, response) => {
    const { pathname } = new URL(request.url ?? '/', 'http://localhost');
    const wanted = join(folder, normalize(decodeURIComponent(pathname)));
    const path = isFile(wanted) ? wanted : extname(pathname) ? null : join(folder, 'index.html');
    if (!path) {
      response.writeHead(404).end();
      return;
    }
    response.writeHead(200, {
      'content-type': TYPES[extname(path)] ?? 'application/octet-stream',
      // The bundler names its files after their content.
      'cache-control': /^\/(_expo|assets)\//.test(pathname) ? 'max-age=31536000, immutable' : 'no-cache',
    });
    createReadStream(path).pipe(response);
  });
  await new Promise<void>((resolve, reject) => {
    server.on('error', reject);
    server.listen(port, 'localhost', resolve);
  });
  return { url: `http://localhost:${(server.address() as AddressInfo).port}`, server };
}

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
