import type { WebSocket, WebSocketServer } from 'ws';
import { type Caller, type Change, type Database, quoteName, quoteValue } from './database';
import { readToken } from './token';

type Wanted = { event: string; schema: string; table: string; filter?: string };
type Listener = { socket: WebSocket; joinRef: string; topic: string; caller: Caller; wanted: Wanted[] };
type Message = [joinRef: string, ref: string, topic: string, event: string, payload: Record<string, unknown>];

/** Filters have the form "column=eq.value". The app uses no others. */
function matches({ event, table, filter }: Wanted, change: Change): boolean {
  if (table !== change.table || (event !== '*' && event !== change.type)) return false;
  const [, column = '', value] = /^(\w+)=eq\.(.*)$/.exec(filter ?? '') ?? [];
  return !filter || String((change.record ?? change.old_record)?.[column]) === value;
}

/** Reports changed rows to open screens, but only rows that their user may read. */
export function realtimeService(db: Database, server: WebSocketServer, secret: string) {
  const listeners = new Set<Listener>();

  async function maySee(caller: Caller, { table, record }: Change): Promise<boolean> {
    // The access rules can't be checked for a deleted row, so everybody is told; see `nameOf`.
    if (!record) return true;
    const { rows } = await db.as(caller, (step) =>
      step.query(
        `select from public.${quoteName(table)} as row where to_jsonb(row) = ${quoteValue(record)}::jsonb`,
      ),
    );
    return rows.length > 0;
  }

  /**
   * The primary key of a deleted row. Every listener gets it, whatever their rights, so it must not be confidential.
   */
  async function nameOf({ table, old_record }: Change) {
    const { rows } = await db.asOwner((step) =>
      step.query<{ name: string }>(
        `select attname as name from pg_index join pg_attribute on attrelid = indrelid and attnum = any (indkey)
         where indisprimary and indrelid = $1::regclass`,
        [`public.${quoteName(table)}`],
      ),
    );
    return Object.fromEntries(rows.map(({ name }) => [name, old_record?.[name]]));
  }

  async function tell(change: Change) {
    const old_record = change.type === 'DELETE' ? await nameOf(change) : {};
    for (const { socket, joinRef, topic, caller, wanted } of [...listeners]) {
      const ids = wanted.flatMap((one, at) => (matches(one, change) ? [at + 1] : []));
      if (!ids.length || !(await maySee(caller, change))) continue;
      const data = {
        schema: 'public',
        table: change.table,
        type: change.type,
        commit_timestamp: new Date().toISOString(),
        columns: [],
        record: change.record ?? {},
        old_record,
        errors: null,
      };
      socket.send(JSON.stringify([joinRef, null, topic, 'postgres_changes', { ids, data }]));
    }
  }
  // Errors can be ignored: a client that misses a change reads everything again when it reconnects.
  db.onChange((change) => void tell(change).catch(() => {}));

  const callerOf = (token: unknown): Caller => {
    const claims = typeof token === 'string' ? readToken(secret, token) : null;
    return claims
      ? { role: 'authenticated', sub: String(claims.sub), iss: String(claims.iss) }
      : { role: 'anon' };
  };

  function receive(socket: WebSocket, [joinRef, ref, topic, event, payload]: Message) {
    const reply = (response: object) =>
      socket.send(JSON.stringify([joinRef, ref, topic, 'phx_reply', { status: 'ok', response }]));
    const own = [...listeners].find((one) => one.socket === socket && one.topic === topic);
    if (event === 'phx_join') {
      const { postgres_changes: wanted = [] } = payload.config as { postgres_changes?: Wanted[] };
      listeners.add({ socket, joinRef, topic, wanted, caller: callerOf(payload.access_token) });
      reply({ postgres_changes: wanted.map((one, at) => ({ id: at + 1, ...one })) });
      return;
    }
    if (event === 'access_token') {
      if (own) own.caller = callerOf(payload.access_token);
      return;
    }
    if (event === 'phx_leave' && own) listeners.delete(own);
    reply({});
  }

  server.on('connection', (socket) => {
    socket.on('message', (data, isBinary) => {
      if (isBinary) return;
      try {
        receive(socket, JSON.parse(data.toString()) as Message);
      } catch {
        socket.close(1003, 'Not a message of this service');
      }
    });
    socket.on('error', () => socket.terminate());
    socket.on('close', () => {
      for (const one of [...listeners]) if (one.socket === socket) listeners.delete(one);
    });
  });
}
