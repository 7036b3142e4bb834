// For failures that the user needn't hear of, because the app has a good answer all the same. In development the
// console tells them, so that a mistake in the code is not taken for a phone without a connection.

export function noteFailure(error: unknown): void {
  if (__DEV__) console.warn('The app goes on in spite of this:', error);
}

/** What is answered instead: `await lastPosition().catch(instead(null))`. */
export const instead =
  <T>(answer: T) =>
  (error: unknown): T => {
    noteFailure(error);
    return answer;
  };
