import type { CardLoaders } from '#/ui/sections/SectionCards';
import { everyArea } from './areas';

/** The cards that areas add to the pages of sections. */
export const AREA_CARDS: Partial<Record<string, CardLoaders>> = {};

for (const { cards = {} } of everyArea)
  for (const [section, loaders] of Object.entries(cards))
    AREA_CARDS[section] = { ...AREA_CARDS[section], ...loaders };
