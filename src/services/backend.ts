import { createClient, type SupabaseClient } from '@supabase/supabase-js';
import { noteFailure } from '#/core/failure';
import { keyValue } from '#/platform/keyValue';
import { settings } from '#/platform/settings';

let client: SupabaseClient | null = null;
let signingIn: Promise<string | null> | null = null;

/** Whether this build knows a hosted backend: without one, groups, shared links and backups say so. */
export const isCommunityConfigured = (): boolean => Boolean(settings.supabaseUrl && settings.supabaseAnonKey);

/** Long enough for a document on a slow line. Who signs in or renews a session holds up all who wait for it. */
const limitOf = (address: string) => (address.includes('/auth/v1/') ? 20_000 : 120_000);

/**
 * A phone sets its requests no limit: on a line that has gone dead, one sign-in would hold up for ever all that
 * wait for it. Whoever can cancel a request has a limit of their own.
 */
const fetchInTime: typeof fetch = (address, options) => {
  if (options?.signal) return fetch(address, options);
  const control = new AbortController();
  // It runs on when an answer begins: that can stall half-way too.
  setTimeout(() => control.abort(), limitOf(String(address)));
  return fetch(address, { ...options, signal: control.signal });
};

/** How the keys begin under which the client library keeps who is signed in. */
export const SESSION_KEYS = 'sb-';
/** The library's own name for it: phones have their session there. */
export const sessionKey = (): string =>
  `${SESSION_KEYS}${new URL(settings.supabaseUrl).hostname.split('.')[0]}-auth-token`;

/** A client for whoever's session lies under this key. */
export const connect = (storageKey: string, autoRefreshToken = false): SupabaseClient =>
  createClient(settings.supabaseUrl, settings.supabaseAnonKey, {
    auth: {
      storage: { getItem: keyValue.get, setItem: keyValue.set, removeItem: keyValue.remove },
      storageKey,
      persistSession: true,
      autoRefreshToken,
      detectSessionInUrl: false,
    },
    global: { fetch: fetchInTime },
    realtime: { params: { eventsPerSecond: 5 } },
  });

/** The client of whoever lives on this phone; null where there is no backend. */
export function getClient(): SupabaseClient | null {
  if (!client && isCommunityConfigured()) {
    try {
      client = connect(sessionKey(), true);
    } catch (error) {
      noteFailure(error);
      return null;
    }
  }
  return client;
}

/** The id of whoever is signed in; never signs in. */
export async function getCommunityUserId(): Promise<string | null> {
  try {
    const answer = await getClient()?.auth.getSession();
    return answer?.data.session?.user.id ?? null;
  } catch (error) {
    noteFailure(error);
    return null;
  }
}

async function signIn(backend: SupabaseClient): Promise<string | null> {
  const { data, error } = await backend.auth.signInAnonymously();
  return error ? null : (data.user?.id ?? null);
}

/**
 * The id under which this install is known to the backend. The first call signs in, without a name; everybody who
 * asks meanwhile waits for that one.
 */
export async function ensureSession(): Promise<string | null> {
  const backend = getClient();
  if (!backend) return null;
  try {
    const { data, error } = await backend.auth.getSession();
    if (data.session) return data.session.user.id;
    // A session that can't be renewed just now is still the user's: a new one would lose their groups.
    if (error) return null;
    signingIn ??= signIn(backend).finally(() => {
      signingIn = null;
    });
    return await signingIn;
  } catch (error) {
    noteFailure(error);
    return null;
  }
}
