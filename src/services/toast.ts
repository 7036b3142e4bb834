import { isRecord } from '#/core/read';
import { nativeAlert } from '#/platform/alert';
import { isHelping } from './crisisHelp';
import { createOverlaySlot } from './overlaySlot';

export type ToastTone = 'info' | 'success' | 'error' | 'warn';

export type ToastRequest = {
  title?: string;
  message?: string;
  tone?: ToastTone;
  icon?: string;
  color?: string;
  durationMs?: number;
  /** The one thing that can be done about it. */
  action?: { label: string; onPress: () => void };
};

/** How long a message with a button stays: long enough to read it and to decide. */
export const DECIDING_MS = 6000;

export const toastSlot = createOverlaySlot<ToastRequest>((toast, answer) => {
  nativeAlert(toast.title ?? '', toast.message);
  answer(true);
});

/** The newest message, until it has been read or another one has taken its place. */
let newest: Promise<unknown> = Promise.resolve();

const helpIsClosed = () =>
  new Promise<void>((resolve) => {
    const stop = isHelping.subscribe(() => {
      stop();
      resolve();
    });
  });

/**
 * Tells the user at once what they must know: saved, failed, nothing to do, check your input. Only above the help card
 * nobody should read "“I want to die” is in your agenda": there it waits until the card is closed.
 */
export function showToast(request?: string | ToastRequest | null): void {
  const toast = typeof request === 'string' ? { message: request } : request;
  const show = () => toastSlot.ask(isRecord(toast) ? toast : {});
  newest = isHelping.peek() ? helpIsClosed().then(show) : show();
}

/** Waits until no message is shown, also none that whoever calls this is about to show. */
export async function afterToasts(): Promise<void> {
  await new Promise((resolve) => setTimeout(resolve));
  let seen: unknown;
  while (seen !== newest) {
    seen = newest;
    await seen;
  }
}
