import { type BlockUsage, ensureSurfaceSince, noteBlockUse, readBlockUsage } from '#/rules/home/blockOrder';
import { createStored } from './stored';

/** Which blocks of the home and of the sections are used, and how much. */
export const blockUse = createStored<BlockUsage>({
  key: 'gavro.blockUse.v1',
  initial: {},
  read: readBlockUsage,
});

export const noteUse = (surface: string, id: string): void =>
  void blockUse.set((usage) => noteBlockUse(usage, surface, id));

/** Notes when a page was first opened: its unused blocks are only put away some weeks after that. */
export const beginCounting = (surface: string): void =>
  void blockUse.set((usage) => ensureSurfaceSince(usage, surface));
