/*
 * Takes one mail account through its whole life on a phone: sign-in, use, renewal, refusal, an
 * unfinished sign-in and removal. The secure store, the sign-in page and the network are faked,
 * and `secrets`, `signedIn` and `isRefused` carry the state between the steps. The steps build on
 * each other, so their order matters.
 */
import { Platform } from 'react-native';
import { beforeEach, expect, test, vi } from 'vitest';
import type { SecureStore } from '#/platform/secureStore';

const secrets = new Map<string, string>();
vi.mock('#/platform/secureStore', () => ({
  secureStore: {
    get: async (name) => secrets.get(name) ?? null,
    set: async (name, secret) => void secrets.set(name, secret),
    remove: async (name) => void secrets.delete(name),
  } satisfies SecureStore,
}));
vi.mock('#/platform/settings', () => ({ settings: { googleAndroidId: 'phone', googleWebId: '' } }));

let signedIn: { type: string; params?: { code: string } } = { type: 'success', params: { code: 'c' } };
vi.mock('expo-auth-session', () => ({
  AuthRequest: class {
    codeVerifier = 'v';
    promptAsync = async () => signedIn;
  },
  makeRedirectUri: ({ native }: { native: string }) => native,
  Prompt: {},
  ResponseType: {},
}));
vi.mock('expo-web-browser', () => ({}));

let isRefused = false;
const sent: string[] = [];
beforeEach(() => {
  sent.length = 0;
  // Only `Date` is faked: expiry follows the set time, while real timers go on running.
  vi.useFakeTimers({ now: new Date('2026-05-12T10:00:00'), toFake: ['Date'] });
  vi.stubGlobal('fetch', async (url: string, { body }: { body?: string }) => {
    sent.push(`${url} ${body ?? ''}`);
    if (url.includes('/profile')) return Response.json({ emailAddress: 'ana@x.com' });
    if (isRefused) return Response.json({ error: 'invalid_grant' }, { status: 400 });
    // Only the sign-in gets a refresh token, so a renewal has to carry the old one over.
    const isFirst = body?.includes('code=c');
    return Response.json({
      access_token: isFirst ? 'first' : 'second',
      expires_in: 3600,
      ...(isFirst && { refresh_token: 'r' }),
    });
  });
});

test('a phone keeps its access, renews it, and forgets it', async () => {
  Object.assign(Platform, { OS: 'android' });
  // Imported only now, because the module reads `Platform.OS` once, while it loads.
  const { connectMail, disconnectAllMail, mailAccess, mailAccounts } = await import('./accounts');
  expect(await connectMail()).toBe('ana@x.com');
  expect(sent[0]).toMatch(/^https:\/\/oauth2.*client_id=phone.*code=c&code_verifier=v$/);
  expect(await mailAccess('ana@x.com')).toBe('first');

  // 3600 seconds less the early minute end at 10:59, so at 11:00 the first access is already
  // renewed.
  vi.setSystemTime(new Date('2026-05-12T11:00:00'));
  expect(await mailAccess('ana@x.com')).toBe('second');
  vi.setSystemTime(new Date('2026-05-12T13:00:00'));
  isRefused = true;
  // A 400 counts as access taken back, which gives null instead of an error.
  expect(await mailAccess('ana@x.com')).toBeNull();

  signedIn = { type: 'dismiss' };
  expect(await connectMail()).toBeNull();

  // Neither the refusal nor the dismissed sign-in removes the account from the list.
  expect(await mailAccounts()).toEqual(['ana@x.com']);
  await disconnectAllMail();
  expect(secrets.size).toBe(0);
});
