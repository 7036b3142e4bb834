import { noteFailure } from '#/core/failure';
import { normalizeModule } from '#/data/modules';

/** Counting brings the client of the backend with it. The first seconds of a screen belong to its user. */
const WAIT_MS = 4000;

export function countOpening(route: string): void {
  const module = normalizeModule(route);
  if (!module) return;
  const count = () =>
    import('#/services/usage').then(({ trackUsage }) => trackUsage(module)).catch(noteFailure);
  setTimeout(count, WAIT_MS);
}
