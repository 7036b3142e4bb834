/**
 * The app's backend on this machine: schema.sql on an embedded Postgres, with the same addresses as the hosted
 * backend. It only supports what the app uses.
 */
import { randomBytes } from 'node:crypto';
import { mkdir, readFile, writeFile } from 'node:fs/promises';
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { WebSocketServer } from 'ws';
import { authService } from './local/auth';
import { type Caller, openDatabase } from './local/database';
import { fileService } from './local/files';
import { realtimeService } from './local/realtime';
import { Refusal } from './local/refusal';
import { tableService } from './local/tables';

const OPEN_TO_ALL = {
  'access-control-allow-origin': '*',
  'access-control-allow-headers': '*, authorization',
  'access-control-allow-methods': '*',
};

/** The secret that signs the sessions. It is stored, so that users stay signed in after a restart. */
async function secretIn(folder: string): Promise<string> {
  const path = join(folder, 'secret');
  try {
    return await readFile(path, 'utf8');
  } catch {
    const made = randomBytes(32).toString('hex');
    await writeFile(path, made);
    return made;
  }
}

async function requestOf(incoming: IncomingMessage): Promise<Request> {
  const chunks: Buffer[] = [];
  for await (const chunk of incoming) chunks.push(chunk as Buffer);
  const headers = Object.entries(incoming.headers).map(
    ([name, value]) => [name, String(value)] as [string, string],
  );
  return new Request(`http://${incoming.headers.host}${incoming.url}`, {
    method: incoming.method,
    headers,
    body: chunks.length ? Buffer.concat(chunks) : undefined,
  });
}

async function send(response: Response, outgoing: ServerResponse) {
  outgoing.writeHead(response.status, { ...Object.fromEntries(response.headers), ...OPEN_TO_ALL });
  outgoing.end(Buffer.from(await response.arrayBuffer()));
}

type Service = (request: Request, path: string, caller: Caller) => Promise<Response>;

export type Backend = { url: string; close: () => Promise<void> };

/** Without a folder nothing is stored on disk. */
export async function startBackend({
  port = 0,
  folder,
}: {
  port?: number;
  folder?: string;
} = {}): Promise<Backend> {
  if (folder) await mkdir(folder, { recursive: true });
  const secret = folder ? await secretIn(folder) : randomBytes(32).toString('hex');
  const db = await openDatabase(folder && join(folder, 'database'));
  const files = folder ? join(folder, 'files') : join(tmpdir(), `tolvex-files-${process.pid}-${Date.now()}`);

  const auth = authService(db, secret);
  const services: Record<string, Service> = {
    auth: auth.answer,
    rest: tableService(db),
    storage: fileService(db, files, secret),
  };

  async function answer(request: Request): Promise<Response> {
    if (request.method === 'OPTIONS') return new Response(null, { status: 204 });
    const [, name = '', path = ''] = /^\/(\w+)\/v1\/(.*)$/.exec(new URL(request.url).pathname) ?? [];
    const service = services[name];
    try {
      if (!service) throw new Refusal(404, { message: 'No such service' });
      return await service(request, path, auth.callerOf(request));
    } catch (error) {
      if (error instanceof Refusal) return Response.json(error.body, { status: error.status });
      console.error(error);
      return Response.json({ message: 'The backend failed' }, { status: 500 });
    }
  }

  const server = createServer((incoming, outgoing) => {
    requestOf(incoming)
      .then(answer)
      .then((response) => send(response, outgoing))
      // The app has closed the connection before the response.
      .catch(() => outgoing.destroy());
  });
  const sockets = new WebSocketServer({ server, path: '/realtime/v1/websocket' });
  realtimeService(db, sockets, secret);
  await new Promise<void>((resolve, reject) => {
    server.once('error', reject);
    server.listen(port, 'localhost', resolve);
  });

  return {
    url: `http://localhost:${(server.address() as AddressInfo).port}`,
    async close() {
      for (const socket of sockets.clients) socket.terminate();
      server.closeAllConnections();
      await new Promise((resolve) => server.close(resolve));
      await db.close();
    },
  };
}
