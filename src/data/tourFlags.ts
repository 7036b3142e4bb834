/** Where the device remembers that a guided tour has been seen: apart from the tours, which load when they are due. */
export const TOUR_FLAGS = {
  welcome: 'gavro.tour.welcome',
  inicio: 'gavro.tour.inicio',
  miplan: 'gavro.tour.miplan',
  economia: 'gavro.tour.economia',
  bienestar: 'gavro.tour.bienestar',
  fan: 'gavro.tour.fan',
} as const;

/** Set for who has skipped a tour: no other one begins by itself. */
export const NO_TOURS_FLAG = 'gavro.tour.none';

export type TourKey = keyof typeof TOUR_FLAGS;
