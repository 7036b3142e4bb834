import type { Pair } from '#/i18n/pick';

/** A block of the home. Its id is stored with the user's order of blocks. */
export type HomeSectionDef = Pair & {
  id: string;
  en: string;
  icon: string;
  /** Shown from the first day on to whoever cares about one of these parts of life; without any, to everybody. */
  areas?: readonly string[];
};

const block = (
  id: string,
  icon: string,
  es: string,
  en: string,
  areas?: readonly string[],
): HomeSectionDef => ({
  id,
  icon,
  es,
  en,
  ...(areas && { areas }),
});

/** All blocks of the home, in their order until the user changes it. */
export const HOME_SECTION_REGISTRY: readonly HomeSectionDef[] = [
  block('progress', 'pie-chart-outline', 'Tu progreso de hoy', 'Today’s progress'),
  block('morningEnergy', 'sunny-outline', 'Tu energía hoy', 'Your energy today'),
  block('usual', 'time-outline', 'A esta hora sueles…', 'Around now you usually…'),
  block('agenda', 'calendar-outline', 'Hoy y lo que viene', 'Today & what’s next'),
  block(
    'routine',
    'flower-outline',
    'Rutina de hoy (piel · cabello · cuerpo)',
    'Today’s routine (skin · hair · body)',
  ),
  block('sectionsNav', 'grid-outline', 'Tus secciones', 'Your sections'),
  block('weather', 'partly-sunny-outline', 'El tiempo', 'Weather'),
  block('glance', 'stats-chart-outline', 'Tus números de hoy', 'Today’s numbers'),
  block('connections', 'git-network-outline', 'Tus conexiones de hoy', 'Today’s connections'),
  block('shopping', 'cart-outline', 'Tu lista de compras', 'Your shopping list'),
  block('space', 'albums-outline', 'Tu espacio', 'Your space'),
  block('hogar', 'home-outline', 'Tu hogar', 'Your home'),
  block('estudio', 'library-outline', 'Organización y estudio', 'Organize & study'),
  block('rings', 'ellipse-outline', 'Comidas y metas', 'Meals & goals', [
    'nutrition',
    'fitness',
    'health',
    'budget',
  ]),
  block('companion', 'paw-outline', 'Vazu', 'Vazu'),
];
