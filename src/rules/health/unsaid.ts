import type { Limits } from '#/rules/profile/safety';

/**
 * What no sentence about good days may praise to somebody, who would do more of it then. It is one text, because what was
 * worked out is remembered by it. Water has another name in each of the tables that ask here.
 */
export const unsaidTo = ({
  mustNotFast,
  mustNotMoveMore,
  mustNotDrinkMuch,
  hadEatingDisorder,
}: Partial<Limits>): string =>
  [
    mustNotFast && 'fasted',
    mustNotMoveMore && 'steps activeKcal workoutVol',
    mustNotDrinkMuch && 'water waterMl waterCups',
    hadEatingDisorder && 'kcalIn proteinIn',
  ]
    .filter(Boolean)
    .join(' ');

export const isSayable = (unsaid: string) => (key: string) => !unsaid.split(' ').includes(key);
