import { createContext } from 'react';
import type { CardLoaders } from './SectionCards';

/** For each section, the cards that other areas add to its page. */
export const AreaCards = createContext<Readonly<Partial<Record<string, CardLoaders>>>>({});
