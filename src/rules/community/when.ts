/**
 * The backend's instants in order. It leaves out zeros at the end ("…00+00:00", "…00.5+00:00"), which letters in the
 * order of a dictionary would mix up.
 */
export const inTime = (a: string, b: string): number => (a < b ? -1 : a > b ? 1 : 0);
