import { dayKey, MINUTE, nextAt } from './days';
import { lookAtZone } from './zone';

/**
 * Runs at midnight, and soon after the clock was set to another day or to the time of another place. It looks every minute: no long timer is right
 * any more once a laptop has slept or its clock was moved. Returns a function that stops it.
 */
export function onNewDay(run: () => void): () => void {
  let [day, zone] = [dayKey(), lookAtZone()];
  let timer: ReturnType<typeof setTimeout>;
  const look = () => {
    const [now, here] = [dayKey(), lookAtZone()];
    const isNew = now !== day || here !== zone;
    [day, zone] = [now, here];
    wait();
    if (isNew) run();
  };
  const wait = () => {
    timer = setTimeout(look, Math.min(MINUTE, nextAt(0, 0).getTime() - Date.now()));
  };
  wait();
  return () => clearTimeout(timer);
}
