import { AuthRequest, makeRedirectUri, Prompt, ResponseType } from 'expo-auth-session';
import { maybeCompleteAuthSession } from 'expo-web-browser';
import { Platform } from 'react-native';

const isBrowser = Platform.OS === 'web';

/** Where the other service's page sends the user back to. Only this app answers to it. */
const redirectUri = makeRedirectUri({ native: 'app.tolvex:/signin', path: 'EmailSync' });
// In a browser that page has a window of its own. Back at the app's address, this tells the first one, which closes it.
if (isBrowser) maybeCompleteAuthSession();

/**
 * Asks for an access on another service's own page. A phone is given a code for a lasting one, a browser an access for an
 * hour. Null where the user didn't finish.
 */
export async function askOnPage({
  page,
  clientId,
  scope,
}: {
  page: string;
  clientId: string;
  scope: string;
}) {
  const question = new AuthRequest({
    clientId,
    redirectUri,
    scopes: [scope],
    ...(isBrowser
      ? { responseType: ResponseType.Token, usePKCE: false, prompt: Prompt.SelectAccount }
      : { prompt: Prompt.Consent, extraParams: { access_type: 'offline' } }),
  });
  const back = await question.promptAsync({ authorizationEndpoint: page });
  return back.type === 'success'
    ? { params: back.params, codeVerifier: question.codeVerifier ?? '', redirectUri }
    : null;
}
