import { noteFailure } from '#/core/failure';
import { normalizeModule } from '#/data/modules';

/** Counting may load the backend's client, so it waits until the opened screen is visible and can be used. */
const WAIT_MS = 4000;

export function countOpening(route: string): void {
  const module = normalizeModule(route);
  if (!module) return;
  const count = () =>
    import('#/services/usage').then(({ trackUsage }) => trackUsage(module)).catch(noteFailure);
  setTimeout(count, WAIT_MS);
}
