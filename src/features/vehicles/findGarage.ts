import { t } from '#/i18n/t';
import { isBuilt } from '#/services/modules';
import { open } from '#/services/navigation';
import { openOnMap } from '#/services/open';

/** Garages nearby: on the app's own page, or on a map where that page can't be opened. */
export function findGarage(): void {
  const query = t('vehicles.road.shopQuery');
  if (isBuilt('Nearby')) open('Nearby', { query });
  else void openOnMap({ name: query });
}
