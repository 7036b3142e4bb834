import { dayKey, MINUTE, nextAt } from './days';

/**
 * Runs at midnight, and soon after the clock was set to another day. It looks every minute: no long timer is right
 * any more once a laptop has slept or its clock was moved. Returns a function that stops it.
 */
export function onNewDay(run: () => void): () => void {
  let day = dayKey();
  let timer: ReturnType<typeof setTimeout>;
  const look = () => {
    const now = dayKey();
    const isNew = now !== day;
    day = now;
    wait();
    if (isNew) run();
  };
  const wait = () => {
    timer = setTimeout(look, Math.min(MINUTE, nextAt(0, 0).getTime() - Date.now()));
  };
  wait();
  return () => clearTimeout(timer);
}
