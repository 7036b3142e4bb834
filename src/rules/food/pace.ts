import { clamp } from '#/core/read';

/** People eat between these hours; before and after them nothing is due. */
const FIRST_BITE = 7;
const LAST_BITE = 22;

/** How much of a day's food an even pace would have reached at an hour, 0 to 1. */
export const eatingPace = (hour: number): number =>
  clamp((hour - FIRST_BITE) / (LAST_BITE - FIRST_BITE), 0, 1);
