const TIMES = /(\d+)(?:\s*(?:-|–|a|to|o|or)\s*(\d+))?\s*(min|hora|hour|hrs?\b|h\b)/gi;
/** Longer ones soak or rest overnight: nobody stands in the kitchen for that. */
const MOST = 6 * 60;

/** How many minutes the steps of a recipe name, all together; null where they name none. */
export function minutesOf(steps: readonly string[]): number | null {
  let sum = 0;
  for (const [, least, most, unit] of steps.join('\n').matchAll(TIMES)) {
    const minutes = Number(most ?? least) * (unit!.toLowerCase() === 'min' ? 1 : 60);
    if (minutes <= MOST) sum += minutes;
  }
  return sum || null;
}
