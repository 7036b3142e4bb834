import { wordsOf } from '#/core/text';

/** "Nueces", "strawberries": here more than the ending changes. */
const ODD: readonly (readonly [RegExp, string])[] = [
  [/^(nue|pe)ces$/, '$1z'],
  [/(berr|cherr|anchov)ies$/, '$1y'],
  [/^(loa|lea)ves$/, '$1f'],
];

/** One thing and several are the same food: the ending that tells them apart goes, in both languages. */
function stem(word: string): string {
  const odd = ODD.find(([several]) => several.test(word));
  if (odd) return word.replace(...odd);
  return word.length > 3 ? word.replace(/(es|e|s)$/, '') : word;
}

/** The words of a food's name, so that "Huevos camperos" is found as "huevo" and an eggplant isn't an egg. */
export const foodWords = (name: string): string[] => wordsOf(name).map(stem);

/** The foods in a name, the longest first. One inside another is none of its own: there is no corn in "corn flakes". */
export function foodsIn<Food extends { word: string }>(name: string, foods: readonly Food[]): Food[] {
  let rest = ` ${name} `;
  const found: Food[] = [];
  const present = foods.filter(({ word }) => word && rest.includes(` ${word} `));
  for (const food of present.sort((a, b) => b.word.length - a.word.length)) {
    if (!rest.includes(` ${food.word} `)) continue;
    rest = rest.replaceAll(` ${food.word} `, ' | ');
    found.push(food);
  }
  return found;
}
