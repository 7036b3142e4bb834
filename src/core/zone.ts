/** Minutes between UTC and the clock that the phone shows, as of the last look. */
let offset = new Date().getTimezoneOffset();

/** For whatever keeps an answer that names a day or an hour: it only holds while this stays the same. */
export const zoneNow = (): number => offset;

/** Looks at the phone's clock again: after a flight it is another one, often while the app stays in memory. */
export function lookAtZone(): number {
  offset = new Date().getTimezoneOffset();
  return offset;
}
