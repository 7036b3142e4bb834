import { isRecord } from '#/core/read';
import { nativeAlert } from '#/platform/alert';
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

export const toastSlot = createOverlaySlot<ToastRequest>((toast, answer) => {
  nativeAlert(toast.title ?? '', toast.message);
  answer(true);
});

/** The newest message, until it has been read or another one has taken its place. */
let newest: Promise<unknown> = Promise.resolve();

/** Tells the user at once what they must know: saved, failed, nothing to do, check your input. */
export function showToast(request?: string | ToastRequest | null): void {
  const toast = typeof request === 'string' ? { message: request } : request;
  newest = toastSlot.ask(isRecord(toast) ? toast : {});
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
