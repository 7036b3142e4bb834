import { type BlockUsage, ensureSurfaceSince, noteBlockUse, readBlockUsage } from '#/rules/home/blockOrder';
import { createStored } from './stored';

/** Which blocks of the home and of the sections are used, and how much. */
export const blockUse = createStored<BlockUsage>({
  key: 'gavro.blockUse.v1',
  initial: {},
  read: readBlockUsage,
});

export const noteUse = (surface: string, id: string): void =>
  void blockUse.set((usage) => noteBlockUse(usage, surface, id, Date.now()));

/** A page is looked at: from the first time on it is known what is not used there. */
export const beginCounting = (surface: string): void =>
  void blockUse.set((usage) => ensureSurfaceSince(usage, surface, Date.now()));
