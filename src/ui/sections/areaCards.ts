import { createContext } from 'react';
import type { CardLoaders } from './SectionCards';

/** The cards that areas bring to the pages of sections, by the section's id. */
export const AreaCards = createContext<Readonly<Partial<Record<string, CardLoaders>>>>({});
