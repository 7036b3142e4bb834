/**
 * The backend's instants in order. It leaves out zeros at the end ("…00+00:00", "…00.5+00:00"), which letters in the
 * order of a dictionary would mix up.
 */
export const inTime = (a: unknown, b: unknown): number => {
  const [first, second] = [String(a ?? ''), String(b ?? '')];
  return first < second ? -1 : first > second ? 1 : 0;
};
