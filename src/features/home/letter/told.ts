import { createCell } from '#/core/cell';

// What the letter at the top of the home has said, so that the blocks below it don't repeat it.

/** Whether the letter says that events overlap: the list of the day's events then says something else. */
export const isOverlapTold = createCell(false);

/** The visit in which the letter has offered an easier day: no card below it offers the same. */
export const easeOfferedIn = createCell<Date | null>(null);
