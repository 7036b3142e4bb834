import type { ComponentType } from 'react';
import type { HomeBlockOfArea } from '#/data/home/blocks';
import type { WidgetKey } from '#/data/home/catalog';
import type { RouteName, ScreenProps } from '#/data/routes';
import type { Reminding } from '#/state/reminding';
import type { CardLoaders } from '#/ui/sections/SectionCards';
import type { WidgetProps } from '#/ui/widgets/WidgetShell';

// biome-ignore lint/suspicious/noExplicitAny: each screen knows its own parameters; the tables hold them all
export type Screen = ComponentType<ScreenProps<any>>;
export type LoadScreen = () => Promise<Screen>;
export type Widget = ComponentType<WidgetProps>;

/** Work that nobody waits for. It can fail without harm to what comes after it. */
export type Task = () => Promise<unknown>;

/**
 * All that one area brings to the app, each part loaded when it is first needed:
 *   Water: () => import('#/features/food/WaterScreen').then((m) => m.WaterScreen),
 */
export type Area = {
  /** Its screens by their routes. */
  screens?: Partial<Record<RouteName, LoadScreen>>;
  /** What the user can put on the home's board. */
  widgets?: Partial<Record<WidgetKey, () => Promise<Widget>>>;
  /** Its own blocks on the home. */
  home?: Partial<Record<HomeBlockOfArea, () => Promise<ComponentType>>>;
  /** Its cards on the pages of sections. Their names stand in `data/profile/sectionCards.ts`. */
  cards?: Partial<Record<'bienestar' | 'economia', CardLoaders>>;
  /** What its records want the user reminded of. */
  reminders?: () => Promise<Reminding>;
  /** What it does once the app stands, whenever the app comes back to the front, and when it is left. */
  atStart?: readonly Task[];
  inFront?: readonly Task[];
  inBackground?: readonly Task[];
};
