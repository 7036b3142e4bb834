import { createClient, type SupabaseClient } from '@supabase/supabase-js';
import { keyValue } from '#/platform/keyValue';
import { settings } from '#/platform/settings';

let client: SupabaseClient | null = null;
let signingIn: Promise<string | null> | null = null;

/** Whether this build knows a hosted backend: without one, groups, shared links and backups say so. */
export const isCommunityConfigured = (): boolean => Boolean(settings.supabaseUrl && settings.supabaseAnonKey);

/** Long enough for a document on a slow line. */
const LIMIT_MS = 120_000;

/**
 * A phone sets its requests no limit: on a line that has gone dead, one sign-in would hold up for ever all that
 * wait for it. Whoever can cancel a request has a limit of their own.
 */
const fetchInTime: typeof fetch = async (address, options) => {
  if (options?.signal) return fetch(address, options);
  const control = new AbortController();
  const timer = setTimeout(() => control.abort(), LIMIT_MS);
  try {
    return await fetch(address, { ...options, signal: control.signal });
  } finally {
    clearTimeout(timer);
  }
};

/** The one client of the process; null where there is no backend. */
export function getClient(): SupabaseClient | null {
  if (!client && isCommunityConfigured()) {
    try {
      client = createClient(settings.supabaseUrl, settings.supabaseAnonKey, {
        auth: {
          storage: { getItem: keyValue.get, setItem: keyValue.set, removeItem: keyValue.remove },
          persistSession: true,
          autoRefreshToken: true,
          detectSessionInUrl: false,
        },
        global: { fetch: fetchInTime },
        realtime: { params: { eventsPerSecond: 5 } },
      });
    } catch {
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
  } catch {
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
  } catch {
    return null;
  }
}
