/** What a stop of an itinerary can be. */
export const BLOCK_KINDS = [
  'sight',
  'food',
  'activity',
  'transit',
  'rest',
  'photo',
  'culture',
  'nightlife',
  'shopping',
] as const;

export type BlockKind = (typeof BLOCK_KINDS)[number];

/** Its sign, and the colour of the theme that it is drawn in; without one it has that of the place. */
export const KIND_LOOKS: Record<
  BlockKind,
  { icon: string; color?: 'warning' | 'success' | 'info' | 'textSecondary' | 'accent' | 'danger' | 'primary' }
> = {
  sight: { icon: 'flag' },
  food: { icon: 'restaurant', color: 'warning' },
  activity: { icon: 'walk', color: 'success' },
  transit: { icon: 'bus', color: 'info' },
  rest: { icon: 'cafe', color: 'textSecondary' },
  photo: { icon: 'camera', color: 'accent' },
  culture: { icon: 'library' },
  nightlife: { icon: 'musical-notes', color: 'danger' },
  shopping: { icon: 'bag-handle', color: 'primary' },
};
