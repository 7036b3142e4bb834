export function handleUncaught(handler: (error: unknown, isFatal: boolean) => void): void {
  window.addEventListener('error', ({ error }) => {
    // Without an error it is only a warning of the browser, or a picture that failed to load.
    if (error) handler(error, false);
  });
  window.addEventListener('unhandledrejection', ({ reason }) => handler(reason, false));
}
