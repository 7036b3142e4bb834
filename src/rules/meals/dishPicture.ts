import { slug } from '#/core/text';
import { splitItems } from './macros';

const MOST_LETTERS = 60;

/** "v1-creme-brulee": names that are told apart by marks and capitals only share one picture. */
export function slugFor(name: string): string {
  const words = slug(name).replace(/[^a-z0-9]+/g, '-');
  const key = words.replace(/^-+|-+$/g, '').slice(0, MOST_LETTERS);
  return key && `v1-${key}`;
}

const STYLE =
  'Editorial food photography. Single plated portion centered, top-down 90-degree flat-lay, on a matte cream ceramic plate over warm cream linen, one small muted teal ceramic accent in a corner, soft natural daylight from the top-left, minimalist clean composition, warm cream background, photorealistic, appetizing, no text, no logo, no hands, square 1:1.';

const MOST_SEEN = 5;

export function buildMealPrompt(name: string, ingredients = ''): string {
  const seen = splitItems(ingredients).slice(0, MOST_SEEN);
  return [
    `${STYLE} The dish is: ${name.trim()}.`,
    seen.length && `Key ingredients visible: ${seen.join(', ')}.`,
  ]
    .filter(Boolean)
    .join(' ');
}
