import type { SectionCta } from '#/rules/profile/section';
import { shouldBlockRoute } from '#/services/modules';
import { open } from '#/services/navigation';
import { activateModule } from '#/state/actions/activity';
import { running } from '#/state/running';

/** Opens the screen to which a notice or an area leads. An optional module that is off is turned on by that. */
export function follow({ route, params }: SectionCta): void {
  if (!route) return;
  if (shouldBlockRoute(route)) activateModule(running.state, route);
  open(route, params);
}
