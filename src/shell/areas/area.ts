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

/** Work in the background that nobody waits for. If it fails, the other tasks still run. */
export type Task = () => Promise<unknown>;

/**
 * Everything that an area adds to the app. Each part is loaded when first needed, for example `Water: () =>
 * import('#/features/food/WaterScreen').then((m) => m.WaterScreen)`.
 */
export type Area = {
  /** Its screens by the names of their routes. */
  screens?: Partial<Record<RouteName, LoadScreen>>;
  /** Widgets that the user can add to the home. */
  widgets?: Partial<Record<WidgetKey, () => Promise<Widget>>>;
  /** Its own blocks on the home. */
  home?: Partial<Record<HomeBlockOfArea, () => Promise<ComponentType>>>;
  /** Its cards on the pages of sections. They are named in `data/profile/sectionCards.ts`. */
  cards?: Partial<Record<'bienestar' | 'economia', CardLoaders>>;
  /** The reminders that its records need. */
  reminders?: () => Promise<Reminding>;
  /** Tasks that run after the start, whenever the app comes to the foreground, and when it goes to the background. */
  atStart?: readonly Task[];
  inFront?: readonly Task[];
  inBackground?: readonly Task[];
};
