import { createCell } from '#/core/cell';

/** Whether the letter says that events overlap: the list of the day's events then says something else. */
export const isOverlapTold = createCell(false);
