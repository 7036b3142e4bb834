export function handleUncaught(handler: (error: unknown, isFatal: boolean) => void): void {
  window.addEventListener('error', (event) => handler(event.error ?? event.message, false));
  window.addEventListener('unhandledrejection', (event) => handler(event.reason, false));
}
