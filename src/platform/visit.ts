import { Linking } from 'react-native';

/** Where a page of another service sends the user back to. Only this app answers to it. */
export const comeBack = (): string => 'app.tolvex:/signin';

let leave: (() => void) | null = null;

/**
 * Opens a page of another service in the browser, and answers the address with which it sends the user back. Whoever
 * comes back without having finished can still do so, until another visit takes the place of this one: that one then
 * answers null.
 */
export function visit(url: string): Promise<string | null> {
  leave?.();
  return new Promise((resolve, reject) => {
    const end = (answer: string | null) => {
      link.remove();
      leave = null;
      resolve(answer);
    };
    const link = Linking.addEventListener('url', ({ url: back }) => {
      if (back.startsWith(comeBack())) end(back);
    });
    leave = () => end(null);
    Linking.openURL(url).catch(reject);
  });
}
