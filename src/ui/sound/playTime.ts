import { secondsText } from '#/core/days';

/** The length of a sound, or how far it has played. */
export const playTime = (ms: number): string => secondsText(Math.round(Math.max(0, ms || 0) / 1000));
