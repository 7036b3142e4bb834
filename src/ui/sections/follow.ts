import type { SectionCta } from '#/rules/profile/section';
import { open } from '#/services/navigation';

/** Opens the screen to which a notice or an area leads. */
export function follow({ route, params }: SectionCta): void {
  if (route) open(route, params);
}
