import type { TextKey } from '#/i18n/t';

// What somebody can say about how they like to travel. A trip keeps the ids.

export type TravelOption = { id: string; labelKey: TextKey; hintKey?: TextKey; icon?: string };

const options = <const Id extends string>(
  group: string,
  entries: readonly (Id | readonly [id: Id, icon: string])[],
): readonly (TravelOption & { id: Id })[] =>
  entries.map((entry) => {
    const [id, icon] = typeof entry === 'string' ? [entry, undefined] : entry;
    return { id, labelKey: `travel.${group}.${id}` as TextKey, ...(icon && { icon }) };
  });

const withHints = <T extends TravelOption>(group: string, list: readonly T[]): readonly T[] =>
  list.map((option) => ({ ...option, hintKey: `travel.${group}Hint.${option.id}` as TextKey }));

export const TRAVEL_INTERESTS = options('interest', [
  ['museums', 'business-outline'],
  ['history', 'time-outline'],
  ['gastronomy', 'restaurant-outline'],
  ['photography', 'camera-outline'],
  ['nature', 'leaf-outline'],
  ['nightlife', 'wine-outline'],
  ['shopping', 'bag-handle-outline'],
  ['family', 'people-outline'],
  ['beachRelax', 'sunny-outline'],
  ['adventure', 'trail-sign-outline'],
  ['art', 'color-palette-outline'],
  ['localAuthentic', 'compass-outline'],
  ['architecture', 'home-outline'],
  ['sports', 'football-outline'],
  ['wellness', 'flower-outline'],
]);

export const TRIP_TYPES = options('tripType', [
  ['beach', 'umbrella'],
  ['city', 'business'],
  ['adventure', 'trail-sign'],
  ['business', 'briefcase'],
  ['family', 'people'],
]);

export const TRIP_STYLES = withHints(
  'tripStyle',
  options('tripStyle', [
    ['iconic', 'star-outline'],
    ['hidden', 'compass-outline'],
    ['cultural', 'library-outline'],
    ['balanced', 'options-outline'],
  ]),
);

export const TRAVEL_PACE = withHints('pace', options('pace', ['relaxed', 'balanced', 'packed']));
export const TRAVEL_FOODIE = withHints('foodie', options('foodie', ['low', 'medium', 'high']));
export const TRAVEL_BUDGET_LEVEL = withHints(
  'budgetLevel',
  options('budgetLevel', ['budget', 'mid', 'premium']),
);
export const TRAVEL_MOBILITY = options('mobility', [
  ['walk', 'walk-outline'],
  ['transit', 'subway-outline'],
  ['car', 'car-outline'],
]);

export const TRAVEL_TRANSPORT = options('transport', [
  ['plane', 'airplane-outline'],
  ['car', 'car-outline'],
  ['train', 'train-outline'],
  ['bus', 'bus-outline'],
]);

export const TRAVEL_OWN_OR_RENT = options('ownOrRent', [
  ['own', 'home-outline'],
  ['rent', 'key-outline'],
]);

export const TRAVEL_LODGING_TYPES = options('lodging', [
  ['hotel', 'bed-outline'],
  ['resort', 'umbrella-outline'],
  ['apartment', 'business-outline'],
  ['hostel', 'people-outline'],
  ['bnb', 'cafe-outline'],
  ['any', 'sparkles-outline'],
]);
