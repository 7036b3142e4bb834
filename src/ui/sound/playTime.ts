import { twoDigits } from '#/core/days';

/** "0:24"; "62:05" for more than an hour. */
export function playTime(ms: number): string {
  const seconds = Math.round(Math.max(0, ms || 0) / 1000);
  return `${Math.floor(seconds / 60)}:${twoDigits(seconds % 60)}`;
}
