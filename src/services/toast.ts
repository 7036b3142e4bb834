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

/** Tells the user at once what they must know: saved, failed, nothing to do, check your input. */
export function showToast(request?: string | ToastRequest | null): void {
  const toast = typeof request === 'string' ? { message: request } : request;
  void toastSlot.ask(isRecord(toast) ? toast : {});
}
