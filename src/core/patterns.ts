import { slices } from './slices';

/**
 * Browsers translate a pattern when it is first used, and once more when it is used again. For hundreds of them that takes
 * a moment in which nothing can be tapped, so this does it beforehand, bit by bit.
 */
export async function preparePatterns(patterns: readonly RegExp[]): Promise<void> {
  const next = slices(4);
  for (const pattern of patterns) {
    // Each twice, and the same for texts with a character like "…": for those it is translated by itself.
    for (const text of ['a b', 'a b', 'a b…', 'a b…']) text.search(pattern);
    await next();
  }
}
