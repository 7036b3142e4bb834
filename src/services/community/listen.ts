import type { RealtimeChannel } from '@supabase/supabase-js';
import { instead, noteFailure } from '#/core/failure';
import { watchAppPhase } from '#/platform/appState';
import { onReconnected } from '#/platform/connection';
import { ensureSession, getClient } from '#/services/backend';

export type Watched = {
  /** Everybody who listens under the same name shares one channel. */
  name: string;
  tables: readonly string[];
  /** Which rows: "group_id=eq.7". */
  filter: string;
};

type Line = {
  listeners: Set<() => void>;
  channel: RealtimeChannel | null;
  closing: Promise<unknown>;
  again?: ReturnType<typeof setTimeout>;
};
const lines = new Map<string, Line>();

/** Somebody who has never been online can't sign in yet. It is tried again after this time. */
const AGAIN_MS = 10_000;

async function connect(line: Line, watched: Watched): Promise<void> {
  const { name, tables, filter } = watched;
  // A channel that is still being closed can't be opened again.
  await line.closing;
  const backend = getClient();
  // Without knowing who listens, the backend tells of nothing: not even later, if they sign in while this connects.
  const userId = await ensureSession();
  if (!backend || line.channel || !line.listeners.size) return;
  if (!userId) {
    clearTimeout(line.again);
    line.again = setTimeout(() => void connect(line, watched).catch(noteFailure), AGAIN_MS);
    return;
  }
  await backend.realtime.setAuth();
  if (line.channel || !line.listeners.size) return;
  let channel = backend.channel(name);
  line.channel = channel;
  for (const table of tables) {
    channel = channel.on('postgres_changes', { event: '*', schema: 'public', table, filter }, () =>
      tell(line),
    );
  }
  // Said again whenever the connection is back: what has happened meanwhile isn't repeated.
  channel.subscribe((status) => {
    if (status === 'SUBSCRIBED') tell(line);
  });
}

function tell(line: Line) {
  for (const listener of [...line.listeners]) {
    try {
      listener();
    } catch (error) {
      noteFailure(error);
    }
  }
}

/**
 * Calls back whenever something may have changed: a row of these tables did, the connection is back, or the app has
 * come to the front. What it was isn't said, so the listener reads again. Returns a function that stops it.
 */
export function listen(watched: Watched, onChange: () => void): () => void {
  if (!getClient()) return () => undefined;
  const line = lines.get(watched.name) ?? {
    listeners: new Set(),
    channel: null,
    closing: Promise.resolve(),
  };
  lines.set(watched.name, line);
  // The same function may listen twice.
  const listener = () => onChange();
  line.listeners.add(listener);
  void connect(line, watched).catch(noteFailure);
  const stops = [watchAppPhase((phase) => phase === 'active' && listener()), onReconnected(listener)];
  return () => {
    for (const stop of stops) stop();
    line.listeners.delete(listener);
    if (line.listeners.size || !line.channel) return;
    line.closing = (getClient()?.removeChannel(line.channel) ?? Promise.resolve()).catch(instead(null));
    line.channel = null;
  };
}
