import { createClient, type SupabaseClient } from '@supabase/supabase-js';
import { noteFailure } from '#/core/failure';
import { keyValue } from '#/platform/keyValue';
import { settings } from '#/platform/settings';

let client: SupabaseClient | null = null;
let signingIn: Promise<string | null> | null = null;

/** Whether this build knows a hosted backend: without one, groups, shared links and backups say so. */
export const isCommunityConfigured = (): boolean => Boolean(settings.supabaseUrl && settings.supabaseAnonKey);

/**
 * In milliseconds: long enough for a document on a slow line, and short for signing in, which everything else waits
 * for.
 */
const limitOf = (address: string) => (address.includes('/auth/v1/') ? 20_000 : 120_000);

/**
 * Phones give a request no time limit: on a dead line, one sign-in would hold up everything else for ever. Requests
 * that come with a `signal` have a limit of their own.
 */
const fetchInTime: typeof fetch = (address, options) => {
  if (options?.signal) return fetch(address, options);
  const control = new AbortController();
  // The timer isn't stopped when the answer begins: that can stall half-way too.
  setTimeout(() => control.abort(), limitOf(String(address)));
  return fetch(address, { ...options, signal: control.signal });
};

/** The client library stores its session under keys that begin like this. */
export const SESSION_KEYS = 'sb-';
/** The key of the session, named as the library does by itself: phones have theirs there. */
export const sessionKey = (): string =>
  `${SESSION_KEYS}${new URL(settings.supabaseUrl).hostname.split('.')[0]}-auth-token`;

/** A client for the session that is stored under this key. */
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

/** The client of the current user; null where there is no backend. */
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
    // A session that can't be renewed just now must not be replaced: the user would lose their groups.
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
