import { Platform } from 'react-native';
import { instead } from '#/core/failure';
import { djb2 } from '#/core/ids';
import { attempt, isRecord, numberOr, recordOr, textList, textOr } from '#/core/read';
import { secureStore } from '#/platform/secureStore';
import { settings } from '#/platform/settings';
import { request } from '#/services/request';
import { AIError } from '../ai/transport';

// Mail accounts that the user lets the app read. Their keys lie in the device's secure store, and in no backup.

const ASK = 'https://accounts.google.com/o/oauth2/v2/auth';
const TOKENS = 'https://oauth2.googleapis.com/token';
const REVOKE = 'https://oauth2.googleapis.com/revoke';
const PROFILE = 'https://gmail.googleapis.com/gmail/v1/users/me/profile';
/** Reading, and nothing else. */
const SCOPE = 'https://www.googleapis.com/auth/gmail.readonly';

const isBrowser = Platform.OS === 'web';
const clientId = isBrowser ? settings.googleWebId : settings.googleAndroidId;

/** Whether this build is known to the mail service. */
export const canConnectMail = clientId !== '';

type Access = {
  accessToken: string;
  /** Empty in a browser, which is given none: after an hour the user signs in again. */
  refreshToken: string;
  expiresAt: number;
};

const LIST = 'tolvex.mail';
const nameOf = (address: string) => `${LIST}.${djb2(address)}`;
const parsed = (text: string | null) =>
  attempt<unknown>(
    () => JSON.parse(text ?? 'null'),
    () => null,
  );

/** The addresses, in the order in which they were connected. */
export const mailAccounts = async (): Promise<string[]> => textList(parsed(await secureStore.get(LIST)));

async function readAccess(address: string): Promise<Access> {
  const kept = recordOr(parsed(await secureStore.get(nameOf(address))));
  return {
    accessToken: textOr(kept.accessToken),
    refreshToken: textOr(kept.refreshToken),
    expiresAt: numberOr(kept.expiresAt, 0),
  };
}

/** A little before it runs out, so that it lasts for what is being asked. */
const EARLY_MS = 60_000;
const HOUR_S = 3600;

/** The access that a sign-in or a renewal has given; null where it gave none. */
function accessOf(given: unknown, refreshToken = ''): Access | null {
  const answer = recordOr(given);
  const accessToken = textOr(answer.access_token);
  const seconds = Number(answer.expires_in) || HOUR_S;
  return accessToken
    ? {
        accessToken,
        refreshToken: textOr(answer.refresh_token, refreshToken),
        expiresAt: Date.now() + seconds * 1000 - EARLY_MS,
      }
    : null;
}

const form = (fields: Record<string, string>) => new URLSearchParams(fields).toString();
const askTokens = (fields: Record<string, string>) =>
  request(TOKENS, {
    headers: { 'Content-Type': 'application/x-www-form-urlencoded' },
    body: form({ client_id: clientId, ...fields }),
  });

/** Signs in on the mail service's own page. A phone changes the code it is given into a lasting access. */
async function signIn(): Promise<Access | null> {
  const { askOnPage } = await import('./signIn');
  const back = await askOnPage({ page: ASK, clientId, scope: SCOPE });
  if (!back || isBrowser) return back && accessOf(back.params);
  const answer = await askTokens({
    grant_type: 'authorization_code',
    redirect_uri: back.redirectUri,
    code: textOr(back.params.code),
    code_verifier: back.codeVerifier,
  });
  if (!answer.ok) throw new AIError(answer.error);
  return accessOf(answer.data);
}

const keepList = (addresses: readonly string[]) => secureStore.set(LIST, JSON.stringify(addresses));

/** Connects an account, or renews its access. Answers its address; null where the user didn't finish signing in. */
export async function connectMail(): Promise<string | null> {
  const access = await signIn();
  if (!access) return null;
  const [profile, known] = await Promise.all([
    request(PROFILE, { headers: { Authorization: `Bearer ${access.accessToken}` } }),
    mailAccounts(),
  ]);
  const address =
    (profile.ok && isRecord(profile.data) && textOr(profile.data.emailAddress)) ||
    `cuenta-${known.length + 1}`;
  await secureStore.set(nameOf(address), JSON.stringify(access));
  if (!known.includes(address)) await keepList([...known, address]);
  return address;
}

/** An access that is valid now; null where the user has to sign in again. Fails without a connection. */
export async function mailAccess(address: string): Promise<string | null> {
  const { accessToken, refreshToken, expiresAt } = await readAccess(address);
  if (accessToken && expiresAt > Date.now()) return accessToken;
  if (!refreshToken) return null;
  const answer = await askTokens({ grant_type: 'refresh_token', refresh_token: refreshToken });
  // These two say that the access was taken back; anything else may pass.
  const isTakenBack = answer.status === 400 || answer.status === 401;
  if (!answer.ok && !isTakenBack) throw new AIError(answer.error);
  const renewed = answer.ok ? accessOf(answer.data, refreshToken) : null;
  if (renewed) await secureStore.set(nameOf(address), JSON.stringify(renewed));
  return renewed?.accessToken ?? null;
}

/** Gives the access back and forgets it. Without a connection it is forgotten all the same. */
export async function disconnectMail(address: string): Promise<void> {
  const { accessToken, refreshToken } = await readAccess(address).catch(
    instead({ accessToken: '', refreshToken: '' }),
  );
  await secureStore.remove(nameOf(address));
  await keepList((await mailAccounts()).filter((known) => known !== address));
  const token = refreshToken || accessToken;
  if (token) void request(`${REVOKE}?${form({ token })}`, { method: 'POST' });
}

export async function disconnectAllMail(): Promise<void> {
  for (const address of await mailAccounts()) await disconnectMail(address);
  await secureStore.remove(LIST);
}
