export function handleUncaught(handler: (error: unknown, isFatal: boolean) => void): void {
  window.addEventListener('error', ({ error }) => {
    // What comes without an error is a note of the browser, or a picture that wasn't there.
    if (error) handler(error, false);
  });
  window.addEventListener('unhandledrejection', ({ reason }) => handler(reason, false));
}
