import type { Pair } from '#/i18n/pick';
import type { SectionId } from '#/theme/accents';
import { moduleOf } from './modules';

/** Where people look for a function, in the order in which the areas are shown. */
export const AREA_LABEL: Record<SectionId, Pair> = {
  inicio: { es: 'Inicio', en: 'Home' },
  miplan: { es: 'Mi Plan', en: 'My Plan' },
  economia: { es: 'Economía', en: 'Money' },
  bienestar: { es: 'Bienestar', en: 'Wellness' },
  hogar: { es: 'Hogar', en: 'Home & family' },
  herramientas: { es: 'Herramientas', en: 'Tools' },
};

export const AREA_ORDER = Object.keys(AREA_LABEL) as SectionId[];

/** Habits wear the colour of wellness, but are looked for beside goals and training. What nobody knows is a tool. */
export const areaForRoute = (route?: string | null): SectionId =>
  route === 'Habits' ? 'miplan' : (moduleOf(route)?.section ?? 'herramientas');
