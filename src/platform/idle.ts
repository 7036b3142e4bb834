/** Runs a task when the script is idle, after two seconds at the latest. Returns a function that cancels it. */
export function whenIdle(task: () => void): () => void {
  if (typeof requestIdleCallback !== 'function') {
    const timer = setTimeout(task, 200);
    return () => clearTimeout(timer);
  }
  const handle = requestIdleCallback(task, { timeout: 2000 });
  return () => cancelIdleCallback(handle);
}

/** For so long after the start the first screen has the device for itself. */
const FIRST_SCREEN_MS = 2500;
let firstScreen: Promise<void> | null = null;

/**
 * The same for what nobody has asked for: at the start it waits, so that the first taps are answered at once. Returns a
 * function that cancels it.
 */
export function whenSettled(task: () => void): () => void {
  let isWanted = true;
  let stop = () => {};
  firstScreen ??= new Promise((resolve) => setTimeout(resolve, FIRST_SCREEN_MS));
  void firstScreen.then(() => {
    if (isWanted) stop = whenIdle(task);
  });
  return () => {
    isWanted = false;
    stop();
  };
}
