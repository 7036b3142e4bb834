type PhoneScheduler = {
  unstable_NormalPriority: number;
  unstable_scheduleCallback(priority: number, task: () => void): unknown;
};
const onPhone = globalThis as { nativeRuntimeScheduler?: PhoneScheduler };

const nextTurn = (): Promise<void> =>
  new Promise((resolve) => {
    // Android pauses an app's timers in the background, where backups are made. Scheduled tasks go on.
    const { nativeRuntimeScheduler: phone } = onPhone;
    if (phone) {
      phone.unstable_scheduleCallback(phone.unstable_NormalPriority, () => resolve());
      return;
    }
    // Browsers slow the timers of a background window down to one a second, but not its messages.
    if (typeof MessageChannel === 'undefined') {
      setTimeout(resolve, 0);
      return;
    }
    const { port1, port2 } = new MessageChannel();
    port1.onmessage = () => {
      port1.close();
      resolve();
    };
    port2.postMessage(null);
  });

/**
 * Long work in slices: await the answer between two steps, and every few milliseconds taps and frames
 * get their turn first.
 */
export function slices(ms = 8): () => Promise<void> {
  let start = performance.now();
  return async () => {
    if (performance.now() - start < ms) return;
    await nextTurn();
    start = performance.now();
  };
}
