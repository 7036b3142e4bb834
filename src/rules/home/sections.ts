import { HOME_SECTION_REGISTRY, type HomeSectionDef } from '#/data/home/sections';
import { isAreaEnabled } from '#/rules/profile/interests';
import type { HomeSectionEntry, Personalization, UserProfile } from '#/rules/profile/record';

export const homeSectionById = (id: string): HomeSectionDef | null =>
  HOME_SECTION_REGISTRY.find((section) => section.id === id) ?? null;

/** A block about parts of life that the user has left out stays away; who named none sees everything. */
export function isBlockWanted(id: string, profile: UserProfile | null): boolean {
  const areas = homeSectionById(id)?.areas;
  return !areas || areas.some((area) => isAreaEnabled(area, profile));
}

/** The home of somebody who hasn't arranged one. */
export const defaultHomeSections = (profile: UserProfile | null): HomeSectionEntry[] =>
  HOME_SECTION_REGISTRY.map(({ id }) => ({ id, visible: isBlockWanted(id, profile) }));

/**
 * A stored home as it fits the blocks of today: those that are no more fall out, and those that it doesn't name stand at
 * its end.
 */
export function reconcileHomeSections(
  saved: readonly HomeSectionEntry[] | undefined,
  profile: UserProfile | null,
): HomeSectionEntry[] {
  if (!saved) return defaultHomeSections(profile);
  const known = new Map<string, HomeSectionEntry>();
  for (const entry of saved) {
    if (homeSectionById(entry.id) && !known.has(entry.id)) known.set(entry.id, entry);
  }
  const added = defaultHomeSections(profile).filter(({ id }) => !known.has(id));
  return [...known.values(), ...added];
}

/** Whether the home has a block. What it says there, the blocks further down don't repeat. */
export const isOnHome = (
  { personalization, profile }: { personalization: Personalization; profile: UserProfile | null },
  block: string,
): boolean =>
  reconcileHomeSections(personalization.homeSections, profile).some(
    ({ id, visible }) => id === block && visible,
  );

/** The whole home after some of its blocks were arranged: those come first, and the others follow as they were. */
export const mergeVisibleOrder = (
  full: readonly HomeSectionEntry[],
  edited: readonly HomeSectionEntry[],
): HomeSectionEntry[] => [
  ...edited.filter(({ id }) => full.some((entry) => entry.id === id)),
  ...full.filter(({ id }) => !edited.some((entry) => entry.id === id)),
];
