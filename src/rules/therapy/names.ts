/*
 * Looks a region's key up in one of two tables, for use within a sentence or alone; a key without
 * an entry is returned unchanged.
 */
import { own } from '#/core/read';
import { REGION_LABELS, REGION_NAMES } from '#/data/therapy/regions';
import { pickText } from '#/i18n/pick';

/** "espalda baja", within a sentence. */
export const regionWord = (region: string): string => {
  const label = own(REGION_LABELS, region);
  return label ? pickText(label) : region;
};

/** "Espalda baja", by itself. */
export const regionName = (region: string): string => {
  const name = own(REGION_NAMES, region);
  return name ? pickText(name) : region;
};
