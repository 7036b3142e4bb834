/** A page that tells the address it was opened with, and closes. */
export const comeBack = (): string => `${location.origin}/signin.html`;

let leave: (() => void) | null = null;

/**
 * Opens a page of another service in a window, and answers the address with which it sends the user back; null once
 * another visit takes the place of this one. Nobody can see whether that window was closed: some services cut the tie
 * to the page that opened them.
 */
export function visit(url: string): Promise<string | null> {
  leave?.();
  return new Promise((resolve, reject) => {
    const channel = new BroadcastChannel('tolvex.signin');
    const end = (answer: string | null) => {
      channel.close();
      leave = null;
      resolve(answer);
    };
    channel.onmessage = ({ data }) => end(String(data));
    leave = () => end(null);
    if (window.open(url, 'signin', 'popup,width=480,height=680')) return;
    leave();
    reject(new Error('The browser opens no window'));
  });
}
