/** The areas of a home that chores belong to, in the order in which they are listed. */
export const ZONES = [
  'kitchen',
  'bathroom',
  'bedroom',
  'living',
  'laundry',
  'outdoor',
  'pets',
  'kids',
  'home',
] as const;
export type Zone = (typeof ZONES)[number];

export const ZONE_ICONS: Readonly<Record<Zone, string>> = {
  kitchen: 'restaurant',
  bathroom: 'water',
  bedroom: 'bed',
  living: 'tv',
  laundry: 'shirt',
  outdoor: 'leaf',
  pets: 'paw',
  kids: 'happy',
  home: 'home',
};
