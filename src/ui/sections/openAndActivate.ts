import type { SectionCta } from '#/rules/profile/section';
import { shouldBlockRoute } from '#/services/modules';
import { open } from '#/services/navigation';
import { activateModule } from '#/state/actions/activity';
import type { AppState } from '#/state/running';

/** Opens the screen of a notice or an area. If its module is optional and turned off, this turns it on. */
export function openAndActivate(app: AppState, { route, params }: SectionCta): void {
  if (!route) return;
  if (shouldBlockRoute(route)) activateModule(app, route);
  open(route, params);
}
